/*
 * Keeps an animator's "IsOpen" in step with a set of slots. It is worked out at the start and then
 * only when UpdateState is called, so whoever shows or hides a slot's object must call it.
 */
#pragma once

#include <vector>

#include "engine/animation/animator.h"

namespace Corvane {

/// A display that stands open while any of its places is empty.
class SouvenirFeeder : public engine::Component {
 public:
  static void Describe(engine::Type<SouvenirFeeder>& type) {
    type.Field("slots", &SouvenirFeeder::slots)
        .Field("animator", &SouvenirFeeder::animator)
        .Call("UpdateState", &SouvenirFeeder::UpdateState);
  }

  void OnStart() override {
    if (!animator) animator = Get<engine::Animator>();
    UpdateState();
  }
  void UpdateState() {
    // Unset slots are passed over, and with no slots at all the display is closed.
    const bool open = std::ranges::any_of(slots, [](const auto& slot) { return slot && !slot->Active(); });
    if (animator) animator->SetBool("IsOpen", open);
  }

 private:
  std::vector<engine::Ref<engine::SceneObject>> slots;
  engine::Ref<engine::Animator> animator;
};

}  // namespace Corvane
