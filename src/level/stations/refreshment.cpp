/*
 * Offers a refreshment to a guest in the check-in line and follows that guest until it is handed
 * over or no longer wanted. The state hangs on `guest`: while it is null, CanStart() refuses and
 * CanConsume() is false. OnFrame() picks a guest when the staff is idle, whereas BringTo()
 * promises one on demand and invokes the errand. Both go through Offer(), which sets the guest and
 * the marker together, and OnEnd() clears them after a success.
 */
#include "level/stations/refreshment.h"

#include <algorithm>
#include <functional>

#include "level/flow/level_controller.h"
#include "level/hud/bonus.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/check_in_line.h"
#include "level/rooms/suite.h"
#include "level/staff/servant.h"
#include "level/staff/task_queue.h"

namespace Corvane {

using engine::TaskStatus;

void Refreshment::Describe(engine::Type<Refreshment>& type) {
  type.Base<ItemConsumer>().Field("place", &Refreshment::place).Call("IsOffered", &Refreshment::IsOffered);
}

Refreshment* Refreshment::For(const Guest& guest) {
  return engine::AtWork<Refreshment>::First([&](const Refreshment& one) { return one.guest.Get() == &guest; });
}

void Refreshment::OnActivate() {
  ItemConsumer::OnActivate();
  engine::AtWork<Refreshment>::Add(*this);
  Offer(nullptr);
}

void Refreshment::OnDeactivate() {
  ItemConsumer::OnDeactivate();
  engine::AtWork<Refreshment>::Remove(*this);
  guest = nullptr;
}

static bool WaitsInVain(const Guest& guest) {
  const MoveInOrder* stay = CheckInLine::CheckInOf(guest);
  return stay && !CheckInLine::RightSuite(*stay);
}

// A guest held back by `lacksCompany` does not count as waiting for the staff, but a suite that
// has no owner and is not clean keeps it from being free.
bool Refreshment::IsStaffFree() const {
  const auto waitsForStaff = [this](const Guest& one) {
    return one.IsServable() && !one.order->lacksCompany && one.order->servant == servantRole;
  };
  const auto isToBeCleaned = [](const Suite& one) { return !one.Owner() && !one.IsClean(); };
  const Servant* servant = Servant::GetServant(servantRole);
  return servant && !servant->IsBusy() && !engine::AtWork<Guest>::First(waitsForStaff) &&
         !engine::AtWork<Suite>::First(isToBeCleaned);
}

// Balances what is carried or still to be fetched against what is still to be handed out. One
// carried, one source and one consumer among the tasks give 1 + 1 - 1 = 1, so one is left; without
// the source it is 0. A null task adds nothing, as both casts yield null.
bool Refreshment::IsOneLeft() const {
  const Servant* servant = Servant::GetServant(servantRole);
  const TaskQueue* queue = TaskQueue::GetInstance(servantRole);
  if (!servant || !queue) return false;
  auto left = std::ranges::count(servant->ItemsCarried(), itemType);
  const auto count = [&](const engine::Ref<Interactable>& task) {
    const auto* source = dynamic_cast<const IItemSource*>(task.Get());
    const auto* consumer = dynamic_cast<const IItemConsumer*>(task.Get());
    left += int(source && source->CanProduce(itemType)) - int(consumer && consumer->CanConsume(itemType));
  };
  count(servant->CurrentTask);
  std::ranges::for_each(queue->Waiting(), count);
  return left > 0;
}

bool Refreshment::BringTo(Guest& guest) {
  if (guest.isRefreshed || !CheckInLine::CheckInOf(guest)) return false;
  Refreshment* one = For(guest);
  if (!one && WaitsInVain(guest))
    one = engine::AtWork<Refreshment>::First([](const Refreshment& other) { return !other.guest; });
  // An errand already queued for this guest counts as a consumer in IsOneLeft(). With one carried
  // the balance would be 1 - 1 = 0 and the promise refused, so `isQueued` is asked first.
  if (!one || !(one->isQueued || one->IsOneLeft())) return false;
  // The guest has to be set before Invoke(), since without one CanStart() refuses and CanConsume()
  // is false.
  one->Offer(&guest);
  one->Invoke();
  return true;
}

// Needs a guest, which OnFrame() makes sure of before it asks.
bool Refreshment::IsStillWanted() const {
  if (isQueued) return guest->CanStillPay();
  return CheckInLine::CheckInOf(*guest) && LevelController::Undecided();
}

/// Of those in line who have had none and are promised none, or null.
static Guest* MostImpatient() {
  std::vector<Guest*> all = engine::AtWork<Guest>::All();
  std::erase_if(all, [](const Guest* one) { return one->isRefreshed || Refreshment::For(*one) || !WaitsInVain(*one); });
  const auto patience = [](const Guest* one) { return one->order->PatienceLeft(); };
  // On a tie the first in the list wins. An empty list gives end(), which must not be
  // dereferenced.
  const auto first = std::ranges::min_element(all, {}, patience);
  return first == all.end() ? nullptr : *first;
}

void Refreshment::Offer(Guest* next) {
  guest = next;
  if (place) place->SetActive(next);
  FollowGuest();
}

void Refreshment::FollowGuest() {
  if (guest && place) place->SetPosition(guest->Object().Position());
}

bool Refreshment::CallBack() {
  TaskQueue* queue = TaskQueue::GetInstance(servantRole);
  return queue && queue->Cancel(*this, true);
}

void Refreshment::OnFrame() {
  // Comes first, so that a refreshment given up here can be offered to somebody else further down
  // in the same frame.
  if (guest && !IsStillWanted()) {
    CallBack();
    Offer(nullptr);
  }
  const Servant* servant = Servant::GetServant(servantRole);
  // While the guest is still far from the suite, the errand is taken from the servant and put in
  // anew. If CallBack() fails, it is not invoked a second time.
  if (servant && servant->CurrentTask == this && ComesLater() && CallBack()) Invoke();
  // An open offer at any other station holds this one back, too.
  const bool isAskedFor = engine::AtWork<Refreshment>::First(std::mem_fn(&Refreshment::IsOffered));
  if (!guest && !isAskedFor && LevelController::Undecided() && IsStaffFree()) Offer(MostImpatient());
  FollowGuest();
}

engine::SceneObject* Refreshment::StandPoint() const {
  const Suite* suite = guest ? guest->GetSuite() : nullptr;
  return suite && suite->itemReceiver ? suite->itemReceiver->StandPoint() : ItemConsumer::StandPoint();
}

// The distance has to exceed 200: at 201 the errand is put off, at 200 it is not. Without a suite,
// or once the level is decided, it is not put off at all.
bool Refreshment::ComesLater() const {
  constexpr float aFewPaces = 200;
  const Suite* suite = guest && LevelController::Undecided() ? guest->GetSuite() : nullptr;
  return suite && (guest->Object().Position() - suite->GuestPoint().Position()).Length() > aFewPaces;
}

Interactable::CanStartResult Refreshment::CanStart(Servant* servant, HintList* hints) {
  return guest ? ItemConsumer::CanStart(servant, hints) : WithHint(Refused(), hints);
}

void Refreshment::OnStart(Servant& servant) {
  ItemConsumer::OnStart(servant);
  if (servant.personWalker) servant.personWalker->Face(guest->Object());
}

// OnFrame() may drop the guest while the servant is at work; the errand then fails instead of
// taking the item.
TaskStatus Refreshment::OnUpdate(Servant& servant) {
  return guest ? ItemConsumer::OnUpdate(servant) : TaskStatus::Failure;
}

void Refreshment::OnEnd(Servant* servant, TaskStatus status) {
  ItemConsumer::OnEnd(servant, status);
  if (status != TaskStatus::Success || !guest) return;
  guest->isRefreshed = true;
  // To cheer, they would stop on the way to bed.
  guest->GetSuite() ? guest->CheerUp() : guest->Cheer();
  if (auto* tip = Get<Bonus>()) tip->PayFrom(guest.Get());
  // Comes last, because it clears the guest whom the cheer and the tip still need.
  Offer(nullptr);
}

}  // namespace Corvane
