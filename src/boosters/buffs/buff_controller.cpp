/*
 * Runs the timers of the buffs and tells the rest of the game when one starts, ends or moves on.
 * AddBuff and RemoveBuff change a timer first and fire their events afterwards, so a listener that
 * asks IsBuffActive gets the new answer. Update watches for timers that have run out and repeats
 * the time left of each buff.
 */
#include "boosters/buffs/buff_controller.h"

#include "boosters/buffs/buff_asset_base.h"
#include "configuration/general_configs.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "player/lives/lives_controller.h"
#include "values/xml_utils.h"

namespace Corvane {

static constexpr auto& AllBuffs = engine::EnumNames<BuffName>::names;

OffTimer& BuffController::StateOf(BuffName buff) { return buffStates[engine::EnumName(buff)]; }

// The flag alone is not enough: a timer can run out before the next Update has closed it.
bool BuffController::IsBuffActive(BuffName buff) {
  const OffTimer& timer = StateOf(buff);
  return timer.isActive && !timer.IsComplete();
}

void BuffController::TellTimer(BuffName buff) {
  EventManager::Fire(Buff_TimerChange{buff, IsBuffActive(buff), BuffTimer(buff)});
}

// A running buff is extended: 600 seconds left and 900 more make 1500. Buff_HadSet is fired in
// that case too, not only at the first start.
void BuffController::AddBuff(BuffName buff, int seconds) {
  LivesController::Instance()->RestoreAllLives();
  const TimeDelta length = TimeDelta::FromSec(float(seconds));
  if (IsBuffActive(buff))
    StateOf(buff).IncreaseDelta(length);
  else
    StateOf(buff).Start(length);
  TellTimer(buff);
  EventManager::Fire(Buff_HadSet{buff, true});
}

void BuffController::RemoveBuff(BuffName buff) {
  StateOf(buff).Stop();
  TellTimer(buff);
  EventManager::Fire(Buff_HadSet{buff, false});
}

void BuffController::PlusTime(float hours) {
  if (!GeneralConfigs::IsCheater()) return;
  // Only buffs that already have an entry in buffStates are moved.
  for (auto& [name, timer] : buffStates) timer.PlusTime(hours);
}

std::shared_ptr<const engine::Sprite> BuffController::GetSprite(BuffName buff) {
  const auto* settings = engine::Assets::Get().Load<BuffAssetBase>("UserInterface/Configs/BuffsBase");
  const BuffAssetBase::Item* item = settings ? settings->Get(buff) : nullptr;
  return item ? item->icon : nullptr;
}

// Gives listeners the loaded state once, before the first Update.
void BuffController::Init() {
  for (const auto& [name, buff] : AllBuffs) TellTimer(buff);
}

void BuffController::Update() {
  for (const auto& [name, buff] : AllBuffs) {
    OffTimer& timer = StateOf(buff);
    // Nobody gains time by setting the clock back.
    if (timer.isActive && timer.startTime > timer.CurrentTimerTime()) RemoveBuff(buff);
    // A buff that runs out by itself is announced with the same event as one taken away by
    // RemoveBuff, so listeners need only one way to handle the end.
    if (timer.TryComplete()) EventManager::Fire(Buff_HadSet{buff, false});
    TellTimer(buff);
  }
}

void BuffController::Load(pugi::xml_node node) {
  buffStates = XmlUtils::LoadNodeDict(node, "buff", [](const std::string&) { return OffTimer(); });
}
void BuffController::Save(pugi::xml_node element) { XmlUtils::SaveNodeDict(element, "buff", buffStates); }

}  // namespace Corvane
