#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/time/routine.h"

namespace Corvane {

class ScriptableDecision;
class WindowController;

/// Keeps hidden windows for the next time, at most one of each class, and may have some ready from the start.
class WindowsCache : public engine::Component {
 public:
  /// One to load in the background, if the decision is in favour or there is none to take.
  struct ConditionalWindowConfig {
    static void Describe(engine::Type<ConditionalWindowConfig>& type);
    ScriptableDecision* decision = nullptr;
    std::string templatePath;
  };
  static void Describe(engine::Type<WindowsCache>& type);

  /// `name` is the class of the window's content.
  void Push(const std::string& name, WindowController& window);
  /// Null when there is none, or when it was destroyed meanwhile.
  WindowController* Find(const std::string& name) const;
  void Forget(const std::string& name) { cached.erase(name); }
  /// How much of what is to be ready from the start is, from 0 to 1.
  float LoadingProgress() const;

  void OnCreate() override;

 private:
  /// False when it is no window that the window manager opens.
  bool PushNew(WindowController& window);
  engine::Routine LoadInitial();

  std::vector<engine::Ref<WindowController>> initial;  ///< Hidden ones that stand in the scene.
  std::vector<ConditionalWindowConfig> conditionalInitial;
  size_t conditionalLoadedCount = 0;
  std::map<std::string, engine::Ref<WindowController>> cached;
};

}  // namespace Corvane
