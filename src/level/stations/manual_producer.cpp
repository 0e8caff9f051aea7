#include "level/stations/manual_producer.h"

#include <algorithm>

#include "engine/collections/object_pool.h"
#include "level/guests/guest.h"
#include "level/items/item.h"
#include "level/staff/hint.h"
#include "level/staff/servant.h"

namespace Corvane {

void ManualProducer::Describe(engine::Type<ManualProducer>& type) {
  type.Base<TimedInteractable>()
      .Field("result", &ManualProducer::result)
      .Field("onDone", &ManualProducer::onDone)
      .Field("poolSize", &ManualProducer::poolSize)
      .Call("MakeAtOnce", &ManualProducer::MakeAtOnce)
      .Call("MakesSeveral", &ManualProducer::IsDoneOnce);
}

void ManualProducer::OnCreate() {
  TimedInteractable::OnCreate();
  pool = Item::AddPool(Object(), result, poolSize);
  Hint::Ensure(Object(), result.key);
}

Interactable::CanStartResult ManualProducer::CanStart(Servant* servant, HintList* hints) {
  const CanStartResult hands = WithFreeHand(servant, hints);
  return hands.IsReadyToStart ? TimedInteractable::CanStart(servant, hints) : hands;
}

void ManualProducer::Reset() {
  TimedInteractable::Reset();
  atOnce = 1;
}

int ManualProducer::Count() const {
  const Servant* servant = Servant::GetServant(servantRole);
  if (atOnce < 2 || !servant) return 1;
  return std::clamp(Guest::CountWanted(result) - int(std::ranges::count(servant->ItemsCarried(), result)), 1, atOnce);
}

void ManualProducer::OnEnd(Servant* servant, engine::TaskStatus status) {
  TimedInteractable::OnEnd(servant, status);
  if (status != engine::TaskStatus::Success || !servant) return;
  for (int left = Count(); pool && pool->sample && left > 0 && servant->HasFreeHands(1); --left)
    servant->PickUpItem(pool->Get());
  onDone.Invoke(Object());
}

}  // namespace Corvane
