#pragma once

#include "level/stations/item_consumer.h"

namespace Corvane {

/// Whoever waits in line while all suites that suit them are taken gets thirsty after a while. They may be given
/// something once, are glad of it, tip, and wait on as patiently as at first. Nobody minds going without.
class Refreshment : public ItemConsumer {
 public:
  static void Describe(engine::Type<Refreshment>& type);

  /// What the guest may be given just now, or null.
  static Refreshment* For(const Guest& guest);
  /// Somebody is thirsty, and nobody has been sent.
  bool IsOffered() const { return guest && !isQueued; }

  bool CanConsume(const ItemType& type) const override { return guest && ItemConsumer::CanConsume(type); }

  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  void OnStart(Servant& servant) override;
  engine::TaskStatus OnUpdate(Servant& servant) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;
  bool IsDoneOnce() const override { return true; }
  void OnActivate() override;
  void OnDeactivate() override;
  void OnFrame() override;

  using ItemConsumer::OnStart;

 private:
  /// Waits in line, and has had none.
  static bool MayHaveIt(const Guest& one);
  bool IsThirsty(const Guest& one) const;
  /// The staff has it in hand, or is sent to fetch it.
  bool IsBeingFetched() const;
  /// The staff stands about with one that nobody else would take.
  bool IsLeftOver() const;
  /// Whoever sees it coming waits for that, but goes as soon as a suite is chosen.
  bool IsStillWanted() const;
  /// The next one in line may have it, and without any, whoever has got a suite takes it along.
  void PassOn();
  void Offer(Guest* next);

  float after = 6;                         ///< Seconds that a guest has waited by then.
  engine::Ref<engine::SceneObject> place;  ///< There and where the guest is as long as somebody is thirsty.

  engine::Ref<Guest> guest;
};

}  // namespace Corvane
