/*
 * Turns what becomes of a guest's orders into a running score, and the score into the happy or
 * angry object shown over its head. OnCreate subscribes to the guest's two order signals, whose
 * handlers add scores from the settings in force. Each change goes through SetHappiness, which
 * works out both flags anew, so they always follow the latest total.
 */
#include "level/guests/mood.h"

#include "level/flow/level_controller.h"
#include "level/guests/guest.h"

namespace Corvane {

void Mood::Settings::Describe(engine::Type<Settings>& type) {
  type.Field("initialScore", &Settings::initialScore)
      .Field("fastScore", &Settings::fastScore)
      .Field("mediumScore", &Settings::mediumScore)
      .Field("slowScore", &Settings::slowScore)
      .Field("expiredScore", &Settings::expiredScore)
      .Field("instantDecay", &Settings::instantDecay)
      .Field("happyThreshold", &Settings::happyThreshold)
      .Field("angryThreshold", &Settings::angryThreshold)
      .Field("happyBonus", &Settings::happyBonus);
}

void Mood::Describe(engine::Type<Mood>& type) {
  type.Field("happy", &Mood::happy)
      .Field("angry", &Mood::angry)
      .Field("overrideSettings", &Mood::overrideSettings)
      .Field("settings", &Mood::settings)
      .Call("IsHappy", &Mood::IsHappy);
}

void Mood::OnCreate() {
  guest = InParents<Guest>(engine::Inactive::Include);
  if (!guest) return;
  guest->OnOrderUpdate.Add(this, &Mood::OnOrderUpdate);
  guest->OnOrderDecay.Add(this, &Mood::OnOrderDecay);
}

// The level's settings apply unless overrideSettings is set; without a level, its own do.
const Mood::Settings& Mood::NowSettings() const {
  const LevelController* level = overrideSettings ? nullptr : LevelController::Instance();
  return level ? level->moodSettings : settings;
}

void Mood::SetHappiness(float value) {
  happiness = value;
  isHappy = value >= NowSettings().happyThreshold;
  isAngry = value <= NowSettings().angryThreshold;
  if (happy) happy->SetActive(isHappy);
  if (angry) angry->SetActive(isAngry);
}

// With a happiness of 3 and a threshold of 5, 2 more gives true and 1 more gives false. A guest
// who is happy already gives false.
bool Mood::LacksOnly(float more) const { return !isHappy && happiness + more >= NowSettings().happyThreshold; }

void Mood::OnOrderUpdate(const std::shared_ptr<Order>& order) {
  const Settings& now = NowSettings();
  if (order->GetState() == Order::State::EXPIRED) Add(now.expiredScore);
  if (order->GetState() != Order::State::COMPLETE) return;
  if (order->GetSpeed() == Order::Speed::FAST) return Add(now.fastScore);
  // With instantDecay these two scores are left to OnOrderDecay; adding them here as well would
  // count them twice.
  if (!now.instantDecay) Add(order->GetSpeed() == Order::Speed::MEDIUM ? now.mediumScore : now.slowScore);
}

void Mood::OnOrderDecay(const std::shared_ptr<Order>& order) {
  const Settings& now = NowSettings();
  if (!now.instantDecay || order->GetSpeed() == Order::Speed::FAST) return;
  Add(order->GetSpeed() == Order::Speed::MEDIUM ? now.mediumScore : now.slowScore);
}

}  // namespace Corvane
