#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/single.h"
#include "engine/describe/listeners.h"
#include "engine/scene/scene.h"

namespace engine {

/// A scene on its way in. Progress goes to 0.9 while it loads, and to 1 once it has been activated, which waits for
/// `allowActivation`.
class SceneLoad {
 public:
  bool allowActivation = true;

  float Progress() const { return progress; }
  bool Done() const { return done; }
  /// There is no such scene, or its file cannot be read.
  bool Failed() const { return failed; }
  const std::string& Name() const { return name; }

 private:
  friend class Scenes;
  std::string name;
  bool alone = false;
  float progress = 0;
  bool done = false, failed = false;
  std::unique_ptr<Scene> scene;
};

/// Components that have a step of one kind, in the order in which they began to be at work.
class StepList {
 public:
  explicit StepList(int Component::* place) : place(place) {}
  void Add(Component& component);
  void Remove(Component& component);
  /// Calls `step` for those that were in the list when the walk began and still are.
  template <class Step>
  void Walk(const Step& step);

 private:
  void Compact();

  int Component::* place;
  std::vector<Component*> list;
  size_t holes = 0;
  bool walking = false;
};

/// The loaded scenes with all objects in them, and the steps that these take.
class Scenes : public Single<Scenes> {
 public:
  Scenes();
  ~Scenes();

  // Loading. `name` is the path of the scene's file in the content folder; without a folder it lies in "scenes"

  /// Replaces all loaded scenes; what was to outlive them stays.
  std::shared_ptr<SceneLoad> LoadAlone(std::string name) { return Load(std::move(name), true); }
  std::shared_ptr<SceneLoad> LoadBeside(std::string name) { return Load(std::move(name), false); }
  /// At the next scene changes.
  void Unload(Scene& scene);
  /// Makes an empty scene at once, for tests and tools.
  Scene& MakeScene(std::string name);

  Scene* Find(std::string_view name) const;
  const std::vector<std::unique_ptr<Scene>>& Loaded() const { return scenes; }
  /// New objects without a parent go there.
  Scene& Active() const { return *active; }
  void SetActive(Scene& scene) { active = &scene; }
  /// The object outlives all scene loads.
  void Outlive(SceneObject& object);

  enum class Loading { Alone, Beside };
  /// Told when a scene's objects have been created and activated, before any of them starts.
  Listeners<Scene&, Loading> loaded;

  // Look-ups over all loaded scenes in order, then over what outlives them

  template <class T>
  T* First(Inactive inactive = Inactive::Skip) const {
    T* found = nullptr;
    EachTop([&](SceneObject& top) { return (found = top.InChildren<T>(inactive)) != nullptr; });
    return found;
  }
  template <class T>
  std::vector<T*> All(Inactive inactive = Inactive::Skip) const {
    std::vector<T*> all;
    EachTop([&](SceneObject& top) {
      top.Each<T>(inactive, [&](T& one) { all.push_back(&one); });
      return false;
    });
    return all;
  }
  /// The first object of that name, or at that path below any object of its first name.
  SceneObject* FindObject(std::string_view path, Inactive inactive = Inactive::Skip) const;

  // The frame, in this order

  void Change();         ///< Loads and unloads what is due.
  void RunStarts();      ///< All pending `OnStart`s, also those that come up meanwhile.
  void RunFrames();      ///< `OnFrame`
  void RunLateFrames();  ///< `OnLateFrame`
  void Bury();           ///< Destroys what was to be destroyed, and frees memory.

  void TellFocus(bool focused);
  void TellPause(bool paused);
  void TellQuit();
  bool Quitting() const { return quitting; }

  /// Where templates live: never active, never found.
  Scene& Templates() { return templates; }

 private:
  friend class Component;
  friend class SceneObject;

  std::shared_ptr<SceneLoad> Load(std::string name, bool alone);
  void Advance(SceneLoad& load);
  void Activate(SceneLoad& load);
  void EndScene(std::unique_ptr<Scene> scene);
  void EndAll();
  /// Calls `step` for every component that is at work.
  template <class Step>
  void TellAll(const Step& step);
  template <class Visit>
  void EachTop(const Visit& visit) const {
    for (size_t i = 0; i < scenes.size(); ++i)
      if (visit(*scenes[i]->top)) return;
    visit(*kept.top);
  }

  void Inject(Component& component);
  /// Creates the component if need be and activates it, if it and its object are active by then.
  void Begin(Component& component);
  void Deactivate(Component& component);
  /// Deactivates it and ends its routines, since its object is active no more.
  void Cease(Component& component);
  void BuryLater(std::unique_ptr<SceneObject> object) { deadObjects.push_back(std::move(object)); }
  void BuryLater(std::unique_ptr<Component> component) { deadComponents.push_back(std::move(component)); }

  std::vector<std::unique_ptr<SceneObject>> deadObjects;
  std::vector<std::unique_ptr<Component>> deadComponents;
  std::vector<Ref<SceneObject>> endingObjects;
  std::vector<Ref<Component>> endingComponents;
  std::vector<Ref<Component>> starting;
  StepList frames{&Component::frameIndex}, lateFrames{&Component::lateFrameIndex};
  std::vector<std::shared_ptr<SceneLoad>> loads;
  std::vector<Scene*> unloading;
  bool quitting = false;

  Scene templates, kept;
  std::vector<std::unique_ptr<Scene>> scenes;
  Scene* active = nullptr;
};

}  // namespace engine
