/*
 * Puts children in the order of their configured numbers. Each child looks up its number and the
 * orderer on its parent when created, joins the orderer's list on activation and leaves it on
 * deactivation.
 */
#include "windows/elements/sibling_order.h"

#include <algorithm>

#include "configuration/confs_controller.h"

namespace Corvane {

void SiblingOrderer::OrderSiblings() {
  std::vector<engine::Ref<ISiblingOrder>> sorted = Siblings;
  // Empty references are dropped from the copy alone; Siblings keeps them.
  std::erase_if(sorted, [](const auto& sibling) { return !sibling; });
  // The sort is stable, so children with equal numbers keep the order in which they became active.
  std::ranges::stable_sort(sorted, {}, [](const auto& sibling) { return sibling->Order(); });
  for (size_t i = 0; i < sorted.size(); ++i) sorted[i]->SiblingTransform().SetSiblingIndex(i);
}

void ConfiguredSiblingOrder::Describe(engine::Type<ConfiguredSiblingOrder>& type) {
  type.Field("configName", &ConfiguredSiblingOrder::configName);
}

int ConfiguredSiblingOrder::Order() const { return siblingOrderInfo ? siblingOrderInfo->order : 0; }

void ConfiguredSiblingOrder::OnCreate() {
  siblingOrderInfo = ConfsController::Instance()->GetSiblingOrderInfo(configName);
  if (engine::SceneObject* parent = Object().Parent()) siblingOrderer = parent->Get<SiblingOrderer>();
}

void ConfiguredSiblingOrder::OnActivate() {
  if (!siblingOrderer) return;
  siblingOrderer->Siblings.push_back(this);
  // A child without an entry joins the list but starts no sorting; it counts as 0 when another
  // child does.
  if (siblingOrderInfo) siblingOrderer->OrderSiblings();
}

void ConfiguredSiblingOrder::OnDeactivate() {
  if (siblingOrderer) std::erase(siblingOrderer->Siblings, engine::Ref<ISiblingOrder>(this));
}

}  // namespace Corvane
