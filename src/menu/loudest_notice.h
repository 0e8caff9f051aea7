#pragma once

#include <vector>

#include "engine/ui/canvas_group.h"

namespace Corvane {

/// Of all the notices that the menu's buttons have out at once, only the first one of this list is seen.
class LoudestNotice : public engine::Component {
 public:
  static void Describe(engine::Type<LoudestNotice>& type) { type.Field("notices", &LoudestNotice::notices); }

  void OnLateFrame() override;

 private:
  std::vector<engine::Ref<engine::SceneObject>> notices;  ///< What matters most comes first.
};

}  // namespace Corvane
