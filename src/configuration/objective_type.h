#pragma once

#include <utility>

#include "engine/base/enum_names.h"

namespace Corvane {

enum class ObjectiveType {
  None,
  Gold,
  Likes,
  Smile,
  Key,
  MatchKey,
  Build,
  NoExpire,
  NoTrash,
  NoBanished,
  Guests,
  Time
};

}  // namespace Corvane

template <>
struct engine::EnumNames<Corvane::ObjectiveType> {
  using enum Corvane::ObjectiveType;
  static constexpr std::pair<const char*, Corvane::ObjectiveType> names[] = {
      {"None", None},       {"Gold", Gold},
      {"Likes", Likes},     {"Smile", Smile},
      {"Key", Key},         {"MatchKey", MatchKey},
      {"Build", Build},     {"NoExpire", NoExpire},
      {"NoTrash", NoTrash}, {"NoBanished", NoBanished},
      {"Guests", Guests},   {"Time", Time}};
};
