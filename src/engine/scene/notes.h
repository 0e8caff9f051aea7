#pragma once

#include <string>

#include "engine/scene/component.h"

namespace engine {

/// What a designer wants to say about an object; the game does not read it.
class Notes : public Component {
 public:
  static void Describe(Type<Notes>& type) { type.Field("note", &Notes::Note); }

  std::string Note = "Comment.";
};

}  // namespace engine
