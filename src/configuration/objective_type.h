/*
 * Names the kinds of objective that goals and rewards refer to.
 */
#pragma once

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
  Time,
  AllSmiles
};

}  // namespace Corvane
