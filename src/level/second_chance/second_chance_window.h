#pragma once

#include "engine/collections/object_pool.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "level/hud/objective_icon.h"
#include "level/second_chance/second_chance_configs.h"
#include "windows/window_controller.h"

namespace engine {
class Sprite;
}

namespace Corvane {

class AdsController;

/// Sells the player another chance before a level is lost.
class SecondChanceWindow : public WindowController {
 public:
  static void Describe(engine::Type<SecondChanceWindow>& type);
  void TakeAds(AdsController& controller) { ads = &controller; }

 protected:
  void Init() override;
  void HandleWindowShown() override;
  void OnHideClick() override;

 private:
  /// How little is missing is the best reason to.
  void AskToGoOn();
  void AddAction(const SecondChanceConfigs::OfferActionData& action);
  void UseChance();
  /// A film pays a crystal. Whoever lacks more can buy some.
  void GetCrystals();
  void RejectSecondChance();

  AdsController* ads = nullptr;
  engine::Ref<engine::Button> useChanceButton;
  engine::Ref<engine::Text> costLabel, titleLabel, askLabel;
  engine::Ref<ObjectiveIcon> goalIcon;
  engine::Ref<engine::Image> goalBar;
  engine::Ref<engine::ObjectPool> actions;
  /// What stands for an action, by its name or that of its booster.
  engine::OrderedMap<std::string, const engine::Sprite*> pictures;
  bool answered = false;  ///< This offer has been taken or declined.
};

}  // namespace Corvane
