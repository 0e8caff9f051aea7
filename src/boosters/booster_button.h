#pragma once

#include "boosters/booster_name.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "windows/elements/pretty_timer.h"

namespace Corvane {

class BoosterCounter;
struct Booster_Activated;
struct Booster_CountChange;
struct Buff_HadSet;
struct Buff_TimerChange;

/// Switches one booster on or off for the coming level. With none left it leads to where a pack can be had.
class BoosterButton : public engine::Component {
 public:
  static void Describe(engine::Type<BoosterButton>& type);

  /// Shows how the booster stands just now.
  void SetupButton();
  void Toggle();

  void OnCreate() override;
  void OnActivate() override;

  BoosterName booster = BoosterName::None;

 private:
  void ShowLock();
  void ChangeBoosterCount(int count);
  void AnimateButton(bool reverse);

  void OnBoosterCountChange(const Booster_CountChange& event);
  void OnBoosterActivated(const Booster_Activated& event);
  void OnBuffHadSetChanged(const Buff_HadSet& event);
  void OnBuffTimerChanged(const Buff_TimerChange& event);

  engine::Ref<engine::SceneObject> open, close;
  engine::Ref<engine::Image> icon, closedIcon;
  engine::Ref<engine::Text> name, opensAt;
  engine::Ref<engine::SceneObject> activeBack;  ///< Seen while the booster is switched on.
  engine::Ref<engine::SceneObject> buffTimerObject;
  engine::Ref<PrettyTimer> buffTimer;  ///< How long the booster works by itself.
  engine::Ref<BoosterCounter> counter;
  bool isOpened = false;
};

}  // namespace Corvane
