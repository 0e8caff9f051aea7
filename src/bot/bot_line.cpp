/*
 * Turns a script's "bot" line into settings, starts a bot with them, and holds the script until
 * that bot is done. `Words` is the one table behind both the parser and the help text. `Play`
 * reads the whole line first, gets past the terms, replaces a bot that may be running, and then
 * watches for results and for a standstill once a frame. Without a number of levels or a final
 * level it returns at once and leaves the bot playing.
 */
#include "bot/bot_line.h"

#include "bot/auto_bot.h"
#include "bot/level_report.h"
#include "bot/standstill.h"
#include "bot/taps/click_helper.h"
#include "configuration/general_configs.h"
#include "configuration/tester.h"
#include "engine/base/text.h"
#include "engine/program/script_lines.h"
#include "engine/scene/scenes.h"
#include "menu/start_menu.h"
#include "player/progress/progress_controller.h"
#include "services/consent/agreement_window.h"

namespace Corvane {

namespace {

// `level` goes only to the `LevelReport`; the bot takes the `ConfigState` part and never sees it.
struct Settings : ConfigState {
  int level = 0;
};

struct Word {
  const char* name;
  const char* help;
  void (*set)(Settings& settings, float value);
};

// The setters run in the order of the words on the line, so where two write the same setting the
// later one wins: "reaction=1 person=0.5" ends with 0.5. Values arrive as float, and whole
// settings drop the fraction, so "levels=3.7" means 3.
constexpr Word Words[] = {
    {"levels", "how many; without it the script goes on at once",
     [](Settings& settings, float value) { settings.LevelsLeft = int(value); }},
    {"finish", "ends with the level after which the player has won so many",
     [](Settings& settings, float value) {
       // `AutoBot::OnLevelEnd` looks at the number only when this switch is on.
       settings.AutoFinishEnabled = true;
       settings.AutoFinishLevel = int(value);
     }},
    {"level", "with levels, plays this one again and again",
     [](Settings& settings, float value) { settings.level = int(value); }},
    {"speed", "of the game's time while a level is played; 1 unless it is given",
     [](Settings& settings, float value) { settings.TargetTimeScale = value; }},
    {"reaction", "seconds from a decision to the first tap",
     [](Settings& settings, float value) { settings.ReactionSpeed = value; }},
    {"person", "the same for a person, who has one hand, looks before each tap, and buys what the menu points out",
     [](Settings& settings, float value) {
       settings.ReactionSpeed = value;
       settings.IsPerson = true;
     }},
    {"booster", "lost levels in a row after which it takes a booster along; 0 is always",
     [](Settings& settings, float value) { settings.LossesForBooster = int(value); }},
    {"upgrade", "lost levels in a row after which it gets an upgrade at any cost; 2 unless it is given",
     [](Settings& settings, float value) { settings.LossesForForcedUpgrade = int(value); }},
    {"hardcore", "1 buys upgrades only after lost levels",
     [](Settings& settings, float value) {
       settings.JournalUpgradesMode = value > 0 ? JournalUpgradesMode::Hardcore : JournalUpgradesMode::Casual;
     }},
    {"bare", "1 buys no upgrades at all",
     [](Settings& settings, float value) { settings.WithoutUpgrades = value > 0; }},
    {"sessions", "a day, as players have them; the hours between them pass at once",
     [](Settings& settings, float value) {
       // With "sessions=0" the emulation stays off.
       settings.SessionEmulationEnabled = value > 0;
       settings.SessionsSchedule.SessionsPerDay = int(value);
     }},
    {"wins", "in a session; 10",
     [](Settings& settings, float value) { settings.SessionsSchedule.WinsPerSession = int(value); }},
    {"pause", "hours between two sessions; 4",
     [](Settings& settings, float value) { settings.SessionsSchedule.HoursBetweenSessions = int(value); }},
    {"sleep", "hours of the night; 8",
     [](Settings& settings, float value) { settings.SessionsSchedule.SleepHours = int(value); }},
};

Settings Read(const engine::ScriptLines::Words& words) {
  Settings settings;
  // Set before the words are read, so that "speed" can still replace the 1.
  settings.LoggerEnabled = true;
  settings.TargetTimeScale = 1;
  for (const std::string& word : words) {
    // "levels=3" splits at 6 into "levels" and "3". In a word without "=", `find` gives npos, and
    // the limit makes the whole word the name. The same limit below keeps `substr` from starting
    // beyond the end, which would throw an unrelated error.
    const size_t sign = std::min(word.find('='), word.size());
    const auto* known =
        std::ranges::find(Words, word.substr(0, sign), [](const Word& one) { return std::string(one.name); });
    float value = 0;
    // The name is checked first; `known` may be used below only because an unknown one has thrown
    // here.
    if (known == std::end(Words) ||
        !engine::ReadNumber(std::string_view(word).substr(std::min(sign + 1, word.size())), value)) {
      std::string all;
      for (const Word& one : Words) all += std::string(" ") + one.name;
      throw std::runtime_error("expected a number for one of" + all + ", not \"" + word + "\"");
    }
    known->set(settings, value);
  }
  return settings;
}

/// Agrees to the terms if the game asks, as each new player has to before there is anything to play.
engine::Routine AcceptConsent() {
  const engine::Scenes& scenes = engine::Scenes::Get();
  // Either one shows that the game is past the terms. A start menu or a game in progress ends the
  // wait at once, so the line works from anywhere.
  while (!scenes.First<StartMenu>() && !ProgressController::Instance()) {
    if (const auto* window = scenes.First<AgreementWindow>(); window && window->OkButton())
      ClickHelper::ClickRectTransform(&window->OkButton()->Object());
    // Real time, so the wait does not depend on the game's speed.
    co_await engine::RealSeconds(0.5f);
  }
}

engine::Routine Play(engine::ScriptLines::Words words) {
  // Comes first, so that a mistake in the line throws before anything is tapped or a running bot
  // is stopped.
  const Settings settings = Read(words);
  co_await AcceptConsent();
  if (!GeneralConfigs::IsCheater()) CountAsTester("Bot");  // It lets hours pass.
  InstanceProvider::SwitchOff();  // A bot from an earlier line would go on as it was told there.
  InstanceProvider::SwitchOn(settings);
  if (settings.LevelsLeft < 0 && !settings.AutoFinishEnabled) co_return;
  LevelReport report(settings.level);
  Standstill standstill;
  // Asks for the provider and not for the bot, since the bot is gone for a while between two
  // scenes.
  while (InstanceProvider::IsOn()) {
    standstill.Watch();
    report.Watch();
    co_await engine::NextFrame();
  }
}

}  // namespace

std::string BotLineHelp() {
  std::string help = "\nA script's line \"bot levels=3 reaction=0.7\" lets the bot play. It knows\n";
  for (const Word& word : Words) help += fmt::format("  {:<24}{}\n", word.name, word.help);
  return help;
}

void AddBotLine(engine::ScriptLines& lines) { lines.Add("bot", &Play); }

}  // namespace Corvane
