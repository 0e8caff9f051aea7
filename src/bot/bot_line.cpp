#include "bot/bot_line.h"

#include <cstdio>

#include "bot/auto_bot.h"
#include "bot/taps/click_helper.h"
#include "engine/describe/content.h"
#include "engine/program/script_lines.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "level/flow/level_controller.h"
#include "level/flow/level_stats.h"
#include "level/objectives/objectives_controller.h"
#include "menus/play_button/play_button_widget.h"
#include "meta/lives/lives_controller.h"
#include "meta/progress/progress_controller.h"
#include "ui/windows/window_manager.h"

namespace Corvane {

namespace {

struct Settings {
  int levels = 0, level = 0;
  float reaction = 0;
};

Settings Read(const engine::ScriptLines::Words& words) {
  Settings settings;
  for (const std::string& word : words) {
    const size_t sign = word.find('=');
    const std::string name = word.substr(0, sign);
    const std::vector<float> value = engine::Numbers(sign == std::string::npos ? "" : word.substr(sign + 1));
    if (value.size() == 1 && name == "levels")
      settings.levels = int(value[0]);
    else if (value.size() == 1 && name == "level")
      settings.level = int(value[0]);
    else if (value.size() == 1 && name == "reaction")
      settings.reaction = value[0];
    else
      throw std::runtime_error("expected levels=3, level=5 or reaction=0.7, not \"" + word + "\"");
  }
  return settings;
}

const PlayButtonWidget* PlayButton() { return engine::Scenes::Get().First<PlayButtonWidget>(); }

/// Presses what leads on from the top window: into a level or, after one, back to the menu.
void PressWayOn() {
  const WindowController* window = WindowManager::Instance().CurrentWindow();
  if (!window) return;
  const std::vector<engine::Button*> buttons = window->Object().AllInChildren<engine::Button>();
  for (const char* name : {"PlayButton", "Button", "XButton"})
    for (const engine::Button* button : buttons)
      if (button->Object().Name() == name) return ClickHelper::ClickRectTransform(&button->Object());
}

/// Presses Play, in the menu and then in its window.
engine::Routine BeginLevel() {
  constexpr double patience = 60;
  const double end = engine::Clock::Get().RealTime() + patience;
  while (!LevelController::Playing()) {
    co_await engine::RealSeconds(0.5f);
    const auto* button = PlayButton() ? PlayButton()->InChildren<engine::Button>() : nullptr;
    if (WindowManager::Instance().HasWindows())
      PressWayOn();  // The menu may have something to hand out first.
    else if (button)
      ClickHelper::ClickRectTransform(&button->Object());
    if (engine::Clock::Get().RealTime() < end) continue;
    const WindowController* window = WindowManager::Instance().CurrentWindow();
    throw std::runtime_error("no level begins" + (window ? "; the way is blocked by " + window->Object().Name() : ""));
  }
}

bool IsWon() {
  return std::ranges::all_of(ObjectivesController::Objectives(),
                             [](const auto& one) { return !one->IsActive() || one->IsComplete(); });
}

void PrintResult(const std::string& level) {
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  const LevelStats* stats = LevelStats::Instance();
  const bool won = IsWon();
  fmt::print("level {} {} {} {} {:.1f} {} expired={} left={}\n", level, won ? "won" : "lost", score.CurrentScore(),
             score.CurrentGoal(), ObjectivesController::TimeObjective->Time(),
             won ? "-" : LevelStats::GetLoseReasonString(), stats ? stats->ExpiredOrdersCount() : 0,
             stats ? stats->LeavedGuestsCount() : 0);
  std::fflush(stdout);
}

/// Closes what tells of the end, until the menu is there.
engine::Routine LeaveLevel() {
  constexpr double patience = 30;
  const double end = engine::Clock::Get().RealTime() + patience;
  while (!PlayButton() || WindowManager::Instance().HasWindows()) {
    co_await engine::RealSeconds(0.5f);
    PressWayOn();
    if (engine::Clock::Get().RealTime() >= end) throw std::runtime_error("the way back to the menu is blocked");
  }
}

/// Where a tester wants to begin, with all lives.
void GoTo(int number) {
  ProgressController& progress = *ProgressController::Instance();
  LevelId level = progress.LevelId();
  level.level = number - 1;
  progress.DebugSetLevel(level);
  LivesController::Instance()->RestoreAllLives();
}

engine::Routine PlayLevels(engine::ScriptLines::Words words) {
  const Settings settings = Read(words);
  AutoBot::Create().SetReactionSpeed(settings.reaction);
  if (settings.level) GoTo(settings.level);
  for (int i = 0; i < settings.levels; ++i) {
    if (settings.level) GoTo(settings.level);
    const std::string level = std::to_string(ProgressController::Instance()->LevelId().level + 1);
    co_await BeginLevel();
    AutoBot::Create().SetReactionSpeed(settings.reaction);
    co_await engine::Until([] { return !LevelController::Playing() || LevelController::Instance()->IsDecided(); });
    PrintResult(level);
    co_await LeaveLevel();
  }
  // What comes after that many levels is the script's own.
  if (settings.levels > 0) AutoBot::Create().Object().Destroy();
}

}  // namespace

void AddBotLine(engine::ScriptLines& lines) { lines.Add("bot", &PlayLevels); }

}  // namespace Corvane
