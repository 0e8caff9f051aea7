#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/single.h"
#include "engine/scene/ref.h"

namespace engine {

class Component;
class RoutineRun;

/// Something that takes several frames, written as a coroutine that reads like the story it tells:
///
///     Routine LevelStarter::PlayFlow() {
///       co_await Seconds(0.5f);
///       co_await ShowIntro();
///
/// Whatever lives across a `co_await`, parameters included, must be a value, a `Ref` or a `shared_ptr`. A routine is a
/// member or free function, never a lambda with captures.
class [[nodiscard]] Routine {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  Routine() = default;
  explicit Routine(Handle handle) : handle(handle) {}
  Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, nullptr)) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(handle, other.handle);
    return *this;
  }
  ~Routine() {
    if (handle) handle.destroy();
  }
  explicit operator bool() const { return bool(handle); }

  /// Waiting for a routine: it begins in the same step, and its end resumes the caller in the same step.
  auto operator co_await() && noexcept;

 private:
  friend class RoutineRun;
  Handle handle;
};

/// Tells what a routine waits for. `Ready` is asked once a frame, never in the frame in which the wait began.
class Wait {
 public:
  virtual ~Wait() = default;
  virtual bool Ready() = 0;
};

struct Routine::promise_type {
  RoutineRun* run = nullptr;
  std::coroutine_handle<> caller;
  std::exception_ptr thrown;

  Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  struct End {
    bool await_ready() noexcept { return false; }
    std::coroutine_handle<> await_suspend(Handle ended) noexcept;
    void await_resume() noexcept {}
  };
  End final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { thrown = std::current_exception(); }
};

/// One routine with those that it waits for, from its start to its end.
class RoutineRun {
 public:
  explicit RoutineRun(Routine routine, Component* host);

  bool Running() const { return bool(routine); }
  /// Ends it and those that it waits for. One that stops itself, through whatever calls, runs on to its next wait,
  /// begins none, and is gone then.
  void Stop();

  /// The wait that the innermost routine is in, and where to go on after it.
  void WaitFor(Wait* wait, std::coroutine_handle<> then) {
    waiting = wait;
    next = then;
  }
  void GoOnWith(std::coroutine_handle<> then) { next = then; }
  bool Stopped() const { return stopped; }

 private:
  friend class Routines;

  void Step();
  void Resume();

  Routine routine;
  Ref<Component> host;
  Wait* waiting = nullptr;
  uint64_t waitingSince = 0;  ///< The frame in which the wait began.
  std::coroutine_handle<> next;
  bool executing = false, stopped = false;
};

/// Answers for a started routine, also after its end.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  explicit RoutineHandle(std::shared_ptr<RoutineRun> run) : run(std::move(run)) {}
  bool Running() const { return run && run->Running() && !run->Stopped(); }
  void Stop() const {
    if (run) run->Stop();
  }
  bool operator==(const RoutineHandle&) const = default;

 private:
  std::shared_ptr<RoutineRun> run;
};

/// Steps all running routines once a frame, in the order in which they were started.
class Routines : public Single<Routines> {
 public:
  ~Routines();

  /// For routines that no component hosts; they end only by themselves or when stopped.
  RoutineHandle Start(Routine routine) { return Start(std::move(routine), nullptr); }
  void Run();
  void StopAll();

 private:
  friend class Component;
  friend class Scenes;
  RoutineHandle Start(Routine routine, Component* host);
  void StopAllOf(Component& host);

  std::vector<std::shared_ptr<RoutineRun>> runs;
};

namespace detail {

/// Suspends the routine that awaits it until the wait is ready.
template <class W>
struct WaitAwaiter {
  W wait;
  bool await_ready() const noexcept { return false; }
  void await_suspend(Routine::Handle handle) {
    if (!handle.promise().run->Stopped()) handle.promise().run->WaitFor(&wait, handle);
  }
  auto await_resume() {
    if constexpr (requires { wait.Result(); }) return wait.Result();
  }
};

struct RoutineAwaiter {
  Routine routine;
  Routine::Handle inner;
  bool await_ready() const noexcept { return !inner; }
  std::coroutine_handle<> await_suspend(Routine::Handle caller) {
    RoutineRun* run = caller.promise().run;
    if (run->Stopped()) return std::noop_coroutine();
    inner.promise().run = run;
    inner.promise().caller = caller;
    return inner;
  }
  void await_resume() {
    if (inner && inner.promise().thrown) std::rethrow_exception(inner.promise().thrown);
  }
};

class FrameWait final : public Wait {
 public:
  bool Ready() override { return true; }
};

class SecondsWait final : public Wait {
 public:
  SecondsWait(float seconds, bool real);
  bool Ready() override;

 private:
  bool real;
  double until;
};

class UntilWait final : public Wait {
 public:
  explicit UntilWait(std::function<bool()> condition) : condition(std::move(condition)) {}
  bool Ready() override { return condition(); }

 private:
  std::function<bool()> condition;
};

}  // namespace detail

inline auto Routine::operator co_await() && noexcept {
  Handle inner = handle;
  return detail::RoutineAwaiter{std::move(*this), inner};
}

/// The next frame.
inline auto NextFrame() { return detail::WaitAwaiter<detail::FrameWait>{}; }
/// So much game time, which stands still while the game is paused; at least one frame.
inline auto Seconds(float seconds) {
  return detail::WaitAwaiter<detail::SecondsWait>{detail::SecondsWait(seconds, false)};
}
/// So much real time; at least one frame.
inline auto RealSeconds(float seconds) {
  return detail::WaitAwaiter<detail::SecondsWait>{detail::SecondsWait(seconds, true)};
}
/// Asked once a frame, from the next one on.
inline auto Until(std::function<bool()> condition) {
  return detail::WaitAwaiter<detail::UntilWait>{detail::UntilWait(std::move(condition))};
}
/// For waits of one's own: `co_await WaitWith(EventWait<Window_Hide>(…))`; a `Result()` is handed out.
template <class W>
auto WaitWith(W wait) {
  return detail::WaitAwaiter<W>{std::move(wait)};
}

}  // namespace engine
