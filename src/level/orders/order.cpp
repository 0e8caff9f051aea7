#include "level/orders/order.h"

#include <limits>

#include "engine/base/format.h"
#include "events/event_manager.h"
#include "level/characters/guest.h"
#include "level/interactables/interactable.h"
#include "level/orders/guest_order_interactable.h"
#include "level/orders/order_asset.h"
#include "level/orders/patience.h"

namespace Corvane {

using engine::Format;

float Order::TimeConfig::GetTime(Speed speed) const {
  return speed == Speed::FAST ? fast : speed == Speed::MEDIUM ? medium : slow;
}

std::string Order::TimeConfig::ToString() const {
  return Format("Fast: {0} Medium: {1} Slow: {2} NeverExpiers: {3}", fast, medium, slow, neverExpires);
}

int Order::RewardConfig::At(Speed speed) const {
  return speed == Speed::FAST ? fast : speed == Speed::MEDIUM ? medium : slow;
}

void Order::RewardConfig::Apply(const Modifier& modifier) {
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

Interactable* Order::Interactable() const {
  if (interactable) return interactable.Get();
  return AtWork<Corvane::Interactable>::First([this](Corvane::Interactable& one) {
    auto* station = dynamic_cast<IGuestOrderInteractable*>(&one);
    return station && guest && station->Customer() == guest.Get();
  });
}

void Order::SetInteractable(Corvane::Interactable* value) { interactable = value; }

void Order::TellUpdate() {
  if (guest) guest->OnOrderUpdate.Tell(shared_from_this());
}

void Order::SetState(State value) {
  if (value == state) return;
  const State previous = std::exchange(state, value);
  if (state == State::SERVABLE) OnPatienceChanged();
  OnStateChange();
  TellUpdate();
  EventManager::Fire(StateChange{shared_from_this(), previous, value});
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
  t = 0;
}

void Order::SetSpeed(Speed value) {
  if (value == speed) return;
  speed = value;
  decayWarning = false;
  if (guest) guest->OnOrderDecay.Tell(shared_from_this());
}

void Order::Warn() {
  if (std::exchange(decayWarning, true)) return;
  if (guest) guest->OnOrderDecay.Tell(shared_from_this());
}

void Order::Update(float seconds) {
  if (state != State::SERVABLE) return;
  if (!Pause && !isGolden) t += seconds;
  if (t > config.Total() && !config.neverExpires) return SetState(State::EXPIRED);

  float end = config.fast;
  if (t < end) {
    SetSpeed(Speed::FAST);
  } else if (end += config.medium; t < end) {
    SetSpeed(Speed::MEDIUM);
  } else {
    SetSpeed(Speed::SLOW);
    end = config.Total();
    if (config.neverExpires) return;
  }
  if (t + decayWarningTime >= end) Warn();
}

// A stage without length has no middle, and 0/0 would spread into the patience itself.
static float Share(float part, float whole) { return whole == 0 ? 0 : part / whole; }

float Order::StageDecay() const {
  switch (speed) {
    case Speed::FAST:
      return Share(t, config.fast);
    case Speed::MEDIUM:
      return Share(t - config.fast, config.medium);
    case Speed::SLOW:
      return config.neverExpires ? 0 : Share(t - config.fast - config.medium, config.slow);
  }
  return 1;
}

void Order::SetStageDecay(float value) {
  switch (speed) {
    case Speed::FAST:
      t = config.fast * value;
      break;
    case Speed::MEDIUM:
      t = config.fast + config.medium * value;
      break;
    case Speed::SLOW:
      t = config.fast + config.medium + config.slow * value;
      break;
  }
}

float Order::TimeBeforeNextStage() const {
  switch (speed) {
    case Speed::FAST:
      return config.fast - t;
    case Speed::MEDIUM:
      return config.fast + config.medium - t;
    case Speed::SLOW:
      return config.neverExpires ? std::numeric_limits<float>::max() : config.Total() - t;
  }
  return 0;
}

void Order::Renew() {
  if (state == State::EXPIRED) return;
  t = 0;
  Update(0);
}

void Order::Expire() {
  if (state == State::EXPIRED) return;
  t = config.Total() + 1;
  Update(0);
}

void Order::OnPatienceChanged() {
  if (state != State::SERVABLE || !asset || !guest) return;
  const float decay = StageDecay();
  const TimeConfig written = asset->config.Value();
  config = (Patience::PatienceMod(written) * Patience::Get(guest->Object())).Times();
  config.neverExpires = written.neverExpires;
  SetStageDecay(decay);
  guest->currentOrderConfig = config;
}

Order::OrderReward Order::GetReward() {
  // By the time alone, since the stage is only worked out while the order can be served.
  const Speed reached = t < config.fast ? Speed::FAST : t < config.fast + config.medium ? Speed::MEDIUM : Speed::SLOW;
  return {float(rewardConfig.At(reached)), float(likesRewardConfig.At(reached))};
}

}  // namespace Corvane

namespace engine {

using Corvane::Order;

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
  value = {int(stages[0]), int(stages[1]), int(stages[2])};
  return true;
}

}  // namespace engine
