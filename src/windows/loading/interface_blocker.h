#pragma once

#include "engine/scene/scene_singleton.h"
#include "engine/ui/graphic.h"

namespace Corvane {

/// Catches every touch while the game waits for an answer from outside; lives for the whole run.
class InterfaceBlocker : public engine::LastingSceneSingleton<InterfaceBlocker> {
 public:
  void Block(bool block) {
    if (graphic) graphic->takesTouches = block;
  }

 protected:
  void Init() override {
    LastingSceneSingleton::Init();
    graphic = Get<engine::Graphic>();
    Block(false);
  }

 private:
  engine::Ref<engine::Graphic> graphic;
};

}  // namespace Corvane
