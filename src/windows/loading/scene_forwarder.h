#pragma once

#include <string>

#include "engine/scene/component.h"

namespace Corvane {

/// Leads on to another scene at once.
class SceneForwarder : public engine::Component {
 public:
  static void Describe(engine::Type<SceneForwarder>& type);
  void OnStart() override;

 private:
  std::string scene;
};

}  // namespace Corvane
