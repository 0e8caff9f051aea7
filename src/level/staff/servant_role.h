#pragma once

#include <utility>

#include "engine/base/enum_names.h"

namespace Corvane {

/// What a servant does in the hotel. Each role has a queue of tasks of its own.
enum class ServantRole { Bellboy, Hostess, Chef };

}  // namespace Corvane

template <>
struct engine::EnumNames<Corvane::ServantRole> {
  using enum Corvane::ServantRole;
  static constexpr std::pair<const char*, Corvane::ServantRole> names[] = {
      {"Bellboy", Bellboy}, {"Hostess", Hostess}, {"Chef", Chef}};
};
