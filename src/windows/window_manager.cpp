/*
 * Opens windows by the class name of their content and keeps the open ones in a list whose last
 * entry is on top. A request either takes a hidden window out of the cache or starts a routine
 * that copies a template in a later frame; both ways lead to Place, which shows the window or
 * leaves that to the caller's setup. From then on the list follows the state events: Appear puts a
 * window at the end, Disapper takes it out and hands it to the cache, unless it is one to be
 * destroyed. While a template is being loaded, the game is paused in the manager's name.
 */
#include "windows/window_manager.h"

#include <algorithm>
#include <ranges>

#include "engine/input/event_system.h"
#include "engine/scene/rectangle.h"
#include "engine/scene/scenes.h"
#include "events/event_manager.h"
#include "events/window_events.h"
#include "services/network/network_controller.h"
#include "windows/pause_controller.h"

namespace Corvane {

using engine::Log;

// Windows whose template is not named after their class.
static constexpr std::pair<std::string_view, std::string_view> templateNames[] = {
    {"NotificationsPermissionWindow", "PushesConfirmWindow"},
    {"RateUsWindow", "RateWindow"},
    {"VoteUsWindow", "VoteWindow"},
    {"WIPWindow", "WorkInProgressWindow"},
};

/// Whether windows are opened by a class of that name. The kinds are named after their classes, but for one.
static bool OpensWindows(std::string_view className) {
  if (className == "HotelChooserWindow") return true;
  return std::ranges::any_of(engine::EnumNames<WindowType>::names,
                             [&](const auto& one) { return one.second != WindowType::None && one.first == className; });
}

// "RateUsWindow" stands in the table and becomes "windows/RateWindow"; "ShopWindow" does not and
// becomes "windows/ShopWindow". The loop goes on after a match, so a template name that were also
// a key further down would be replaced once more.
static std::string PathOf(std::string_view name) {
  for (auto [className, templateName] : templateNames)
    if (className == name) name = templateName;
  return "windows/" + std::string(name);
}

/// Those that leave the windows beneath them in sight.
static bool IsOverlay(WindowType type) {
  static constexpr WindowType overlays[] = {
      WindowType::ShopWindow,       WindowType::LevelFailedWindow,     WindowType::ExchangeWindow,
      WindowType::DeliveryWindow,   WindowType::PurchaseSuccessWindow, WindowType::PurchaseFailedWindow,
      WindowType::NoInternetWindow, WindowType::OfferRejectWindow,     WindowType::TokensInfoWindow};
  return std::ranges::count(overlays, type) > 0;
}

// The manager itself

WindowManager& WindowManager::Instance() {
  // Nothing is stored here: OnCreate sets `instance`, so a manager that stands in the scene is
  // found in the same way as one made here.
  if (instance) return *instance;
  return engine::SceneObject::Make("[WindowManager]").Add<WindowManager>();
}

void WindowManager::OnCreate() {
  instance = this;
  EventManager::Subscribe(this, &WindowManager::OnStateChange);
  cache = engine::Scenes::Get().First<WindowsCache>();
  if (!cache) cache = CurrentUIParent().Add<WindowsCache>();
}

void WindowManager::OnDestroy() {
  // A load may still be under way and hold the pause it asked for.
  if (auto* pause = PauseController::Instance(); pause && !IsClosing()) pause->UnpauseBy(this);
  // A newer manager may have entered itself already, and its entry has to stay.
  if (instance == this) instance = nullptr;
}

bool WindowManager::IsClosing() { return engine::Scenes::Get().Quitting(); }
bool WindowManager::NetworkReachable() {
  const NetworkController* network = NetworkController::Instance();
  // Without a controller there counts as being no network, and TryShowWindow then shows the
  // NoInternetWindow.
  return network && network->NetworkReachable;
}

engine::SceneObject& WindowManager::CurrentUIParent() {
  // Looked up again once the canvas is gone. The manager's own object only fills in and is not
  // remembered, so a canvas that comes later is still found.
  if (!currentUIParent) currentUIParent = engine::Scenes::Get().FindObject("UICanvas");
  return currentUIParent ? *currentUIParent : Object();
}

// Opening

WindowManager::Request WindowManager::Open(const std::string& name, Opener init, std::function<void()> failed) {
  // Whoever taps twice in a hurry wants one window.
  const bool isComing = std::ranges::any_of(windows, [&](const auto& one) {
    return one && one->State() == WindowState::Appear && one->LinkedComponent &&
           one->LinkedComponent->Description().name == name;
  });
  if (isComing) return Request::Dropped;
  if (WindowController* known = cache ? cache->Find(name) : nullptr) {
    if (known->State() == WindowState::Disapper) known->Hide(true);  // It comes back before it has gone.
    if (!known->CanShow()) return Request::Dropped;
    // Only after CanShow has agreed, so that a refused window stays in the cache for the next
    // request. OnHide puts it back when it leaves.
    cache->Forget(name);
    Place(*known, init);
    return Request::Opened;
  }
  // Failed and not Dropped, because ShowAndWait tries again after Dropped and would never end over
  // a name that cannot be opened.
  if (!OpensWindows(name)) {
    Log::Error("Unknown window type: {}.", name);
    return Request::Failed;
  }
  // One load at a time. Windows from the cache have been dealt with above and open even during a
  // load.
  if (isLoading) return Request::Dropped;
  isLoading = true;
  if (auto* pause = PauseController::Instance()) pause->PauseBy(this);
  loading = Start(Load(++loadNumber, name, PathOf(name), std::move(init), std::move(failed)));
  return Request::Loading;
}

void WindowManager::ShowWindow(WindowType type) {
  using enum WindowType;
  static constexpr WindowType ready[] = {AdditionalWindow,  WinWindow,       ChestWindow,       ConflictWindow,
                                         RetryLevelWindow,  PauseWindow,     PlayWindow,        SettingsWindow,
                                         ShopWindow,        LastLevelWindow, LevelFailedWindow, LevelExitWindow,
                                         SuccessSyncWindow, NewUpdateWindow, EnterNameWindow,   SecondChanceWindow,
                                         RateUsWindow,      VoteUsWindow,    JournalWindow};
  // The name of the kind is the class name that Open looks for. Kinds outside the list are ignored
  // without a word.
  if (!IsClosing() && std::ranges::count(ready, type) > 0) Instance().Show(engine::EnumName(type), {});
}

void WindowManager::Show(const std::string& name, Opener init) {
  // The other results need no word here: Loading is on its way, and Open has logged what Failed.
  if (Open(name, std::move(init)) == Request::Dropped)
    Log::Info("{} is not shown, since it or another window is just coming.", name);
}

engine::Routine WindowManager::Load(int number, std::string name, std::string path, Opener init,
                                    std::function<void()> failed) {
  co_await engine::NextFrame();
  bool made = false;
  // `made` is set only when Make returns, so a setup that throws counts as a failure too and
  // `failed` is called.
  engine::Guarded([&] { made = Make(name, path, init); }, [&] { return path; });
  if (!made && failed) failed();
  // A window that gave up may have asked for another one in its place.
  if (number == loadNumber) isLoading = false;
}

bool WindowManager::Make(const std::string& name, const std::string& path, const Opener& init) {
  auto* source = engine::Assets::Get().Load<engine::Template>(path);
  // Before the checks and before the setup runs, so that neither a missing template nor a setup
  // that throws leaves the game paused.
  if (auto* pause = PauseController::Instance()) pause->UnpauseBy(this);
  if (!source) return Log::Error("the window {} has no template {}", name, path), false;
  engine::SceneObject& object = source->Copy(&CurrentUIParent());
  auto* window = object.Get<WindowController>();
  if (!window) return Log::Error("{} has no window controller", object.Path()), false;
  // Has to come before Place: once the window is shown, Open recognises it by the class of its
  // content, and OnHide caches it under that name.
  LinkContent(*window);
  Place(*window, init);
  return true;
}

void WindowManager::LinkContent(WindowController& window) {
  // There is no break, so of several components that fit, the last one is taken.
  for (const auto& component : window.Object().Components())
    if (OpensWindows(component->Description().name)) window.LinkedComponent = component.get();
}

void WindowManager::CancelLoading() {
  if (!instance || !instance->isLoading) return;
  // A stopped routine does not reach its own last lines, so the flag and the pause are undone
  // here.
  instance->loading.Stop();
  instance->isLoading = false;
  if (auto* pause = PauseController::Instance()) pause->UnpauseBy(instance.Get());
}

void WindowManager::Place(WindowController& window, const Opener& init) {
  // A window from the cache may still hang beneath another parent, such as the cache itself.
  window.Object().SetParent(&CurrentUIParent(), engine::Keep::Local);
  if (!init) return window.Show();
  try {
    init(window);
  } catch (...) {
    // One that never came could never be closed.
    if (window.State() == WindowState::Hidden) window.Object().Destroy();
    // Load takes it for a failure; with a cached window it reaches whoever called Open.
    throw;
  }
}

namespace {

/// Notices when a window of the kind that was opened has closed, or begins to.
struct ClosedWindow {
  explicit ClosedWindow(bool untilLeaving) {
    EventManager::Subscribe(this, &ClosedWindow::OnHide);
    if (untilLeaving) EventManager::Subscribe(this, &ClosedWindow::OnDisappear);
  }
  ~ClosedWindow() { EventManager::Drop(this); }
  void OnHide(const Window_Hide& event) { See(event.Window.Get()); }
  void OnDisappear(const Window_Disappear& event) { See(event.Window.Get()); }
  // Compares kinds, not single windows. `type` stays None until the opener has run, so a window of
  // another kind that closes before that does not end the wait.
  void See(const WindowController* window) { over = over || (window && window->Type == type); }

