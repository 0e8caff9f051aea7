/*
 * Carries a save element through unread: Load copies the whole node, and Save adds its attributes
 * and children to the given element.
 */
#include "save/keeper.h"

namespace Corvane {

void KeptElement::Load(pugi::xml_node node) {
  document.reset();
  document.append_copy(node);
}

void KeptElement::Save(pugi::xml_node element) const {
  pugi::xml_node kept = document.document_element();
  for (pugi::xml_attribute attribute : kept.attributes()) element.append_copy(attribute);
  for (pugi::xml_node child : kept.children()) element.append_copy(child);
}

}  // namespace Corvane
