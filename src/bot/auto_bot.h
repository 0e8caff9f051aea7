#pragma once

#include "bot/game_events_observer.h"
#include "bot/level_auto_bot.h"
#include "bot/menu/menu_auto_bot.h"
#include "bot/shared_params.h"
#include "bot/tutor_auto_bot.h"
#include "engine/base/services.h"
#include "engine/scene/scene_singleton.h"

namespace Corvane {

/// Plays the game by itself, by taps like those of a player. It dies with its scene; `InstanceProvider` lets another
/// one go on.
class AutoBot : public engine::SceneSingleton<AutoBot> {
 public:
  /// Nothing happens when one plays already.
  static void Create(const ConfigState& state);

  const ConfigState& GetConfigState() const { return sharedParams.Config; }
  void ApplyConfigState(const ConfigState& state);
  bool IsServantBusy(ServantRole role) const { return levelHandler.IsServantBusy(role); }

  void OnActivate() override;
  void OnFrame() override;
  void OnDeactivate() override;
  void OnDestroy() override;

 private:
  IAutoBotHandler& ChooseHandler();
  void AdjustTimeScale() const;
  void OnLevelEnd(const Level_End&);

  SharedParams sharedParams{engine::Services::Get().Find<BotEventHandler>()};
  LevelAutoBot levelHandler;
  TutorAutoBot tutorHandler{sharedParams.Config};
  MenuAutoBot menuHandler{sharedParams};
  GameEventsObserver gameEventsObserver{sharedParams};
  IAutoBotHandler* currentHandler = nullptr;
};

/// The bot goes, with its settings as they are.
struct BotDisabledEvent {
  engine::Ref<AutoBot> Bot;
};

/// Keeps a bot at work whatever scenes are loaded.
class InstanceProvider : public engine::Component {
 public:
  static void SwitchOn(const ConfigState& state);
  static void SwitchOff();
  static bool IsOn() { return bool(instance); }

  void OnCreate() override;
  void OnDestroy() override;

 private:
  void OnBotDisabled(const BotDisabledEvent& event) { configState = event.Bot->GetConfigState(); }
  void OnSceneLoaded(engine::Scene&, engine::Scenes::Loading);

  static inline engine::Ref<InstanceProvider> instance;
  ConfigState configState;
};

}  // namespace Corvane
