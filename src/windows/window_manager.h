#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "engine/time/routine.h"
#include "windows/window_background.h"
#include "windows/window_controller.h"
#include "windows/windows_cache.h"

namespace Corvane {

struct Window_StateChange;

/// Opens modal windows by the class of their content, and keeps them in order: one on top, the dimmed background behind
/// it, the others faded out unless the top one only covers a part. Each scene has one, made on first use.
class WindowManager : public engine::Component {
 public:
  template <class T>
  using Setup = std::function<void(T&)>;

  static WindowManager& Instance();
  static void TryInitialize() { Instance(); }

  /// `init` sets the window up and has to show it; without one the window is shown as it is. Dropped while another
  /// window is still being loaded.
  template <class T>
  static void ShowWindow(Setup<T> init = {}) {
    const std::string& name = engine::TypeOf<T>().name;
    engine::Log::Info("Show<Window>: {} {}", name, IsClosing());
    if (!IsClosing()) Instance().Show(name, SetupOf<T>(std::move(init)));
  }
  /// Tells the player when there is no network instead.
  template <class T>
  static void TryShowWindow(Setup<T> init = {}) {
    const std::string& name = engine::TypeOf<T>().name;
    engine::Log::Info("TryShow<Window>: {} {}", name, IsClosing());
    if (IsClosing()) return;
    if (NetworkReachable())
      Instance().Show(name, SetupOf<T>(std::move(init)));
    else
      Instance().Show("NoInternetWindow", {});
  }
  /// For behaviours: shows a window of that kind as it is, if it is one that needs nobody to set it up.
  static void ShowWindow(WindowType type);
  /// Shows the window and ends when it has closed. Waits for its turn while another one is being loaded.
  template <class T>
  static engine::Routine ShowWindowRoutine(Setup<T> init = {}) {
    return ShowAndWait(engine::TypeOf<T>().name, SetupOf<T>(std::move(init)));
  }
  /// Ends as soon as the window begins to leave, so that another one can follow without a flash of light in between.
  template <class T>
  static engine::Routine ShowUntilLeaving() {
    return ShowAndWait(engine::TypeOf<T>().name, {}, true);
  }

  /// The top window and, if it is of class `T`, its content.
  template <class T>
  static bool TryGetCurrentController(T*& window, WindowController*& controller) {
    controller = Exists() ? Instance().CurrentWindow() : nullptr;
    window = controller ? controller->Get<T>() : nullptr;
    return window != nullptr;
  }
  static bool Exists() { return bool(instance); }
  /// Finds the content of a window: the component of a class by which windows are opened. The cache knows it by that.
  static void LinkContent(WindowController& window);
  /// Forgets the window that is being loaded.
  static void CancelLoading();

  WindowController* CurrentWindow() const { return windows.empty() ? nullptr : windows.back().Get(); }
  bool SomeWindowsAreOpen() const { return !windows.empty(); }
  bool HasWindows() const { return SomeWindowsAreOpen() || isLoading; }
  bool IsPrevWindow(WindowType type) const { return CurrentWindow() && CurrentWindow()->Type == type; }
  float LoadingProgress() const { return cache ? cache->LoadingProgress() : 1; }
  engine::SceneObject& CurrentUIParent();
  void TryToHideByBackgroundClick();

  void OnCreate() override;
  void OnDestroy() override;

 private:
  using Opener = std::function<void(WindowController&)>;
  enum class Request { Opened, Loading, Dropped, Failed };

  template <class T>
  static Opener SetupOf(Setup<T> init) {
    if (!init) return {};
    return [init = std::move(init)](WindowController& controller) {
      if (T* content = controller.Get<T>()) init(*content);
    };
  }
  static bool IsClosing();
  static bool NetworkReachable();
  static engine::Routine ShowAndWait(std::string name, Opener init, bool untilLeaving = false);

  Request Open(const std::string& name, Opener init, std::function<void()> failed = {});
  void Show(const std::string& name, Opener init);
  engine::Routine Load(int number, std::string name, std::string path, Opener init, std::function<void()> failed);
  bool Make(const std::string& name, const std::string& path, const Opener& init);
  void Place(WindowController& window, const Opener& init);

  void OnStateChange(const Window_StateChange& event);
  void CheckLayers(const WindowController& window) const;
  void SetupLayers(WindowController& window);
  void OnHide(WindowController& window);
  WindowBackground* Background();

  static inline engine::Ref<WindowManager> instance;

  std::vector<engine::Ref<WindowController>> windows;  ///< The last one is on top.
  engine::Ref<engine::SceneObject> currentUIParent;
  engine::Ref<WindowBackground> background;
  engine::Ref<WindowsCache> cache;
  engine::RoutineHandle loading;
  int loadNumber = 0;
  bool isLoading = false;
};

}  // namespace Corvane