  WindowType type = WindowType::None;
  bool over = false;
};

}  // namespace

engine::Routine WindowManager::ShowAndWait(std::string name, Opener init, bool untilLeaving) {
  // Shared, because the opener and `failed` go into Load and may outlive this routine.
  auto closed = std::make_shared<ClosedWindow>(untilLeaving);
  Opener open = [closed, init](WindowController& window) {
    // Noted before the setup runs, so that a window which closes during its setup is noticed too.
    closed->type = window.Type;
    if (init)
      init(window);
    else
      window.Show();
  };
  Request request = Request::Dropped;
  while (request == Request::Dropped) {
    if (IsClosing()) co_return;
    request = Instance().Open(name, open, [closed] { closed->over = true; });
    if (request == Request::Dropped) co_await engine::NextFrame();
  }
  // Neither the opener nor `failed` was called, so nothing would ever set `over`.
  if (request == Request::Failed) co_return;
  co_await engine::Until([closed] { return closed->over; });
}

// Order

void WindowManager::OnStateChange(const Window_StateChange& event) {
  if (!event.Window) return;
  WindowController& window = *event.Window;
  if (event.State == WindowState::Appear || event.State == WindowState::Disapper)
    engine::EventSystem::Get().EndDoubleTap();
  if (event.State == WindowState::Appear) {
    // Must run before the window joins the list, since it compares with the one that has been on
    // top so far.
    CheckLayers(window);
    // One that appears again moves to the end instead of being listed twice.
    std::erase(windows, event.Window);
    windows.push_back(window);
    SetupLayers(window);
  } else if (event.State == WindowState::Disapper ||
             (event.State == WindowState::Hidden && std::ranges::count(windows, event.Window))) {
    // Hidden counts only for a window still listed, one that went without Disapper. After a
    // Disapper it is off the list, so this does not run twice.
    OnHide(window);
  }
}

// Only warns and changes nothing. With a top window of order 10 and MaxOrderInLayer 15, a new one
// of order 12 gives the "max" warning, and one of order 8 gives both.
void WindowManager::CheckLayers(const WindowController& window) const {
  const WindowController* top = CurrentWindow();
  if (!top) return;
  auto warn = [&](const char* which, int order) {
    Log::Warning("New window order = {} < current {} window order = {} (new: {}, old: {})", window.Order(), which,
                 order, window.Object().Name(), top->Object().Name());
  };
  if (window.Order() < top->Order()) warn("min", top->Order());
  if (window.Order() < top->MaxOrderInLayer) warn("max", top->MaxOrderInLayer);
}

void WindowManager::SetupLayers(WindowController& window) {
  if (WindowBackground* dim = window.WithBackground ? Background() : nullptr) {
    dim->Show(true);
    dim->Object().SetParent(window.Object().Parent(), engine::Keep::Local);
    // The window itself goes last further down, which leaves the background directly behind it.
    dim->Object().ToLast();
    if (engine::Canvas* canvas = dim->OverrideCanvas()) {
      // A window of order 20 gets its background at 19. With order 0 or less there is no sorting
      // of its own, and the place among the siblings decides.
      canvas->overrideSorting = window.Order() > 0;
      canvas->sortingOrder = window.Order() - 1;
    }
  }
  bool covered = false;
  // From the top down: with Settings, Journal and Shop, the last on top, Shop is an overlay and
  // leaves Journal in sight; Journal is none, so Settings is faded out.
  for (const auto& one : windows | std::views::reverse) {
    if (!one) continue;
    covered ? one->SoftHide() : one->SoftShow();
    covered = covered || !IsOverlay(one->Type);
  }
  window.Object().ToLast();
  EventManager::Fire(Window_TopWindowChange{window});
}

void WindowManager::OnHide(WindowController& window) {
  // References to destroyed windows go first, so that CurrentWindow is not null in the lines
  // below.
  std::erase_if(windows, [](const auto& one) { return !one; });
  if (windows.empty()) return;
  if (CurrentWindow() != &window)
    Log::Warning("Try to hide non-top window ({} instead of {}).", window.Object().Name(),
                 CurrentWindow()->Object().Name());
  std::erase(windows, engine::Ref(window));
  // Cached as soon as it begins to leave, which is why Open can find a window there that is still
  // in Disapper.
  if (cache && window.HideAction != WindowController::HideActionType::Destroy && window.LinkedComponent)
    cache->Push(window.LinkedComponent->Description().name, window);
  if (WindowController* top = CurrentWindow()) {
    SetupLayers(*top);
    // SetupLayers has just put the new top window last; the leaving one goes in front again so
    // that it stays in sight until it has gone.
    window.Object().ToLast();
    if (top->IsSuspended()) top->WakeUp();
    Log::Info("{} now is top window.", top->Object().Name());
  } else if (background) {
    background->Hide(!window.WithBackground);
  }
}

// Made when first needed and then kept. Null when the template is missing; SetupLayers then does
// without it.
WindowBackground* WindowManager::Background() {
  if (background) return background.Get();
  auto* source = engine::Assets::Get().Load<engine::Template>("windows/BlackScreen");
  if (source) background = source->Copy(&CurrentUIParent()).Get<WindowBackground>();
  return background.Get();
}

void WindowManager::TryToHideByBackgroundClick() {
  WindowController* top = CurrentWindow();
  // A tap beside one that still moves was meant for something on it.
  if (!top || !top->BackgroundHide || !top->HasArrived()) return;
  EventManager::Fire(Window_TryHideByBackground{top});
  top->Hide();
}

}  // namespace Corvane
