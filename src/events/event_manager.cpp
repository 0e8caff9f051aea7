/*
 * Makes the event bus on first use and keeps it tidy. A helper object that outlives the scenes
 * drives the upkeep: its timer clears out unsubscribed listeners, and each scene load also clears
 * those whose watcher was destroyed.
 */
#include "events/event_manager.h"

#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "events/system_events.h"

namespace Corvane {

std::unique_ptr<EventManager> EventManager::instance;

EventManager& EventManager::Instance() {
  if (instance) return *instance;
  // Set before the helper is added, since its `OnCreate` subscribes and so comes back to this
  // method.
  instance = std::make_unique<EventManager>();
  engine::SceneObject& object = engine::SceneObject::Make("[EventHelper]");
  engine::Scenes::Get().Outlive(object);
  object.Add<EventHelper>();
  return *instance;
}

size_t EventManager::NextIndex() {
  static size_t next = 0;
  return next++;
}

void EventManager::Drop(const void* object) {
  // Goes by the pointer, not `Instance()`, so that a late drop doesn't make a new bus.
  if (!instance) return;
  for (const auto& handler : instance->handlers)
    if (handler) handler->Drop(object);
}

void EventManager::CleanUp() {
  for (const auto& handler : handlers)
    if (handler) handler->CleanUp();
}

void EventManager::CheckHandlersOnLoad() {
  // Slots can be null: a type may have its index before it has a handler.
  for (const auto& handler : handlers)
    if (handler) handler->FixWatchers();
}

void EventHelper::OnCreate() {
  EventManager::Subscribe(this, &EventHelper::OnReload);
  engine::Scenes::Get().loaded.Add(this, &EventHelper::OnSceneLoaded);
}

void EventHelper::OnFrame() {
  if (cleanupTimer > EventManager::CleanUpInterval) {
    EventManager::Instance().CleanUp();
    cleanupTimer = 0;
    return;
  }
  cleanupTimer += engine::Clock::Get().Delta();
}

// It outlives every scene, so its end is the end of the run, and the bus goes with it.
void EventHelper::OnDestroy() {
  engine::Scenes::Get().loaded.Remove(this, &EventHelper::OnSceneLoaded);
  EventManager::instance.reset();
}

void EventHelper::OnSceneLoaded(engine::Scene&, engine::Scenes::Loading) {
  EventManager::Instance().CheckHandlersOnLoad();
}

void EventHelper::OnReload(const System_Reload&) { engine::Scenes::Get().LoadAlone("RestartScene"); }

}  // namespace Corvane
