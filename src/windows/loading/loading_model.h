#pragma once

#include <memory>
#include <string>

#include "engine/describe/listeners.h"
#include "engine/scene/scenes.h"

namespace Corvane {

/// Loads a scene as the only one and tells how far it is, smoothed if wanted.
class LoadingModel {
 public:
  engine::Listeners<> OnProgressChanged, OnLoadingStart, OnLoadingFinished;

  /// Smoothing or not, the progress begins anew.
  void SetLerpProgress(bool value);
  /// A load that is still under way is followed no more.
  void LoadScene(const std::string& sceneName, bool allowActivation);
  float LoadingProgress() const { return progress; }
  /// The scene asked for last is not there; the old ones stay.
  bool Failed() const { return failed; }
  void Upd();

 private:
  static constexpr float ErrorThreshold = 0.02f;

  void SetValue(float value);
  void SetProgress(float value);
  void Approach();

  std::shared_ptr<engine::SceneLoad> load;
  bool lerpProgress = false, failed = false;
  float progress = -1, targetVal = -1;
};

}  // namespace Corvane
