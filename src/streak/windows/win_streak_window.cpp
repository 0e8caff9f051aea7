/*
 * Builds a strip of milestones, the points between them and the chest from the running streak,
 * then plays the player's progress on it. While there is news the strip is built as it stood
 * before the last level, and the routine moves it to the present. The saved level ties the two
 * together: it has to stay old until the animation is over. Without a running streak nothing is
 * built or played.
 */
#include "streak/windows/win_streak_window.h"

#include <algorithm>

#include "engine/system/preferences.h"
#include "engine/time/moves.h"
#include "player/progress/progress_controller.h"
#include "streak/win_streak_controller.h"
#include "streak/windows/milestone_item.h"
#include "streak/windows/streak_level_points.h"
#include "streak/windows/win_streak_content.h"
#include "tutor/dialogue_helper.h"
#include "values/locale_utils.h"

namespace Corvane {

/// The player's level when this window was last open, so that each arrival is shown once.
static constexpr const char* ShownLevelSaveKey = "WinStreakWindow_ShownMilestoneLevel";

// Before the first visit this gives -1, which no real level equals, so the first showing counts as
// news.
static int ShownLevel() { return engine::Preferences::Get().Int(ShownLevelSaveKey, -1); }
static int PlayersLevel() { return ProgressController::Instance()->LevelId().level; }

// Any difference counts, not only a higher level.
bool WinStreakWindow::HasNews() { return ShownLevel() != PlayersLevel(); }

void WinStreakWindow::Describe(engine::Type<WinStreakWindow>& type) {
  type.Base<WindowController>()
      .Field("milestonesContent", &WinStreakWindow::milestonesContent)
      .Field("scrollRect", &WinStreakWindow::scrollRect)
      .Field("milestoneItem", &WinStreakWindow::milestoneItem)
      .Field("levelPoints", &WinStreakWindow::levelPoints)
      .Field("rewardItem", &WinStreakWindow::rewardItem)
      .Field("messageLabel", &WinStreakWindow::messageLabel)
      .Field("bgImage", &WinStreakWindow::bgImage)
      .Field("moveContentAnimTime", &WinStreakWindow::moveContentAnimTime)
      .Field("firstMoveContentAnimTime", &WinStreakWindow::firstMoveContentAnimTime);
}

void WinStreakWindow::HandleWindowShown() {
  const WinStreakConfig* config = WinStreakController::Instance()->ActiveStreakConfig();
  if (!config) return;
  auto& numbers = messageLabel->Object().GetOrAdd<engine::TermParameters>();
  numbers.Set("COUNT", config->GetOrdersCount(PlayersLevel()));
  numbers.Set("LEVEL", PlayersLevel() + 1);
  LocaleUtils::SetLocale(messageLabel.Get(), "WinStreak/MainScreenUnique/" + config->eventSubtype,
                         &messageLabel->Object());
  if (const WinStreakContent* content = WinStreakContent::Find(config->eventType))
    bgImage->SetSprite(content->windowBgSprite);
  // The strip has to be complete before the routine starts, since that reads the first item at
  // once.
  BuildStrip(*config);
  Start(ShowAnimRoutine(config->eventType));
}

// The strip

void WinStreakWindow::BuildStrip(const WinStreakConfig& config) {
  // The window may be shown more than once. Without this the new strip would be appended to the
  // old one, and both lists would hold items of each.
  milestonesContent->DestroyChildrenNow();
  items.clear();
  segments.clear();
  // The start of the streak stands as a milestone of its own, so the items are never empty even
  // when the config lists none.
  AddMilestone(config.startLevel, config.initialGoldenOrders);
  int level = config.startLevel;
  for (const MilestoneConfig& milestone : config.milestones) {
    AddPoints(level, milestone.level);
    AddMilestone(milestone.level, milestone.goldenOrdersCount);
    level = milestone.level;
  }
  // The last stretch leads to the chest, which is not among the items and so is never taken for a
  // milestone that was reached.
  AddPoints(level, config.endLevel);
  rewardItem->Copy(milestonesContent.Get()).Get<RewardItem>()->Set(config.endLevel, config.eventType);
}

void WinStreakWindow::AddPoints(int from, int to) {
  segments.emplace_back(levelPoints->Copy(milestonesContent.Get()).Get<StreakLevelPoints>());
  // With news the points start one level back, so that the later move has something to show: at
  // level 12 they are set to 11 and then run to 12.
  segments.back()->SetPoints(from, PlayersLevel() - (HasNews() ? 1 : 0), to);
}

void WinStreakWindow::AddMilestone(int level, int ordersCount) {
  const int reached = PlayersLevel();
  items.emplace_back(milestoneItem->Copy(milestonesContent.Get()).Get<MilestoneItem>());
  // A milestone at the player's own level stays unchecked while there is news, because the routine
  // checks it before the player's eyes. Those below it are checked from the start.
  items.back()->Set(level, ordersCount, level < reached || (level == reached && !HasNews()));
}

float WinStreakWindow::ScrollPositionOf(const engine::SceneObject& item) const {
  const engine::Rect strip = milestonesContent->InterfaceRectangle()->Local();
  const float view = scrollRect->viewport->Size().x, hidden = strip.width - view;
  const float middle = milestonesContent->ToLocal(item.Position()).x - strip.x;
  // Only the hidden part can be scrolled. In a strip of 2000 with a view of 800, an item at 1000
  // gives (1000 - 400) / 1200 = 0.5, and one at 300 is held at 0. A strip that fits has nothing
  // hidden, and is kept from a division by zero.
  return hidden > 0 ? std::clamp((middle - view / 2) / hidden, 0.0f, 1.0f) : 0;
}

// What is new

engine::Routine WinStreakWindow::ShowAnimRoutine(std::string eventType) {
  const int level = PlayersLevel();
  const bool isNews = HasNews();
  const bool hasJustBegun = isNews && level == items[0]->Level;
  // Neither closing by this button nor scrolling may disturb the show; both come back at its end.
  HideButton->Object().SetActive(false);
  scrollRect->SetEnabled(false);

  // Finds the last milestone reached, which needs the items in rising order: with 10, 15 and 20,
  // level 17 stops at index 1.
  size_t at = 0;
  while (at + 1 < items.size() && level >= items[at + 1]->Level) ++at;
  const bool hasArrived = isNews && level == items[at]->Level;
  const float target = ScrollPositionOf(items[at]->Object());
  // The way leads here from the last milestone; that of a new streak is shown from its end.
  scrollRect->SetHorizontalPosition(hasJustBegun           ? 1
                                    : hasArrived && at > 0 ? ScrollPositionOf(items[at - 1]->Object())
                                                           : target);
  messageLabel->Object().SetActive(!hasJustBegun);  // Who speaks would stand on it.
  if (hasJustBegun) {
    co_await DialogueHelper::DialogueIterator(
        DialogueHelper::BellboyAndHostess("WinStreak/StartDialogue/" + eventType));
    messageLabel->Object().SetActive(true);
    co_await engine::RealSeconds(0.3f);
  }
  // When the strip already stands right, both the move and the pause after it are left out.
  if (std::abs(scrollRect->HorizontalPosition() - target) > 0.001f) {
    co_await engine::Change(*scrollRect, &engine::ScrollView::HorizontalPosition,
                            &engine::ScrollView::SetHorizontalPosition, target,
                            hasJustBegun ? firstMoveContentAnimTime : moveContentAnimTime)
        .Ease(engine::Easing::InOutCubic)
        .Play();
    co_await engine::RealSeconds(0.15f);
  }
  for (const auto& segment : segments) segment->MoveTo(level);
  if (hasArrived) {
    // The points get time to arrive before the box is checked. A streak that has just begun has no
    // way behind it to fill.
    co_await engine::RealSeconds(hasJustBegun ? 0 : 0.5f);
    items[at]->ShowCheckboxAnim();
  }
  items[at]->SayNow();
  // Saved only now, so a show that was cut short is still news at the next visit.
  engine::Preferences::Get().SetInt(ShownLevelSaveKey, level);
  scrollRect->SetEnabled(true);
  HideButton->Object().SetActive(true);
}

}  // namespace Corvane
