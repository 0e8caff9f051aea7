/*
 * Keeps the count of lives and the timer that brings them back. Gains and losses in play go
 * through Change, which limits the count, tells listeners and saves. Update turns the periods that
 * have passed into lives, while Load sets the count directly and tells it without saving.
 */
#include "player/lives/lives_controller.h"

#include <algorithm>

#include "boosters/buffs/buff_controller.h"
#include "configuration/confs_controller.h"
#include "configuration/general_configs.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "player/money/stock.h"
#include "save/game_state.h"
#include "values/xml_utils.h"

namespace Corvane {

TimeDelta LivesController::LiveTimer() const { return IsMaxLives() ? TimeDelta() : timer.NextTickDelta(); }

void LivesController::Change(int by) {
  // The change is limited before it is added, so a huge one cannot overflow: with 2 lives, 7
  // periods count as 5, and the sum of 7 is cut to 5.
  lives = std::clamp(lives + std::clamp(by, -MaxLives(), MaxLives()), 0, MaxLives());
  TellOfStock(Lives_CountChange{lives});
  Owner.Save();
}

void LivesController::TellTimer() const { EventManager::Fire(Lives_TimerChange{IsTimerAvailable(), LiveTimer()}); }

void LivesController::DropLive() {
  if (BuffController::Instance()->IsBuffActive(BuffName::Immortality) ||
      ConfsController::Instance()->IsLocked("MainMenu"))
    return;
  // A period that is under way goes on.
  if (IsMaxLives()) timer.Start(MaxLiveTimer());
  // Comes after the check for full lives, which would fail once one is gone and leave the timer
  // unstarted.
  Change(-1);
  TellTimer();
}

void LivesController::RestoreDroppedLive() {
  Change(1);
  TellTimer();
}

void LivesController::AddLive() {
  if (!IsMaxLives()) Change(1);
}

void LivesController::RestoreAllLives() {
  timer.Stop();
  Change(MaxLives());
}

void LivesController::PlusTime(float hours) {
  if (GeneralConfigs::IsCheater()) timer.PlusTime(hours);
}

void LivesController::Update() {
  timer.CorrectStart();
  // Change saves, so it is left out while no period has passed.
  if (int periods = timer.Check()) Change(periods);
  TellTimer();
}

void LivesController::PostInit() {
  if (lives < 0) lives = MaxLives();
}

void LivesController::Load(pugi::xml_node node) {
  timer.Load(node);
  lives = std::clamp(XmlUtils::GetAttrValue(node, "lives", lives), 0, MaxLives());
  EventManager::Fire(Lives_CountChange{lives});
  TellTimer();
}

void LivesController::PostLoad() { timer.PostInit(MaxLiveTimer()); }

void LivesController::Save(pugi::xml_node element) {
  timer.Save(element);
  XmlUtils::AddAttrValue(element, "lives", lives);
}

}  // namespace Corvane
