#pragma once

#include "engine/scene/component.h"

namespace Corvane {

/// Has a wreath of flowers, which is put on and taken off.
class WreathController : public engine::Component {
 public:
  static void Describe(engine::Type<WreathController>& type) { type.Field("Wreath", &WreathController::Wreath); }
  void OnCreate() override { SetActiveWreath(false); }
  void SetActiveWreath(bool active) {
    if (Wreath) Wreath->SetActive(active);
  }

 private:
  engine::Ref<engine::SceneObject> Wreath;
};

/// A guest of an island, who may wear one.
class HawaiiGuest : public engine::Component {
 public:
  static void Describe(engine::Type<HawaiiGuest>& type) { type.Call("SetActiveWreath", &HawaiiGuest::SetActiveWreath); }
  void SetActiveWreath(bool active) {
    if (auto* wreath = InChildren<WreathController>(engine::Inactive::Include)) wreath->SetActiveWreath(active);
  }
};

}  // namespace Corvane
