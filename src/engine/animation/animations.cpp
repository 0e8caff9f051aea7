/*
 * Animates the listed objects turn by turn on each Run. An object keeps its own index in its list,
 * or -1 while unlisted, so it can leave without a search.
 */
#include "engine/animation/animations.h"

#include "engine/base/log.h"
#include "engine/scene/component.h"

namespace engine {

void Animated::BeginToMove(Turn when) {
  if (place >= 0) return;
  turn = when;
  auto& list = Animations::Get().lists[int(turn)];
  place = int(list.size());
  list.push_back(this);
}

void Animated::CeaseToMove() {
  if (place < 0) return;
  // Only blanked, since Run may be walking this list and erasing would shift the others.
  Animations::Get().lists[int(turn)][size_t(place)] = nullptr;
  place = -1;
}

void Animations::Run() {
  for (auto& list : lists) {
    // Gaps go first, then places are renumbered: in [a, null, c], c moves from 2 to 1.
    std::erase(list, nullptr);
    for (size_t i = 0; i < list.size(); ++i) list[i]->place = int(i);
    // Those that begin meanwhile show their first moment in this very frame.
    for (size_t i = 0; i < list.size(); ++i) {
      Animated* one = list[i];
      if (!one) continue;
      Guarded([&] { one->Animate(); }, [&] { return dynamic_cast<Component&>(*one).Where(); });
    }
  }
}

}  // namespace engine
