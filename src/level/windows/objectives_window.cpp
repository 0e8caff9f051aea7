/*
 * Presents the goals of a level and then sends their icons to the widgets of the level's display.
 * Show fills the rows, counts the active limits and opens the window; the animator state at the
 * end of the file calls ShowObjectives, which leaves time to read; LetFly then starts the flights
 * and finally triggers "Hide". The rows are reused, so Show restores what a flight has switched
 * off. CloseWindow calls the callback that was given to Show.
 */
#include "level/windows/objectives_window.h"

#include "configuration/confs_controller.h"
#include "engine/scene/scenes.h"
#include "engine/time/moves.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "level/hud/misses_widget.h"
#include "level/hud/objective_icon.h"
#include "level/hud/score_obj_widget.h"
#include "level/objectives/objectives_controller.h"
#include "values/locale_utils.h"
#include "windows/window_controller.h"

namespace Corvane {

using engine::Image;
using engine::Inactive;
using engine::Text;

void ObjectivesWindow::Describe(engine::Type<ObjectivesWindow>& type) {
  type.Field("scoreObj", &ObjectivesWindow::scoreObj)
      .Field("blueScoreSample", &ObjectivesWindow::blueScoreSample)
      .Field("soloObjectiveOffset", &ObjectivesWindow::_soloObjectiveOffset)
      .Field("objectivesLayout", &ObjectivesWindow::_objectivesLayout)
      .Field("objectiveText", &ObjectivesWindow::_objectiveText)
      .Field("limits", &ObjectivesWindow::limits)
      .Field("hearts", &ObjectivesWindow::hearts)
      .Field("delimeter", &ObjectivesWindow::delimeter)
      .Call("Hurry", &ObjectivesWindow::Hurry)
      .Call("CloseWindow", &ObjectivesWindow::CloseWindow);
}

void ObjectivesWindow::InitOnce() {
  // The paddings must be read before Show first changes the layout; a later reading could take the
  // solo padding for the normal one.
  if (std::exchange(initialized, true)) return;
  scoreLabel = scoreObj->InChildren<Text>(Inactive::Include);
  blueScoreText = blueScoreSample->InChildren<Text>(Inactive::Include);
  _layoutPadding = _soloPadding = _objectivesLayout->GetPadding();
  // Left and top are replaced, an offset of 12.7 giving 12; the other sides stay as in the layout.
  _soloPadding.left = std::trunc(_soloObjectiveOffset.x);
  _soloPadding.top = std::trunc(_soloObjectiveOffset.y);
}

void ObjectivesWindow::NameGoal() {
  Object().GetOrAdd<engine::TermParameters>().Set("GOAL", "");
  const std::string type = engine::EnumName(ObjectivesController::ScoreObjective->Type());
  // The type picks the text: MatchKey gives "Objectives/NewMatchKey".
  LocaleUtils::SetLocale(scoreLabel.Get(), "Objectives/New" + type, &Object());
}

Image& ObjectivesWindow::IconOf(const engine::SceneObject& row) const {
  return Needed(Needed(row.InChildren<ObjectiveIcon>(Inactive::Include)).Get<Image>());
}

void ObjectivesWindow::ShowRow(engine::SceneObject& row, bool isActive) const {
  row.SetActive(isActive);
  // The icon's graphic is switched on separately, since GetObjFlySeq disables it on landing.
  IconOf(row).SetEnabled(isActive);
}

void ObjectivesWindow::ShowHearts() {
  const int spare = MissesWidget::Allowed();
  engine::SceneObject& row = *hearts->Parent();
  row.SetActive(spare > 0);
  // All hearts together count as one limit.
  activedLimitsCount += spare > 0;
  // With two misses allowed, hearts 0 and 1 are shown and the rest hidden.
  for (int number = 0; const auto& heart : hearts->Children()) heart->SetActive(number++ < spare);
}

void ObjectivesWindow::Show(std::function<void()> closed) {
  InitOnce();
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  const std::string goal = std::to_string(score.CurrentGoal());
  _objectiveText->SetText(goal);
  blueScoreText->SetText(goal);
  _objectiveText->SetEnabled(true);
  Needed(scoreObj->InChildren<ObjectiveIcon>(Inactive::Include)).SetType(score.Type());
  NameGoal();
  // Starts transparent; ShowObjectives fades it in over the plain number.
  blueScoreText->color.a = 0;
  blueScoreText->SetEnabled(true);

  ShowRow(*scoreObj, score.IsActive());
  // Reset before the loop and ShowHearts, which both add to it; the padding and the delimiter
  // below need the final count.
  activedLimitsCount = 0;
  // Not every objective has a type in levels without it.
  for (const auto& [type, row] : limits) ShowRow(*row, false);
  for (const auto& objective : ObjectivesController::Objectives()) {
    const auto* row = limits.Find(objective->Type());
    // An objective without a row here, like one shown elsewhere in the window, is not counted as a
    // limit.
    if (!row) continue;
    ShowRow(**row, objective->IsActive());
    activedLimitsCount += objective->IsActive();
  }
  ShowHearts();
  _objectivesLayout->SetPadding(activedLimitsCount ? _layoutPadding : _soloPadding);
  delimeter->SetActive(activedLimitsCount > 0);
  // Callback and `hurried` are set before the window opens, as its animation leads on to
  // ShowObjectives.
  callback = std::move(closed);
  hurried = false;
  Needed(Get<WindowController>()).Show();
}

void ObjectivesWindow::ShowObjectives() {
  constexpr float fade = 0.2f, timeToRead = 1.4f, timeToReadMore = 2.3f, timeToRemember = 0.75f,
                  timeToRememberMore = 1.6f;
  // The play window has just told the same.
  const bool isKnown = !ConfsController::Instance()->IsLocked("PlayWindow");
  blueScoreSample->SetActive(true);
  engine::Sequence sequence;
  // Known goals stay 0.75 seconds without limits and 1.6 with some; new ones 1.4 with up to one
  // limit and 2.3 from two. A new goal with one limit thus flies after 0.2 + 1.4 = 1.6 seconds.
  const float shown = isKnown ? (activedLimitsCount == 0 ? timeToRemember : timeToRememberMore)
                              : (activedLimitsCount < 2 ? timeToRead : timeToReadMore);
  sequence.Append(engine::FadeTo(*blueScoreText, 1, fade)).AppendInterval(shown);
  reading = sequence.OnComplete(this, &ObjectivesWindow::LetFly).Play();
  // The player may have hurried before there was a sequence to complete; the flag makes up for
  // that.
  if (hurried) reading.Complete();
}

void ObjectivesWindow::Hurry() {
  hurried = true;
  // Completing the sequence leads to LetFly, so hurrying skips the reading time but not the
  // flights.
  reading.Complete();
}

void ObjectivesWindow::LetFly() {
  // Only the highlighted number is left to fly away, and the panel fades behind it.
  _objectiveText->SetEnabled(false);
  Needed(Get<engine::Animator>()).SetTrigger("Fly");
  engine::Sequence sequence;
  const engine::Scenes& scenes = engine::Scenes::Get();
  auto* scoreWidget = scenes.First<ScoreObjWidget>(Inactive::Include);
  if (scoreWidget) {
    sequence.Append(GetObjFlySeq(IconOf(*scoreObj), scoreWidget->barIcon->Object(), *scoreWidget));
    sequence.Join(GetObjFlySeq(*blueScoreText, scoreWidget->targetScore->Object(), *scoreWidget));
  }
  const std::pair<ObjectiveType, ObjWidget*> widgets[] = {
      {ObjectiveType::NoExpire, scenes.First<NoExpiredObjWidget>()},
      {ObjectiveType::NoTrash, scenes.First<NoTrashObjWidget>()},
      {ObjectiveType::NoBanished, scenes.First<NoBanishedObjWidget>()}};
  for (const auto& [type, widget] : widgets) {
    engine::SceneObject& row = *limits[type];
    // Limits that this level lacks, or that have no active widget to land on, do not fly.
    if (!row.Active() || !widget) continue;
    const ObjectiveIcon* place = widget->GetIcon();
    // Joined, so the icons fly at the same time; the callback appended below waits for them.
    sequence.Join(GetObjFlySeq(IconOf(row), place ? place->Object() : widget->Object(), *widget));
  }
  sequence.AppendCallback(
      this, [](ObjectivesWindow* self) { self->Needed(self->Get<engine::Animator>()).SetTrigger("Hide"); });
  sequence.Play();
}

engine::Tween ObjectivesWindow::GetObjFlySeq(engine::Graphic& element, const engine::SceneObject& target,
                                             ObjWidget& widget) {
  constexpr float dip = -120, flight = 0.3f;
  // The display has a camera of its own, and so another world.
  const auto pixels = [this](const engine::SceneObject& object) {
    return Needed(object.InParents<engine::Canvas>(Inactive::Include)).ToPixels();
  };
  // The target's position goes to pixels through its own canvas and back through the inverse of
  // this one. If 1 unit there is 100 pixels and here 1 pixel, with a shared origin, (2, 1) becomes
  // (200, 100).
  const engine::Vec2 place = pixels(element.Object()).Inverse().Point(pixels(target).Point(target.Position().Flat()));
  const engine::Vec3 home = element.Object().Position();
  auto& look = element.Object().GetOrAdd<engine::CanvasGroup>();
  // Keeps the flying element visible while the panel around it fades.
  look.ignoreParentGroups = true;
  engine::Sequence sequence;
  // The negative height makes the arc dip below the straight line before it lands.
  sequence.Append(engine::JumpTo(element.Object(), engine::Vec3(place, home.z), dip, 1, flight))
      .AppendCallback(&element, [home, &look, widget = engine::Ref<ObjWidget>(widget)](engine::Graphic* landed) {
        // Hidden before it is moved home, so that it does not flash up in its old place. The
        // widget is held by Ref and checked, as it may be gone by the time of landing.
        landed->SetEnabled(false);
        look.ignoreParentGroups = false;
        if (widget) widget->ShowIcon();
        landed->Object().SetPosition(home);
      });
  return sequence;
}

void ObjectivesWindow::CloseWindow() {
  // Emptied before the call, so a second close does not call it again.
  if (const auto closed = std::exchange(callback, nullptr)) closed();
  Needed(Get<WindowController>()).Hide();
}

void ObjectiveWindowShowObjsState::OnEnter(engine::Animator& animator, const engine::AnimatorState&) {
  if (auto* window = animator.Object().Get<ObjectivesWindow>()) window->ShowObjectives();
}

}  // namespace Corvane
