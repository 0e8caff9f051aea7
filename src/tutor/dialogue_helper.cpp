/*
 * Plays numbered lines one after the other, with the speakers taking turns in the order of the
 * list.
 */
#include "tutor/dialogue_helper.h"

#include "engine/text/localization.h"
#include "tutor/hold.h"

namespace Corvane {

std::vector<DialogueHelper::SpeakerData> DialogueHelper::BellboyAndHostess(const std::string& terms) {
  return {{Talker::Portrait::Felix, Talker::Anchor::BottomRight, Talker::Direction::Left, terms + "/Bellboy/"},
          {Talker::Portrait::Rosa, Talker::Anchor::BottomLeft, Talker::Direction::Right, terms + "/Hostess/"}};
}

// The list is taken by value, so that it outlives the caller's temporary while the routine waits.
engine::Routine DialogueHelper::DialogueIterator(std::vector<SpeakerData> speakers) {
  for (int number = 0, spoken = 1; spoken > 0; ++number) {
    spoken = 0;
    for (const SpeakerData& speaker : speakers) {
      const std::string term = speaker.terms + std::to_string(number);
      if (!engine::Localization::Get().Has(term)) continue;
      ++spoken;
      co_await Play({.term = term,
                     .portrait = speaker.portrait,
                     .anchor = speaker.anchor,
                     .direction = speaker.direction,
                     .fade = false,
                     .noFingers = true,
                     .showTapToContinue = true});
    }
  }
}

}  // namespace Corvane
