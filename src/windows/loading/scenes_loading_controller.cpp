/*
 * Joins the loading model to the loading screen: the model's three signals, attached in the
 * constructor, show the screen, move its bar and hide it. The flags of the present load decide
 * which of these happen, and Update drives the model on.
 */
#include "windows/loading/scenes_loading_controller.h"

#include <algorithm>

#include "windows/loading/loading_screen.h"

namespace Corvane {

// `Auto` is -1 and so has every bit set; taking AutoHideLoading out leaves all other flags on. A
// game scene that loads well thus ends with the bar at 0.65 and the screen still up.
static constexpr SceneLoadingParams templates[] = {
    // The game controller fills the rest of the bar and hides the screen when the hotel is there.
    {"GameScene", true, Auto & ~AutoHideLoading, 0.65f},
    {"MainMenu", true, Auto, 1},
};

ScenesLoadingController::ScenesLoadingController(GameState& owner) : StateController(owner) {
  model.OnLoadingStart.Add(this, &ScenesLoadingController::ShowScreen);
  model.OnProgressChanged.Add(this, &ScenesLoadingController::MoveBar);
  model.OnLoadingFinished.Add(this, &ScenesLoadingController::HideScreen);
}

SceneLoadingParams ScenesLoadingController::TemplateOf(std::string_view sceneName) {
  for (const SceneLoadingParams& known : templates)
    if (known.SceneName == sceneName) return known;
  return {sceneName, false, Auto, 1};
}

void ScenesLoadingController::LoadSceneByTemplate(const std::string& sceneName) {
  SceneLoadingParams params = TemplateOf(sceneName);
  LoadScene(sceneName, params.AllowActivation, params.ModeFlags, params.ProgressDisplayThreshold);
}

void ScenesLoadingController::LoadScene(const std::string& name, bool allowSceneActivation, int modeFlags,
                                        float progressDisplayThreshold) {
  // Mode and threshold have to be set before the model starts, because it tells of the start
  // within that call and ShowScreen reads the mode.
  mode = modeFlags;
  progressThreshold = std::clamp(progressDisplayThreshold, 0.0f, 1.0f);
  model.SetLerpProgress(mode & LerpProgress);
  // With AutoShowLoading the scene may not activate at first, whatever the caller allows;
  // LoadingModel gives leave once the load reports 0.9.
  model.LoadScene(name, allowSceneActivation && !(mode & AutoShowLoading));
}

/// What is still seen stays until the curtain is drawn.
void ScenesLoadingController::Update() {
  const LoadingScreen* screen = LoadingScreen::Instance();
  if (!screen || !screen->IsClosing()) model.Upd();
}

template <class Call, class... Args>
static void WithScreen(Call call, Args... arguments) {
  if (LoadingScreen* screen = LoadingScreen::Instance()) (screen->*call)(arguments...);
}

void ScenesLoadingController::ShowScreen() {
  if (mode & AutoShowLoading) WithScreen(&LoadingScreen::Show);
}

void ScenesLoadingController::MoveBar() {
  if (mode & UpdateProgressbar) WithScreen(&LoadingScreen::SetProgress, progressThreshold * model.LoadingProgress());
}

void ScenesLoadingController::HideScreen() {
  // A failed load brings no new scene that could hide the screen, so it goes even without the
  // flag.
  if (mode & AutoHideLoading || model.Failed()) WithScreen(&LoadingScreen::Hide);
}

}  // namespace Corvane
