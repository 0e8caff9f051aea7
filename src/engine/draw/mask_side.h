#pragma once

#include "engine/describe/content.h"

namespace engine {

/// Which side of a mask something shows on.
enum class MaskSide { Any, Inside, Outside };

template <>
struct EnumNames<MaskSide> {
  static constexpr std::pair<const char*, MaskSide> names[] = {
      {"any", MaskSide::Any}, {"inside", MaskSide::Inside}, {"outside", MaskSide::Outside}};
};

}  // namespace engine
