#include "level/rooms/mess.h"

#include "engine/scene/scene_object.h"

namespace Corvane {

void Mess::OnActivate() {
  // All suites take turns, so that neighbours look different.
  static size_t turn = 0;
  const auto& kinds = Object().Children();
  for (const auto& kind : kinds) kind->SetActive(false);
  if (!kinds.empty()) kinds[turn++ % kinds.size()]->SetActive(true);
}

}  // namespace Corvane
