/*
 * Keeps the tally of levels and sessions, makes game time jump over the pauses between sessions,
 * and sums it all up in the journal at the end. Won and lost levels raise the session's counts,
 * and a wait that succeeds resets them.
 */
#include "bot/shared_params.h"

#include <algorithm>

#include "engine/base/format.h"
#include "save/game_state.h"
#include "values/time_delta.h"

namespace Corvane {

using engine::Format;

std::string SessionsSchedule::ToString() const {
  return Format("Sessions per day: {0}\nWinsPerSession: {1}\nHoursBetweenSessions: {2}\nSleep hours: {3}",
                SessionsPerDay, WinsPerSession, HoursBetweenSessions, SleepHours);
}

SharedParams::SharedParams(BotEventHandler& journal) : Journal(journal), startDate(engine::LocalNow()) {}

void SharedParams::AddWin() {
  CountLevel();
  LoseStreak = 0;
  ++WinCount, ++WinStreak, ++SessionWins;
}

void SharedParams::AddLose() {
  CountLevel();
  WinStreak = 0;
  ++LoseCount, ++LoseStreak, ++SessionLosses;
}

bool SharedParams::WaitTime(int hours) {
  GameState* game = GameState::Instance();
  if (!game) return false;
  hours = std::min(hours, 365 * 24);  // Testers may write anything.
  // The row is written while the counts still belong to the session that ends; WaitNextSession
  // resets them only afterwards.
  Journal.Create("WaitNextSession")
      .SetParameter(CustomParameter::Details,
                    Format("WaitHours: {0}\nSessionNum: {1}\nSession wins: {2}\nSessionLosses: {3}", hours, SessionNum,
                           SessionWins, SessionLosses))
      .Send();
  game->PlusTime(float(hours));
  skippedTime += std::chrono::hours(hours);
  return true;
}

bool SharedParams::WaitNextSession() {
  const SessionsSchedule& schedule = Config.SessionsSchedule;
  // SessionNum counts from 0. With three sessions a day, 0 and 1 are followed by the short wait,
  // while at 2 the check is 3 >= 3, so the bot sleeps and starts again at 0.
  const bool isDayOver = SessionNum + 1 >= schedule.SessionsPerDay;
  if (!WaitTime(isDayOver ? schedule.SleepHours : schedule.HoursBetweenSessions)) return false;
  SessionNum = isDayOver ? 0 : SessionNum + 1;
  SessionWins = SessionLosses = 0;
  return true;
}

// Skipped hours are added to the time that the bot really ran: 2 hours of running with 12 skipped
// are reported as 14 spent and 12 waited.
void SharedParams::HandleDestroy() {
  const auto text = [](engine::Ticks span) { return TimeDelta::FromSpan(span).Pretty(); };
  Journal.Create("BotFinishWork")
      .SetParameter(
          CustomParameter::Details,
          Format("Spent time: {0}\nWaited time: {1}\nMatchCount: {2}\nWinCount: {3}\nLoseCount: {4}\n"
                 "JournalUpgradesMode: {5}\nSession emulation: {6}",
                 text(engine::LocalNow() - startDate + skippedTime), text(skippedTime), WinCount + LoseCount, WinCount,
                 LoseCount, engine::EnumName(Config.JournalUpgradesMode), Config.SessionEmulationEnabled))
      .Send();
  Journal.Flush();
}

}  // namespace Corvane
