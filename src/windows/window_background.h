#pragma once

#include "engine/scene/component.h"
#include "engine/time/tween.h"
#include "engine/ui/canvas.h"

namespace engine {
class CanvasGroup;
}

namespace Corvane {

/// Dims everything behind the top window; a tap on it may close the window.
class WindowBackground : public engine::Component {
 public:
  static void Describe(engine::Type<WindowBackground>& type);

  void Show(bool instant);
  void Hide(bool instant);
  engine::Canvas* OverrideCanvas() const { return overrideCanvas.Get(); }

  void OnCreate() override;

 private:
  void OnClick();
  void FinishFade();
  void BecomeShown() { shown = true; }
  void BecomeHidden() { Object().SetActive(false); }

  float fadeTime = 0.1f;
  engine::Ref<engine::Canvas> overrideCanvas;
  engine::CanvasGroup* group = nullptr;
  engine::Tween fade;
  bool shown = false;
};

}  // namespace Corvane
