#include "level/stations/manual_producer.h"

#include <algorithm>

#include "engine/collections/object_pool.h"
#include "level/guests/guest.h"
#include "level/items/item.h"
#include "level/staff/hint.h"
#include "level/staff/servant.h"
#include "level/staff/task_queue.h"

namespace Corvane {

void ManualProducer::Describe(engine::Type<ManualProducer>& type) {
  type.Base<TimedInteractable>()
      .Field("result", &ManualProducer::result)
      .Field("onDone", &ManualProducer::onDone)
      .Field("poolSize", &ManualProducer::poolSize)
      .Call("MakeAtOnce", &ManualProducer::MakeAtOnce);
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

int ManualProducer::Missing(const Servant& servant) const {
  return Guest::CountWanted(result) - int(std::ranges::count(servant.ItemsCarried(), result));
}

int ManualProducer::Count() const {
  const Servant* servant = Servant::GetServant(servantRole);
  if (atOnce < 2 || !servant) return 1;
  int most = atOnce;
  while (most > 1 && !servant->HasFreeHands(most)) --most;
  return std::clamp(Missing(*servant), 1, most);
}

void ManualProducer::OnEnd(Servant* servant, engine::TaskStatus status) {
  TimedInteractable::OnEnd(servant, status);
  if (status != engine::TaskStatus::Success || !servant) return;
  const int made = Count();
  for (int left = made; pool && pool->sample && left > 0 && servant->HasFreeHands(1); --left)
    servant->PickUpItem(pool->Get());
  // Whoever tapped once for each has them all now.
  TaskQueue* queue = made > 1 && Missing(*servant) <= 0 ? TaskQueue::GetInstance(servantRole) : nullptr;
  if (queue) queue->Cancel(*this, false);
  onDone.Invoke(Object());
}

}  // namespace Corvane
