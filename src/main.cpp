/*
 * Describes the game to the engine and hands control to RunProgram, whose result becomes the exit
 * code. The begin function requests the first sheets, then registers types, services, checks and
 * script lines.
 */
#include "bot/bot_line.h"
#include "bot/follow_line.h"
#include "bot/journal/journal_check.h"
#include "configuration/tester.h"
#include "engine/engine.h"
#include "engine/program/checks.h"
#include "engine/program/program.h"
#include "engine/program/script_lines.h"
#include "game_types.h"
#include "platform/script_lines.h"
#include "start/game_checks.h"
#include "start/project_installer.h"

/// Reads the pictures that are seen first while all the rest begins.
static void ReadFirstSheets(engine::Engine& engine) {
  // A headless run has no window to draw the sheets in, so it requests none.
  if (engine.window.Headless()) return;
  for (const char* sheet : {"menu", "people", "ui"}) engine.sprites.Request(sheet);
}

int main(int count, char** arguments) {
  // Designated initialisers have to follow the order in which engine::Game declares its members,
  // so a new one must go in its proper place.
  const engine::Game game{
      .identity = {.identifier = "corvane.hotel", .name = "Grand Seaside Hotel", .version = "1.0.0"},
      .firstScene = "EntryPoint",
      .help = Corvane::BotLineHelp(),
      .title = "Start/Title",
      .begin =
          [](engine::Engine& engine) {
            ReadFirstSheets(engine);
            Corvane::RegisterGameTypes(engine.types);
            Corvane::InstallBindings(engine.services);
            Corvane::AddGameChecks(engine::Checks::Get());
            // The comparison takes no arguments, so the lambda accepts and drops what the check is
            // called with.
            engine::Checks::Get().Add("journal", [](const auto&) { return Corvane::CompareJournalWithState(); });
            Corvane::AddBotLine(engine::ScriptLines::Get());
            Corvane::AddFollowLine(engine::ScriptLines::Get());
            Corvane::AddPlatformLines(engine::ScriptLines::Get());
            Corvane::AddPlatformChecks(engine::Checks::Get());
          },
      .welcomeTester = &Corvane::CountAsTester,
  };
  return engine::RunProgram(game, count, arguments);
}
