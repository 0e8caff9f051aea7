#pragma once

#include <vector>

#include "boosters/booster_name.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"

namespace Corvane {

class BoosterCounter;
struct Booster_CountChange;
struct Level_Prepare;

/// Spends a booster while a level is played. With none left it leads to where a pack can be had, and is seen only when
/// that could still save the day.
class StageBoosterButton : public engine::Component {
 public:
  static void Describe(engine::Type<StageBoosterButton>& type);

  /// Hides the button of a booster that the player does not have yet.
  void SetupButton();
  void ButtonClicked();

  void OnCreate() override;
  void OnFrame() override;

  BoosterName booster = BoosterName::None;

 private:
  /// Seconds after a use in which taps do nothing, so that a hasty one spends no second booster.
  static constexpr double rest = 1;

  void SetButton(int count);
  void OnCountChange(const Booster_CountChange& event);

  engine::Ref<engine::Image> icon;
  engine::Ref<engine::SceneObject> ready;  ///< Seen while there is one to be used.
  engine::Ref<BoosterCounter> counter;
  double usedAt = -rest;  ///< In seconds of the game.
};

/// Has one button for each booster that is used while playing.
class StageBoosterLayout : public engine::Component {
 public:
  static void Describe(engine::Type<StageBoosterLayout>& type);

  void OnCreate() override;

 private:
  void OnLevelReset(const Level_Prepare&);

  std::vector<BoosterName> usableBoosters{BoosterName::DjinnTonic, BoosterName::Rocket};
  engine::Template* boosterStageButtonTemplate = nullptr;
  std::vector<engine::Ref<StageBoosterButton>> btns;
};

}  // namespace Corvane
