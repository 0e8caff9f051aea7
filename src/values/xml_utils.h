#pragma once

#include <functional>
#include <memory>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ordered_map.h"
#include "values/value_text.h"

namespace Corvane {

/// How controllers and configuration read and write their XML. Records load themselves with `Load(node)`, which
/// returns the loaded record, and save themselves with `Save(element)` into a fresh element that their owner made.
/// What is missing or unreadable never stops a load: it yields the default. A part of a part is reached by
/// `node.child("levels")`, which may be missing too.
namespace XmlUtils {

inline bool HasAttrValue(pugi::xml_node node, const char* name) { return !node.attribute(name).empty(); }

/// Without such an attribute, or when its text cannot be read, `result` becomes an empty value.
template <class T>
bool TryGetAttrValue(pugi::xml_node node, const char* name, T& result) {
  pugi::xml_attribute attribute = node.attribute(name);
  if (attribute && TextToValue(attribute.value(), result)) return true;
  result = T();
  return false;
}
/// Dates that cannot be read become the earliest one.
bool TryGetAttrValue(pugi::xml_node node, const char* name, engine::UtcTime& result);
bool TryGetAttrValue(pugi::xml_node node, const char* name, engine::LocalTime& result);

template <class T>
T GetAttrValue(pugi::xml_node node, const char* name, T def) {
  T result{};
  return TryGetAttrValue(node, name, result) ? result : def;
}
inline std::string GetAttrValue(pugi::xml_node node, const char* name, const char* def) {
  return GetAttrValue(node, name, std::string(def));
}

/// Replaces an attribute of that name.
void AddAttrText(pugi::xml_node element, const char* name, const std::string& text);
template <class T>
void AddAttrValue(pugi::xml_node element, const char* name, const T& value) {
  AddAttrText(element, name, ValueToText(value));
}

/// Rewrites an attribute that is there and can be read; never makes one.
template <class T, class F>
bool TryChangeAttr(pugi::xml_node node, const char* name, F mapFunc) {
  T value{};
  if (!TryGetAttrValue(node, name, value)) return false;
  node.attribute(name).set_value(ValueToText(T(mapFunc(value))).c_str());
  return true;
}

/// Throws when the attribute is missing or empty.
std::string GetNotEmptyStringAttr(pugi::xml_node node, const char* name);

/// From the whole numbers "x" and "y".
inline engine::Vec2 CreateVectorFromNode(pugi::xml_node node) {
  return {float(GetAttrValue(node, "x", 0)), float(GetAttrValue(node, "y", 0))};
}

/// Appends a child that holds a text, a number or what the object saves.
pugi::xml_node SaveToNewChild(pugi::xml_node parent, const char* name, std::string_view text = {});
pugi::xml_node SaveToNewChild(pugi::xml_node parent, const char* name, int value);
template <class T>
  requires requires(const T& object, pugi::xml_node element) { object.Save(element); }
pugi::xml_node SaveToNewChild(pugi::xml_node parent, const char* name, const T& object) {
  pugi::xml_node child = parent.append_child(name);
  object.Save(child);
  return child;
}

/// The text of the last child of that name; of the last one that is a whole number, where a number is asked for.
int GetDirectNode(pugi::xml_node node, const char* name, int def);
std::string GetDirectNode(pugi::xml_node node, const char* name, const char* def);

/// Lists and dictionaries hold records by value or through a smart pointer.
template <class T>
decltype(auto) Record(T& item) {
  if constexpr (requires { *item; })
    return *item;
  else
    return (item);
}
template <class T>
bool IsNone(const T& item) {
  if constexpr (requires { *item; })
    return !item;
  else
    return false;
}

/// One record for each child of that name. `factory` gets the number of records so far; what it yields empty is
/// skipped.
template <class F>
  requires std::is_invocable_v<F, int>
auto LoadNodeList(pugi::xml_node node, const char* name, F factory) {
  std::vector<std::invoke_result_t<F, int>> list;
  for (pugi::xml_node child : node.children(name)) {
    auto item = factory(int(list.size()));
    if (IsNone(item)) continue;
    Record(item).Load(child);
    list.push_back(std::move(item));
  }
  return list;
}
template <class T>
std::vector<T> LoadNodeList(pugi::xml_node node, const char* name) {
  return LoadNodeList(node, name, [](int) { return T(); });
}

std::vector<int> LoadNodeList(pugi::xml_node node, const char* name, const char* attrName, int attrDef);
/// Children without such a text are reported and skipped.
std::vector<std::string> LoadNodeTexts(pugi::xml_node node, const char* name, const char* attrName);

/// What `factory` makes of each child of that name, unless it is empty.
template <class F>
  requires std::is_invocable_v<F, pugi::xml_node>
auto LoadNodeRawList(pugi::xml_node node, const char* name, F factory) {
  std::vector<std::invoke_result_t<F, pugi::xml_node>> list;
  for (pugi::xml_node child : node.children(name))
    if (auto item = factory(child); !IsNone(item)) list.push_back(std::move(item));
  return list;
}

template <class T>
void SaveNodeList(pugi::xml_node element, const char* name, const std::vector<T>& list) {
  for (const T& item : list) Record(item).Save(element.append_child(name));
}
template <class T>
void SaveNodeList(pugi::xml_node element, const char* name, const char* attrName, const std::vector<T>& list) {
  for (const T& item : list) AddAttrValue(element.append_child(name), attrName, item);
}

/// The attribute "name" under which a child is filed; a child without one is reported, and false.
bool TryGetKey(pugi::xml_node child, std::string& key);

/// One entry for each child of that name, filed under its attribute "name"; the last one of a name counts.
/// `factory` gets the name, and the number of children so far if it takes one.
template <class F>
  requires std::is_invocable_v<F, const std::string&> || std::is_invocable_v<F, const std::string&, int>
auto LoadNodeDict(pugi::xml_node node, const char* name, F factory) {
  auto make = [&](const std::string& key, [[maybe_unused]] int number) {
    if constexpr (std::is_invocable_v<F, const std::string&>)
      return factory(key);
    else
      return factory(key, number);
  };
  engine::OrderedMap<std::string, decltype(make("", 0))> dictionary;
  std::string key;
  int number = 0;
  for (pugi::xml_node child : node.children(name)) {
    if (!TryGetKey(child, key)) continue;
    auto value = make(key, number++);
    if (IsNone(value)) continue;
    Record(value).Load(child);
    dictionary[key] = std::move(value);
  }
  return dictionary;
}
/// The same for plain values, in the attribute "value".
template <class T>
  requires std::is_arithmetic_v<T>
engine::OrderedMap<std::string, T> LoadNodeDict(pugi::xml_node node, const char* name, T def) {
  engine::OrderedMap<std::string, T> dictionary;
  std::string key;
  for (pugi::xml_node child : node.children(name))
    if (TryGetKey(child, key)) dictionary[key] = GetAttrValue(child, "value", def);
  return dictionary;
}

template <class T>
void SaveNodeDict(pugi::xml_node element, const char* name, const engine::OrderedMap<std::string, T>& dictionary) {
  for (const auto& [key, value] : dictionary) {
    pugi::xml_node child = element.append_child(name);
    AddAttrValue(child, "name", key);
    if constexpr (std::is_arithmetic_v<T>)
      AddAttrValue(child, "value", value);
    else
      Record(value).Save(child);
  }
}

/// What `init` loads from the node, or `init` itself when there is no such node.
template <class T>
T LoadFromNode(pugi::xml_node node, T init) {
  if (node && !IsNone(init)) Record(init).Load(node);
  return init;
}
template <class T>
T LoadFromXPath(pugi::xml_node parent, const char* name, T init) {
  return LoadFromNode(parent.child(name), std::move(init));
}
/// Looks into every child named `parentName`; the last one that holds such a node counts.
template <class T>
T LoadFromXPath(pugi::xml_node parent, const char* parentName, const char* name, T init) {
  pugi::xml_node found;
  for (pugi::xml_node child : parent.children(parentName))
    if (pugi::xml_node one = child.child(name)) found = one;
  return LoadFromNode(found, std::move(init));
}
template <class T>
T LoadFromXPathStrict(pugi::xml_node parent, const char* xpath, T init) {
  return LoadFromNode(parent.select_node(xpath).node(), std::move(init));
}

}  // namespace XmlUtils
}  // namespace Corvane
