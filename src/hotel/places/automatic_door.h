#pragma once

#include "engine/animation/animator.h"
#include "engine/collision/colliders.h"

namespace Corvane {

/// Opens for whoever comes as near as the collider on its object.
class AutomaticDoor : public engine::Component, public engine::TriggerHandler {
 public:
  void OnTriggerEnter(engine::Collider&) override {
    if (auto* wings = Get<engine::Animator>()) wings->SetTrigger("Open");
  }
  void OnTriggerExit(engine::Collider&) override {}
};

}  // namespace Corvane
