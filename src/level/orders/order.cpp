/*
 * Runs the patience, the state and the pay of an order. Update lets time pass, works out the stage
 * from it, warns before a stage ends and finally expires the order. SetState carries each change
 * through: it settles smile and pay, then calls the subclass's hook, the guest's listeners and the
 * event bus in turn. When the guest's patience changes, the stage times are worked out again from
 * the asset. The last functions read times and rewards from content text.
 */
#include "level/orders/order.h"

#include <limits>

#include "engine/base/format.h"
#include "events/event_manager.h"
#include "level/flow/level_controller.h"
#include "level/guests/generosity.h"
#include "level/guests/guest.h"
#include "level/guests/patience.h"
#include "level/interactables/interactable.h"
#include "level/orders/guest_order_interactable.h"
#include "level/orders/order_asset.h"

namespace Corvane {

using engine::Format;

/// Whoever sees somebody coming waits so many seconds more, which pass slowly.
static constexpr float lastHope = 2.4f;

float Order::TimeConfig::GetTime(Speed speed) const {
  return speed == Speed::FAST ? fast : speed == Speed::MEDIUM ? medium : slow;
}

// With stages of 10, 20 and 30 seconds they begin at 0, 10 and 30.
float Order::TimeConfig::BeginOf(Speed speed) const {
  return speed == Speed::FAST ? 0 : speed == Speed::MEDIUM ? fast : fast + medium;
}

// A stage's first moment belongs to it: with 10, 20 and 30 seconds, 10 is MEDIUM and 30 is SLOW.
// Anything later stays SLOW, and a stage without length is skipped.
Order::Speed Order::TimeConfig::StageAt(float time) const {
  return time < BeginOf(Speed::MEDIUM) ? Speed::FAST : time < BeginOf(Speed::SLOW) ? Speed::MEDIUM : Speed::SLOW;
}

std::string Order::TimeConfig::ToString() const {
  return Format("Fast: {0} Medium: {1} Slow: {2} NeverExpiers: {3}", fast, medium, slow, neverExpires);
}

int Order::RewardConfig::At(Speed speed) const {
  return speed == Speed::FAST ? fast : speed == Speed::MEDIUM ? medium : slow;
}

void Order::RewardConfig::Apply(const Modifier& modifier) {
  // The cast drops the fraction, so 12.9 becomes 12.
  for (int* stage : {&fast, &medium, &slow}) *stage = int(modifier.Apply(float(*stage)).Calculate());
}

std::string Order::RewardConfig::ToString() const {
  return Format("Fast: {0} Medium: {1} Slow: {2}", fast, medium, slow);
}

std::string Order::OrderReward::ToString() const {
  return Format("OrderReward: Gold-{0}; Likes-{1}; Smiles-{4}; MatchKeys-{2}; Keys-{3}", Gold.Calculate(),
                Likes.Calculate(), MatchKeys, Keys, Smiles);
}

void Order::Initialize(Guest& who, const TimeConfig& times, const RewardConfig& gold, const RewardConfig& likes,
                       const engine::Sprite* picture, ServantRole role) {
  guest = who;
  config = times;
  rewardConfig = gold;
  likesRewardConfig = likes;
  icon = picture;
  servant = role;
}

// One that was set explicitly wins. Otherwise it is the station at work whose customer is this
// guest, or null if there is none or it is no Interactable.
Interactable* Order::Interactable() const {
  if (interactable) return interactable.Get();
  if (!guest) return nullptr;
  const auto serves = [this](const IGuestOrderInteractable& one) { return one.Customer() == guest.Get(); };
  return dynamic_cast<Corvane::Interactable*>(engine::AtWork<IGuestOrderInteractable>::First(serves));
}

void Order::SetInteractable(Corvane::Interactable* value) { interactable = value; }

void Order::TellUpdate() {
  // The order must be owned by a shared_ptr, or shared_from_this throws.
  if (guest) guest->OnOrderUpdate.Tell(shared_from_this());
}

void Order::SetState(State value) {
  if (value == state || IsOver()) return;
  // The new state is in place before anybody is told, so hooks and listeners read it from
  // GetState.
  const State previous = std::exchange(state, value);
  // Brings the stage times up to date with the guest's patience before the clock starts to run.
  if (state == State::SERVABLE) OnPatienceChanged();
  // Comes before the hook and the listeners, who can then rely on Reward.
  if (guest && (state == State::COMPLETE || state == State::EXPIRED)) Settle();
  OnStateChange();
  TellUpdate();
  EventManager::Fire(StateChange{shared_from_this(), previous, value});
}

void Order::Settle() {
  // The smile goes first, since the pay may depend on it: a check-out counts a smile only if the
  // guest still has one.
  if (CostsSmile()) guest->isSmiling = false;
  if (state == State::COMPLETE) Reward = Payment();
}

Order::OrderReward Order::Payment() {
  OrderReward reward = GetReward();
  for (const auto& component : guest->Object().Components())
    if (auto* one = engine::SceneObject::As<Generosity>(*component)) reward.Gold.Apply(one->bonus);
  return reward;
}

// Needs a guest. An asset that makes up for waiting forgives lateness only, not an expired order
// or a guest that is let down.
bool Order::CostsSmile(float in) const {
  if (guest->ignoresGuestCounter || LevelController::Closing()) return false;
  const bool isForgiven = asset && asset->makesUpForWaiting;
  return state == State::EXPIRED || (!isForgiven && IsLate(in)) || guest->IsLetDown();
}

void Order::SetLocked(bool value) {
  if (value == isLocked) return;
  isLocked = value;
  TellUpdate();
  EventManager::Fire(LockChange{shared_from_this()});
}

void Order::MakeGolden() {
  isGolden = true;
  SetSpeed(Speed::FAST);
  // Update adds no time to a golden order, so t stays at 0 and the stage at FAST, provided that
  // the fast stage has a length.
  t = 0;
}

void Order::SetSpeed(Speed value) {
  if (value == speed) return;
  speed = value;
  // Each new stage may warn again.
  decayWarning = false;
  if (guest) guest->OnOrderDecay.Tell(shared_from_this());
}

void Order::Warn() {
  // Tells the listeners once; further calls do nothing until a change of stage clears the flag.
  if (std::exchange(decayWarning, true)) return;
  if (guest) guest->OnOrderDecay.Tell(shared_from_this());
}

// Holds the clock just before the last stage while the guest is being served. With 10, 20 and 30
// seconds, a step of 0.02 at 29.99 would reach SLOW, so t stays at 29.99. Once in SLOW, time runs
// on.
bool Order::StaysCalm(float during) const {
  return speed != Speed::SLOW && config.StageAt(t + during) == Speed::SLOW && guest && guest->IsServed();
}

void Order::Update(float seconds) {
  if (state != State::SERVABLE) return;
  if (!Pause && !lacksCompany && !isGolden && !StaysCalm(seconds)) t += seconds;
  // With 60 seconds in all, a guest being served holds out until 62.4.
  const float end = config.Total() + (guest && guest->IsServed() ? lastHope : 0);
  if (t > end && !config.neverExpires) return SetState(State::EXPIRED);
  SetSpeed(config.StageAt(t));
  // A stage of 3 seconds or less warns as soon as it begins.
  if (TimeBeforeNextStage() <= decayWarningTime) Warn();
}

float Order::TimeBeforeNextStage() const {
  // The last stage has no end here, so it never comes near enough for a warning.
  if (speed == Speed::SLOW && config.neverExpires) return std::numeric_limits<float>::max();
  return config.BeginOf(speed) + config.GetTime(speed) - t;
}

float Order::StageDecay() const {
  if (speed == Speed::SLOW && config.neverExpires) return 0;
  // A stage without length has no middle, and 0/0 would spread into the patience itself.
  const float length = config.GetTime(speed);
  return length == 0 ? 0 : (t - config.BeginOf(speed)) / length;
}

float Order::PatienceLeft() const {
  const float total = config.Total();
  if (total <= 0) return 1;
  // With 10, 20 and 30 seconds and no expiry, t counts up to 30 at most, so the patience never
  // falls below 0.5.
  return 1 - std::clamp(t, 0.0f, config.neverExpires ? config.BeginOf(Speed::SLOW) : total) / total;
}

// The reverse of StageDecay: 0.5 in a medium stage that lasts from 10 to 30 sets t to 20.
void Order::SetStageDecay(float value) { t = config.BeginOf(speed) + config.GetTime(speed) * value; }

void Order::Renew() {
  if (state == State::EXPIRED) return;
  t = 0;
  // Update acts only on a servable order; in other states just the clock is set back.
  Update(0);
}

void Order::Expire() {
  if (state == State::EXPIRED) return;
  // Beyond even the extended end: with 60 seconds in all, 63.4 against 62.4. Update then does the
  // expiring, under its own conditions.
  t = config.Total() + lastHope + 1;
  Update(0);
}

void Order::OnPatienceChanged() {
  if (state != State::SERVABLE || !asset || !guest) return;
  // Must be read before config is replaced, since it measures t against the old stages.
  const float decay = StageDecay();
  // Starts from the asset's times and not from the present ones, so repeated changes do not pile
  // up.
  const TimeConfig written = asset->config.Value();
  config = (Patience::PatienceMod(written) * Patience::Get(guest->Object())).Times();
  config.neverExpires = written.neverExpires;
  // Halfway through a medium stage from 10 to 30, t is 20; if all times double, that stage runs
  // from 20 to 60 and t becomes 40.
  SetStageDecay(decay);
  guest->currentOrderConfig = config;
}

Order::OrderReward Order::GetReward() {
  // By the time alone, since the stage is only worked out while the order can be served.
  const Speed reached = config.StageAt(t);
  return {float(rewardConfig.At(reached)), float(likesRewardConfig.At(reached))};
}

}  // namespace Corvane

namespace engine {

using Corvane::Order;

// The word is cut off the end before the numbers are read. Unless exactly three remain, it returns
// false and leaves the value as it was.
bool Content<Order::TimeConfig>::Text(Order::TimeConfig& value, std::string_view text, const ContentPlace&) {
  constexpr std::string_view forever = "forever";
  const bool neverExpires = text.ends_with(forever);
  if (neverExpires) text.remove_suffix(forever.size());
  const std::vector<float> stages = Numbers(text);
  if (stages.size() != 3) return false;
  value = {stages[0], stages[1], stages[2], neverExpires};
  return true;
}

bool Content<Order::RewardConfig>::Text(Order::RewardConfig& value, std::string_view text, const ContentPlace&) {
  const std::vector<float> stages = Numbers(text);
  if (stages.size() != 3) return false;
  // Fractions are dropped: 7.9 pays 7.
  value = {int(stages[0]), int(stages[1]), int(stages[2])};
  return true;
}

}  // namespace engine
