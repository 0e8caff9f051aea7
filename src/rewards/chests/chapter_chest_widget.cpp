/*
 * Shows the chapter's progress bar with its chests and plays the handing out of one. Activation
 * reads where the player is and builds the bar one level back if there is progress to show; Play
 * then moves it to the present level. If a chest waits, Play goes on to block the menu, let the
 * chest jump, open a window and rebuild the bar for the current level. The flags set on activation
 * steer both the building and the playing, so they must be read before either.
 */
#include "rewards/chests/chapter_chest_widget.h"

#include <algorithm>

#include "configuration/confs_controller.h"
#include "engine/scene/rectangle.h"
#include "engine/time/moves.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/menu_events.h"
#include "menu/loc_switch_window.h"
#include "player/progress/progress_controller.h"
#include "rewards/chests/chapter_chest_controller.h"
#include "rewards/chests/chest_window.h"
#include "sound/sound_manager.h"
#include "windows/window_manager.h"

namespace Corvane {

using engine::Inactive;
using engine::SceneObject;

void ChapterChestWidget::Describe(engine::Type<ChapterChestWidget>& type) {
  type.Field("bigChestTemplate", &ChapterChestWidget::bigChestTemplate)
      .Field("littleChestTemplate", &ChapterChestWidget::littleChestTemplate)
      .Field("bar", &ChapterChestWidget::bar)
      .Field("barOverlight", &ChapterChestWidget::barOverlight)
      .Field("barSparking", &ChapterChestWidget::barSparking)
      .Field("chest", &ChapterChestWidget::chest)
      .Field("bigChest", &ChapterChestWidget::bigChest)
      .Field("chapterLabel", &ChapterChestWidget::chapterLabel)
      .Field("chapterCheck", &ChapterChestWidget::chapterCheck)
      .Field("chapterList", &ChapterChestWidget::chapterList)
      .Field("chapterTooltip", &ChapterChestWidget::chapterTooltip)
      .Field("shade", &ChapterChestWidget::shade);
  Hears(type, &ChapterChestWidget::OnLevelPushed);
}

// Clearing barFilled and reading the flag come before Build, which uses both to decide whether the
// bar starts one level back. The two chests in the scene are only patterns for the copies and stay
// hidden.
void ChapterChestWidget::OnActivate() {
  barFilled = false;
  isLevelJustCompleted = ProgressController::Instance()->levelJustCompleted.ChestBar.Take();
  chest->SetActive(false);
  bigChest->SetActive(false);
  shade->Finish();  // The menu may have been left in the middle of it.
  SetUp();
  Build(actualLevelId);
}

void ChapterChestWidget::Reset() {
  // An inactive widget needs nothing here, since its next activation reads everything again.
  if (!ActiveAndEnabled()) return;
  OnDeactivate();
  OnActivate();
}

void ChapterChestWidget::OnLevelPushed(const Level_Pushed&) {
  SetUp();
  Build(actualLevelId);
}

void ChapterChestWidget::SetUp() {
  isRewardTime = ChapterChestController::Instance()->IsRewardTime();
  actualLevelId = currentLevelId = ProgressController::Instance()->LevelId();
  // After the last level of a chapter the player already stands at chapter level 0 of the next. If
  // the first chapter has 10 levels, level 10 is stepped back to 9, so that the finished chapter
  // is the one shown.
  isLastLevelInChapter = isRewardTime && currentLevelId.level > 0 && currentLevelId.ChapterLevel() == 0;
  if (isLastLevelInChapter) --actualLevelId.level;
}

// The bar

void ChapterChestWidget::PlaceAlong(SceneObject& object, float part) const {
  engine::Rectangle& place = *object.InterfaceRectangle();
  // Position 0 is the far end of the bar and its start lies one bar width before that. On a bar
  // 400 wide, a part of 0.25 gives -300 and a part of 1 gives 0.
  place.SetAnchoredPosition({(part - 1) * bar->Object().InterfaceRectangle()->Size().x, place.AnchoredPosition().y});
}

void ChapterChestWidget::Build(const LevelId& level) {
  for (const auto& one : barChests)
    if (one) one->DestroyNow();
  barChests.clear();
  // It pointed to one of the chests just destroyed. AddChest sets it again if one still waits.
  boxToFly = nullptr;
  const ChapterInfo* chapter = ConfsController::Instance()->FindChapterInfo(level);
  // Without levels there would be a division by zero below.
  if (!chapter || chapter->levels.empty()) return;

  chapterLabel->SetText(std::to_string(level.Chapter() + 1));
  chapterLabel->Object().SetActive(!chapter->isCycled);
  chapterCheck->SetActive(chapter->isCycled);
  if (chapterList) chapterList->SetActive(!chapter->isCycled);
  chapterTooltip->SetTooltip(chapter->isCycled ? "Tooltips/Chest/CycledChapter" : "Tooltips/Chest/Chapter");

  // What was won last is still to come when the bar moves.
  const bool moves = !barFilled && (isLevelJustCompleted || isRewardTime);
  // With 3 of 10 levels reached, the bar starts at 0.2 if it is still to move and stands at 0.3
  // otherwise. The lower bound keeps the first level of a chapter from giving a negative part.
  const float filled = float(std::max(0, level.ChapterLevel() - int(moves))) / float(chapter->levels.size());
  bar->SetFillAmount(filled);
  barOverlight->SetFillAmount(filled);
  barOverlight->color = {};
  barOverlight->Object().SetActive(false);
  barSparking->SetActive(false);
  PlaceAlong(*barSparking, filled);
  for (size_t i = 0; i < chapter->rewards.size(); ++i) AddChest(*chapter, i, level);
}

void ChapterChestWidget::AddChest(const ChapterInfo& chapter, size_t index, const LevelId& level) {
  const int reached = level.ChapterLevel(), at = chapter.rewards[index].level;
  const bool last = index + 1 == chapter.rewards.size();
  // The copy stays inactive until it is placed, scaled and labelled, so no half-finished chest is
  // seen.
  SceneObject& made = (last ? bigChest : chest)->CopyInactive(&bar->Object());
  PlaceAlong(made, float(at) / float(chapter.levels.size()));
  // Where there are many, the small ones leave room between them.
  constexpr float roomy = 145;
  // Five chests on a bar 580 wide have 116 each, which scales the small ones to 0.8. With 145 or
  // more they keep their full size.
  const float room = bar->Object().InterfaceRectangle()->Size().x / float(chapter.rewards.size());
  if (!last) made.SetLocalScale(std::min(1.0f, room / roomy));
  if (auto* tooltip = made.InChildren<TooltipSummoner>(Inactive::Include)) {
    auto& parameters = made.GetOrAdd<engine::TermParameters>();
    // Turns the level within the chapter into the player's overall level. At overall level 23,
    // which is chapter level 3, a chest at 5 is announced for level 25.
    parameters.Set("LEVEL", at + level.level - reached);
    tooltip->SetTooltip(reached < at ? "Tooltips/Chest/Next" : "Tooltips/Chest/Gained", &parameters);
  }
  // A last chest is also matched by the flag, because the level was stepped back: in a chapter of
  // 10 it sits at 10 while reached is 9. Once the bar has been filled, no chest counts as waiting.
  const bool waits = isRewardTime && !barFilled && ((last && isLastLevelInChapter) || reached == at);
  const auto images = made.AllInChildren<engine::Image>(Inactive::Include);
  // The second image shows only on small chests that were reached and are not about to be handed
  // out.
  if (!last && images.size() > 1) images[1]->Object().SetActive(reached >= at && !waits);
  if (waits) boxToFly = made;
  barChests.emplace_back(made);
  made.SetActive(true);
}

engine::Tween ChapterChestWidget::AnimateBar() {
  engine::Sequence sequence;
  // Set even if nothing moves, so that a later Build draws the bar at its full length instead of
  // one level back.
  barFilled = true;
  const ChapterInfo* chapter = ConfsController::Instance()->FindChapterInfo(actualLevelId);
  if (!chapter || chapter->levels.empty() || !(isLevelJustCompleted || isRewardTime)) return sequence.Play();

  // The last level of a chapter was stepped back in SetUp, so one is added here: 9 + 1 of 10 fills
  // the bar.
  const float end = float(actualLevelId.ChapterLevel() + int(isLastLevelInChapter)) / float(chapter->levels.size());
  const float width = bar->Object().InterfaceRectangle()->Size().x;
  constexpr float seconds = 0.6f;
  barOverlight->Object().SetActive(true);
  barSparking->SetActive(true);
  Sound::Play(AudioEvent::StarMenuFly);
  // The two fills and the sparks run side by side at the same even speed, which keeps the sparks
  // on the bar's end. The overlight fades only after that, and then the sparks go out, which also
  // ends IsMoving.
  sequence.Append(engine::FillTo(*bar, end, seconds).Ease(engine::Easing::Linear))
      .Join(engine::FillTo(*barOverlight, end, seconds).Ease(engine::Easing::Linear))
      .Join(engine::MoveAnchoredXTo(*barSparking, (end - 1) * width, seconds).Ease(engine::Easing::Linear))
      .Append(engine::FadeTo(*barOverlight, 0, 0.2f))
      .AppendCallback(this, [](ChapterChestWidget* widget) { widget->barSparking->SetActive(false); });
  return sequence.Play();
}

// What the menu plays

namespace {

/// The player's hands are off the menu as long as this lives.
class Blocked {
 public:
  // Blocking and unblocking come in pairs through construction and destruction. A copy would
  // unblock once too often, so copying is ruled out.
  Blocked() { EventManager::Fire(Menu_BlockInterface{true}); }
  ~Blocked() { EventManager::Fire(Menu_BlockInterface{false}); }
  Blocked(const Blocked&) = delete;
  Blocked& operator=(const Blocked&) = delete;
};

}  // namespace

engine::Routine ChapterChestWidget::Play(std::function<void()> afterFarewell) {
  const engine::Tween moving = AnimateBar();
  // Without a chest the routine ends here and does not wait for the bar.
  if (!isRewardTime) co_return;

  // Lives in the routine's frame, so the menu stays blocked across every wait below and is
  // released however the routine ends.
  const Blocked blocked;
  shade->Play();
  co_await moving;
  // No chest on the bar, no player on it or no clip in it just skips the jump; the window opens
  // all the same.
  if (auto* jump = boxToFly ? boxToFly->Get<engine::ClipPlayer>() : nullptr; jump && jump->Find()) {
    jump->Play();
    Sound::Play(AudioEvent::ChestFull);
    co_await engine::RealSeconds(jump->Find()->length);
  }
  const LocationInfo* location = ProgressController::Instance()->CurrentLocation();
  // At the location's last progress level the farewell window takes the place of the chest window.
  if (location && currentLevelId == location->lastProgressLevel)
    co_await WindowManager::ShowWindowRoutine<LocSwitchWindow>([afterFarewell](LocSwitchWindow& window) {
      window.CustomClosedAction = afterFarewell;
      window.Show();
    });
  else
    co_await WindowManager::ShowWindowRoutine<ChestWindow>(
        [big = bigChestTemplate, little = littleChestTemplate](ChestWindow& window) {
          const ChapterChestController& chests = *ChapterChestController::Instance();
          const std::shared_ptr<ProgressRewardInfo>& reward = chests.GetRewardInfo();
          // The pointer to the content shares ownership of the whole reward, so the reward lives
          // on while the window holds it, even if the controller moves to another. Paying is left
          // to the callback.
          window.Initialize(chests.IsBig() ? big : little, {reward, &reward->content},
                            [] { ChapterChestController::Instance()->GainReward(); });
          window.Show();
        });
  // Both flags go before the rebuild; otherwise Build would take the level as still to be moved
  // to. It now uses the current level, which may be in the next chapter.
  isRewardTime = isLevelJustCompleted = false;
  Build(currentLevelId);
}

}  // namespace Corvane
