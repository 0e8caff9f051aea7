/*
 * Plays a level by deciding what each servant does next and carrying that out in timed steps. An
 * update first looks for a wish to tap at the party and does nothing else if it finds one.
 * Otherwise it may stroke a cat, then fills the free executors with handlers for guests or dirty
 * suites, and lets the executors take their steps. Handlers pass through bestTargets on their way
 * to an executor, which starts after a delay for the reaction. With IsPerson set, the time since
 * the last tap holds back further taps, whichever servant they are for.
 */
#include "bot/level_auto_bot.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "bot/stations/reception_desk_handler.h"
#include "bot/taps/click_helper.h"
#include "bot/taps/mouse_click_emulator.h"
#include "engine/base/ordered_map.h"
#include "engine/base/random.h"
#include "engine/scene/template.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/hotel_config.h"
#include "level/flow/level_controller.h"
#include "level/guests/soother.h"
#include "level/hud/guest_bubble.h"
#include "level/rooms/check_in_line.h"
#include "level/rooms/suite.h"
#include "level/stations/item_consumer.h"

namespace Corvane {

using engine::Clock;

// Takes one step and then waits for executionInterval. A pointless handler is dropped only once
// its servant is idle; one that is done goes at once.
void HandlerExecutor::Update() {
  if (!currentHandler || nextExecutionTime > Clock::Get().Time()) return;
  const Servant* servant = currentHandler->Servant();
  const bool idle = !servant || !servant->IsBusy();
  if (currentHandler->GetIsDone() || (idle && currentHandler->IsPointless())) {
    currentHandler = nullptr;
  } else {
    currentHandler->HandleUpdate();
    nextExecutionTime = Clock::Get().Time() + executionInterval;
  }
}

LevelAutoBot::LevelAutoBot() {
  EventManager::Subscribe(this, &LevelAutoBot::OnLevelStarted);
  EventManager::Subscribe(this, &LevelAutoBot::OnLevelEnd);
}

LevelAutoBot::~LevelAutoBot() { EventManager::Drop(this); }

void LevelAutoBot::OnLevelStarted(const Level_Started&) {
  const HotelConfig* hotel = HotelConfig::Instance();
  if (hotel && hotel->botHints) hintsRoot = hotel->botHints->Copy();
}

void LevelAutoBot::OnLevelEnd(const Level_End&) {
  if (hintsRoot) hintsRoot->Destroy();
}

void LevelAutoBot::Update() {
  constexpr double fromTapToTap = 0.4;
  if (!LevelController::TakesTasks() || ServeAtParty()) return;
  ComfortGuests();
  UpdateHandlers();
  const double now = Clock::Get().Time();
  // Moves along while there is no offer, so the distance to now tells how long the offer has been
  // open. With a ReactionSpeed of 0.8 and no offer last seen at 10.0, the hostess is held back
  // until 10.8.
  if (!ReceptionDeskHandler::CanChooseSuite()) lastWithoutOffer = now;
  const bool stillLooks = IsPerson && lastWithoutOffer < now && now - lastWithoutOffer < double(ReactionSpeed);
  // HasRested is asked again for each role, so that a tap for one servant can keep the following
  // ones waiting.
  for (size_t role = 0; role < ServantRoles; ++role)
    if (HasRested(fromTapToTap) && !(stillLooks && ServantRole(role) == ServantRole::Hostess))
      handlerExecutors[role].Update();
}

/// Part of a reaction, for what nobody has to think about.
static constexpr double aim = 0.5;

// True only after a tap, which ends the update there.
bool LevelAutoBot::ServeAtParty() const {
  if (LevelController::LastOrdersLeft() <= 0 || !HasRested(aim * double(ReactionSpeed))) return false;
  const auto bubbles = engine::Scenes::Get().All<GuestBubble>();
  const auto wish = std::ranges::find_if(bubbles, [](const GuestBubble* one) {
    const std::shared_ptr<Order>& order = one->ShownOrder();
    // IsOpen is asked first, before the order is looked into.
    return one->IsOpen() && !order->isShownByOther && CheckInLine::CouldBeServed(*order->guest);
  });
  if (wish == bubbles.end()) return false;
  ClickHelper::ClickRectTransform(&(*wish)->Icon());
  return true;
}

// The cat must have been asking for a whole reaction, while half of one since the last tap is
// enough.
void LevelAutoBot::ComfortGuests() const {
  const double reaction = ReactionSpeed;
  const Soother* cat =
      engine::AtWork<Soother>::First([=](const Soother& one) { return one.IsAsking() && one.AskedFor() >= reaction; });
  if (cat && HasRested(aim * reaction)) ClickHelper::ClickSceneObject(cat->Object());
}

bool LevelAutoBot::HasRested(double seconds) const {
  // Taps are measured in real time, unlike the waits of the executors, so the two clocks must not
  // be mixed.
  return !IsPerson || Clock::Get().RealTime() - MouseClickEmulator::LastTime >= seconds;
}

void LevelAutoBot::FollowHints(BotHint::ExecOrder order) const {
  if (HasRested(double(ReactionSpeed))) BotHint::ProcessAll(order);
}

void LevelAutoBot::Reset() {
  for (HandlerExecutor& executor : handlerExecutors) {
    executor.SetHandler(nullptr);
    executor.SetNextExecutionTime(Clock::Get().Time() + 1);
  }
}

// The executor counts too: during the reaction time it has a handler although the servant still
// stands idle.
bool LevelAutoBot::IsServantBusy(ServantRole role) const {
  const Servant* servant = Servant::GetServant(role);
  return !handlerExecutors[size_t(role)].IsEmpty() || (servant && servant->IsBusy());
}

bool LevelAutoBot::AllAreAtWork() const { return std::ranges::none_of(handlerExecutors, &HandlerExecutor::IsEmpty); }

// Runs at most once in UpdateCommandsInterval. Guests come before suites, and the hints between
// them are followed only while some executor is still empty.
void LevelAutoBot::UpdateHandlers() {
  const double now = Clock::Get().Time();
  if (nextUpdateCommandTime > now) return;
  nextUpdateCommandTime = now + UpdateCommandsInterval;
  if (AllAreAtWork()) return;
  FollowHints(BotHint::ExecOrder::Highest);
  ServeGuests();
  if (AllAreAtWork()) return;
  FollowHints(BotHint::ExecOrder::AfterOrders);
  CleanRooms();
  if (!AllAreAtWork()) FollowHints(BotHint::ExecOrder::AfterRooms);
}

void LevelAutoBot::ServeGuests() {
  std::array<float, ServantRoles> orderTimeLeft;
  orderTimeLeft.fill(std::numeric_limits<float>::max());
  for (Guest* guest : engine::AtWork<Guest>::All()) Consider(*guest, orderTimeLeft);
  ApplyBestTargets();
}

// Keeps for each role the handler whose guest has the least time left. With 12 and 7 seconds for
// the same role, the guest with 7 wins in whatever order they come.
void LevelAutoBot::Consider(Guest& guest, std::array<float, ServantRoles>& orderTimeLeft) {
  if (!guest.IsServable() || CompanyBotHint::AdvisesToWait(*guest.order)) return;
  Interactable* station = guest.order->Interactable();
  HandlerPtr handler = station ? creator.Create(*station) : HandlerPtr();
  if (!handler) return;
  handler->SetCustomer(&guest);
  handler = InteractableHandler::FirstStep(std::move(handler));

  constexpr float spare = 1;  // Seconds, for the way.
  // Read after FirstStep, because the first step may belong to another station and so to another
  // servant.
  const auto role = size_t(handler->GetInteractable()->servantRole);
  const float timeLeft = guest.order->TimeBeforeExpired();
  if (!handlerExecutors[role].IsEmpty() || orderTimeLeft[role] < timeLeft) return;
  // With 5 seconds left, a cost of 4.5 leaves 0.5, which is less than spare, so the guest is
  // passed over; a cost of 4 is still accepted.
  const bool isTooLate = !guest.order->config.neverExpires && timeLeft - handler->GetTimeCost() < spare;
  if (isTooLate || !handler->GetCanStart()) return;
  // Noted only after all checks, so that a guest who cannot be served does not push out one who
  // can.
  orderTimeLeft[role] = timeLeft;
  bestTargets[role] = std::move(handler);
}

void LevelAutoBot::CleanRooms() {
  engine::OrderedMap<std::string, int> cleanRooms;
  // Adds 0 or 1 for each suite, so a type without a free one still gets its entry.
  for (const Suite* suite : engine::AtWork<Suite>::All()) cleanRooms[suite->type.key] += suite->IsFree();
  const Suite* chosen = nullptr;
  for (const Suite* suite : engine::AtWork<Suite>::All()) {
    if (suite->Owner() || suite->IsClean()) continue;
    // Prefers the type with the fewest free suites: with two free of one type and none of another,
    // a dirty one of the other is chosen. On a tie the later suite wins.
    if (!chosen || cleanRooms[chosen->type.key] >= cleanRooms[suite->type.key]) chosen = suite;
  }
  if (chosen) BringTo(chosen->CleanStation());
}

// The first step may fall to another role than the one checked here; ApplyBestTargets then drops
// the handler if that executor is taken.
void LevelAutoBot::BringTo(Interactable* station) {
  if (!station || IsServantBusy(station->servantRole)) return;
  HandlerPtr handler = creator.Create(*station);
  if (!handler) return;
  handler = InteractableHandler::FirstStep(std::move(handler));
  if (!handler->GetCanStart()) return;
  const auto role = size_t(handler->GetInteractable()->servantRole);
  bestTargets[role] = std::move(handler);
  ApplyBestTargets();
}

/// Whoever was fetched for at the same time comes next.
static bool IsHandingOut(const InteractableHandler& next) {
  // A dynamic_cast of null gives null, so a servant without a last task is not handing out.
  const Servant* servant = next.Servant();
  return servant && dynamic_cast<const IItemConsumer*>(servant->LastTask.Get()) &&
         dynamic_cast<const IItemConsumer*>(next.GetInteractable());
}

void LevelAutoBot::ApplyBestTargets() {
  for (size_t role = 0; role < ServantRoles; ++role) {
    // Taken out even if it cannot be used, so no old choice is left for the next round.
    HandlerPtr target = std::move(bestTargets[role]);
    if (!target || !handlerExecutors[role].IsEmpty()) continue;
    if (Slips()) target->Misread();
    if (IsPerson) target->ThinkAhead();
    // Worked out before the handler is moved into the executor.
    const double reaction = SecondsToReact(*target);
    handlerExecutors[role].SetHandler(std::move(target));
    handlerExecutors[role].SetNextExecutionTime(Clock::Get().Time() + reaction);
  }
}

bool LevelAutoBot::Slips() const {
  constexpr double haste = 0.04;  // One decision in 20 with 0.8 seconds for each, one in 50 with 2.
  return IsPerson && double(engine::Random::Get().Unit()) * double(ReactionSpeed) < haste;
}

double LevelAutoBot::SecondsToReact(const InteractableHandler& next) const {
  if (!IsPerson) return double(ReactionSpeed);
  if (IsHandingOut(next)) return aim * double(ReactionSpeed);
  constexpr double atLeast = 0.5, longest = 3;  // Nobody looks elsewhere for long while guests wait.
  // Mostly short, seldom long. The result runs from half of ReactionSpeed to twice that: at 0.8
  // from 0.4 to 1.6 seconds, and about 0.68 for a draw of 0.5. The cap also catches the infinity a
  // draw of 1 would give.
  const double more = std::min(-std::log(1 - double(engine::Random::Get().Unit())), longest);
  return double(ReactionSpeed) * (atLeast + (1 - atLeast) * more);
}

}  // namespace Corvane
