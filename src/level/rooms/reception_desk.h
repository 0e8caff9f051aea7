#pragma once

#include "level/interactables/interactable.h"
#include "level/rooms/check_in_line.h"
#include "level/rooms/finger_aim.h"
#include "level/staff/selector.h"

namespace Corvane {

class BarkBubble;
class Guest;
class GuestQueue;
class MoveInOrder;
class Order;
class RoomBase;
class Suite;

/// Where guests check in and out. For a check-in the player picks one of the free, clean suites.
class ReceptionDesk : public Interactable {
 public:
  static void Describe(engine::Type<ReceptionDesk>& type);

  /// Otherwise the guest gets any suite.
  static inline bool ManualRoomSelection = true;

  GuestQueue* Queue() const { return queue.Get(); }
  CheckInLine Line() const {
    return CheckInLine(queue.Get(), IsChoosing() ? currentGuest.Get() : nullptr, picked.Get());
  }
  /// Where guests go when they are done.
  engine::SceneObject* LeavePoint() const { return leavePoint ? leavePoint.Get() : guestPoint.Get(); }
  engine::SceneObject* ServantPoint() const { return servantPoint.Get(); }
  /// Whose turn it is: those who were tapped, in that order, before all others.
  Guest* FirstServable() const;
  /// Whether the guest whose turn it is wants anything but a suite.
  bool CurrentGuestMoveOut() const;
  /// Whoever taps a free suite has the next guest who would be glad of it sent there at once. When all dream of another
  /// kind, the player is asked first. False when nobody is left who waits for a suite.
  bool Reserve(Suite& suite);
  /// For whom a suite that is not free yet is to be kept, or null. Whoever was tapped to go first has its suite then.
  Guest* TakeWhoIsToWaitFor(const Suite& suite);
  /// Whoever has come to the desk goes there at once, without being called.
  static bool LetIn(Guest& guest, Suite& suite);
  /// Whoever waits for a suite and was tapped gets the next one, before others in the line. True when nobody has to be
  /// called for that.
  bool BringsForward(Guest& guest);
  /// It joins the line now, and may have been tapped before. Whoever was seen to get ready to pay was meant by a tap on
  /// the desk.
  void HearEarlyTap(Guest& guest);
  /// To go before others, perhaps while it still waited at the door.
  bool WasTapped(const Guest& guest) const { return picked.Get() == &guest; }
  /// For whom a suite is being chosen, or null.
  const Guest* ChoosesFor() const { return IsChoosing() ? currentGuest.Get() : nullptr; }
  /// A wrong suite was tapped that would count as a miss, and a second tap confirms it.
  bool IsAsking() const;
  /// Nobody can have read it yet, so another tap is no answer.
  bool IsQuestionNew() const;
  /// So many guests have the suites of their dreams marked at once, since the player learns what they mean.
  void GuideNext(int guests) { guided = guests; }
  /// Whoever may pass is shown to a player who has not thought of it for a while. To be called until it is true.
  bool HelpWhoHesitates();
  /// A taken suite that the player could keep for somebody in line while none gets free; or null. Where some would live
  /// anywhere, none that others dream of.
  engine::SceneObject* WorthBooking() const;
  /// While nobody is served, the room shines that whoever may pass first dreams of. False for all others.
  bool ShowFreeDream(engine::Ref<Guest> guest) const;
  /// Where dream rooms count, and that guest could have one that somebody else dreams of, too, the player learns once
  /// in a level that a tap decides who goes first. True when that is shown now.
  bool ShowChoice(engine::Ref<Guest> guest);
  /// Another desk has offered the suites meanwhile: now they are offered to this one's guest again.
  void OfferAgain();

  /// Whether the guest has its turn, but nobody has been sent to serve it.
  bool IsAwaitedBy(engine::Ref<Guest> guest) const;

  void CleanSuites();
  bool ServeAtOnce(Guest& guest) override;
  /// Everyone who waits there is served at once, as far as there are suites.
  void ServeAll();

  void OnPointerDown(engine::PointerEvent& event) override;
  /// The guest was meant, or the desk itself with null: then it is for the next one who pays, or is on the way to it.
  /// Nobody pays without a tap, but one is enough for all who stand there or are on the way.
  void OnTapped(Guest* guest);
  /// Was tapped to pay, and will as soon as both are at the desk.
  bool IsBilled(const Guest& guest) const;
  /// The player has said so.
  bool IsNext(const Guest& guest) const { return ChoosesFor() == &guest || Line().Picked() == &guest; }
  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  /// Whoever was tapped to pay is still on the way, and nobody else is to be served.
  bool IsExpecting() const override { return !billed.empty() && !FirstBilled() && !IsForSuite(); }
  void OnStart(Servant& servant) override;
  engine::TaskStatus OnUpdate(Servant& servant) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;
  bool IsInstant() const override { return !ManualRoomSelection; }
  void OnCreate() override;
  void OnFrame() override;
  void Reset() override {
    reserved.clear();
    billed.clear();
    picked = nullptr;
    tapCountsUntil = 0;
    hasToldToTapAgain = hasShownChoice = isForSuite = false;
    guided = 0;
  }

