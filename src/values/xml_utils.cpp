/*
 * Reads and writes single attributes and children of pugixml nodes, turning text into values
 * through TextToValue and back through ValueToText. The readers fall back to a default or the
 * earliest date, except GetNotEmptyStringAttr, which throws; LoadNodeTexts and TryGetKey run it
 * under engine::Guarded, so that one bad child does not end the load.
 */
#include "values/xml_utils.h"

#include <stdexcept>

#include "engine/base/log.h"

namespace Corvane::XmlUtils {

namespace {

template <class Time>
bool TryGetTime(pugi::xml_node node, const char* name, Time& result) {
  pugi::xml_attribute attribute = node.attribute(name);
  if (attribute && TextToValue(attribute.value(), result)) return true;
  // TextToValue leaves its target alone on failure, so without this a date the caller held before
  // would pass for the one read.
  result = engine::EarliestDate<Time>;
  return false;
}

}  // namespace

bool TryGetAttrValue(pugi::xml_node node, const char* name, engine::UtcTime& result) {
  return TryGetTime(node, name, result);
}
bool TryGetAttrValue(pugi::xml_node node, const char* name, engine::LocalTime& result) {
  return TryGetTime(node, name, result);
}

void AddAttrText(pugi::xml_node element, const char* name, const std::string& text) {
  // append_attribute would add a second attribute of the same name, so the old one goes first; a
  // rewritten attribute thus moves to the end.
  element.remove_attribute(name);
  element.append_attribute(name).set_value(text.c_str());
}

std::string GetNotEmptyStringAttr(pugi::xml_node node, const char* name) {
  std::string text = node.attribute(name).value();
  // A missing attribute reads as empty text in pugixml, so one test covers both cases.
  if (text.empty())
    throw std::runtime_error(std::string("XmlUtils. GetNotEmptyStringAttr. string attribute wrong(") + name + ")");
  return text;
}

pugi::xml_node SaveToNewChild(pugi::xml_node parent, const char* name, std::string_view text) {
  pugi::xml_node child = parent.append_child(name);
  // The copy supplies the closing zero that a string_view need not have.
  if (!text.empty()) child.text().set(std::string(text).c_str());
  return child;
}

pugi::xml_node SaveToNewChild(pugi::xml_node parent, const char* name, int value) {
  return SaveToNewChild(parent, name, ValueToText(value));
}

int GetDirectNode(pugi::xml_node node, const char* name, int def) {
  int result = def;
  // With def 5 and the children "7" and "x", the 7 stays and the "x" is only logged.
  for (pugi::xml_node child : node.children(name))
    if (!PlainTextToInt(child.child_value(), result))
      engine::Log::Error("\"{}\" in the element \"{}\" is no whole number", child.child_value(), name);
  return result;
}

std::string GetDirectNode(pugi::xml_node node, const char* name, const char* def) {
  std::string result = def;
  for (pugi::xml_node child : node.children(name)) result = child.child_value();
  return result;
}

std::vector<int> LoadNodeList(pugi::xml_node node, const char* name, const char* attrName, int attrDef) {
  std::vector<int> list;
  for (pugi::xml_node child : node.children(name)) list.push_back(GetAttrValue(child, attrName, attrDef));
  return list;
}

std::vector<std::string> LoadNodeTexts(pugi::xml_node node, const char* name, const char* attrName) {
  std::vector<std::string> list;
  for (pugi::xml_node child : node.children(name))
    engine::Guarded([&] { list.push_back(GetNotEmptyStringAttr(child, attrName)); }, [&] { return child.path(); });
  return list;
}

bool TryGetKey(pugi::xml_node child, std::string& key) {
  // The assignment happens after the inner call has returned, so a throw leaves key as it was.
  return engine::Guarded([&] { key = GetNotEmptyStringAttr(child, "name"); }, [&] { return child.path(); });
}

}  // namespace Corvane::XmlUtils
