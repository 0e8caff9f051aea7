#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scenes.h"

namespace Corvane {

/// Keeps its object when another scene is loaded.
class DontDestoryOnLoad : public engine::Component {
 public:
  void OnCreate() override { engine::Scenes::Get().Outlive(Object()); }
};

}  // namespace Corvane
