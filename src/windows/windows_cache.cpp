/*
 * Keeps window controllers by the class name of their content. OnCreate enters those the scene
 * brings along and then starts a routine that loads the conditional ones, at most one a frame, as
 * inactive copies beneath the cache. The window manager takes an entry out when it shows the
 * window and pushes it back when the window leaves.
 */
#include "windows/windows_cache.h"

#include "configuration/feature_decision.h"
#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "windows/window_manager.h"

namespace Corvane {

void WindowsCache::ConditionalWindowConfig::Describe(engine::Type<ConditionalWindowConfig>& type) {
  type.Field("decision", &ConditionalWindowConfig::decision)
      .Field("templatePath", &ConditionalWindowConfig::templatePath);
}

void WindowsCache::Describe(engine::Type<WindowsCache>& type) {
  type.Field("initial", &WindowsCache::initial).Field("conditionalInitial", &WindowsCache::conditionalInitial);
}

void WindowsCache::OnCreate() {
  for (const auto& window : initial)
    if (window) PushNew(*window);
  if (!conditionalInitial.empty()) Start(LoadInitial());
}

bool WindowsCache::PushNew(WindowController& window) {
  WindowManager::LinkContent(window);
  if (!window.LinkedComponent) return false;
  Push(window.LinkedComponent->Description().name, window);
  return true;
}

engine::Routine WindowsCache::LoadInitial() {
  // Entries that are refused or fail are counted as well, so the progress still reaches 1: with
  // four entries, each adds 0.25.
  for (; conditionalLoadedCount < conditionalInitial.size(); ++conditionalLoadedCount) {
    const ConditionalWindowConfig& one = conditionalInitial[conditionalLoadedCount];
    if (one.decision && !one.decision->IsTrue()) continue;
    co_await engine::NextFrame();
    auto* source = engine::Assets::Get().Load<engine::Template>(one.templatePath);
    if (!source) continue;
    engine::SceneObject& copy = source->CopyInactive(&Object());
    auto* window = copy.Get<WindowController>();
    // Without content that the manager knows, no request could ever find the copy.
    if (!window || !PushNew(*window)) copy.Destroy();
  }
}

float WindowsCache::LoadingProgress() const {
  return conditionalInitial.empty() ? 1 : float(conditionalLoadedCount) / float(conditionalInitial.size());
}

WindowController* WindowsCache::Find(const std::string& name) const {
  auto found = cached.find(name);
  return found == cached.end() ? nullptr : found->second.Get();
}

void WindowsCache::Push(const std::string& name, WindowController& window) {
  engine::Ref<WindowController>& place = cached[name];
  // Pushing the same window twice is no clash. Another one replaces the old, which nobody could
  // find any more.
  if (place && place != &window) {
    engine::Log::Warning("Cached window already exists, old value will be destroyed! {}", name);
    place->Object().Destroy();
  }
  place = window;
}

}  // namespace Corvane
