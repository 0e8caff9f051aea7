#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <type_traits>
#include <vector>

#include "engine/animation/curve.h"
#include "engine/base/single.h"
#include "engine/scene/ref.h"
#include "engine/time/easing.h"
#include "engine/time/routine.h"

namespace engine {

class SceneObject;
class SequenceRun;

/// A call that a tween makes on its way; it is left out once its owner is destroyed.
class TweenCall {
 public:
  TweenCall() = default;
  /// `call` is a method of the owner, or something that is called with or without it.
  template <class T, class F>
  TweenCall(T* owner, F call) {
    if constexpr (std::is_base_of_v<Referable, T>) alive = owner;
    if constexpr (std::invocable<F, T*>)
      what = [owner, call] { std::invoke(call, owner); };
    else
      what = [call] { call(); };
  }

  void operator()() const;

 private:
  Ref<Referable> alive;
  std::function<void()> what;
};

/// What moves behind a `Tween`.
class TweenRun {
 public:
  virtual ~TweenRun() = default;

  void Kill();
  void Complete();

 protected:
  /// Start values are read here, when the movement first runs and not when it is made.
  virtual void Begin() {}
  /// So many seconds of its `length` are over. `calls` tells whether calls on the way are made or left out.
  virtual void GoTo(float seconds, bool calls) = 0;
  virtual void KillAllOf(const SceneObject& object);
  /// Lets go of everything it holds: calls may hold handles of the very tween that they belong to.
  virtual void Clear() { completed = {}; }

  bool Over() const { return state == State::Over; }
  /// The part of the way that is done then.
  float Eased(float seconds) const;

  Ref<Referable> target;  ///< Once it was set and is destroyed, the movement ends silently.
  float length = 0;
  Easing easing = DefaultEasing;

 private:
  friend class Tween;
  friend class Tweens;
  friend class Sequence;
  friend class SequenceRun;

  enum class State { New, Playing, Over };

  /// Goes there, and is over when that is the end.
  void StepTo(float seconds, bool calls);

  State state = State::New;
  bool begun = false, ending = false;
  bool nested = false;  ///< A sequence moves it.
  std::shared_ptr<const Curve> curve;
  float delay = 0;
  double playedAt = 0;
  TweenCall completed;
};

/// A movement that runs by itself: a value that changes over time, or a `Sequence` of such. Nothing moves before
/// `Play`, and all run on real time, so also while the game is paused. Handles may be kept and used after the end.
///
///     fade = FadeTo(*group, 0, 0.2f).OnComplete(this, &Bubble::Gone).Play();
class Tween {
 public:
  Tween() = default;
  explicit Tween(std::shared_ptr<TweenRun> run) : run(std::move(run)) {}

  Tween Ease(Easing easing) const;
  Tween Ease(const Curve& curve) const;
  /// Waits so long before it begins.
  Tween Delay(float seconds) const;
  /// Called at its end, also when `Complete` brings it there; not when it is killed.
  template <class T, class F>
  Tween OnComplete(T* owner, F call) const {
    if (run) run->completed = TweenCall(owner, call);
    return *this;
  }

  Tween Play() const;
  /// From `Play` to its end, also while it waits for its delay.
  bool Playing() const { return run && run->state == TweenRun::State::Playing; }
  /// Stops where it is; nothing more is called.
  void Kill() const {
    if (run) run->Kill();
  }
  /// Jumps to the end values. The calls inside a sequence are left out, `OnComplete` is not. Does nothing from within
  /// the step that ends it anyway.
  void Complete() const {
    if (run) run->Complete();
  }

 protected:
  friend class Sequence;
  std::shared_ptr<TweenRun> run;
};

/// Tweens, calls and pauses one after the other or side by side. May be extended until it ends.
class Sequence : public Tween {
 public:
  Sequence();

  /// After everything so far.
  Sequence& Append(const Tween& tween);
  /// Together with what was added last.
  Sequence& Join(const Tween& tween);
  Sequence& Insert(float at, const Tween& tween);
  /// Before everything so far, which moves back.
  Sequence& Prepend(const Tween& tween);

  Sequence& AppendInterval(float seconds);

  template <class T, class F>
  Sequence& AppendCallback(T* owner, F call) {
    return InsertCallback(Length(), owner, call);
  }
  template <class T, class F>
  Sequence& InsertCallback(float at, T* owner, F call) {
    AddCall(at, TweenCall(owner, call));
    return *this;
  }
  template <class T, class F>
  Sequence& PrependCallback(T* owner, F call) {
    AddCall(0, TweenCall(owner, call), true);
    return *this;
  }

  float Length() const { return run->length; }

 private:
  void AddCall(float at, TweenCall call, bool first = false);
  void Add(float at, const Tween& tween, bool first = false);
  void MoveBack(float seconds);
  SequenceRun& Run() const;
};

/// Steps all tweens that play, once a frame.
class Tweens : public Single<Tweens> {
 public:
  Tweens();
  ~Tweens();

  void Run();
  /// Kills everything that moves the object or one of its components, also inside sequences.
  void KillAllOf(const SceneObject& object);
  size_t Count() const { return runs.size(); }

 private:
  friend class Tween;
  std::vector<std::shared_ptr<TweenRun>> runs;
};

/// A routine may wait for a tween: `co_await FadeTo(*group, 0, 0.2f).Play();`
class TweenWait final : public Wait {
 public:
  explicit TweenWait(Tween tween) : tween(std::move(tween)) {}
  bool Ready() override { return !tween.Playing(); }

 private:
  Tween tween;
};
inline auto operator co_await(const Tween& tween) { return WaitWith(TweenWait(tween)); }

}  // namespace engine
