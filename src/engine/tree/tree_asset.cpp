/*
 * Reads the variables and tasks of a behaviour from content, and sets up the variables for each
 * table that follows it. Declarations are checked as they are read; DeclareIn later hands out
 * copies, or the shared global ones.
 */
#include "engine/tree/tree_asset.h"

namespace engine {

void TreeAsset::Describe(Type<TreeAsset>& type) {
  type.Field("variable", &TreeAsset::declarations).Field("", &TreeAsset::tasks);
}

void Content<TreeAsset::Declarations>::Element(TreeAsset::Declarations& all, const ContentPlace& place) {
  TreeAsset::Declaration declaration;
  std::string_view type = place.node.attribute("type").value();
  // Made before the attributes are gone through, because the type decides how value is read,
  // wherever it stands among them.
  declaration.variable = Variable::OfType(type);
  if (!declaration.variable) return place.Error("there is no type of variable \"{}\"", type);
  for (pugi::xml_attribute attribute : place.node.attributes()) {
    std::string_view name = attribute.name();
    if (name == "name")
      declaration.variable->name = attribute.value();
    else if (name == "value")
      declaration.variable->Read(attribute.value(), place);
    else if (name == "global")
      ReadValue(declaration.global, attribute.value(), place);
    else if (name != "type")
      place.Error("a variable has no attribute \"{}\"; it has: name, type, value, global", name);
  }
  if (declaration.variable->Name().empty()) return place.Error("a variable needs a name");
  const auto known = std::ranges::find(all, declaration.variable->Name(),
                                       [](const TreeAsset::Declaration& one) { return one.variable->Name(); });
  if (known == all.end())
    all.push_back(std::move(declaration));
  else if (place.node.parent().attribute("template"))
    *known = std::move(declaration);
  else
    place.Error("the tree has two variables \"{}\"", declaration.variable->Name());
}

void TreeAsset::DeclareIn(VariableTable& variables) const {
  for (const Declaration& declaration : declarations) {
    // Copied, so that what a tree writes does not alter the first value kept in the asset.
    std::shared_ptr<Variable> variable = declaration.variable->Copy();
    if (declaration.global) {
      VariableTable& globals = GlobalVariables::Get().variables;
      auto known = globals.Find(variable->Name());
      // The first declaration to arrive gives a global variable its value; later ones join it, and
      // their own first value is dropped.
      if (known)
        variable = known;
      else
        globals.Share(variable);
    }
    variables.Share(std::move(variable));
  }
}

}  // namespace engine
