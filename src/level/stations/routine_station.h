#pragma once

#include <vector>

#include "level/interactables/timed_interactable.h"
#include "level/orders/guest_order_interactable.h"
#include "level/orders/service.h"

namespace engine {
class TreeAsset;
}

namespace Corvane {

class GuestQueue;
class Hint;
class OrderAsset;

/// A station whose work is a behaviour that the servant follows.
class RoutineInteractible : public Interactable {
 public:
  static void Describe(engine::Type<RoutineInteractible>& type);

  void OnStart(Servant& servant) override;
  engine::TaskStatus OnUpdate(Servant& servant) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;

  using Interactable::OnStart;

 private:
  engine::TreeAsset* routine = nullptr;
};

/// One that can be closed.
class ServantRoutineStation : public RoutineInteractible {
 public:
  static void Describe(engine::Type<ServantRoutineStation>& type);

  void SetInteractable(bool value) { isInteractable = value; }

  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  void OnStart(Servant& servant) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;

  using RoutineInteractible::OnStart;

 private:
  bool isInteractable = true;
  engine::Signal<> onStart, onEnd;
  engine::Ref<Hint> hintProvider;
};

/// Serves the guests of a queue, one at a time; the guest's behaviour hears of it.
class RoutineStation : public RoutineInteractible, public IGuestOrderInteractable {
 public:
  /// When the station is free for the next guest; otherwise whoever was served calls `Release`.
  enum class AutoReleaseMode { None, AtStart, AtFinish };

  static void Describe(engine::Type<RoutineStation>& type);

  Guest* Customer() const override;
  void Release(engine::Ref<engine::SceneObject> who);

  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  void OnStart(Servant& servant) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;
  void Reset() override { currentGuest = nullptr, occupant = nullptr; }

  using RoutineInteractible::OnStart;

 private:
  Guest* FindServable() const;

  engine::Ref<GuestQueue> queue;
  AutoReleaseMode autoRelease = AutoReleaseMode::None;
  engine::Ref<Guest> currentGuest;
  engine::Ref<engine::SceneObject> occupant;
  Service service;
};

/// The same for a work that just takes some time, or none where nobody of the staff is needed.
class ScratchStation : public TimedInteractable, public IGuestOrderInteractable {
 public:
  static void Describe(engine::Type<ScratchStation>& type);

  Guest* Customer() const override;
  void Release(engine::Ref<engine::SceneObject> who);
  /// Everyone who is ready there has what they want, as if a servant had been with them.
  void ServeAll();

  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  void OnStart(Servant& servant) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;
  void OnStart() override;
  void OnFrame() override;
  void OnTappedAlone() override;
  bool IsExpecting() const override;
  bool IsDoneOnce() const override { return IsServedTogether(); }
  /// Those who are served together stand beside it, and the bell hangs on what they wish for.
  bool HasWish() const override { return !IsServedTogether() && FindServable(); }
  bool ServeAtOnce(Guest& guest) override;
  void Reset() override;

 private:
  Guest* FindServable() const;
  bool IsServedTogether() const;
  void Serve(Guest& guest);

  engine::Ref<GuestQueue> queue;
  engine::Signal<> onSuccessfulStart, onScratched;
  bool autoRelease = false;
  std::vector<OrderAsset*> orderFilter;  ///< Empty for any order.
  engine::Ref<engine::SceneObject> occupant;
  Service service;
  std::vector<Service> others;  ///< For those who are served together with the first one.
};

/// A work of several visits, each of which finishes one of its stages. Each level begins it anew.
class PersistentProgressTask : public TimedInteractable {
 public:
  static void Describe(engine::Type<PersistentProgressTask>& type);

  void Reset() override;
  void OnStart(Servant& servant) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;

  using TimedInteractable::OnStart;

 private:
  std::vector<engine::Ref<engine::ClipPlayer>> stages;  ///< Each shows its stage grow, and what remains of it.
  size_t finished = 0;                                  ///< So many of them.
  std::string finishedEvent;                            ///< What the level's director is told after each.
};

}  // namespace Corvane
