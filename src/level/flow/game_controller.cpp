/*
 * Brings the game scene from loading to the menu or straight into a level, and switches between
 * the two afterwards. OnCreate starts a chain of routines: LoadLocationScene awaits LoadHotel,
 * which awaits ChooseVariant, and locationScene hands the chosen scene's name from one to the
 * next. Then StartMenu resets the level and shows the menu or, while that is locked, starts the
 * level. levelStarted keeps StartLevel from running twice until ResetLevel clears it.
 */
#include "level/flow/game_controller.h"

#include "configuration/confs_controller.h"
#include "engine/animation/animator.h"
#include "engine/system/application.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/camera/bounded_camera.h"
#include "hotel/hotel_config.h"
#include "hotel/scene_variant_selector.h"
#include "level/flow/level_controller.h"
#include "level/flow/level_intro_controller.h"
#include "level/hud/stage_ui.h"
#include "level/objectives/objectives_controller.h"
#include "menu/main_menu_controller.h"
#include "player/progress/progress_controller.h"
#include "services/analytics/analytics_controller.h"
#include "sound/sound_manager.h"
#include "upgrades/upgrades_controller.h"
#include "windows/loading/loading_screen.h"
#include "windows/loading/scenes_loading_controller.h"
#include "windows/window_manager.h"

