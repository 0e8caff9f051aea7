/*
 * Moves values over time. `Tween` handles share one `TweenRun`, and `Play` puts it into the list
 * that `Tweens::Run` steps once a frame. A step goes through `StepTo`, which begins the movement,
 * calls `GoTo` and ends the run; a sequence's `GoTo` steps its nested runs in the same way. Runs
 * in the list are cleared only after the stepping, because a call at work may end the very run
 * that holds it.
 */
#include "engine/time/tween.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "engine/time/clock.h"

namespace engine {

/// Sums of frame steps fall short of the plain number by less than this.
static constexpr float Grace = 1e-5f;

static std::string PlaceOf(const Ref<Referable>& owner) { return owner ? "tween of " + owner->Where() : "tween"; }

void TweenCall::operator()() const {
  if (!what || (alive.WasSet() && !alive)) return;
  Guarded([&] { what(); }, [&] { return PlaceOf(alive); });
}

void TweenRun::Kill() {
  bool fresh = state == State::New;
  state = State::Over;
  // A run that is still New is not in the list of `Tweens`, whose sweep clears the others, so it
  // is cleared here.
  if (fresh) Clear();
}

void TweenRun::Complete() {
  if (Over() || ending) return;
  bool fresh = state == State::New;
  StepTo(length, false);
  if (fresh) Clear();
}

void TweenRun::KillAllOf(const SceneObject& object) {
  const auto* component = dynamic_cast<const Component*>(target.Get());
  if (target == &object || (component && &component->Object() == &object)) Kill();
}

float TweenRun::Eased(float seconds) const {
  // Also catches a length of 0, which would be divided by below.
  if (seconds >= length) return 1;
  float part = seconds / length;
  return curve ? curve->At(part) : Ease(easing, part);
}

void TweenRun::StepTo(float seconds, bool calls) {
  if (target.WasSet() && !target) return Kill();
  // This would bring a finished run back to life, so callers rule out `Over` first.
  state = State::Playing;
  if (!begun) Begin();
  begun = true;
  // With a length of 0.2, a step to 0.199995 counts as the end and goes to exactly 0.2. `ending`
  // keeps a `Complete` from within this step from calling `completed` a second time.
  ending = seconds >= length - Grace;
  GoTo(ending ? length : seconds, calls);
  // A call on the way may have ended it, or made it longer.
  ending = ending && seconds >= length - Grace;
  if (Over() || !ending) return;
  state = State::Over;
  completed();
}

Tween Tween::Ease(Easing easing) const {
  if (run) run->easing = easing;
  return *this;
}

Tween Tween::Ease(const Curve& curve) const {
  if (run) run->curve = std::make_shared<const Curve>(curve);
  return *this;
}

Tween Tween::Delay(float seconds) const {
  if (run) run->delay = seconds;
  return *this;
}

Tween Tween::Play() const {
  if (!run || run->nested || run->state != TweenRun::State::New) return *this;
  run->state = TweenRun::State::Playing;
  run->playedAt = Clock::Get().RealTime();
  Tweens::Get().runs.push_back(run);
  return *this;
}

class SequenceRun final : public TweenRun {
 public:
  SequenceRun() { easing = Easing::Linear; }

  void GoTo(float seconds, bool calls) override {
    // `now` holds still where a curve turns back, because calls that were made cannot be unmade.
    now = std::max(now, Eased(seconds) * length);
    for (size_t i = 0; i < items.size() && items[i].at <= now + Grace && !Over(); ++i) {
      if (std::shared_ptr<TweenRun> tween = items[i].tween) {
        if (!tween->Over()) tween->StepTo(now - items[i].at, calls);
      } else {
        // Taken out, since it may add to this very list.
        TweenCall call = std::exchange(items[i].call, {});
        if (calls) call();
      }
    }
  }
  void KillAllOf(const SceneObject& object) override {
    // Only nested runs end here; the sequence goes on with its other items at their times.
    for (const Item& item : items)
      if (item.tween) item.tween->KillAllOf(object);
  }
  void Clear() override {
    TweenRun::Clear();
    for (const Item& item : items)
      if (item.tween) item.tween->Clear();
    items.clear();
  }

