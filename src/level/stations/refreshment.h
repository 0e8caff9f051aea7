#pragma once

#include "level/stations/item_consumer.h"

namespace Corvane {

/// Whoever waits in line while no suite that suits them is free may be given something once. They are glad of it, tip,
/// and wait on as patiently as at first. When the staff has nothing to do, the most impatient one asks for it.
class Refreshment : public ItemConsumer {
 public:
  static void Describe(engine::Type<Refreshment>& type);

  /// What the guest may be given just now, or null.
  static Refreshment* For(const Guest& guest);
  /// The guest is to have what the staff holds or fetches. False when nothing is left for them, or when a suite is free
  /// and they have not asked for anything else.
  static bool BringTo(Guest& guest);
  /// Somebody is thirsty, and nobody has been sent.
  bool IsOffered() const { return guest && !isQueued; }

  bool CanConsume(const ItemType& type) const override { return guest && ItemConsumer::CanConsume(type); }

  /// With the guest, who may have got a suite meanwhile.
  engine::SceneObject* StandPoint() const override;
  /// Whoever is on the way to their suite gets it there.
  bool ComesLater() const override;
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
  /// The staff stands about, and neither a guest nor a suite needs it.
  bool IsStaffFree() const;
  /// The staff holds or fetches more than it was sent to hand out.
  bool IsOneLeft() const;
  /// Whoever was promised one gets it in their suite, too; others are no longer thirsty there.
  bool IsStillWanted() const;
  void Offer(Guest* next);
  void FollowGuest();
  /// Whoever has been sent does not go there any more. False when they are there.
  bool CallBack();

  engine::Ref<engine::SceneObject> place;  ///< There and where the guest is as long as somebody is thirsty.

  engine::Ref<Guest> guest;
};

}  // namespace Corvane
