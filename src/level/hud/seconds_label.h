#pragma once

#include "engine/ui/text.h"

namespace Corvane {

/// How many seconds a part of the display stands for, while testers want to see that.
class SecondsLabel {
 public:
  void Show(engine::SceneObject& parent, float seconds);
  void Hide();

 private:
  engine::Ref<engine::Text> label;  ///< Made when it is first needed.
};

}  // namespace Corvane
