#include "level/windows/win_window_gold_counter.h"

#include "engine/scene/rectangle.h"
#include "engine/time/clock.h"
#include "engine/time/moves.h"
#include "engine/ui/grid_layout.h"
#include "sound/sound_manager.h"

namespace Corvane {

void WinWindowGoldCounter::Describe(engine::Type<WinWindowGoldCounter>& type) {
  type.Field("slots", &WinWindowGoldCounter::slots).Field("particles", &WinWindowGoldCounter::particles);
}

void WinWindowGoldCounter::Init(int sum) {
  for (size_t i = 0; i < slots.size(); ++i, sum /= 10) {
    slots[i]->Parent()->SetActive(sum > 0);
    if (i < particles.size()) particles[i]->Object().SetActive(sum > 0);
  }
}

void WinWindowGoldCounter::SetCurrentValue(int value) {
  currentValue = heardValue = value;
  StopParticles();
  Turn(float(value));
}

engine::Sequence WinWindowGoldCounter::GetSpinSequence(int value, float seconds) {
  const auto from = float(currentValue);
  currentValue += value;
  engine::Sequence spin;
  spin.AppendCallback(this, &WinWindowGoldCounter::PlayParticles);
  if (value > 0)
    spin.Append(engine::Sweep(*this, from, float(currentValue), &WinWindowGoldCounter::Turn, seconds)
                    .Ease(engine::Easing::Linear));
  spin.AppendCallback(this, &WinWindowGoldCounter::StopParticles);
  return spin;
}

void WinWindowGoldCounter::Turn(float value) {
  const int whole = int(value);
  int place = 1;
  for (const auto& slot : slots) {
    const bool moves = (whole + 1) % place == 0;
    const float digit = float(whole / place % 10) + (moves ? value - float(whole) : 0);
    const float cell = Needed(slot->Get<engine::GridLayout>()).CellSize().y;
    engine::Rectangle& reel = *slot->InterfaceRectangle();
    reel.SetAnchoredPosition({reel.AnchoredPosition().x, digit * cell});
    place *= 10;
  }
  constexpr double silence = 0.06;
  const double now = engine::Clock::Get().RealTime();
  if (whole <= heardValue || now < silentUntil) return;
  heardValue = whole;
  silentUntil = now + silence;
  Sound::Play(AudioEvent::WinStarCounter);
}

void WinWindowGoldCounter::PlayParticles() {
  for (const auto& effect : particles) effect->Play();
}
void WinWindowGoldCounter::StopParticles() {
  for (const auto& effect : particles) effect->Stop();
}

}  // namespace Corvane
