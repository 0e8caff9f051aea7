/*
 * Carries work from other threads to the main thread, which runs it in Deliver. An action comes in
 * by Post, as a plain queue, or by Expect, which notes an entry at once and lets a ticket fill in
 * its answer later. Both lists lie behind one lock. Deliver moves what is due out of them under
 * that lock and runs it after letting go, so that an action may itself post, expect or answer. In
 * a simulated run it first blocks until the noted entries are settled or their standstill is over.
 */
#include "engine/system/main_thread.h"

#include <condition_variable>
#include <mutex>

#include "engine/base/log.h"
#include "engine/time/clock.h"

namespace engine {

using Steady = std::chrono::steady_clock;

struct MainThread::Entry {
  Steady::time_point standstillEnds;
  double lateAt = 0;  ///< By the clock; 0 is never.
  Action whenLate;
  Action answer;
  // Set once, by an answer, by lateness or by the end of the service; an answer that finds it set
  // is dropped.
  bool settled = false;
};

/// What the threads share. It outlives the service, so that late answers find a closed counter and no ruin.
struct MainThread::Counter {
  std::mutex lock;
  std::condition_variable settled;
  bool open = false;
  std::vector<Action> posts;
  std::vector<std::shared_ptr<Entry>> expected;  ///< In the order in which they were asked for.
};

MainThread::Counter& MainThread::Shared() {
  // Never freed, so that a thread still posting or answering while the program's statics are
  // destroyed finds a live lock.
  static Counter& counter = *new Counter;
  return counter;
}

MainThread::MainThread() {
  std::lock_guard guard(Shared().lock);
  Shared().open = true;
}

MainThread::~MainThread() {
  std::vector<Action> dropped;  // Ends after the lock is free: an action's end may post again.
  std::lock_guard guard(Shared().lock);
  Shared().open = false;
  dropped.swap(Shared().posts);
  for (const auto& entry : Shared().expected) {
    entry->settled = true;
    dropped.push_back(std::move(entry->whenLate));
    dropped.push_back(std::move(entry->answer));
  }
  Shared().expected.clear();
}

void MainThread::Post(Action action) {
  std::lock_guard guard(Shared().lock);
  if (Shared().open) Shared().posts.push_back(std::move(action));
}

MainThread::Ticket MainThread::Expect(Patience patience) {
  auto entry = std::make_shared<Entry>();
  entry->standstillEnds = Steady::now() + std::chrono::duration_cast<Steady::duration>(patience.standstill);
  // A limit of 10 taken at clock time 5 gives 15. Without a limit it stays 0, which Deliver reads
  // as no end.
  if (patience.limit > 0) entry->lateAt = Clock::Get().RealTime() + patience.limit;
  entry->whenLate = std::move(patience.whenLate);
  std::lock_guard guard(Shared().lock);
  Shared().expected.push_back(entry);
  return Ticket(std::move(entry));
}

MainThread::Ticket MainThread::Expect() { return Expect(Patience()); }

void MainThread::Deliver() {
  const double now = Clock::Get().RealTime();
  std::vector<Action> batch, dropped;
  {
    Counter& counter = Shared();
    std::unique_lock guard(counter.lock);
    // The ends are fixed points in time, so entries noted together share one standstill instead of
    // adding theirs up. An entry that stays unanswered is kept; later deliveries no longer block
    // on it, but still hand over its answer.
    if (Clock::Get().Simulated())
      for (const auto& entry : counter.expected)
        counter.settled.wait_until(guard, entry->standstillEnds, [&] { return entry->settled; });

    std::erase_if(counter.expected, [&](const std::shared_ptr<Entry>& entry) {
      // An answer that has arrived wins over the limit, even when it is found only after that
      // time.
      const bool late = !entry->settled && entry->lateAt > 0 && now >= entry->lateAt;
      if (!entry->settled && !late) return false;
      entry->settled = true;
      batch.push_back(std::move(late ? entry->whenLate : entry->answer));
      // The unused action is kept until the function ends, so that its captures are not destroyed
      // under the lock.
      dropped.push_back(std::move(entry->whenLate));
      return true;
    });
    // Posts run after the expected answers of the same delivery.
    std::move(counter.posts.begin(), counter.posts.end(), std::back_inserter(batch));
    counter.posts.clear();
  }
  for (const Action& action : batch)
    if (action) Guarded(action, [] { return "while an answer of another thread was handed over"; });
}

MainThread::Ticket::Ticket(std::shared_ptr<Entry> entry) : entry(std::move(entry)) {}
MainThread::Ticket::Ticket(Ticket&&) noexcept = default;

MainThread::Ticket& MainThread::Ticket::operator=(Ticket&& other) noexcept {
  // The other ticket receives this one's former entry and settles it when it ends itself.
  std::swap(entry, other.entry);
  return *this;
}

MainThread::Ticket::~Ticket() {
  // A ticket that was moved from holds no entry. Otherwise an empty action settles it, which ends
  // the waiting and which Deliver skips.
  if (entry) Answer(nullptr);
}

void MainThread::Ticket::Answer(Action action) {
  {
    std::lock_guard guard(Shared().lock);
    if (entry->settled) return;
    entry->settled = true;
    entry->answer = std::move(action);
  }
  Shared().settled.notify_all();
}

}  // namespace engine
