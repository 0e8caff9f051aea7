#pragma once

#include <chrono>
#include <functional>
#include <memory>

#include "engine/base/single.h"

namespace engine {

/// Brings what other threads have to say to the main thread, once a frame and in a fixed order.
class MainThread : public Single<MainThread> {
 public:
  using Action = std::function<void()>;
  class Ticket;

  /// How long one waits for an answer.
  struct Patience {
    /// Real time for which a run with fixed steps stands still; afterwards the answer counts as stalled.
    std::chrono::duration<double> standstill{30};
    /// Seconds by the clock after which `whenLate` runs in the answer's place; 0 is never.
    double limit = 0;
    Action whenLate{};
  };

  MainThread();
  ~MainThread();

  /// Runs `action` at the next delivery, in the order of the calls. From any thread; harmless when no run is on.
  static void Post(Action action);

  /// To be called on the main thread, before the work begins that another thread will answer through the ticket. In a
  /// run with fixed steps the next delivery waits for it, and answers come in the order in which they were asked for.
  Ticket Expect(Patience patience);
  Ticket Expect();

  /// Runs everything that has arrived. Called once a frame; what comes up meanwhile waits for the next one.
  void Deliver();

 private:
  struct Entry;
  struct Counter;
  static Counter& Shared();
};

/// What a thread that owes an answer holds. Let go without an answer, it is no longer waited for.
class MainThread::Ticket {
 public:
  Ticket(Ticket&&) noexcept;
  Ticket& operator=(Ticket&&) noexcept;
  ~Ticket();

  /// Has the main thread run `action`, unless it came too late. From any thread; only the first answer counts.
  void Answer(Action action);

 private:
  friend class MainThread;
  explicit Ticket(std::shared_ptr<Entry> entry);

  std::shared_ptr<Entry> entry;
};

}  // namespace engine
