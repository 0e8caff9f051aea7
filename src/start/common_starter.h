#pragma once

#include <vector>

#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "save/game_state.h"

namespace Corvane {

struct State_SaveFailed;
struct State_SaveLost;

/// Every scene has one starter: through it the frames, the focus and the pauses of the application enter the game.
class CommonStarter : public engine::Component {
 public:
  static void Describe(engine::Type<CommonStarter>& type);

  void OnFocus(bool hasFocus) override;
  void OnPause(bool paused) override;
  void OnQuit() override;

  /// While locked, no tap reaches anything.
  void LockAllControls();
  void UnlockAllControls();
  bool IsControlsLocked() const { return isControlsLocked; }

 protected:
  /// Ticks the registry, or makes it anew if it ever disappears.
  static void TickGameState();

 private:
  void OnSaveFailed(const State_SaveFailed&);
  void OnSaveLost(const State_SaveLost&);

  bool isControlsLocked = false;
};

/// Keeps the one starter of type `T`.
template <class T>
class Starter : public CommonStarter {
 public:
  static T* Instance() { return instance.Get(); }

  void OnCreate() override {
    if (instance && instance != static_cast<T*>(this)) {
      engine::Log::Info("CommonStarter({}) already created!", Description().name);
      SetEnabled(false);
      Destroy();
      return;
    }
    instance = static_cast<T*>(this);
    GameState::TryCreate();
  }
  void OnFrame() override { TickGameState(); }
  void OnDestroy() override {
    if (instance == static_cast<T*>(this)) instance = nullptr;
    // Nobody else would ever unlock them.
    if (IsControlsLocked()) UnlockAllControls();
  }

 private:
  static inline engine::Ref<T> instance;
};

/// The starter of scenes that have no other.
class DefaultSceneStarter : public Starter<DefaultSceneStarter> {
 public:
  static void Describe(engine::Type<DefaultSceneStarter>& type);
  void OnCreate() override;

 private:
  std::vector<engine::Ref<engine::SceneObject>> deferredActivates;
};

}  // namespace Corvane
