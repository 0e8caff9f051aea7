/*
 * Stores a level's region, location and level number as XML attributes, and reads them back from
 * there or from text with dashes between them.
 */
#include "core/values/level_id.h"

#include "core/xml/xml_utils.h"
#include "engine/base/log.h"
#include "engine/base/text.h"

namespace Corvane {

void LevelId::Save(pugi::xml_node element) const {
  XmlUtils::AddAttrValue(element, "region", region);
  XmlUtils::AddAttrValue(element, "location", location);
  XmlUtils::AddAttrValue(element, "level", level);
}

LevelId LevelId::Load(pugi::xml_node node) {
  // An attribute that is missing falls back to 0.
  region = XmlUtils::GetAttrValue(node, "region", 0);
  location = XmlUtils::GetAttrValue(node, "location", 0);
  level = XmlUtils::GetAttrValue(node, "level", 0);
  return *this;
}

void LevelId::LoadFromString(std::string_view text) {
  // "2-0-14" gives region 2, location 0 and level 14.
  std::vector<std::string_view> parts = engine::Split(text, '-');
  if (parts.size() != 3) engine::Log::Error("Load from string failed! Incorrect string format");
  // Fills up with empty parts so that the three reads below stay within the vector; "1-2" gets an
  // empty third one. Parts after the third are ignored.
  parts.resize(std::max<size_t>(parts.size(), 3));
  if (!PlainTextToInt(parts[0], region)) engine::Log::Error("Failed to parse region string!");
  if (!PlainTextToInt(parts[1], location)) engine::Log::Error("Failed to parse location string!");
  if (!PlainTextToInt(parts[2], level)) engine::Log::Error("Failed to parse level string");
}

}  // namespace Corvane
