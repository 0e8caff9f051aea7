/*
 * Counts a film down in real time and chooses Watched when the time is up. Show sets the time and
 * OnFrame uses it up.
 */
#include "platform/advertisements/television.h"

#include <cmath>

#include "engine/time/clock.h"

namespace Corvane {

void Television::Describe(engine::Type<Television>& type) {
  type.Base<Panel>()
      .Field("films", &Television::films)
      .Field("countdown", &Television::countdown)
      .Field("ring", &Television::ring)
      .Field("thanks", &Television::thanks)
      .Field("length", &Television::length);
}

void Television::Show(int film) {
  left = length;
  // With 3 films, number 4 shows index 1. The list must not be empty, as the remainder would
  // divide by zero.
  films[size_t(film) % films.size()]->SetActive(true);
}

void Television::OnFrame() {
  // Also keeps Watched from being chosen again on later frames.
  if (left <= 0) return;
  left -= engine::Clock::Get().RealDelta();
  countdown->SetText(std::to_string(std::max(0, int(std::ceil(left)))));
  ring->SetFillAmount(left / length);
  if (left <= 0) Choose(Watched);
}

void Television::ShowThanks() { thanks->SetActive(true); }

}  // namespace Corvane
