/*
 * Makes variables from type names, reads values from text, and keeps the variables of a tree in a
 * table by name. The table holds shared pointers, so one variable can stand in several tables at
 * once. Share is the one way into it, which keeps a name from standing there twice.
 */
#include "engine/tree/variable.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/describe/assets.h"

namespace engine {

std::shared_ptr<Variable> Variable::OfType(std::string_view type) {
  const auto* named = Types::Get().Find(type);
  if (!named) return nullptr;
  // One name may stand for several types, so each is made in turn until one proves to be a
  // Variable; the rest are destroyed again.
  for (const TypeInfo* info : *named) {
    std::unique_ptr<Described> made(info->make ? info->make() : nullptr);
    if (auto* variable = dynamic_cast<Variable*>(made.get())) {
      made.release();
      return std::shared_ptr<Variable>(variable);
    }
  }
  return nullptr;
}

std::shared_ptr<Variable> Variable::Declared(std::string_view name, const ContentPlace& place) {
  if (name == "self") return std::make_shared<VariableOf<Ref<SceneObject>>>();
  // Looks only at direct children of the root. The result has name and type but not the declared
  // value, and an unknown type gives null.
  for (pugi::xml_node node : place.file.Root().children("variable")) {
    if (node.attribute("name").value() != name) continue;
    auto variable = OfType(node.attribute("type").value());
    if (variable) variable->name = name;
    return variable;
  }
  return nullptr;
}

bool Content<Value>::Text(Value& value, std::string_view text, const ContentPlace& place) {
  std::string_view variable = place.node.attribute("variable").value();
  if (variable.starts_with('$')) {
    // A variable that holds a Value itself has no narrower type to read by, so the guess below
    // serves.
    if (auto declared = Variable::Declared(variable.substr(1), place); declared && declared->Type() != typeid(Value)) {
      declared->Read(text, place);
      value = declared->Get();
      return true;
    }
  }
  int whole = 0;
  float number = 0;
  if (text == "true" || text == "false")
    value = text == "true";
  else if (Content<int>::Text(whole, text, place))
    value = whole;
  else if (Content<float>::Text(number, text, place))
    value = number;
  else
    value = std::string(text);
  return true;
}

std::shared_ptr<Variable> VariableTable::Find(std::string_view name) const {
  for (const auto& variable : all)
    if (variable->Name() == name) return variable;
  return nullptr;
}

bool VariableTable::Update(std::string_view name, const Value& value) {
  auto found = Find(name);
  if (found && !found->Set(value))
    Log::Error("the variable {} is \"{}\" and cannot become \"{}\"", name, found->Get().Text(), value.Text());
  // True even when the value was refused, so that Set does not replace the variable by one of
  // another type.
  return found != nullptr;
}

Variable* VariableTable::Add(std::string_view name, std::shared_ptr<Variable> variable) {
  // Named first, because Share finds the place by name.
  variable->name = name;
  Share(variable);
  return variable.get();
}

void VariableTable::Share(std::shared_ptr<Variable> variable) {
  // Raised for a new or replaced variable, not for a mere change of value.
  ++version;
  for (auto& known : all)
    if (known->Name() == variable->Name()) return void(known = std::move(variable));
  all.push_back(std::move(variable));
}

void VariableTable::ShareAllOf(const VariableTable& other) {
  if (&other == this) return;
  for (const auto& variable : other.all) Share(variable);
}

}  // namespace engine