  using Interactable::OnStart;

 private:
  /// Who is meant by a tap there, or null.
  Guest* GuestAt(engine::Vec3 point) const;
  /// Of those who were tapped to pay, who is there.
  Guest* FirstBilled() const;
  /// Whoever comes to pay and was not tapped yet; those who are there come first.
  Guest* NextToPay() const;
  bool IsForSuite() const { return isForSuite || !reserved.empty(); }
  bool IsChoosing() const { return currentGuest && !moveOut && !moveInTo; }
  /// The first one lets the next one pass, and bows while still calm, but not to whoever has the same dream.
  static void Bow(const Guest& first, const Guest& next);
  void TurnAway(Servant* servant);
  /// The hostess is there already, and turns to somebody else.
  void TurnToNext();
  /// Somebody is sent here.
  void Call();
  /// The suites can be chosen until `EndOffer`, whatever becomes of them meanwhile.
  void BeginOffer();
  void EndOffer();
  /// The player has tapped it for the current guest.
  void Choose(Suite& suite);
  /// Whether the guest is really to go to a suite that it does not dream of.
  void Ask(Suite& tapped);
  /// What to do with a suite that was tapped for a guest who dreams of another kind, or, where only dream rooms count,
  /// while the guest's is taken.
  void Advise(Suite* tapped);
  /// Whoever may pass is shown to the player. False when nobody may.
  bool PointOutWhoMayPass();
  static constexpr float readingTime = 2.8f;  ///< For what the hostess says, in seconds.
  /// The hostess has one thing to say at a time. It is heard at her place unless another one is given.
  void Say(const char* term, engine::SceneObject* place = nullptr, float seconds = readingTime);
  /// At once, since a tap is answered.
  void Answer(const char* term, engine::SceneObject* place = nullptr, float seconds = readingTime);
  bool IsHeard() const;
  void Hush();
  /// Somebody goes to a suite, so nobody has to be told who could.
  void EndAdvice();
  /// Whoever a suite is chosen for stands out from the line.
  void PlaceTurn();
  void OfferSuites();
  void OnSuiteChanged(Suite&) { UpdateSelectors(); }
  void UpdateSelectors();
  Selector::Advice AdviceOn(const Suite& suite) const;
  void UpdateSelector(Suite& suite);
  /// Whoever taps a guest again looks for what comes next. False when there is no suite to show.
  bool ShowSuite();
  /// Who finds no answer in the guest's wish sees which suites are meant.
  void MarkDreams();
  void OnOrderUpdate(const std::shared_ptr<Order>& changed);
  static void TellServed(Guest& guest, Suite* suite);
  void SetTalking(Servant* servant, bool value);

  engine::Ref<engine::SceneObject> guestPoint, servantPoint, leavePoint;
  engine::Ref<engine::SceneObject> turn;  ///< Whoever a suite is chosen for steps forward to it.
  engine::Ref<RoomBase> room;
  engine::Ref<GuestQueue> queue;

  FingerAim aim;
  engine::Ref<Guest> picked;      ///< Tapped by the player, and so the one whom the next suite is for.
  const Guest* passer = nullptr;  ///< Who may pass now,
  double passerSince = 0;         ///< and since when.
  engine::Ref<Suite> moveInTo;
  std::vector<engine::Ref<Suite>> reserved;  ///< For the next check-ins.
  bool hasToldToTapAgain = false;            ///< Where misses do not count it is said once in a level.
  bool hasShownChoice = false;
  engine::Ref<Suite> asked;  ///< About this one for the current guest,
  double askedUntil = 0;     ///< and so long the question is there to be read.
  int guided = 0;
  double offeredAt = 0;  ///< When the current guest's choice began.
  bool areDreamsMarked = false;
  std::string said;                         ///< The term of what the hostess said last,
  engine::Ref<BarkBubble> words;            ///< and the bubble.
  engine::Ref<engine::SceneObject> finger;  ///< Taps whoever may pass.
  engine::Ref<Servant> hostess;             ///< Who works there.
  bool moveOut = false;
  std::shared_ptr<MoveInOrder> order;
  engine::Ref<Guest> currentGuest;
  bool isOver = false;                     ///< The guest has given up, or has been served in another way.
  std::vector<engine::Ref<Guest>> billed;  ///< Those who were tapped to pay.
  double tapCountsUntil = 0;               ///< For whoever sets out to pay by then.
  bool isForSuite = false;                 ///< Somebody who waits for one was tapped, or the desk for them.
};

}  // namespace Corvane
