/*
 * Follows the game's pointers for a script until a check holds, or fails when the time is up. Each
 * round asks the check first, then the deadline, then taps at most once.
 */
#include "bot/follow_line.h"

#include <stdexcept>

#include "bot/taps/click_helper.h"
#include "bot/taps/tutor_taps.h"
#include "engine/describe/content.h"
#include "engine/program/checks.h"
#include "engine/program/script_lines.h"
#include "engine/time/clock.h"
#include "level/staff/hint_controller.h"

namespace Corvane {

static engine::Routine Follow(engine::ScriptLines::Words words) {
  constexpr float thought = 1.5f;
  const std::vector<float> seconds = engine::Numbers(words.empty() ? "" : words[0]);
  if (words.size() < 2 || seconds.size() != 1) throw std::runtime_error("expected seconds and a check");
  const std::string check = words[1];
  // The size was tested above, so skipping two words is in range.
  const engine::Checks::Words expected(words.begin() + 2, words.end());
  const double end = engine::Clock::Get().RealTime() + double(seconds[0]);
  // An empty answer means that the check holds; any other text becomes the error.
  for (std::string instead; !(instead = engine::Checks::Get().Ask(check, expected)).empty();) {
    if (engine::Clock::Get().RealTime() >= end) throw std::runtime_error(instead);
    if (TutorTaps::Pointed()) {
      // The deadline is not tested during this wait, so a last tap may come up to 1.5 seconds late
      // and still count.
      co_await engine::RealSeconds(thought);
      TutorTaps::Follow();
    } else if (HintController::IsAskingForTap()) {
      co_await engine::RealSeconds(thought);
      ClickHelper::ClickRectTransform(HintController::Finger());
    }
    co_await engine::NextFrame();
  }
}

void AddFollowLine(engine::ScriptLines& lines) { lines.Add("follow", &Follow); }

}  // namespace Corvane
