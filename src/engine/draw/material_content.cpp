/*
 * Reads a material from the bare name of an effect, or from an element whose other attributes set
 * its values. The element form begins with the text form, so the effect is known before names are
 * checked against it. The shared forms read into a fresh material and leave the one held before
 * unchanged for its other owners.
 */
#include "engine/draw/material_content.h"

#include "engine/draw/sprites.h"

namespace engine {

bool Content<Material>::Text(Material& value, std::string_view text, const ContentPlace&) {
  const Effect* effect = Effect::Find(text);
  if (effect) value = Material(*effect);
  return effect != nullptr;
}

void Content<Material>::Element(Material& value, const ContentPlace& place) {
  std::string_view name = place.node.attribute("effect").value();
  if (!Text(value, name, place)) return place.Error("expected {}, found \"{}\"", expected, name);
  for (pugi::xml_attribute attribute : place.node.attributes()) {
    std::string_view key = attribute.name(), text = attribute.value();
    if (key == "effect") continue;
    if (key == "second") {
      value.second = Sprites::Get().Find(text);
      if (!value.second) place.Error("there is no sprite \"{}\"", text);
      continue;
    }
    Color color;
    // Missing numbers become 0, so "0.3" reads as 0.3, 0, 0, 0.
    std::vector<float> numbers = Numbers(text);
    if (text.starts_with('#'))
      ReadValue(color, text, place);
    else if (!numbers.empty() && numbers.size() <= 4)
      std::ranges::copy((numbers.resize(4), numbers), &color.r);
    else
      place.Error("expected a colour or up to four numbers, found \"{}\"", text);
    // Set would ignore an unknown name silently, so it is reported here.
    if (value.Effect().IndexOf(key) < 0)
      place.Error("the effect \"{}\" has no value \"{}\"", name, key);
    else
      value.Set(key, color);
  }
}

bool Content<std::shared_ptr<Material>>::Text(std::shared_ptr<Material>& value, std::string_view text,
                                              const ContentPlace& place) {
  // Empty text is understood too: it means no material.
  if (text.empty()) return value = nullptr, true;
  auto read = std::make_shared<Material>();
  if (!Content<Material>::Text(*read, text, place)) return false;
  value = std::move(read);
  return true;
}

void Content<std::shared_ptr<Material>>::Element(std::shared_ptr<Material>& value, const ContentPlace& place) {
  value = std::make_shared<Material>();
  Content<Material>::Element(*value, place);
}

}  // namespace engine
