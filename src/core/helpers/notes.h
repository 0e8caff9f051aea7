#pragma once

#include <string>

#include "engine/scene/component.h"

namespace Corvane {

/// What a designer wants to say about an object; the game does not read it.
class Notes : public engine::Component {
 public:
  static void Describe(engine::Type<Notes>& type) { type.Field("note", &Notes::Note); }

  std::string Note = "Comment.";
};

}  // namespace Corvane
