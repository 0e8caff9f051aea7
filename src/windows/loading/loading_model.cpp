/*
 * Follows one scene load and tells listeners how far it is. Upd has to be called again and again:
 * it first moves the smoothed value towards its target, then reads the load and sets a new target.
 * The end is told when the progress reaches 1, after a failed load too, and Failed tells the two
 * apart.
 */
#include "windows/loading/loading_model.h"

#include "engine/time/clock.h"
#include "windows/pause_controller.h"

namespace Corvane {

void LoadingModel::SetLerpProgress(bool value) {
  lerpProgress = value;
  // Minus 1 differs from any real progress, so even the first 0 counts as a change and is told.
  progress = targetVal = -1;
}

void LoadingModel::LoadScene(const std::string& sceneName, bool allowActivation) {
  OnLoadingStart.Tell();
  SetValue(0);
  if (PauseController* pause = PauseController::Instance()) pause->UnpauseAll();
  load = engine::Scenes::Get().LoadAlone(sceneName);
  load->allowActivation = allowActivation;
}

void LoadingModel::Upd() {
  if (lerpProgress && targetVal != progress) Approach();
  if (!load) return;
  if (load->Done()) {
    failed = load->Failed();
    // Dropped before SetValue, since a listener that hears of the end may start another load,
    // which would be lost if this came later.
    load = nullptr;
    SetValue(1);
    return;
  }
  SetValue(load->Progress());
  // A load that was started without leave to activate gets it here.
  if (load->Progress() >= 0.9f) load->allowActivation = true;
}

void LoadingModel::SetValue(float value) {
  targetVal = value;
  // Only the way up is smoothed.
  if (!lerpProgress || value < progress) SetProgress(value);
}

void LoadingModel::Approach() {
  float next = engine::Lerp(progress, targetVal, std::min(5 * engine::Clock::Get().Delta(), 1.0f));
  // Interpolation alone would only come ever nearer, so a gap below 0.02 is closed in one step; a
  // target of 1 is taken at once.
  bool near = targetVal == 1 || std::abs(next - targetVal) < ErrorThreshold;
  SetProgress(near ? targetVal : next);
}

void LoadingModel::SetProgress(float value) {
  if (value == progress) return;
  progress = value;
  OnProgressChanged.Tell();
  if (progress == 1) OnLoadingFinished.Tell();
}

}  // namespace Corvane
