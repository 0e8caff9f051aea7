#include "bot/useful_taps.h"

#include <functional>
#include <limits>
#include <tuple>
#include <utility>

#include "bot/hints/bot_hint.h"
#include "bot/stations/reception_desk_handler.h"
#include "engine/scene/scenes.h"
#include "level/guests/soother.h"
#include "level/hud/misses_widget.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/suite.h"
#include "level/staff/hint.h"
#include "level/staff/selector.h"
#include "level/staff/task_queue.h"
#include "level/stations/item_consumer.h"

namespace Corvane {

HandlerPtr UsefulTaps::ErrandTo(Interactable* station, Guest* guest) {
  HandlerPtr handler = station ? creator.Create(*station) : HandlerPtr();
  if (!handler) return {};
  handler->SetCustomer(guest);
  return InteractableHandler::FirstStep(std::move(handler));
}

std::vector<HandlerPtr> UsefulTaps::Errands() {
  std::vector<HandlerPtr> errands;
  const auto add = [&](Interactable* station, Guest* guest) {
    if (HandlerPtr errand = ErrandTo(station, guest)) errands.push_back(std::move(errand));
  };
  for (Guest* guest : engine::AtWork<Guest>::All())
    if (guest->IsServable()) add(guest->order->Interactable(), guest);
  for (const Suite* suite : engine::AtWork<Suite>::All())
    if (!suite->Owner() && !suite->IsClean()) add(suite->CleanStation(), nullptr);
  return errands;
}

/// Both hands can be sent to one station for two guests.
static int TimesSentTo(const Interactable& station) {
  const TaskQueue* queue = TaskQueue::GetInstance(station.servantRole);
  const Servant* servant = Servant::GetServant(station.servantRole);
  const auto waiting = queue ? std::ranges::count(queue->Waiting(), &station, &engine::Ref<Interactable>::Get) : 0;
  return int(waiting) + (servant && servant->CurrentTask == &station ? 1 : 0);
}

bool UsefulTaps::Any() {
  if (ReceptionDeskHandler::CanChooseSuite() || engine::AtWork<Soother>::First(std::mem_fn(&Soother::IsAsking)))
    return true;
  std::vector<const Interactable*> sentTo;  // Each time that somebody is sent there does one errand.
  for (const HandlerPtr& errand : Errands()) {
    const Interactable* station = errand->GetInteractable();
    if (station->isQueued && std::ranges::count(sentTo, station) < std::max(1, TimesSentTo(*station)))
      sentTo.push_back(station);
    else if (errand->StationCanStart())
      return true;
  }
  return false;
}

static bool IsAboutToCostHeart(const Guest& guest) {
  return guest.IsServable() && guest.order->GetSpeed() != Order::Speed::FAST && MissesWidget::Counts(*guest.order);
}

static bool IsPressing(const Guest& guest) { return IsAboutToCostHeart(guest) || guest.IsAboutToLeave(); }

/// Who can cost a heart comes before others who are in no greater hurry, and suites are more patient than any guest.
static std::tuple<bool, bool, bool, float> Patience(const HandlerPtr& errand) {
  const Guest* guest = errand->Customer();
  if (!guest) return {true, true, true, std::numeric_limits<float>::max()};
  const Order& order = *guest->order;
  return {!IsAboutToCostHeart(*guest), !guest->IsAboutToLeave(), !MissesWidget::Counts(order), order.PatienceLeft()};
}

/// Whoever holds what is wanted brings it before fetching more.
static const InteractableHandler& WithoutDetour(const InteractableHandler& errand,
                                                const std::vector<HandlerPtr>& errands) {
  if (!dynamic_cast<const IItemSource*>(errand.GetInteractable())) return errand;
  const auto delivery = std::ranges::find_if(errands, [&](const HandlerPtr& one) {
    return one->Customer() && dynamic_cast<const IItemConsumer*>(one->GetInteractable()) &&
           one->Servant() == errand.Servant() && one->GetCanStart();
  });
  return delivery == errands.end() ? errand : **delivery;
}

/// A tap on the suite that the guest would love calls the hostess, too.
static engine::SceneObject* DreamSuite(const InteractableHandler& errand) {
  const auto* checkIn = dynamic_cast<const ReceptionDeskHandler*>(&errand);
  const Guest* guest = checkIn ? errand.Customer() : nullptr;
  const auto* stay = guest ? dynamic_cast<const MoveInOrder*>(guest->order.get()) : nullptr;
  const Suite* suite = stay && !stay->IsMoveOut() ? checkIn->TryFindRoom(true) : nullptr;
  return suite && suite->IsFree() && stay->IsRight(*suite) ? &suite->Object() : nullptr;
}

/// What the station lacks, such as coffee beans, is to be had at another one.
static engine::SceneObject* Place(const InteractableHandler& errand) {
  engine::SceneObject* next = errand.NextTap();
  // A suite has to be chosen first.
  if (next != &errand.GetInteractable()->Object()) return next;
  if (engine::SceneObject* suite = DreamSuite(errand)) return suite;
  Interactable::HintList missing;
  errand.GetInteractable()->CanStart(errand.Servant(), &missing);
  const Hint* source = missing.empty() ? nullptr : engine::AtWork<Hint>::First([&](const Hint& one) {
    return one.Key() == missing.front().Hint && one.Get<Interactable>();
  });
  if (source) return &source->Object();
  // One looks at a guest and its wish, not at the room where that is served.
  const Guest* guest = errand.Customer();
  const bool isServedNow = guest && guest->HasMovedIn() && guest->order->Interactable() == errand.GetInteractable();
  return isServedNow ? &guest->Object() : next;
}

/// Somebody of the staff waits for a choice that is no suite.
static engine::SceneObject* Choice() {
  for (const Selector* one : engine::Scenes::Get().All<Selector>())
    if (one->ActiveAndEnabled() && one->IsSelectable() && !one->InParents<Suite>()) return &one->Object();
  return nullptr;
}

/// One touch there gives all who wait new patience.
static engine::SceneObject* Comforter() {
  const Soother* soother = engine::AtWork<Soother>::First(std::mem_fn(&Soother::IsAsking));
  return soother ? &soother->Object() : nullptr;
}

engine::SceneObject* UsefulTaps::MostUrgent(const engine::SceneObject* seen) {
  if (engine::SceneObject* choice = Choice()) return choice;
  std::vector<HandlerPtr> errands = Errands();
  std::ranges::stable_sort(errands, {}, Patience);
  engine::SceneObject* again = nullptr;
  for (const HandlerPtr& errand : errands) {
    const Guest* guest = errand->Customer();
    if ((guest && CompanyBotHint::AdvisesToWait(*guest->order)) || !errand->GetCanStart()) continue;
    engine::SceneObject* place = Place(WithoutDetour(*errand, errands));
    if (place && (place != seen || (guest && IsPressing(*guest)))) return place;
    if (place) again = place;
  }
  return again ? again : Comforter();
}

}  // namespace Corvane
