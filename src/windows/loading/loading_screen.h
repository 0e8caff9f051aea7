#pragma once

#include <vector>

#include "engine/describe/listeners.h"
#include "engine/scene/rectangle.h"
#include "engine/scene/scene_singleton.h"
#include "engine/time/tween.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"

namespace Corvane {

/// What one sees of the loading screen: one of several pictures, and a bar with a sparkle at its edge. They come and go
/// behind a curtain, so that nothing shines through anything else. What was seen last is painted on it, so that a short
/// load is a soft change from there to what comes.
class LoadingScreenView : public engine::Component {
 public:
  static void Describe(engine::Type<LoadingScreenView>& type);

  /// Draws the curtain, and shows any of the pictures when the load takes longer.
  void Appear();
  /// Lets touches through at once, and fades away.
  void Vanish();
  void SetProgress(float progress);
  bool CoversAll() const { return picture->ActiveSelf(); }

 private:
  /// With the last frame, where frames are drawn; else it is plain.
  void PaintCurtain(bool lastFrame);
  void ShowAnyPicture();
  void TakePictureAway() { picture->SetActive(false); }
  void Sleep();

  engine::Ref<engine::SceneObject> picture;  ///< All but the curtain.
  engine::Ref<engine::Image> curtain;
  engine::Ref<engine::Image> progressBar;
  std::vector<engine::Ref<engine::SceneObject>> loaders;
  engine::Ref<engine::Rectangle> starsVfx;
  engine::Tween fade;
};

/// Covers the game while scenes load; lives for the whole run.
class LoadingScreen : public engine::LastingSceneSingleton<LoadingScreen> {
 public:
  void Show();
  void Hide();
  void SetProgress(float progress);
  bool IsShown() const { return isShown; }
  /// The game can still be seen through the curtain.
  bool IsClosing() const;

  engine::Listeners<> OnShown, OnHidden;

 private:
  LoadingScreenView* View();
  engine::Ref<LoadingScreenView> view;
  bool isShown = false;
};

}  // namespace Corvane
