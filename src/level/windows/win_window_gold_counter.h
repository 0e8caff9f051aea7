#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/time/tween.h"
#include "engine/ui/text.h"

namespace engine {
class AudioClip;
}

namespace Corvane {

/// Counts coins up to what has been earned, and plays up a scale meanwhile.
class WinWindowGoldCounter : public engine::Component {
 public:
  static void Describe(engine::Type<WinWindowGoldCounter>& type);

  /// Makes room for the sum, so that nothing beside the number moves while it grows.
  void Init(int sum);
  void SetCurrentValue(int value);
  /// Counts so much further within the time, once it is played. The next one begins where this one ends.
  engine::Sequence GetSpinSequence(int value, float seconds);

 private:
  void Count(float value);
  void Show(int value);

  engine::Ref<engine::Text> room, number;
  std::vector<engine::AudioClip*> scale;
  int sum = 0;
  int currentValue = 0;  ///< Once everything that was asked for has been played.
  size_t notesPlayed = 0;
};

}  // namespace Corvane
