#pragma once

#include <string>
#include <vector>

#include "engine/describe/operation.h"
#include "engine/input/pointer.h"
#include "engine/scene/at_work.h"
#include "engine/scene/component.h"
#include "engine/time/tween.h"
#include "hotel/places/scene_position.h"
#include "level/orders/perform_order.h"
#include "level/rooms/bed.h"
#include "level/rooms/booking.h"
#include "level/rooms/suite_type.h"

namespace engine {
class Animator;
class ClipPlayer;
class RigPlayer;
class Template;
}  // namespace engine

namespace Corvane {

class Guest;
class ItemConsumer;
class ItemConsumerVariant;
class Selector;
class UpgradeableObjectBase;
class UpgradeablePatience;
struct Level_Reset;
struct Level_Won;
struct Objective_Update;

/// A guest's room: who lives in it, whether it is clean, and where things are brought.
class Suite : public engine::Component, public IStandPoint, public engine::PointerDownHandler {
 public:
  static void Describe(engine::Type<Suite>& type);
  /// Some suite is clean and free.
  static bool HasSuites();
  /// The player has tapped somebody in line, so that the next tap on a suite is for them.
  static bool IsAnybodyPicked();

  Guest* Owner() const { return owner.Get(); }
  /// The guest's own `SetSuite` calls this.
  void SetOwner(Guest* value);
  /// Who goes there as soon as it is free, since the player has tapped it for them; or null.
  Guest* KeptFor() const { return booking.KeptFor(); }
  /// It is kept, or somebody in line would take it while no free one would do.
  bool IsAwaited() const;
  void KickOwner();
  bool IsFree() const { return !owner && IsClean(); }

  bool IsClean() const;
  bool IsSecondBest() const { return isSecondBest; }
  /// For so many seconds of this level somebody has waited for nothing but its linen.
  float HeldUpFor() const { return heldUpFor; }
  void SetClean(bool value);
  void Clean() { SetClean(true); }
  void MakeDirty() { SetClean(false); }
  /// The face on its card does, or else its plate answers.
  void Nod();
  bool IsGuestThere() const;
  /// Its guest wants something there, or thinks of it.
  bool HasWish() const;
  /// What its guest wants has been fetched or will be, and nobody else was promised it.
  bool IsWishAtHand() const;
  /// Its guest's wish hangs there for all to see, but nobody was sent.
  bool NeedsTap() const;
  /// Its guest leaves things lying about. That only shows what will have to be cleaned once the guest is gone.
  void Litter();
  /// Its frame lights up: a tap would keep it for whoever was tapped.
  void Offer();
  /// Stars, and its sign moves: it is ready.
  void Shine();
  /// Its guest has what it ordered, without anybody bringing it.
  void ServeGuest();
  /// Where that is done; null when it never gets dirty.
  ItemConsumer* CleanStation() const { return cleanStation.Get(); }

  bool IsUndisturbed() const { return !door || door->ActiveSelf(); }
  void SetDoorOpen(bool value);
  /// Where its guest stands or lies.
  engine::SceneObject& GuestPoint() const { return guestPoint ? *guestPoint : Object(); }
  engine::SceneObject* StandPoint() const override { return guestPoint.Get(); }

  /// What its guest does in there, by the furniture's tier; empty when nothing in particular.
  std::string GuestAnimation() const;
  bool IsSleeping() const { return bed.IsSleeping(); }
  /// Its guest has come to the room of its dreams, and looks out of the window. False for all others.
  bool Delight();
  /// Puts its guest to bed, or wakes it up.
  void SetSleeping(bool value);

  /// What hangs there for the player to see: who comes next, and what is to be done.
  void UpdateSigns();
  /// Shows whether the player can choose it.
  void SetSelectionMaterial(bool show);
  Corvane::Selector* Selector() const { return selector.Get(); }

