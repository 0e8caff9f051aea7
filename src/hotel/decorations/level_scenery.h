#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace Corvane {

struct Level_Out;
struct Level_Prepare;

/// What fills the hotel while a level is played, and what does in between.
class LevelScenery : public engine::Component {
 public:
  static void Describe(engine::Type<LevelScenery>& type);

  void OnCreate() override;

 private:
  using Objects = std::vector<engine::Ref<engine::SceneObject>>;

  void OnLevelPrepare(const Level_Prepare&) { Show(true); }
  void OnLevelOut(const Level_Out&) { Show(false); }
  void Show(bool level);

  Objects inLevels, betweenLevels;
};

}  // namespace Corvane