 private:
  friend class Sequence;

  struct Item {
    float at;
    std::shared_ptr<TweenRun> tween;
    TweenCall call;
  };

  void Add(Item item, bool first) {
    lastAt = item.at;
    length = std::max(length, item.at + (item.tween ? item.tween->length : 0));
    // Items at equal times keep the order in which they were added, unless `first` is set. `GoTo`
    // stops at the first item that is not due, so the list must stay sorted.
    auto place = first ? items.begin() : std::ranges::upper_bound(items, item.at, {}, &Item::at);
    items.insert(place, std::move(item));
  }

  std::vector<Item> items;  ///< By the time at which they begin.
  float lastAt = 0;
  float now = 0;
};

Sequence::Sequence() : Tween(std::make_shared<SequenceRun>()) {}

SequenceRun& Sequence::Run() const { return static_cast<SequenceRun&>(*run); }

void Sequence::Add(float at, const Tween& tween, bool first) {
  if (!tween.run || run->Over()) return;
  tween.run->nested = true;
  // The delay and length are read now, so they must be set before the tween is added.
  Run().Add({at + tween.run->delay, tween.run, {}}, first);
}

void Sequence::AddCall(float at, TweenCall call, bool first) {
  if (!run->Over()) Run().Add({at, nullptr, std::move(call)}, first);
}

void Sequence::MoveBack(float seconds) {
  for (auto& item : Run().items) item.at += seconds;
  run->length += seconds;
}

Sequence& Sequence::Append(const Tween& tween) { return Insert(run->length, tween); }
Sequence& Sequence::Join(const Tween& tween) { return Insert(Run().lastAt, tween); }

Sequence& Sequence::Insert(float at, const Tween& tween) {
  Add(at, tween);
  return *this;
}

Sequence& Sequence::Prepend(const Tween& tween) {
  if (!tween.run) return *this;
  // With a delay of 0.5 and a length of 1 the rest moves back by 1.5, and the new tween runs from
  // 0.5 to 1.5.
  MoveBack(tween.run->delay + tween.run->length);
  Add(0, tween, true);
  return *this;
}

Sequence& Sequence::AppendInterval(float seconds) {
  // After 1 second of content and a pause of 0.5, a `Join` begins at 1, with the pause, but an
  // `Append` at 1.5.
  Run().lastAt = run->length;
  run->length += seconds;
  return *this;
}

Tweens::Tweens() { runs.reserve(256); }

Tweens::~Tweens() {
  for (const auto& run : runs) run->Clear();
}

void Tweens::Run() {
  double now = Clock::Get().RealTime();
  // What is set going on the way begins in the next frame.
  for (size_t i = 0, count = runs.size(); i < count; ++i) {
    TweenRun& run = *runs[i];
    // Subtracted as doubles first, since a float loses fine steps once the clock is large. Played
    // at 10 with a delay of 0.5, a run is at -0.2 when the clock shows 10.3, and waits.
    float seconds = float(now - run.playedAt) - run.delay;
    if (run.Over() || run.nested || seconds < -Grace) continue;
    if (!Guarded([&] { run.StepTo(std::max(seconds, 0.0f), true); }, [&] { return PlaceOf(run.target); })) run.Kill();
  }
  std::erase_if(runs, [](const auto& run) {
    if (!run->Over() && !run->nested) return false;
    // A nested run leaves the list uncleared, because its sequence still needs what it holds.
    if (run->Over()) run->Clear();
    return true;
  });
}

void Tweens::KillAllOf(const SceneObject& object) {
  for (const auto& run : runs) run->KillAllOf(object);
}

}  // namespace engine
