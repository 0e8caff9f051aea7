/*
 * Runs a station whose product goes straight into the servant's hands, and keeps a count of
 * finished pieces in reserve. CanStart() checks the hands before the base class is asked,
 * OnStart() makes room, and OnEnd() draws on the pool that OnCreate() set up. While the reserve is
 * above zero, time and fuel are waived.
 */
#include "level/stations/manual_producer.h"

#include "engine/collections/object_pool.h"
#include "level/items/item.h"
#include "level/staff/hint.h"
#include "level/staff/servant.h"

namespace Corvane {

void ManualProducer::Describe(engine::Type<ManualProducer>& type) {
  type.Base<TimedInteractable>()
      .Field("result", &ManualProducer::result)
      .Field("onDone", &ManualProducer::onDone)
      .Field("poolSize", &ManualProducer::poolSize);
}

void ManualProducer::OnCreate() {
  TimedInteractable::OnCreate();
  pool = Item::AddPool(Object(), result, poolSize);
  Hint::Ensure(Object(), result.key);
}

Interactable::CanStartResult ManualProducer::CanStart(Servant* servant, HintList* hints) {
  const CanStartResult hands = WithFreeHand(result, servant, hints);
  return hands.IsReadyToStart ? TimedInteractable::CanStart(servant, hints) : hands;
}

void ManualProducer::OnStart(Servant& servant) {
  // Somebody may want it by the time that the work is done.
  servant.MakeRoomFor(result);
  TimedInteractable::OnStart(servant);
}

void ManualProducer::OnEnd(Servant* servant, engine::TaskStatus status) {
  TimedInteractable::OnEnd(servant, status);
  if (status != engine::TaskStatus::Success || !servant) return;
  // Lowered only after the base call, during which Tank() and OperationTime() still answer as for
  // a piece in stock.
  if (ready) SetReady(ready - 1);
  if (pool && pool->sample && servant->HasFreeHands(1)) servant->PickUpItem(pool->Get());
  onDone.Invoke(Object());
}

void ManualProducer::Reset() {
  TimedInteractable::Reset();
  SetReady(0);
}

// With a count of 2 and three places, places 0 and 1 are shown and 2 is hidden. A count beyond the
// places is kept all the same.
void ManualProducer::SetReady(int count) {
  ready = count;
  const engine::SceneObject* stock = Object().Find("Stock");
  for (int place = 0; stock && place < int(stock->Children().size()); ++place)
    stock->Children()[size_t(place)]->SetActive(place < ready);
}

}  // namespace Corvane
