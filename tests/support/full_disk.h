#pragma once

#include <stdexcept>

#include "engine/system/atomic_file.h"

namespace engine {

/// While there is one, no file can be written.
struct FullDisk : FileCalls {
  FullDisk() { Use(this); }
  ~FullDisk() override { Use(nullptr); }
  File Create(const std::filesystem::path&) override { throw std::runtime_error("full"); }
};

}  // namespace engine
