#include "engine/time/routine.h"

#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "engine/time/clock.h"

namespace engine {

std::coroutine_handle<> Routine::promise_type::End::await_suspend(Handle ended) noexcept {
  promise_type& promise = ended.promise();
  RoutineRun* run = promise.run;
  run->GoOnWith(nullptr);
  // Also when the run was stopped meanwhile: the caller still runs on to its own next wait.
  return promise.caller ? promise.caller : std::noop_coroutine();
}

RoutineRun::RoutineRun(Routine started, Component* host)
    : routine(std::move(started)), host(host), next(routine.handle) {
  routine.handle.promise().run = this;
}

void RoutineRun::Stop() {
  if (!routine) return;
  stopped = true;
  if (executing) return;
  // What the routine's guards do on the way out may ask for this run again.
  Routine ended = std::move(routine);
}

void RoutineRun::Resume() {
  waiting = nullptr;
  waitingSince = Clock::Get().Frame();
  std::coroutine_handle<> from = std::exchange(next, nullptr);
  executing = true;
  from.resume();
  executing = false;
  bool ended = routine.handle.done();
  std::exception_ptr thrown = ended ? routine.handle.promise().thrown : nullptr;
  if (ended || stopped) Routine gone = std::move(routine);
  if (!thrown) return;
  Guarded([&] { std::rethrow_exception(thrown); },
          [&] { return host ? "routine of " + host->Where() : std::string("routine"); });
}

void RoutineRun::Step() {
  // What began to wait in this frame goes on in the next one at the earliest.
  if (!routine || executing || waitingSince == Clock::Get().Frame()) return;
  bool ready = true;
  if (waiting) {
    // A condition may throw or stop this very run.
    executing = true;
    bool asked = Guarded([&] { ready = waiting->Ready(); }, [] { return "the condition of a routine"; });
    executing = false;
    if (!asked) stopped = true;
    if (stopped) {
      Routine gone = std::move(routine);
      return;
    }
  }
  if (ready) Resume();
}

Routines::~Routines() { StopAll(); }

RoutineHandle Routines::Start(Routine routine, Component* host) {
  if (!routine) return {};
  auto run = std::make_shared<RoutineRun>(std::move(routine), host);
  runs.push_back(run);
  run->Resume();
  return RoutineHandle(run);
}

void Routines::Run() {
  for (size_t i = 0, count = runs.size(); i < count; ++i) {
    std::shared_ptr<RoutineRun> run = runs[i];
    run->Step();
  }
  std::erase_if(runs, [](const auto& run) { return !run->Running(); });
}

void Routines::StopAll() {
  for (size_t i = 0; i < runs.size(); ++i) std::shared_ptr<RoutineRun>(runs[i])->Stop();
}

void Routines::StopAllOf(Component& host) {
  for (size_t i = 0; i < runs.size(); ++i)
    if (runs[i]->host == &host) std::shared_ptr<RoutineRun>(runs[i])->Stop();
}

namespace detail {

SecondsWait::SecondsWait(float seconds, bool real)
    : real(real), until((real ? Clock::Get().RealTime() : Clock::Get().Time()) + seconds) {}

bool SecondsWait::Ready() {
  // Half a microsecond of grace: sums of frame steps fall short of the plain number.
  return (real ? Clock::Get().RealTime() : Clock::Get().Time()) >= until - 5e-7;
}

}  // namespace detail

}  // namespace engine
