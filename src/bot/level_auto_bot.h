#pragma once

#include <array>

#include "bot/auto_bot_handler.h"
#include "bot/hints/bot_hint.h"
#include "bot/stations/interactable_handler.h"

namespace Corvane {

struct Level_End;
struct Level_Started;

/// Carries out one thing at a time for the servant of one role, step by step.
class HandlerExecutor {
 public:
  bool IsEmpty() const { return !currentHandler; }
  void SetHandler(HandlerPtr handler) { currentHandler = std::move(handler); }
  void SetNextExecutionTime(double time) { nextExecutionTime = time; }
  void Update();

 private:
  static constexpr double executionInterval = 0.2;

  HandlerPtr currentHandler;
  double nextExecutionTime = 0;
};

/// Plays a level as a quick player would. For each servant it picks the guest who will wait for the shortest time and
/// can still be served; who is left without work cleans suites.
class LevelAutoBot final : public IAutoBotHandler {
 public:
  LevelAutoBot();
  ~LevelAutoBot() override;

  void Update() override;
  /// Forgets what it was about to do.
  void Reset() override;
  /// Also while it is about to have something to do.
  bool IsServantBusy(ServantRole role) const;

  float ReactionSpeed = 0;  ///< Seconds from a decision to the first tap.
  bool IsPerson = false;    ///< It has one hand, and chooses no suite before it could react to the offer.

 private:
  static constexpr double UpdateCommandsInterval = 0.1;

  void OnLevelStarted(const Level_Started&);
  void OnLevelEnd(const Level_End&);

  /// After the goal, whose wish comes true with a tap.
  bool ServeAtParty() const;
  /// In a moment without anything more urgent, the cat that asks for it is stroked.
  void ComfortGuests() const;
  /// Its last tap was so long ago. A machine needs no rest.
  bool HasRested(double seconds) const;
  void FollowHints(BotHint::ExecOrder order) const;

  void UpdateHandlers();
  bool AllAreAtWork() const;
  void ServeGuests();
  void Consider(Guest& guest, std::array<float, ServantRoles>& orderTimeLeft);
  void CleanRooms();
  void BringTo(Interactable* station);
  void ApplyBestTargets();
  /// Now and then a person takes one wish for another, the quicker the more often.
  bool Slips() const;
  /// A person is not always equally quick, and now and then looks elsewhere.
  double SecondsToReact(const InteractableHandler& next) const;

  HandlerCreator creator;  ///< Outlives all handlers.
  std::array<HandlerPtr, ServantRoles> bestTargets;
  std::array<HandlerExecutor, ServantRoles> handlerExecutors;
  engine::Ref<engine::SceneObject> hintsRoot;
  double nextUpdateCommandTime = 0;
  double lastWithoutOffer = 0;  ///< When there were last no suites to choose from.
};

}  // namespace Corvane
