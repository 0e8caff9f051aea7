/*
 * Combines the groups along a chain of parents: `Allows` climbs from an object to find one that
 * forbids use, while `Shape` folds each group into the appearance handed down.
 */
#include "engine/ui/canvas_group.h"

namespace engine {

void CanvasGroup::Describe(Type<CanvasGroup>& type) {
  type.Field("alpha", &CanvasGroup::alpha)
      .Field("interactable", &CanvasGroup::interactable)
      .Field("blocksTouches", &CanvasGroup::blocksTouches)
      .Field("ignoreParentGroups", &CanvasGroup::ignoreParentGroups);
}

bool CanvasGroup::Allows(const SceneObject& object) {
  for (const SceneObject* one = &object; one; one = one->Parent()) {
    const CanvasGroup* group = one->Get<CanvasGroup>();
    if (!group || !group->Enabled()) continue;
    if (!group->interactable) return false;
    if (group->ignoreParentGroups) break;
  }
  return true;
}

void CanvasGroup::Shape(Appearance& appearance) const {
  if (ignoreParentGroups) {
    // Drops what the groups above made: 0.5 from them and 0.8 here give 0.8, not 0.4.
    appearance.alpha = 1;
    appearance.takesTouches = true;
  }
  appearance.alpha *= alpha;
  appearance.takesTouches = appearance.takesTouches && blocksTouches;
}

}  // namespace engine
