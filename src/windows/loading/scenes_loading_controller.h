#pragma once

#include <string>
#include <string_view>

#include "save/state_controller.h"
#include "windows/loading/loading_model.h"

namespace Corvane {

/// What happens by itself while a scene loads.
enum ModeFlags : int {
  Manual = 0,
  AutoHideLoading = 1,    ///< The loading screen goes when the scene is there.
  AutoShowLoading = 2,    ///< It comes when the load starts.
  UpdateProgressbar = 4,  ///< Its bar follows the load.
  LerpProgress = 8,       ///< Smoothly.
  Auto = -1,
};

struct SceneLoadingParams {
  std::string_view SceneName;
  bool AllowActivation;
  int ModeFlags;
  float ProgressDisplayThreshold;  ///< The share of the bar that the load fills; the rest is for what comes after.
};

/// Changes the scene as a whole, behind the loading screen.
class ScenesLoadingController : public StateController<ScenesLoadingController> {
 public:
  explicit ScenesLoadingController(GameState& owner);

  /// How the scene of that name is loaded.
  static SceneLoadingParams TemplateOf(std::string_view sceneName);

  void LoadSceneByTemplate(const std::string& sceneName);
  void LoadScene(const std::string& name, bool allowSceneActivation, int modeFlags, float progressDisplayThreshold);
  float LoadingProgress() const { return model.LoadingProgress(); }

  void Update() override;

 private:
  void ShowScreen();
  void MoveBar();
  void HideScreen();

  LoadingModel model;
  int mode = Manual;
  float progressThreshold = 1;
};

}  // namespace Corvane
