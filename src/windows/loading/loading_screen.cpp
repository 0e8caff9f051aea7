/*
 * Runs the loading screen as sequences on one curtain: it closes, the picture is switched behind
 * it, and it opens again. LoadingScreen finds the view below itself, starts these sequences and
 * tells listeners and the event manager. `fade` holds the current sequence, which Appear and
 * Vanish end before they start their own, so either can break off the other midway and go on from
 * the curtain's present alpha.
 */
#include "windows/loading/loading_screen.h"

#include "engine/base/random.h"
#include "engine/draw/renderer.h"
#include "engine/draw/window.h"
#include "engine/time/moves.h"
#include "events/event_manager.h"
#include "events/system_events.h"

namespace Corvane {

void LoadingScreenView::Describe(engine::Type<LoadingScreenView>& type) {
  type.Field("picture", &LoadingScreenView::picture)
      .Field("curtain", &LoadingScreenView::curtain)
      .Field("progressBar", &LoadingScreenView::progressBar)
      .Field("loaders", &LoadingScreenView::loaders)
      .Field("stars", &LoadingScreenView::starsVfx);
}

static constexpr float curtainTime = 0.18f;
/// A load that is over before then shows no picture, which would only flash up.
static constexpr float shortLoad = 0.5f;

void LoadingScreenView::Appear() {
  fade.Kill();
  Object().GetOrAdd<engine::CanvasGroup>().blocksTouches = true;
  // A view that is still vanishing keeps its curtain as it is; repainting it now would show as a
  // jump.
  if (!Object().Active()) {
    PaintCurtain(true);
    // With the last frame painted on it, the curtain can start opaque unnoticed; a plain one
    // starts clear and has to fade in.
    curtain->color.a = curtain->Sprite() ? 1 : 0;
    picture->SetActive(false);
  }
  ShowAnyPicture();
  Object().SetActive(true);
  engine::Sequence appear;
  // The time shrinks with what is left to cover: from an alpha of 0.75 it takes 0.045 seconds
  // instead of 0.18.
  appear.Append(engine::FadeTo(*curtain, 1, (1 - curtain->color.a) * curtainTime))
      .AppendCallback(this, [](LoadingScreenView* self) { self->picture->SetActive(true); })
      .AppendInterval(shortLoad)
      .Append(engine::FadeTo(*curtain, 0, curtainTime));
  fade = appear.Play();
}

void LoadingScreenView::Vanish() {
  if (!Object().Active()) return;
  Object().GetOrAdd<engine::CanvasGroup>().blocksTouches = false;
  fade.Kill();
  engine::Sequence vanish;
  const float open = 1 - curtain->color.a;
  // Painted plain only while fully clear, when the change cannot be seen.
  if (open == 1) PaintCurtain(false);
  vanish.Append(engine::FadeTo(*curtain, 1, open * curtainTime))
      .AppendCallback(this, &LoadingScreenView::TakePictureAway);
  vanish.Append(engine::FadeTo(*curtain, 0, curtainTime));
  fade = vanish.OnComplete(this, &LoadingScreenView::Sleep).Play();
}

void LoadingScreenView::PaintCurtain(bool lastFrame) {
  constexpr engine::Color plain{0.18f, 0.1f, 0.07f};
  std::shared_ptr<const engine::Sprite> seen;
  if (lastFrame && engine::Window::Get().HasGraphics()) seen = engine::Sprite::Of(engine::Renderer::Get().Shot());
  // The alpha is kept, because the callers measure their fades by it.
  curtain->color = (seen ? engine::Color() : plain).WithAlpha(curtain->color.a);
  curtain->SetSprite(seen);
}

void LoadingScreenView::Sleep() {
  PaintCurtain(false);
  Object().SetActive(false);
}

void LoadingScreenView::ShowAnyPicture() {
  int shown = engine::Random::Get().Range(0, int(loaders.size()));
  for (int i = 0; i < int(loaders.size()); ++i)
    if (loaders[size_t(i)]) loaders[size_t(i)]->SetActive(i == shown);
}

void LoadingScreenView::SetProgress(float progress) {
  progress = std::clamp(progress, 0.0f, 1.0f);
  if (!progressBar) return;
  progressBar->SetFillAmount(progress);
  engine::Rectangle* bar = progressBar->Object().InterfaceRectangle();
  if (!starsVfx || !bar) return;
  engine::Rect area = bar->Local();
  // The sparkle sits at the edge of the filled part: in a bar from -200 with a width of 400, a
  // progress of 0.25 puts it at -100.
  starsVfx->SetAnchoredPosition({area.x + area.width * progress, area.Center().y});
}

LoadingScreenView* LoadingScreen::View() {
  // Inactive children have to be searched too, since the view switches its own object off after
  // vanishing.
  if (!view) view = InChildren<LoadingScreenView>(engine::Inactive::Include);
  return view.Get();
}

void LoadingScreen::Show() {
  if (!View()) return;
  isShown = true;
  view->Appear();
  OnShown.Tell();
  EventManager::Fire(LoadingScreenAction{LoadingScreenAction::Subject::Shown});
}

void LoadingScreen::Hide() {
  if (!View()) return;
  isShown = false;
  view->Vanish();
  OnHidden.Tell();
  EventManager::Fire(LoadingScreenAction{LoadingScreenAction::Subject::Hidden});
}

void LoadingScreen::SetProgress(float progress) {
  if (View()) view->SetProgress(progress);
}

// True from Show until the picture is switched on behind the closed curtain.
// ScenesLoadingController does not advance the load during that time.
bool LoadingScreen::IsClosing() const { return isShown && view && !view->CoversAll(); }

}  // namespace Corvane
