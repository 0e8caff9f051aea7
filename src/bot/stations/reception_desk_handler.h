#pragma once

#include "bot/stations/interactable_handler.h"
#include "level/rooms/reception_desk.h"
#include "level/rooms/suite.h"

namespace Corvane {

/// Checks guests in and out: a tap on the desk and, for a check-in, one on a suite.
class ReceptionDeskHandler : public InteractableHandlerBase<ReceptionDesk> {
 public:
  explicit ReceptionDeskHandler(HandlerCreator& creator) : handlerCreator(creator) {}

  bool GetCanStart() override;
  bool GetIsDone() override { return state == State::Done; }
  void HandleUpdate() override;
  /// The desk, or the best suite once these are offered.
  engine::SceneObject* NextTap() const override;
  /// A suite that has to be cleaned for the guest.
  HandlerPtr GetBlocker() override;
  void Misread() override;

  /// The hostess waits at the desk for the player to choose a suite.
  static bool CanChooseSuite();
  /// The free suite, clean or dirty, that suits the guest best. None while one that it would love is worth waiting for.
  Suite* TryFindRoom(bool clean) const;
  /// One of the kind that has the most free ones.
  static Suite* MostCommonSuite(bool clean);

 protected:
  void HandleCustomerUpdated() override;
  void HandleReset() override { state = State::ClickSelf; }

 private:
  enum class State { ClickSelf, WaitClicked, ClickNearestRoom, Done };

  bool IsCustomersTurn() const;
  /// A tap on the room of the customer's dreams is enough: others let the customer pass, or only have to pay.
  bool MayPass() const;
  /// Of those who dream of the same room, the customer has less time to wait than the first one, or promises a tip
  /// while that one still has some.
  bool IsToGoFirst() const;
  void TapRoom() const;
  bool CorrectTypeIsWorthWaiting() const;

  HandlerCreator& handlerCreator;
  State state = State::ClickSelf;
  SuiteType suiteType;  ///< What the guest would love; none when it does not mind.
};

}  // namespace Corvane