  /// A free one is for the first guest who waits for a suite. In any other one a tap on its guest is for their wish,
  /// and anywhere else it is kept for whoever is next, or else its guest is served. While there is nobody, its plate
  /// answers.
  void OnPointerDown(engine::PointerEvent& event) override;
  void OnActivate() override { engine::AtWork<Suite>::Add(*this); }
  void OnStart() override;
  void OnFrame() override;
  void OnDeactivate() override { engine::AtWork<Suite>::Remove(*this); }

  Booking booking{*this};
  Bed bed{*this};
  SuiteType type;
  bool isDream = false;       ///< Its guest had hoped for just this kind.
  bool isSecondBest = false;  ///< Its guest had hoped for another kind.
  bool isReached = false;     ///< Its guest is not on the way there any more.
  double takenAt = 0;         ///< When its guest got it.
  engine::Ref<ItemConsumerVariant> itemReceiver;
  UpgradeablePatience* premiumPatience = nullptr;  ///< Its guests wait longer for what they order.

 private:
  void OnLevelReset(const Level_Reset&);
  /// Somebody may have come, or gone.
  void OnObjectiveUpdate(const Objective_Update&) { UpdateSigns(); }
  void OnWon(const Level_Won&) { UpdateSigns(); }
  void OnOrderAssigned(const PerformOrder::OrderAssigned&) { UpdateSigns(); }
  void OnOrderStateChange(const Order::StateChange&) { UpdateSigns(); }
  void OnSelectionChanged(bool);
  /// Whoever has a wish can be tapped in bed, too, and while nobody waits for the suite, also beside them and where the
  /// wish is about to appear.
  bool IsForGuest(const engine::PointerEvent& tap) const;
  /// It may be free now, or not any more.
  void TellLevel();
  void UpdateLuggage();
  /// Its guest orders nothing there any more.
  void ForgetErrand();
  void Rejoice();
  void ShowDirt(bool value);
  /// Its guest has asked for something there, and waits for somebody to be sent.
  bool HasOpenOrder() const;
  engine::Animator* FurnitureAnimator() const;
  /// How long the furniture rests between its rounds, to keep in step with the guest.
  float OperatingDelay() const;

  engine::Ref<engine::SceneObject> guestPoint;
  engine::Ref<UpgradeableObjectBase> trainerGraphics;  ///< The furniture, which may be of several tiers.
  std::vector<std::string> guestAnimations;            ///< By tier.
  engine::Ref<Guest> owner;
  engine::Ref<engine::SceneObject> door;
  engine::Ref<ItemConsumer> cleanStation;              ///< At work while the suite is dirty.
  std::vector<engine::Ref<engine::SceneObject>> dirt;  ///< Seen while it is dirty, or will be.
  engine::Ref<engine::SceneObject> shine;              ///< Seen for a moment once it has been cleaned.
  engine::Ref<engine::SceneObject> luggage;    ///< Seen while its guest is up, so that a tidy one does not look free.
  engine::Ref<engine::SceneObject> linenWish;  ///< Seen while it is dirty and somebody may still need a suite.
  engine::Ref<engine::SceneObject> urge;       ///< Seen with that, while it is what the first guest waits for.
  engine::Ref<engine::SceneObject> joy;        ///< Seen for a moment when it comes to the suite it dreamt of,
  engine::Ref<engine::SceneObject> words;      ///< and what it says then,
  std::string delight;                         ///< with this gesture.
  engine::Ref<engine::ClipPlayer> plate;       ///< With its number.
  engine::Ref<engine::ClipPlayer> frame;       ///< Lights up when it is taken, or could be kept.
  engine::Ref<engine::SceneObject> kind;       ///< Its sign on the plate.
  engine::Ref<Corvane::Selector> selector;
  engine::Signal<> onOwnerAssigned, onOwnerKicked;
  bool isLittered = false;  ///< It will have to be cleaned once its guest is gone.
  float heldUpFor = 0;
};

}  // namespace Corvane
