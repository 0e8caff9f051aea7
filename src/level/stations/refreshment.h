#pragma once

#include "level/stations/item_consumer.h"

namespace Corvane {

/// Whoever waits in line while no suite that suits them is ready gets thirsty after a while. One guest at a time may be
/// given something, is glad of it, tips, and waits on as patiently as at first. Nobody minds going without.
class Refreshment : public ItemConsumer {
 public:
  static void Describe(engine::Type<Refreshment>& type);

  /// What the guest may be given just now, or null.
  static Refreshment* For(const Guest& guest);
  /// Somebody is thirsty.
  bool IsOffered() const { return bool(guest); }

  bool CanConsume(const ItemType& type) const override { return guest && ItemConsumer::CanConsume(type); }

  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  void OnStart(Servant& servant) override;
  engine::TaskStatus OnUpdate(Servant& servant) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;
  bool IsDoneOnce() const override { return true; }
  void Reset() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void OnFrame() override;

  using ItemConsumer::OnStart;

 private:
  bool IsThirsty(Guest& one) const;
  /// Whoever sees somebody coming waits for that, but goes as soon as a suite is chosen.
  bool IsStillWanted() const;
  void Offer(Guest* next);

  float after = 6;                         ///< Seconds that a guest has waited by then.
  engine::Ref<engine::SceneObject> place;  ///< There and where the guest is as long as somebody is thirsty.

  engine::Ref<Guest> guest;
  std::vector<engine::Ref<Guest>> refreshed;
};

}  // namespace Corvane
