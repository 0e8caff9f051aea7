#pragma once

#include "level/interactables/interactable.h"
#include "level/rooms/check_in_advice.h"
#include "level/rooms/check_in_line.h"
#include "level/rooms/desk_talk.h"
#include "level/rooms/finger_aim.h"
#include "level/rooms/suite_offer.h"

namespace Corvane {

class Order;
class RoomBase;

/// Where guests check in and out. For a check-in the player picks one of the free, clean suites.
class ReceptionDesk : public Interactable {
 public:
  static void Describe(engine::Type<ReceptionDesk>& type);

  /// Otherwise the guest gets any suite.
  static inline bool ManualRoomSelection = true;

  GuestQueue* Queue() const { return queue.Get(); }
  CheckInLine Line() const { return CheckInLine(Queue(), offer.ChoosesFor(), picked.Get()); }
  /// Where guests go when they are done.
  engine::SceneObject* LeavePoint() const { return leavePoint ? leavePoint.Get() : guestPoint.Get(); }
  engine::SceneObject* ServantPoint() const { return servantPoint.Get(); }

  /// Whose turn it is: those who were tapped, in that order, before all others.
  Guest* FirstServable() const;
  /// Whether the guest whose turn it is wants anything but a suite.
  bool CurrentGuestMoveOut() const;
  /// Whether the guest has its turn, but nobody has been sent to serve it.
  bool IsAwaitedBy(engine::Ref<Guest> guest) const { return guest && !isQueued && FirstServable() == guest.Get(); }
  /// To go before others, perhaps while it still waited at the door.
  bool WasTapped(const Guest& guest) const { return picked.Get() == &guest; }
  /// Whoever was tapped in line is content for a while.
  bool IsCalmed(const Guest& guest) const;
  /// The next tap is likely to be for somebody who was tapped in line.
  bool HasJustPicked() const;
  /// The player knows that a tap decides who goes first.
  bool HasEverPicked() const { return pickedAt > 0; }
  /// The player has said so.
  bool IsNext(const Guest& guest) const { return ChoosesFor() == &guest || Line().Picked() == &guest; }
  /// For whom a suite is being chosen, or null.
  const Guest* ChoosesFor() const { return offer.ChoosesFor(); }
  const SuiteOffer& Offer() const { return offer; }
  CheckInAdvice& Advice() { return advice; }
  void GuideNext(int guests) { offer.GuideNext(guests); }
  /// Another desk has offered the suites meanwhile: now they are offered to this one's guest again.
  void OfferAgain() {
    if (ChoosesFor()) offer.ShowAgain();
  }

  void OnPointerDown(engine::PointerEvent& event) override;
  /// The guest was meant, or the desk itself with null: then it is for the next one who pays, or is on the way to it.
  void OnTapped(Guest* guest);
  /// Whoever waits for a suite and was tapped gets the next one, before others in the line. True when nobody has to be
  /// called for that.
  bool BringsForward(Guest& guest);
  /// Whoever taps a free suite has the next guest who would be glad of it sent there at once. When all dream of another
  /// kind, the player is asked first. False when nobody is left who waits for a suite.
  bool Reserve(Suite& suite);
  /// For whom a suite that is not free yet is to be kept, or null. Whoever was tapped to go first has its suite then.
  Guest* TakeWhoIsToWaitFor(const Suite& suite);
  /// Whoever has come to the desk goes there at once, without being called.
  static bool LetIn(Guest& guest, Suite& suite);

  void CleanSuites();
  bool ServeAtOnce(Guest& guest) override;
  /// Everyone who waits there is served at once, as far as there are suites.
  void ServeAll();

  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  void OnStart(Servant& servant) override;
  engine::TaskStatus OnUpdate(Servant& servant) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;
  bool IsInstant() const override { return !ManualRoomSelection; }
  void OnCreate() override;
  void OnFrame() override;
  void Reset() override;

  using Interactable::OnStart;

 private:
  /// Somebody is to have a suite, and one is free.
  bool IsForSuite() const;
  /// Close enough that one sees what they pay for.
  bool IsNear(const Guest& guest) const;
  /// Takes the payment once the guest comes near.
  void Expect(Guest& payer);
  /// At once, even on the way to the desk. Nobody pays without a tap, but one is enough for all who stand there.
  void TakePaymentOf(Guest& guest);
  /// Who pays next after that tap; or null.
  Guest* Payer() const { return isForPayment ? Line().FirstPayer() : nullptr; }
  /// For the current guest, who may have passed others. The player may have tapped a suite before.
  void BeginCheckIn(Suite* tapped, bool passes);
  /// The player has tapped it while one is chosen for the current guest.
  void Choose(Suite& suite);
  /// Somebody is sent here, unless that was done before.
  void Call();
  /// The hostess is there already, and turns to somebody else.
  void TurnToNext();
  void TurnAway();
  void SetTalking(bool value) const;
  /// Whoever a suite is chosen for stands out from the line.
  void PlaceTurn() const;

  engine::Ref<engine::SceneObject> guestPoint, servantPoint, leavePoint;
  engine::Ref<engine::SceneObject> turn;  ///< Whoever a suite is chosen for steps forward to it.
  engine::Ref<RoomBase> room;
  engine::Ref<GuestQueue> queue;

  FingerAim aim;
  DeskTalk talk;
  SuiteOffer offer{talk};
  CheckInAdvice advice{*this, talk};
  engine::Ref<Guest> picked;  ///< Tapped by the player, and so the one whom the next suite is for.
  double pickedAt = 0;
  engine::Ref<Guest> expected;               ///< Pays once it comes near, since the desk was tapped for that.
  std::vector<engine::Ref<Suite>> reserved;  ///< For the next check-ins.
  bool isForSuite = false;                   ///< Somebody who waits for one was tapped, or the desk for them.
  bool isForPayment = false;                 ///< The same for those who pay.

  engine::Ref<Servant> hostess;     ///< Who works there,
  engine::Ref<Guest> currentGuest;  ///< whom she serves,
  std::shared_ptr<Order> order;     ///< and with what.
  bool moveOut = false;
};

}  // namespace Corvane
