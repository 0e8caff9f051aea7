#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scenes.h"

namespace engine {

/// Keeps its object when another scene is loaded.
class DontDestoryOnLoad : public Component {
 public:
  void OnCreate() override { Scenes::Get().Outlive(Object()); }
};

}  // namespace engine
