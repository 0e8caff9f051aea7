#pragma once

#include <string>
#include <vector>

#include "engine/time/routine.h"
#include "tutor/talker.h"

namespace Corvane {

/// People who talk in turns through the tutor screen, until none has anything more to say. Their lines are numbered
/// terms; who lacks one of a number leaves it to the next.
class DialogueHelper {
 public:
  struct SpeakerData {
    Talker::Portrait portrait;
    Talker::Anchor anchor;
    Talker::Direction direction;
    std::string terms;  ///< What the number of the line follows.
  };

  /// The bellboy begins, the hostess answers: "WinStreak/StartDialogue/GoldenBell" leads to ".../Bellboy/0".
  static std::vector<SpeakerData> BellboyAndHostess(const std::string& terms);
  static engine::Routine DialogueIterator(std::vector<SpeakerData> speakers);
};

}  // namespace Corvane
