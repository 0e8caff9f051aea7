#pragma once

#include "engine/program/checks.h"
#include "engine/program/script_lines.h"

namespace Corvane {

/// Adds the script lines for what lies outside the game:
///
///     behave store fail         how the store, the login, the videos or the backend answer from then on; see Behaviour
///     behave login ready 120    so many real seconds late
///     behave network fail       the device is not connected
///     purse 500                 so much play money is in it
void AddPlatformLines(engine::ScriptLines& lines);

/// Adds what scripts can ask of it:
///
///     expect panel BankSheet    what lies above the game; "none" while that has the player to itself
///     expect purse 140          the play money in it
///     expect account Emma       who is logged in; "none" when nobody is
///     expect page vote          the page that was opened last in the browser
void AddPlatformChecks(engine::Checks& checks);

}  // namespace Corvane
