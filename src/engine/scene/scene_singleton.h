#pragma once

#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "engine/scene/scenes.h"

namespace engine {

/// A component of which a scene has one. It is found even before it was ever active, and set up once by `Init`.
template <class T>
class SceneSingleton : public Component {
 public:
  /// Null when no loaded scene has one.
  static T* Instance() {
    if (T* known = instance.Get()) return known;
    Scenes& scenes = Scenes::Get();
    T* found = scenes.First<T>();
    if (!found) {
      found = scenes.First<T>(Inactive::Include);
      if (found) found->InitOnce();
    }
    instance = found;
    return found;
  }

  void OnCreate() override {
    if (instance && instance != static_cast<T*>(this))
      Log::Warning("An instance of {} was already created", Description().name);
    InitOnce();
    instance = static_cast<T*>(this);
  }
  void OnDestroy() override {
    if (instance == static_cast<T*>(this)) instance = nullptr;
  }

 protected:
  virtual void Init() {}

 private:
  void InitOnce() {
    if (std::exchange(isInited, true)) return;
    Init();
  }

  static inline Ref<T> instance;
  bool isInited = false;
};

/// The same for one that lives for the whole run. A newcomer, from a scene that is loaded again, gives way.
template <class T>
class LastingSceneSingleton : public SceneSingleton<T> {
 public:
  void OnCreate() override {
    if (T* first = this->Instance(); first && first != static_cast<T*>(this)) {
      this->Object().SetActive(false);
      this->Object().Destroy();
      return;
    }
    SceneSingleton<T>::OnCreate();
  }

 protected:
  void Init() override { Scenes::Get().Outlive(this->Object()); }
};

/// A component that lives for the whole run. A newcomer, from a scene that is loaded again, gives way.
template <class T>
class ImmortalSingleton : public Component {
 public:
  static T* Instance() {
    if (!instance) instance = Scenes::Get().First<T>();
    return instance.Get();
  }

  void OnCreate() override {
    if (instance && instance != static_cast<T*>(this)) {
      Object().SetActive(false);
      Object().Destroy();
      return;
    }
    Scenes::Get().Outlive(Object());
    instance = static_cast<T*>(this);
    AfterLevelStarted();
  }
  void OnActivate() override { Scenes::Get().loaded.Add(this, &ImmortalSingleton::OnSceneLoaded); }
  void OnDeactivate() override { Scenes::Get().loaded.Remove(this, &ImmortalSingleton::OnSceneLoaded); }

 protected:
  /// At creation, and a frame after every scene load.
  virtual void AfterLevelStarted() = 0;

 private:
  void OnSceneLoaded(Scene&, Scenes::Loading) { Start(TellLevelStarted()); }
  Routine TellLevelStarted() {
    co_await NextFrame();
    AfterLevelStarted();
  }

  static inline Ref<T> instance;
};

}  // namespace engine
