/*
 * Keeps the loaded scenes and takes their components through injection, creation, activation,
 * start, the frame steps and the end. Load and Unload only note what is wanted; Change carries it
 * out, and RunStarts, RunFrames, RunLateFrames and Bury follow it in each frame. Begin and
 * Deactivate put components into the step lists and take them out again, even while a list is
 * being walked. Bury works off the lists of what is ending, then frees what is dead. The callbacks
 * of components run under Guarded, which is told where the component is.
 */
#include "engine/scene/scenes.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/describe/assets.h"
#include "engine/scene/template.h"
#include "engine/time/routine.h"

namespace engine {

// Step lists

void StepList::Add(Component& component) {
  if (component.*place >= 0) return;
  component.*place = int(list.size());
  list.push_back(&component);
}

void StepList::Remove(Component& component) {
  int& index = component.*place;
  if (index < 0) return;
  // A hole instead of an erase keeps the places of the others right, and also the index of a walk
  // that is under way.
  list[size_t(index)] = nullptr;
  index = -1;
  ++holes;
}

void StepList::Compact() {
  // With A, a hole and C in the list, C moves from place 2 to place 1 and the list shrinks to two;
  // the order stays.
  size_t to = 0;
  for (Component* component : list) {
    if (!component) continue;
    component->*place = int(to);
    list[to++] = component;
  }
  list.resize(to);
  holes = 0;
}

template <class Step>
void StepList::Walk(const Step& step) {
  // A walk begun from within a step returns at once, since compacting would shift the list under
  // the outer walk.
  if (walking) return;
  if (holes) Compact();
  walking = true;
  // What a step adds lands past `count` and waits for the next walk. Removals leave the size
  // alone, so `i` stays in range.
  size_t i = 0, count = list.size();
  while (i < count) {
    // One guard serves for all until something throws.
    Guarded(
        [&] {
          // `i` moves on before the step is called, so after a throw the outer loop continues with
          // the next component.
          while (i < count)
            if (Component* component = list[i++]) step(*component);
        },
        [&] { return list[i - 1] ? list[i - 1]->Where() : std::string("a component that has ended"); });
  }
  walking = false;
}

// A component's life

static auto PlaceOf(const Component& component) {
  return [&component] { return component.Where(); };
}

void Scenes::Inject(Component& component) {
  const TypeInfo& type = component.Description();
  // The cast to `void*` gives the address of the most derived object, wherever the `Component`
  // part lies in it.
  if (type.inject) Guarded([&] { type.inject(dynamic_cast<void*>(&component)); }, PlaceOf(component));
}

void Scenes::Begin(Component& component) {
  if (component.ending || !component.object->Active()) return;
  if (!component.created) {
    component.created = true;
    Guarded([&] { component.OnCreate(); }, PlaceOf(component));
  }
  // Asked only now, since `OnCreate` may have switched the component off or brought about its
  // activation already.
  if (component.active || !component.ActiveAndEnabled()) return;
  component.active = true;
  const ComponentSteps& steps = component.Description().steps;
  // `startWaits` keeps a component that goes off and on again before RunStarts from being queued
  // twice.
  if (steps.start && !component.started && !component.startWaits) {
    component.startWaits = true;
    starting.push_back(&component);
  }
  if (steps.frame) frames.Add(component);
  if (steps.lateFrame) lateFrames.Add(component);
  component.Description().TellAlongside(component, true);
  Guarded([&] { component.OnActivate(); }, PlaceOf(component));
}

void Scenes::Deactivate(Component& component) {
  if (!component.active) return;
  // Cleared first, so that a nested call from a listener or from `OnDeactivate` returns at once.
  component.active = false;
  frames.Remove(component);
  lateFrames.Remove(component);
  component.Description().TellAlongside(component, false);
  Guarded([&] { component.OnDeactivate(); }, PlaceOf(component));
}

void Scenes::Cease(Component& component) {
  Deactivate(component);
  if (!component.hasRoutines) return;
  component.hasRoutines = false;
  Routines::Get().StopAllOf(component);
}

// Scenes

Scenes::Scenes() : templates("templates", false), kept("kept", true) { active = &MakeScene("start"); }

Scenes::~Scenes() {
  quitting = true;
  EndAll();
  kept.End();
  loads.clear();
  Bury();
}

void Scenes::EndAll() {
  while (!scenes.empty()) {
    std::unique_ptr<Scene> last = std::move(scenes.back());
    scenes.pop_back();
    // Whatever its objects still make goes the same way.
    active = last.get();
    last->End();
    // The old scene is freed at the end of this round, so `active` must not point to it any
    // longer. Activate then sets it to the new scene.
    active = &kept;
    Bury();
  }
}

Scene& Scenes::MakeScene(std::string name) {
  scenes.push_back(std::make_unique<Scene>(std::move(name), true));
  return *scenes.back();
}

Scene* Scenes::Find(std::string_view name) const {
  for (const auto& scene : scenes)
    if (scene->Name() == name) return scene.get();
  return nullptr;
}

void Scenes::Outlive(SceneObject& object) {
  if (object.scene == &kept || object.ending) return;
  kept.top->Adopt(object.parent->Release(object));
  object.MarkMoved();
}

SceneObject* Scenes::FindObject(std::string_view path, Inactive inactive) const {
  size_t slash = path.find('/');
  // "a/b/c" splits into "a" and "b/c". Each object named "a" is tried in turn until one has "b/c"
  // below it; the top of a scene, which has no parent, never matches itself.
  std::string_view first = path.substr(0, slash);
  std::string_view rest = slash == std::string_view::npos ? std::string_view() : path.substr(slash + 1);
  auto search = [&](auto&& self, SceneObject& from) -> SceneObject* {
    if (inactive == Inactive::Skip && !from.Active()) return nullptr;
    if (from.Name() == first && from.parent) {
      SceneObject* found = rest.empty() ? &from : from.Find(rest);
      if (found && (inactive == Inactive::Include || found->Active())) return found;
    }
    for (const auto& child : from.children)
      if (SceneObject* found = self(self, *child)) return found;
    return nullptr;
  };
  SceneObject* found = nullptr;
  EachTop([&](SceneObject& top) { return (found = search(search, top)) != nullptr; });
  return found;
}

std::shared_ptr<SceneLoad> Scenes::Load(std::string name, bool alone) {
  auto load = std::make_shared<SceneLoad>();
  load->name = std::move(name);
  load->alone = alone;
  loads.push_back(load);
  return load;
}

void Scenes::Unload(Scene& scene) {
  if (!std::ranges::count(unloading, &scene)) unloading.push_back(&scene);
}

void Scenes::Change() {
  // The pointers are only compared with the loaded scenes, so one that has gone already is
  // skipped. What is unloaded meanwhile waits for the next Change.
  for (Scene* scene : std::exchange(unloading, {})) {
    auto found = std::ranges::find_if(scenes, [&](const auto& one) { return one.get() == scene; });
    if (found == scenes.end()) continue;
    std::unique_ptr<Scene> ending = std::move(*found);
    scenes.erase(found);
    EndScene(std::move(ending));
  }
  // A copy, because callbacks may call Load and so make `loads` grow. `done` is checked for each
  // in turn, as one activation can cancel others.
  auto current = loads;
  for (const auto& load : current)
    if (!load->done) Advance(*load);
  std::erase_if(loads, [](const auto& load) { return load->done; });
}

void Scenes::EndScene(std::unique_ptr<Scene> scene) {
  scene->End();
  if (active == scene.get()) active = scenes.empty() ? &MakeScene("start") : scenes.front().get();
  Bury();
}

void Scenes::Advance(SceneLoad& load) {
  if (!load.scene) {
    const bool isPath = load.name.find('/') != std::string::npos;
    Template* source = Assets::Get().Load<Template>(isPath ? load.name : "scenes/" + load.name);
    if (!source) {
      Log::Error("there is no scene \"{}\"", load.name);
      load.failed = load.done = true;
      return;
    }
    load.scene = std::make_unique<Scene>(load.name, false);
    source->CopyChildrenTo(*load.scene->top);
    load.progress = 0.9f;
    // Activation comes with the next Change at the earliest, even when it is allowed from the
    // beginning.
    return;
  }
  if (load.allowActivation) Activate(load);
}

void Scenes::Activate(SceneLoad& load) {
  if (load.alone) {
    // What was still to come beside the old scenes goes with them, and so does what was to replace them earlier.
    bool isEarlier = true;
    // With A beside, B alone, C beside and D alone waiting in this order, activating B cancels A
    // and C, while D stays and replaces B later.
    for (const auto& other : loads) {
      if (other.get() == &load)
        isEarlier = false;
      else if (isEarlier || !other->alone)
        other->failed = other->done = true;
    }
    EndAll();
  }
  scenes.push_back(std::move(load.scene));
  Scene& scene = *scenes.back();
  if (load.alone) active = &scene;
  // All components of the scene, inactive ones too, are injected before the scene is activated.
  scene.top->Each<Component>(Inactive::Include, [&](Component& component) { Inject(component); });
  scene.top->SetActive(true);
  load.progress = 1;
  load.done = true;
  loaded.Tell(scene, load.alone ? Loading::Alone : Loading::Beside);
}

// The frame

void Scenes::RunStarts() {
  // What an `OnStart` brings up starts in the same frame too.
  for (size_t i = 0; i < starting.size(); ++i) {
    Component* component = starting[i].Get();
    if (!component) continue;
    component->startWaits = false;
    // One that was deactivated before its start is dropped here; Begin queues it again when it
    // comes back.
    if (!component->active || component->started) continue;
    component->started = true;
    Guarded([&] { component->OnStart(); }, PlaceOf(*component));
  }
  starting.clear();
}

void Scenes::RunFrames() {
  frames.Walk([](Component& component) { component.OnFrame(); });
}

void Scenes::RunLateFrames() {
  lateFrames.Walk([](Component& component) { component.OnLateFrame(); });
}

void Scenes::Bury() {
  while (!endingObjects.empty() || !endingComponents.empty()) {
    // Both lists are swapped out before they are walked, as destroying may end more; the outer
    // loop then takes another round.
    for (const Ref<Component>& component : std::exchange(endingComponents, {}))
      if (component) component->DestroyNow();
    for (const Ref<SceneObject>& object : std::exchange(endingObjects, {}))
      if (object) object->DestroyNow();
  }
  // Destructors may end more.
  auto objects = std::exchange(deadObjects, {});
  // Freed at the end of the function, components before objects. What their destructors add to the
  // dead lists waits for the next Bury.
  auto components = std::exchange(deadComponents, {});
}

template <class Step>
void Scenes::TellAll(const Step& step) {
  for (Component* component : All<Component>())
    if (component->active) Guarded([&] { step(*component); }, PlaceOf(*component));
}

void Scenes::TellFocus(bool focused) {
  TellAll([&](Component& component) { component.OnFocus(focused); });
}

void Scenes::TellPause(bool paused) {
  TellAll([&](Component& component) { component.OnPause(paused); });
}

void Scenes::TellQuit() {
  quitting = true;
  TellAll([](Component& component) { component.OnQuit(); });
}

}  // namespace engine
