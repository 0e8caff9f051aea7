#pragma once

#include "engine/describe/type.h"
#include "engine/scene/ref.h"

namespace Corvane {

class DeskTalk;
class Guest;
class MoveInOrder;
class ReceptionDesk;
class Suite;

/// Shows players who hesitate or learn what they could do for those in line at a desk.
class CheckInAdvice {
 public:
  static void Describe(engine::Type<CheckInAdvice>& type);

  CheckInAdvice(const ReceptionDesk& desk, DeskTalk& talk) : desk(desk), talk(talk) {}

  /// Whoever may pass is shown to a player who has not thought of it for a while. To be called until it is true.
  bool HelpWhoHesitates();
  /// The player is told that a taken suite can be kept for whoever waits, and a hand points to its wall until that is
  /// done, the words are gone, or nobody would wait for it any more. To be called until it is true: there may be none
  /// to keep, or no room for the words.
  bool AskToKeep();
  /// While nobody is served, the room shines that whoever may pass first dreams of. False for all others.
  bool ShowFreeDream(engine::Ref<Guest> guest) const;
  /// Where dream rooms count, and that guest's is promised to somebody else: whose room a tap on the guest, and then on
  /// the room, gives away. Null once the guest was tapped.
  Guest* WhoGivesWayTo(engine::Ref<Guest> guest) const;
  /// A tap on some suite would give it to somebody whose wish for it is seen, or keep it for them.
  bool HasSuiteForNext() const;
  /// Where dream rooms count, and that guest could have one that somebody else dreams of, too, the player learns once
  /// in a level that a tap decides who goes first. True when that is shown now.
  bool ShowChoice(engine::Ref<Guest> guest);

  /// Where only dream rooms count, and the guest's is taken: who could go first, or else what it waits for.
  void HelpWhoseDreamIsTaken(const MoveInOrder& stay);
  /// Where no suite is free, those light up that a tap would keep, and beds that have to be made first are pointed out.
  static void ShowSuitesToKeep(const MoveInOrder& stay);
  /// Somebody goes to a suite, so nobody has to be told who could.
  void End();
  /// In each frame: the hand that asks to keep a suite goes with its words, and with the reason for them.
  void Watch();

 private:
  /// Whoever may pass is shown to the player. False when nobody may.
  bool PointOutWhoMayPass();
  /// Who could live there, and nowhere else for now; or null.
  const Guest* WhoAsksFor(const Suite& taken) const;

  const ReceptionDesk& desk;
  DeskTalk& talk;
  const Guest* passer = nullptr;            ///< Who may pass now,
  double passerSince = 0;                   ///< and since when.
  engine::Ref<engine::SceneObject> finger;  ///< Taps whoever may pass, or what may be kept.
  engine::Ref<Suite> toKeep;                ///< That is this one,
  const Guest* asker = nullptr;             ///< and this guest asks for it.
};

}  // namespace Corvane
