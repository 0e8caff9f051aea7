/*
 * Puts a picture with a progress bar over the game while something loads. LoadingScreen holds the
 * state and passes each call on to a LoadingScreenView among its children, then tells its own
 * listeners and the event manager. The view comes up at once but leaves by a fade, and both ways
 * share one canvas group and one tween. Without a view, showing and hiding change and announce
 * nothing, and the progress reads 0.
 */
#include "ui/loading/loading_screen.h"

#include "engine/base/random.h"
#include "engine/time/moves.h"
#include "engine/ui/canvas_group.h"
#include "events/event_manager.h"
#include "events/system_events.h"

namespace Corvane {

void LoadingScreenView::Describe(engine::Type<LoadingScreenView>& type) {
  type.Field("progressBar", &LoadingScreenView::progressBar)
      .Field("loaders", &LoadingScreenView::loaders)
      .Field("stars", &LoadingScreenView::starsVfx);
}

static constexpr float fadeTime = 0.3f;

void LoadingScreenView::Appear() {
  // A fade still running from Vanish would go on lowering the alpha and put the view to sleep at
  // its end.
  fade.Kill();
  auto& group = Object().GetOrAdd<engine::CanvasGroup>();
  group.alpha = 1;
  group.blocksTouches = true;
  ShowAnyPicture();
  Object().SetActive(true);
}

void LoadingScreenView::Vanish() {
  if (!Object().Active()) return;
  auto& group = Object().GetOrAdd<engine::CanvasGroup>();
  // Touches get through from the start of the fade, not only when it has ended.
  group.blocksTouches = false;
  fade.Kill();
  fade = engine::FadeTo(group, 0, fadeTime).OnComplete(this, &LoadingScreenView::Sleep).Play();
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
  // The stars sit at the filled end: with x -200 and width 400, a progress of 0.25 puts them at
  // -100.
  starsVfx->SetAnchoredPosition({area.x + area.width * progress, area.Center().y});
}

float LoadingScreenView::DisplayedProgress() const { return progressBar ? progressBar->FillAmount() : 0; }

LoadingScreenView* LoadingScreen::View() {
  // The view may be inactive before its first Appear, so the search takes inactive children too.
  // What it finds is kept.
  if (!view) view = InChildren<LoadingScreenView>(engine::Inactive::Include);
  return view.Get();
}

void LoadingScreen::Show() {
  if (!View()) return;
  isShown = true;
  shownSince = engine::Clock::Get().RealTime();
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

float LoadingScreen::DisplayedProgress() { return View() ? view->DisplayedProgress() : 0; }

}  // namespace Corvane
