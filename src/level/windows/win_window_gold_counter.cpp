/*
 * Counts a number of coins up on screen and plays the notes of a scale on the way. Init sets the
 * sum that the notes are measured against. Each GetSpinSequence starts where the last one asked
 * for ends, so several can be made in advance and then played in that order.
 */
#include "level/windows/win_window_gold_counter.h"

#include "engine/sound/audio_clip.h"
#include "engine/sound/audio_source.h"
#include "engine/time/moves.h"

namespace Corvane {

void WinWindowGoldCounter::Describe(engine::Type<WinWindowGoldCounter>& type) {
  type.Field("room", &WinWindowGoldCounter::room)
      .Field("number", &WinWindowGoldCounter::number)
      .Field("scale", &WinWindowGoldCounter::scale);
}

void WinWindowGoldCounter::Init(int sum) {
  this->sum = sum;
  notesPlayed = 0;
  room->SetText(std::to_string(sum));
}

void WinWindowGoldCounter::SetCurrentValue(int value) {
  currentValue = value;
  Show(value);
}

void WinWindowGoldCounter::Show(int value) { number->SetText(std::to_string(value)); }

engine::Sequence WinWindowGoldCounter::GetSpinSequence(int value, float seconds) {
  const auto from = float(currentValue);
  currentValue += value;
  if (currentValue > sum) Init(currentValue);  // A film has added something.
  engine::Sequence spin;
  spin.Append(engine::Sweep(*this, from, float(currentValue), &WinWindowGoldCounter::Count, seconds)
                  .Ease(engine::Easing::Linear));
  return spin;
}

void WinWindowGoldCounter::Count(float value) {
  Show(int(value));
  if (sum <= 0) return;
  // With a sum of 100 and eight notes, 50 gives 4 and plays scale[3]. A step that jumps over
  // several notes plays just the last one reached.
  const auto reached = size_t(value / float(sum) * float(scale.size()));
  if (reached <= notesPlayed) return;
  notesPlayed = reached;
  Get<engine::AudioSource>()->PlayOneShot(scale[reached - 1]);
}

}  // namespace Corvane
