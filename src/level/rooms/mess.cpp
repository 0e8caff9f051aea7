/*
 * Shows one child of the object at each activation, chosen by a counter that all instances share.
 */
#include "level/rooms/mess.h"

#include "engine/scene/scene_object.h"

namespace Corvane {

static bool IsSeen(size_t kind) {
  return engine::AtWork<Mess>::First([kind](const Mess& one) {
    const auto kinds = one.Object().Children();
    return kind < kinds.size() && kinds[kind]->ActiveSelf();
  });
}

void Mess::OnActivate() {
  // All suites take turns, and none looks like another one.
  static size_t turn = 0;
  const auto kinds = Object().Children();
  for (const auto& kind : kinds) kind->SetActive(false);
  // Each kind is tried once at most, then one is repeated. Without children, tries is 0 and
  // nothing is divided by zero.
  for (size_t tries = kinds.size(); tries > 0 && IsSeen(++turn % kinds.size()); --tries) continue;
  if (!kinds.empty()) kinds[turn % kinds.size()]->SetActive(true);
  engine::AtWork<Mess>::Add(*this);
}

}  // namespace Corvane