namespace Corvane {

using engine::Lerp;
using engine::NextFrame;
using engine::Scene;
using engine::SceneLoad;
using engine::Scenes;

/// How long the remote configuration may take to name a variant, in seconds.
static constexpr float longestVariantWait = 10;

void GameController::OnCreate() {
  Starter::OnCreate();
  // Whichever starter does not hold the singleton stops here, so that the hotel is loaded once.
  if (Instance() != this) return;
  const ProgressController& progress = *ProgressController::Instance();
  const LocationInfo* location = progress.CurrentLocation();
  // A current location that is missing or marked wip gives way to the last one that is not. If
  // there is none either, the name stays empty and LoadLocationScene skips the hotel.
  if (!location || location->wip) location = progress.GetLastNonWIPLocation();
  if (!location) engine::Log::Error("the configuration has no location that can be played");
  Start(LoadLocationScene(location ? location->name : ""));
}

void GameController::OnStart() { AnalyticsController::PolicySignedEvent(); }

static void SetProgress(float progress) {
  if (LoadingScreen* screen = LoadingScreen::Instance()) screen->SetProgress(progress);
}

static SceneVariantSelector* SelectorIn(const Scene* scene) {
  if (!scene) return nullptr;
  for (const auto& root : scene->Roots())
    if (auto* selector = root->Get<SceneVariantSelector>()) return selector;
  return nullptr;
}

// Leaves in locationScene what LoadHotel has to load: nothing when the entry scene failed, the
// entry itself when it holds no selector, and otherwise the scene that the selector picked.
engine::Routine GameController::ChooseVariant(std::string location) {
  const std::string entry = "hotels/" + location + "/hotel";
  std::shared_ptr<SceneLoad> load = Scenes::Get().LoadBeside(entry);
  while (!load->Done()) co_await NextFrame();
  // A location without a selector is its own hotel.
  locationScene = load->Failed() ? "" : entry;
  // Set before the early return below, so that a location without a selector counts as Main and
  // not as whatever was set earlier.
  ABTestManager::SetVariant(ABTestManager::ABtestVariant::Main);
  Scene* selectorScene = Scenes::Get().Find(entry);
  engine::Ref<SceneVariantSelector> selector = SelectorIn(selectorScene);
  if (!selector) co_return;

  if (!SceneVariantSelector::CurrentSceneData()) {
    // The callback shares ownership of the flag, because the answer may come after the wait was
    // given up, when this routine's own locals may be gone.
    auto loaded = std::make_shared<bool>();
    if (engine::Application::Get().Reachability() != engine::Reachability::None) {
      selector->GetLocationName([loaded] { *loaded = true; });
      for (float waited = 0; !*loaded && waited <= longestVariantWait; waited += engine::Clock::Get().Delta())
        co_await NextFrame();
    }
    // The flag is still false without a network as well as after a wait longer than
    // longestVariantWait. Then the selector has to settle on a scene without the answer.
    if (!*loaded) selector->ForceGetSceneName(true);
  }
  // A later location has scenes of its own for the variant that was chosen in the first one. Where it lacks that one,
  // the locations after it may still have it.
  const SceneVariantData wanted = SceneVariantSelector::CurrentSceneData().value_or(SceneVariantData());
  const SceneVariantData choice = selector->Matching(wanted);
  // If B is wanted and Matching() falls back to Main here, B stays stored for the next location,
  // while ABTestManager gets Main, which is what this one shows.
  SceneVariantSelector::SetCurrentSceneData(SceneVariantData{choice.SceneName, wanted.Variant});
  locationScene = choice.SceneName;
  ABTestManager::SetVariant(choice.Variant);
  // The loop after this waits until the entry scene is gone, so that LoadHotel does not start
  // loading the hotel beside it.
  Scenes::Get().Unload(*selectorScene);
  while (Scenes::Get().Find(entry)) co_await NextFrame();
}

engine::Routine GameController::LoadHotel(std::string location) {
  co_await ChooseVariant(location);
  // Nothing is left to load when the entry scene failed, or when the entry is itself the hotel and
  // already there.
  if (locationScene.empty() || Scenes::Get().Find(locationScene)) co_return;
  // The bar goes on from where the loading of the game scene itself left it.
  const float barAtStart = ScenesLoadingController::TemplateOf("GameScene").ProgressDisplayThreshold;
  std::shared_ptr<SceneLoad> load = Scenes::Get().LoadBeside(locationScene);
  while (!load->Done()) {
    // With the bar at 0.5 to begin with, a half loaded hotel shows 0.5 + (0.9 - 0.5) * 0.5 = 0.7.
    // The windows fill the last tenth in LoadLocationScene.
    SetProgress(Lerp(barAtStart, WindowsManagerLoadingThreshold, load->Progress()));
    co_await NextFrame();
  }
}

engine::Routine GameController::LoadLocationScene(std::string location) {
  // Without a hotel there is still the menu, which leads out of the game.
  if (!location.empty()) co_await LoadHotel(location);
  while (WindowManager::Instance().LoadingProgress() < 1) {
    SetProgress(Lerp(WindowsManagerLoadingThreshold, 1.0f, WindowManager::Instance().LoadingProgress()));
    co_await NextFrame();
  }
  SetProgress(1);
  StartMenu();
  co_await NextFrame();
  co_await NextFrame();
  BoundedCamera* camera = BoundedCamera::Instance();
  // StartMenu() may have gone straight into a level, and then the arrival at the menu is left out.
  engine::Animator* moves = camera && !levelStarted ? camera->Get<engine::Animator>() : nullptr;
  if (moves) {
    moves->SetTrigger("Arrive");
    if (MainMenuController* menu = MainMenuController::Instance()) menu->Get<engine::Animator>()->SetTrigger("Arrive");
    constexpr float untilFrontIsThere = 0.3f;
    co_await engine::RealSeconds(untilFrontIsThere);
  }
  if (LoadingScreen* screen = LoadingScreen::Instance()) screen->Hide();
}

void GameController::StartMenu() {
  ProgressController::Instance()->levelJustCompleted.Unlocks = false;
  ResetLevel();
  if (ConfsController::Instance()->IsLocked("MainMenu")) return StartLevel();
  ShowMenu();
}

void GameController::ShowMenu() {
  ObjectivesController::Reload();
  if (BoundedCamera* camera = BoundedCamera::Instance()) camera->AutoZoom(camera->MenuBoundsSampled(), 0.5f, true);
  EventManager::Fire(Level_Out{});
  if (MainMenuController* menu = MainMenuController::Instance()) menu->Show(false);
  if (StageUI* display = StageUI::Instance()) display->Hide(false, false);
  Sound::PlayMusic(AudioEvent::Music_Menu, true);
}

void GameController::StartLevel() {
  if (std::exchange(levelStarted, true)) return;
  ProgressController& progress = *ProgressController::Instance();
  progress.levelJustCompleted.Set(false);
  progress.Upgrades()->PushAutoUnlocks(false, false);
  ObjectivesController::Reload();
  if (MainMenuController* menu = MainMenuController::Instance()) menu->Hide(false, false);
  if (StageUI* display = StageUI::Instance()) display->Show(false);
  if (Scene* scene = Scenes::Get().Find(locationScene)) Scenes::Get().SetActive(*scene);
  LevelController* level = LevelController::Instance();
  if (!level || !level->Prepare()) {
    // Without a level there has to be the menu, even while it is locked.
    ResetLevel();
    // StartMenu() would not do here: while the menu is locked it calls StartLevel() again, which
    // would fail again, and so on without end.
    return ShowMenu();
  }
  if (const HotelConfig* hotel = HotelConfig::Instance()) Sound::PlayMusic(hotel->regionalAssets.themeMusic, true);
  Needed(LevelIntroController::Instance()).StartScene();
  if (BoundedCamera* camera = BoundedCamera::Instance()) camera->AutoZoom(camera->HotelBoundsSampled(), 1, false);
  // Fired last, when the director has been activated and its preparation started.
  EventManager::Fire(Level_Prepare{});
}

// The level's own Reset() comes before the event, so listeners of Level_Reset find its flags
// cleared and no closing under way.
void GameController::ResetLevel() {
  levelStarted = false;
  if (LevelController* level = LevelController::Instance()) level->Reset();
  EventManager::Fire(Level_Reset{});
}

}  // namespace Corvane
