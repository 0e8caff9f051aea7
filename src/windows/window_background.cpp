/*
 * Fades the dimming layer in and out and passes taps on it to the WindowManager, which decides
 * whether a window closes. Show and Hide first finish a fade that is still running, so two never
 * pull at the alpha together. `shown` turns true at the end of a fade-in but false at the start of
 * a fade-out.
 */
#include "windows/window_background.h"

#include "engine/time/moves.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "windows/window_manager.h"

namespace Corvane {

void WindowBackground::Describe(engine::Type<WindowBackground>& type) {
  type.Field("fadeTime", &WindowBackground::fadeTime).Field("overrideCanvas", &WindowBackground::overrideCanvas);
}

void WindowBackground::OnCreate() {
  group = &Object().GetOrAdd<engine::CanvasGroup>();
  group->alpha = 0;
  if (auto* button = Get<engine::Button>()) button->click.Add(this, &WindowBackground::OnClick);
}

void WindowBackground::OnClick() { WindowManager::Instance().TryToHideByBackgroundClick(); }

void WindowBackground::FinishFade() {
  fade.Complete();
  fade = {};
}

void WindowBackground::Show(bool instant) {
  // This stays ahead of SetActive(true), because the end of a fade-out switches the object off.
  FinishFade();
  if (shown) return;
  Object().SetActive(true);
  if (instant) {
    group->alpha = 1;
    shown = true;
  } else {
    fade = engine::FadeTo(*group, 1, fadeTime).OnComplete(this, &WindowBackground::BecomeShown).Play();
  }
}

void WindowBackground::Hide(bool instant) {
  FinishFade();
  if (shown) {
    shown = false;
    // The light comes back when the window has nearly gone, and not at all when another one follows at once.
    fade = engine::FadeTo(*group, 0, fadeTime)
               .Ease(engine::Easing::InQuad)
               .OnComplete(this, &WindowBackground::BecomeHidden)
               .Play();
  } else if (instant) {
    // Not shown, so there is nothing to fade and the object goes off directly.
    Object().SetActive(false);
  }
}

}  // namespace Corvane
