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
  type.Base<ItemConsumer>()
      .Field("after", &Refreshment::after)
      .Field("place", &Refreshment::place)
      .Call("IsOffered", &Refreshment::IsOffered);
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

/// Others live in all suites that would suit the guest. One that is only to be cleaned is worth more than a drink.
static bool WaitsInVain(const Guest& guest) {
  const MoveInOrder* stay = CheckInLine::CheckInOf(guest);
  return stay && !engine::AtWork<Suite>::First([=](const Suite& one) { return !one.Owner() && stay->IsRight(one); });
}

bool Refreshment::IsBeingFetched() const {
  const Servant* servant = Servant::GetServant(servantRole);
  if (servant && servant->HasItem(itemType.key)) return true;
  return engine::AtWork<Interactable>::First([this](const Interactable& one) {
    const auto* source = one.isQueued ? dynamic_cast<const IItemSource*>(&one) : nullptr;
    return source && source->CanProduce(itemType);
  });
}

bool Refreshment::IsLeftOver() const {
  const Servant* servant = Servant::GetServant(servantRole);
  return servant && !servant->IsBusy() && servant->HasItem(itemType.key) && !Guest::CountWanted(itemType);
}

bool Refreshment::MayHaveIt(const Guest& one) { return !one.isRefreshed && !For(one) && CheckInLine::CheckInOf(one); }

bool Refreshment::IsThirsty(const Guest& one) const {
  if (!MayHaveIt(one) || one.order->SecondsWaited() < after) return false;
  return WaitsInVain(one) || IsLeftOver();
}

bool Refreshment::IsStillWanted() const {
  if (!guest || !CheckInLine::CheckInOf(*guest)) return false;
  return isQueued || (LevelController::Undecided() && (WaitsInVain(*guest) || IsBeingFetched()));
}

/// Of those who may have it.
static Guest* MostImpatient(const std::function<bool(const Guest&)>& mayHaveIt) {
  std::vector<Guest*> all = engine::AtWork<Guest>::All();
  std::erase_if(all, [&](const Guest* one) { return !mayHaveIt(*one); });
  const auto patience = [](const Guest* one) { return one->order->PatienceLeft(); };
  const auto first = std::ranges::min_element(all, {}, patience);
  return first == all.end() ? nullptr : *first;
}

void Refreshment::Offer(Guest* next) {
  guest = next;
  if (place) place->SetActive(next);
}

void Refreshment::PassOn() {
  Guest* next = isQueued ? MostImpatient(&Refreshment::MayHaveIt) : nullptr;
  Servant* servant = isQueued ? Servant::GetServant(servantRole) : nullptr;
  const bool isBrought = servant && servant->HasItem(itemType.key);
  const bool isWantedElsewhere = Guest::CountWanted(itemType) > 1;
  if (!next && isBrought && !isWantedElsewhere && guest->GetSuite()) OnEnd(servant, TaskStatus::Success);
  Offer(next);
  TaskQueue* queue = next ? nullptr : TaskQueue::GetInstance(servantRole);
  if (queue) queue->Cancel(*this, true);
}

void Refreshment::OnFrame() {
  if (guest && !IsStillWanted()) PassOn();
  if (!guest && !isQueued && LevelController::Undecided())
    Offer(MostImpatient([this](const Guest& one) { return IsThirsty(one); }));
  if (guest && place) place->SetPosition(guest->Object().Position());
}

Interactable::CanStartResult Refreshment::CanStart(Servant* servant, HintList* hints) {
  return guest ? ItemConsumer::CanStart(servant, hints) : WithHint(Refused(), hints);
}

void Refreshment::OnStart(Servant& servant) {
  ItemConsumer::OnStart(servant);
  if (servant.personWalker) servant.personWalker->Face(guest->Object());
}

TaskStatus Refreshment::OnUpdate(Servant& servant) {
  return guest ? ItemConsumer::OnUpdate(servant) : TaskStatus::Failure;
}

void Refreshment::OnEnd(Servant* servant, TaskStatus status) {
  ItemConsumer::OnEnd(servant, status);
  if (status != TaskStatus::Success || !guest) return;
  guest->isRefreshed = true;
  guest->Cheer();
  if (auto* tip = Get<Bonus>()) tip->PayFrom(guest.Get());
  Offer(nullptr);
}

}  // namespace Corvane
