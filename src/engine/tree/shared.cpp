/*
 * Resolves a task's field to a variable: its own one if it has any, else the one of that name in
 * the table that `Settle` bound it to when the task was copied.
 */
#include "engine/tree/shared.h"

#include "engine/base/log.h"
#include "engine/tree/behavior_tree.h"

namespace engine {

Variable* SharedField::Find() const {
  if (own) return own.get();
  if (!variables) return nullptr;
  // The lookup by name is repeated only when the table's version changes; a name that is not found
  // is remembered as null in the same way.
  if (foundIn != variables->Version()) {
    found = variables->Find(text).get();
    foundIn = variables->Version();
  }
  return found;
}

std::shared_ptr<Variable> SharedField::Source() const {
  if (own) return own;
  return variables ? variables->Find(text) : nullptr;
}

void SharedField::Settle(const Copier& copier) {
  // Each copied task gets a value of its own, so that writing to one leaves the others alone.
  if (own) own = own->Copy();
  if (!copier.tree || text.empty()) return;
  if (!isPath) {
    variables = copier.tree->SharedVariables();
    foundIn = 0;
    return;
  }
  SceneObject& object = copier.tree->Object();
  SceneObject* there = FindReferred(&object, text);
  if (!there) Log::Error("{}: a task of {} finds nothing at \"{}\"", object.Path(), copier.tree->TreePath(), text);
  own = std::make_shared<VariableOf<Ref<SceneObject>>>(there);
  // Without the path the field counts as a plain value, which refers to nothing if no object was
  // found.
  text.clear();
}

void SharedField::CheckDeclared(std::string_view name, const ContentPlace& place, const char* expected,
                                bool (*fits)(const Variable&)) {
  auto declared = Variable::Declared(name, place);
  if (declared && fits(*declared)) return;
  if (declared) return place.Error("expected {}, found the variable \"{}\" of another type", expected, name);
  std::string names;
  for (pugi::xml_node node : place.file.Root().children("variable"))
    names += (names.empty() ? "" : ", ") + std::string(node.attribute("name").value());
  place.Error("the tree has no variable \"{}\"; it has: {}", name, names.empty() ? "none" : names);
}

}  // namespace engine
