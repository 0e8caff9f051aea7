/*
 * Keeps a stock of equal things as scene objects, of which the active ones are what is left. The
 * count is not stored but read from them, and SetCount switches them on or off and tells the
 * listeners. A servant whose task succeeds here gets an object from the pool while the stock goes
 * down by one. Each frame, as many things as there are tasks queued for the heap are lifted.
 */
#include "level/items/item_heap.h"

#include "engine/collections/object_pool.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/items/item.h"
#include "level/staff/hint.h"
#include "level/staff/servant.h"
#include "level/staff/task_queue.h"
#include "level/stations/auto_producer.h"

namespace Corvane {

void ItemHeap::Describe(engine::Type<ItemHeap>& type) {
  type.Base<Interactable>()
      .Field("items", &ItemHeap::items)
      .Field("itemType", &ItemHeap::itemType)
      .Field("fullAtStart", &ItemHeap::fullAtStart)
      .Field("provider", &ItemHeap::provider)
      .Field("onCountChanged", &ItemHeap::onCountChanged)
      .Field("onCountIncreased", &ItemHeap::onCountIncreased)
      .Field("onCountDecreased", &ItemHeap::onCountDecreased)
      .Field("onCountEmpty", &ItemHeap::onCountEmpty)
      .Field("onCountFull", &ItemHeap::onCountFull)
      .Call("SetCount", &ItemHeap::SetCount)
      .Call("Fill", &ItemHeap::Fill)
      .Call("ChangeCountBy", &ItemHeap::ChangeCountBy);
  Hears(type, &ItemHeap::OnClosing);
}

void ItemHeap::OnCreate() {
  Interactable::OnCreate();
  if (const engine::SceneObject* stock = items.empty() ? Object().Find("Stock") : nullptr)
    for (const auto& one : stock->Children()) items.emplace_back(*one);
  raised.resize(items.size());
  pool = Item::AddPool(Object(), itemType);
  Hint::Ensure(Object(), itemType.key);
}

void ItemHeap::Raise(size_t item, float height) {
  if (!items[item]) return;
  // Moves by the difference to the height noted last, so the resting position need not be known:
  // from 10 to 26 the item goes up by 16.
  const float way = height - std::exchange(raised[item], height);
  items[item]->SetLocalPosition(items[item]->LocalPosition() + engine::Vec3(0, way));
}

void ItemHeap::OnFrame() {
  constexpr float height = 26, perSecond = 200;
  const TaskQueue* queue = TaskQueue::GetInstance(servantRole);
  const int count = Count(), left = count - (queue ? queue->Count(*this) : 0);
  const float step = perSecond * engine::Clock::Get().Delta();
  for (int i = 0; i < count; ++i) {
    const float now = raised[size_t(i)];
    // With 5 in stock and 2 tasks queued, left is 3, so items 0 to 2 go to 0 while 3 and 4 go to
    // 26. The clamp allows one step a frame: at 200 a second, a frame of 0.05 seconds allows 10,
    // and a rise passes 10 and 20 before it ends at 26.
    Raise(size_t(i), std::clamp(i < left ? 0 : height, now - step, now + step));
  }
}

void ItemHeap::OnClosing(const Level_Closing& event) {
  if (event.Won) Fill();
}

int ItemHeap::Count() const {
  return int(std::ranges::count_if(items, [](const auto& one) { return one && one->ActiveSelf(); }));
}

void ItemHeap::SetCount(int count) {
  const int before = Count();
  if (count == before) return;
  for (int i = 0; i < MaxCount(); ++i) {
    if (!items[size_t(i)]) continue;
    items[size_t(i)]->SetActive(i < count);
    // Put down at once, because OnFrame moves only what is in stock, and the item would otherwise
    // come back still raised.
    if (i >= count) Raise(size_t(i), 0);
  }
  onCountChanged.Invoke(Object());
  (count > before ? onCountIncreased : onCountDecreased).Invoke(Object());
  if (count == 0) onCountEmpty.Invoke(Object());
  if (count == MaxCount()) onCountFull.Invoke(Object());
}

engine::SceneObject* ItemHeap::TakeOne() {
  if (Count() <= 0 || !pool) return nullptr;
  ChangeCountBy(-1);
  return &pool->Get();
}

Interactable::CanStartResult ItemHeap::CanStart(Servant* servant, HintList* hints) {
  const CanStartResult allowed = Interactable::CanStart(servant, hints);
  if (!allowed.IsReadyToStart) return allowed;
  const CanStartResult hands = WithFreeHand(itemType, servant, hints);
  // An empty heap matters only once the hands are free, so full hands are the reason given even
  // when both are true. Without a provider that has a hint, the refusal names nothing.
  if (hands.IsReadyToStart && Count() <= 0) {
    const Hint* hint = provider ? provider->Get<Hint>() : nullptr;
    return WithHint(hint ? Refused(hint->Key(), servant) : Refused(), hints);
  }
  return hands;
}

bool ItemHeap::IsExpecting() const {
  const auto* producer = Get<AutoProducer>();
  return producer && producer->IsNearlyDone();
}

// When the producer is nearly done, this turns false and IsExpecting true: the heap is no longer
// put off, and the servant waits there.
bool ItemHeap::ComesLater() const {
  const auto* producer = Count() <= 0 ? Get<AutoProducer>() : nullptr;
  return producer && producer->IsRunning() && !producer->IsNearlyDone();
}

void ItemHeap::OnEnd(Servant* servant, engine::TaskStatus status) {
  Interactable::OnEnd(servant, status);
  if (status != engine::TaskStatus::Success || !servant) return;
  // TakeOne gives null when the stock has run out, and then the task ends with nothing picked up.
  if (engine::SceneObject* taken = TakeOne()) servant->PickUpItem(*taken);
}

}  // namespace Corvane
