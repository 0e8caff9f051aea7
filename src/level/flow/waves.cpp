#include "level/flow/waves.h"

#include <algorithm>
#include <array>

#include "engine/base/random.h"
#include "engine/scene/at_work.h"
#include "engine/scene/template.h"
#include "engine/time/clock.h"
#include "engine/tree/behavior_tree.h"
#include "engine/tree/tree_asset.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/hotel_config.h"
#include "hotel/places/waypoint.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/guests/guest_asset.h"
#include "level/guests/spawn_guest.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/seat_pool.h"
#include "level/rooms/suite.h"

namespace Corvane {

/// Between guests who come together, so that they do not walk through each other.
static constexpr float stepSeconds = 0.8f;
static const std::vector atOnce{0.0f};

/// Where one can see through the door, whoever will need something at once waits behind it for a moment.
static void ShowAtDoor(int count) {
  const engine::SceneObject* doorstep = Waypoint::TryGetEnabledFast("doorstep");
  if (!doorstep) return;
  for (const auto& one : doorstep->Children()) one->SetActive(count-- > 0);
}

void Waves::Wave::Describe(engine::Type<Wave>& type) {
  type.Field("guests", &Wave::guests)
      .Field("endless", &Wave::endless)
      .Field("together", &Wave::together)
      .Field("after", &Wave::after)
      .Field("every", &Wave::every)
      .Field("afterLeaving", &Wave::afterLeaving)
      .Field("afterMovingOut", &Wave::afterMovingOut)
      .Field("lineUpTo", &Wave::lineUpTo)
      .Field("freeSeatAt", &Wave::freeSeatAt)
      .Field("guest", &Wave::guest)
      .Field("stay", &Wave::stay)
      .Field("checkIn", &Wave::checkIn)
      .Field("wishes", &Wave::wishes)
      .Field("orders", &Wave::orders);
}

Guest* Waves::Wave::Come(int number) const {
  const HotelConfig* hotel = HotelConfig::Instance();
  if (!hotel) return nullptr;
  const auto& usual = hotel->additionalGuestParams;
  const engine::SceneObject* person =
      SpawnGuest(guest ? guest : usual.guestAsset, usual.spawnWayPointKey, stay ? stay : usual.guestLogic).Spawn();
  engine::BehaviorTree* life = person ? engine::BehaviorTree::Find(*person, "Logic") : nullptr;
  if (!life) return nullptr;
  if (checkIn) life->Variables().Set("checkIn", checkIn);
  if (!wishes.empty()) {
    life->Variables().Set("wishes", wishes[size_t(number) % wishes.size()]);
    life->Variables().Set("orders", orders.empty() ? 0 : orders[size_t(number) % orders.size()]);
  }
  return person->Get<Guest>();
}

bool Waves::Wave::ComesInNeed() const {
  const HotelConfig* hotel = HotelConfig::Instance();
  const engine::TreeAsset* life = stay || !hotel ? stay : hotel->additionalGuestParams.guestLogic;
  engine::VariableTable variables;
  if (life) life->DeclareIn(variables);
  return variables.Read<OrderAsset*>("arrival");
}

void Waves::Describe(engine::Type<Waves>& type) {
  type.Field("wave", &Waves::waves);
  Hears(type, &Waves::OnGuestServed, &Waves::OnOrderStateChange, &Waves::OnWon);
}

int Waves::GuestCount() const {
  int count = 0;
  for (const Wave& wave : waves) count += wave.guests;
  return count;
}

int Waves::DreamerCount() const {
  int count = 0;
  for (const Wave& wave : waves) count += wave.checkIn ? wave.guests : 0;
  return count;
}

void Waves::OnActivate() {
  left = 0;
  givenBack = 0;
  if (LevelController* level = LevelController::Instance()) level->OnSuitesChanged.Add(this, &Waves::OnSuiteChanged);
  Start(LetCome());
  Start(LetVisitorsCome());
}

void Waves::OnDeactivate() {
  ShowAtDoor(0);
  if (LevelController* level = LevelController::Instance()) level->OnSuitesChanged.Remove(this, &Waves::OnSuiteChanged);
}

void Waves::OnSuiteChanged(Suite& suite) {
  if (!suite.Owner() && !suite.IsClean()) ++givenBack;
}

/// The suite of a guest who gave up at the reception is free for the next one.
void Waves::OnOrderStateChange(const Order::StateChange& change) {
  const auto* checkIn = dynamic_cast<const MoveInOrder*>(change.order.get());
  if (checkIn && !checkIn->IsMoveOut() && change.state == Order::State::EXPIRED) ++givenBack;
}

void Waves::OnWon(const Level_Won&) {
  StopRoutines();
  ShowAtDoor(0);
  Start(LetRestCome());
}

engine::Routine Waves::LetCome() {
  // The hotel is still made ready.
  co_await engine::NextFrame();
  for (next = 0; next < waves.size(); ++next) {
    number = 0;
    const Wave& wave = waves[next];
    if (!wave.freeSeatAt.empty()) continue;
    co_await Pause(wave, wave.after);
    while (wave.endless || number < wave.guests) {
      if (wave.together > 1 && number % wave.together > 0)
        co_await engine::Seconds(stepSeconds);
      else if (number > 0)
        co_await Pause(wave, wave.every);
      wave.Come(number++);
      ShowAtDoor(wave.ComesInNeed() ? (wave.together - number % wave.together) % wave.together : 0);
      if (LevelController::Playing()) continue;
      // While the goals are told, the first one waits before the desk, alone or with whoever comes at once.
      const bool isFollowed = number == wave.guests && next + 1 < waves.size() && waves[next + 1].after == atOnce;
      if (isFollowed) co_await engine::Seconds(stepSeconds);
      while (!isFollowed && !LevelController::Playing()) co_await engine::NextFrame();
    }
  }
}

engine::Routine Waves::LetVisitorsCome() {
  for (size_t turn = 0; turn < waves.size(); ++turn) {
    const Wave& wave = waves[turn];
    if (wave.freeSeatAt.empty()) continue;
    while (next < turn) co_await engine::NextFrame();
    for (int come = 0; wave.endless || come < wave.guests; ++come) {
      if (come % wave.together > 0)
        co_await engine::Seconds(stepSeconds);
      else
        co_await Pause(wave, come == 0 ? wave.after : wave.every);
      wave.Come(come);
    }
  }
}

/// Also where nobody needs one.
static bool HasFreeSeats(const std::string& place) {
  const engine::SceneObject* object = Waypoint::TryGetEnabledFast(place);
  const auto* seats = object ? object->Get<SeatPool>() : nullptr;
  return !seats || seats->HasFreeSeats();
}

/// So many wishes keep both hands busy, and can be told apart.
static bool IsEnoughAsked() {
  constexpr int most = 5;
  const auto asks = [](const Guest* one) { return one->CanStillPay() && !one->HasPromise(); };
  return std::ranges::count_if(engine::AtWork<Guest>::All(), asks) >= most;
}

/// Later ones would find nobody who still looks after them.
static bool IsWorthComing() {
  constexpr float wayIn = 1;
  const float left = LevelController::LastOrdersLeft();
  return LevelController::TakesTasks() && (left == 0 || left > wayIn);
}

engine::Routine Waves::LetRestCome() {
  constexpr float step = 0.3f, runs = 850;
  // They pay as much as those before them.
  Wave passersBy;
  passersBy.endless = true;
  if (!waves.empty()) passersBy.checkIn = waves.back().checkIn;
  std::vector<Wave> coming = waves;
  coming.push_back(passersBy);
  for (; next < coming.size(); ++next, number = 0) {
    const Wave& wave = coming[next];
    // Without a seat at its table such a guest would be in the way.
    if (!wave.freeSeatAt.empty()) continue;
    while (wave.endless || number < wave.guests) {
      // Whoever comes wants to be on the last picture, too.
      while ((IsEnoughAsked() || !HasFreeSeats("last-picture")) && IsWorthComing()) co_await engine::NextFrame();
      if (!IsWorthComing()) co_return;
      if (Guest* guest = wave.Come(number++)) {
        // Whoever thaws has nothing to be tapped for.
        guest->LogicBehavior()->Variables().Set<OrderAsset*>("arrival", nullptr);
        guest->Hurry(runs);
      }
      co_await engine::Seconds(step);
    }
  }
}

/// Quick hands meet the next guest sooner: so much faster does it pass while few wait, and all of them calmly.
static float Haste() {
  constexpr std::array byWaiting{2.5f, 2.0f, 1.5f};
  size_t waiting = 0;
  for (const Guest* guest : engine::AtWork<Guest>::All()) {
    if (!guest->IsServable() && !guest->NeedsSuite()) continue;
    const bool isCalm = guest->order && guest->order->GetSpeed() == Order::Speed::FAST;
    if (!isCalm || ++waiting == byWaiting.size()) return 1;
  }
  return byWaiting[waiting];
}

static engine::Routine Interval(float seconds, int coming) {
  constexpr float atTheDoor = 5;
  while (seconds > 0) {
    if (seconds <= atTheDoor) ShowAtDoor(coming);
    co_await engine::NextFrame();
    seconds -= engine::Clock::Get().Delta() * (LevelController::Undecided() ? Haste() : 1);
  }
}

engine::Routine Waves::Pause(const Wave& wave, std::vector<float> seconds) {
  const auto nobodyIsThere = [] { return engine::AtWork<Guest>::All().empty(); };
  const int before = left;
  while (wave.afterLeaving && left == before && !nobodyIsThere()) co_await engine::NextFrame();
  while (wave.afterMovingOut && givenBack == 0 && !nobodyIsThere()) co_await engine::NextFrame();
  if (wave.afterMovingOut && givenBack > 0) --givenBack;
  while (wave.lineUpTo >= 0 && std::ranges::count_if(engine::AtWork<Guest>::All(), &Guest::NeedsSuite) > wave.lineUpTo)
    co_await engine::NextFrame();
  if (!seconds.empty())
    co_await Interval(engine::Random::Get().Range(seconds.front(), seconds.back()),
                      wave.ComesInNeed() ? std::min(wave.together, wave.guests) : 0);
  while (!HasFreeSeats(wave.freeSeatAt)) co_await engine::NextFrame();
}

}  // namespace Corvane
