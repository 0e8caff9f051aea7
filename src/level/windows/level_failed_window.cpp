/*
 * Picks one explanation for a lost level and shows it with a matching guest. On activation
 * SetGoals chooses text and rows, and ShowWhoIsUnhappy dresses the figure; both read the state of
 * the level at that moment. Once this window's own show event arrives, a routine hides it after
 * `disappearTime` seconds.
 */
#include "level/windows/level_failed_window.h"

#include "engine/base/text.h"
#include "engine/scene/scenes.h"
#include "events/event_manager.h"
#include "events/window_events.h"
#include "level/guests/guest.h"
#include "level/hud/objective_icon.h"
#include "level/objectives/objectives_controller.h"
#include "level/rooms/suite.h"
#include "values/locale_utils.h"
#include "windows/window_controller.h"

namespace Corvane {

void LevelFailedWindow::Describe(engine::Type<LevelFailedWindow>& type) {
  type.Field("scoreObj", &LevelFailedWindow::scoreObj)
      .Field("buildObj", &LevelFailedWindow::buildObj)
      .Field("noExpired", &LevelFailedWindow::noExpired)
      .Field("noTrash", &LevelFailedWindow::noTrash)
      .Field("noBanished", &LevelFailedWindow::noBanished)
      .Field("text", &LevelFailedWindow::text)
      .Field("guest", &LevelFailedWindow::guest)
      .Field("disappearTime", &LevelFailedWindow::DisappearTime);
  Hears(type, &LevelFailedWindow::OnShown);
}

void LevelFailedWindow::OnActivate() {
  SetGoals();
  ShowWhoIsUnhappy();
}

/// The last one to get another kind of suite than hoped for, where that is what counts.
static const Guest* WhoMissesDream() {
  // Without a MatchKey score nobody is singled out here, and the figure is chosen by expired
  // orders.
  if (ObjectivesController::ScoreObjective->Type() != ObjectiveType::MatchKey) return nullptr;
  const Suite* last = nullptr;
  for (const Suite* one : engine::AtWork<Suite>::All())
    if (one->IsSecondBest() && (!last || one->takenAt > last->takenAt)) last = one;
  return last ? last->Owner() : nullptr;
}

void LevelFailedWindow::ShowWhoIsUnhappy() {
  const Guest* dreamer = WhoMissesDream();
  for (const Guest* one : engine::Scenes::Get().All<Guest>()) {
    const auto* looks = one->InChildren<engine::RigPlayer>();
    const bool gaveUp = one->order && one->order->GetState() == Order::State::EXPIRED;
    // A dreamer excludes everybody else. Otherwise each guest with an expired order sets the skins
    // in turn, so the last one listed stays; with no match the figure keeps its looks.
    if (looks && (dreamer ? one == dreamer : gaveUp)) guest->SetSkins(engine::Words(looks->Skin()));
  }
}

static bool IsMissed(const ILevelObjective& objective) { return objective.IsActive() && !objective.IsComplete(); }

static void ShowIf(bool shown, engine::SceneObject& row, ObjectiveType type) {
  row.SetActive(shown);
  if (auto* icon = shown ? row.InChildren<ObjectiveIcon>() : nullptr) icon->SetType(type);
}

void LevelFailedWindow::SetGoals() {
  // Everything is hidden first, because the code below just switches on what applies and may
  // return early.
  for (const auto& row : {scoreObj, buildObj, noExpired, noTrash, noBanished}) row->SetActive(false);

  struct Reason {
    const ILevelObjective& objective;
    engine::SceneObject& row;
    const char* term;
  };
  // The order is the priority: if expired guests and trash were both missed, only the row and text
  // for expired ones appear.
  const Reason constraints[] = {{*ObjectivesController::NoBanished, *noBanished, "Windows/LevelFailed/Banished"},
                                {*ObjectivesController::NoExpired, *noExpired, "Windows/LevelFailed/Expired"},
                                {*ObjectivesController::NoTrash, *noTrash, "Windows/LevelFailed/Trash"}};
  for (const Reason& reason : constraints) {
    if (!IsMissed(reason.objective)) continue;
    reason.row.SetActive(true);
    LocaleUtils::SetLocale(text.Get(), reason.term);
    // A broken constraint explains the loss alone, so the score and custom rows stay hidden.
    return;
  }
  const bool areGuestsMissing = ObjectivesController::GuestsObjective->IsGoalOutOfReach();
  // While enough guests can still come the term is "LikesOrBuild"; once they cannot, a MatchKey
  // score gives "Dream" and any other type "Guests".
  const char* reason = !areGuestsMissing                                                         ? "LikesOrBuild"
                       : ObjectivesController::ScoreObjective->Type() == ObjectiveType::MatchKey ? "Dream"
                                                                                                 : "Guests";
  LocaleUtils::SetLocale(text.Get(), std::string("Windows/LevelFailed/") + reason);
  const ILevelObjective &score = *ObjectivesController::ScoreObjective,
                        &custom = *ObjectivesController::CustomObjective;
  // Unlike the constraints, both of these rows can show together.
  ShowIf(IsMissed(score), *scoreObj, score.Type());
  ShowIf(IsMissed(custom), *buildObj, custom.Type());
}

void LevelFailedWindow::OnShown(const Window_Show& event) {
  // The event is heard for other windows as well, so it is compared with the one on this object.
  if (event.Window == Get<WindowController>()) Start(HideAfterReading());
}

engine::Routine LevelFailedWindow::HideAfterReading() {
  // Real seconds, so the window also goes away while game time stands still.
  co_await engine::RealSeconds(DisappearTime);
  Get<WindowController>()->Hide();
}

}  // namespace Corvane
