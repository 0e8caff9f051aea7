/*
 * Builds object trees from XML and hands out copies of them. ReadObject starts from a copy of
 * another template or from an empty object, then ReadInto lays the element over it: first the
 * attributes in a fixed order, then the child elements in the order of the file. Child objects go
 * back through ReadObject, or through ReadInto where they change a child that came with the
 * template; other elements go to ReadComponent. The flag `changes` travels along and decides
 * whether existing parts are looked up before new ones are made. Mistakes in the content are
 * reported through the ContentPlace, and reading goes on.
 */
#include "engine/scene/template.h"

#include <algorithm>

#include "engine/base/read_text.h"
#include "engine/describe/bound_field.h"
#include "engine/scene/rectangle.h"
#include "engine/scene/scenes.h"

namespace engine {

namespace {

/// Where the first word of a `rect` attribute anchors the rectangle.
struct Anchor {
  const char* name;
  // Fractions of the parent's width and height, with y growing upwards, so that "top" has y 1.
  // Where `min` and `max` differ, the rectangle stretches with its parent along that side.
  Vec2 min, max;
};

constexpr Anchor anchors[] = {
    {"center", {0.5f, 0.5f}, {0.5f, 0.5f}}, {"left", {0, 0.5f}, {0, 0.5f}},
    {"right", {1, 0.5f}, {1, 0.5f}},        {"top", {0.5f, 1}, {0.5f, 1}},
    {"bottom", {0.5f, 0}, {0.5f, 0}},       {"top-left", {0, 1}, {0, 1}},
    {"top-right", {1, 1}, {1, 1}},          {"bottom-left", {0, 0}, {0, 0}},
    {"bottom-right", {1, 0}, {1, 0}},       {"wide-top", {0, 1}, {1, 1}},
    {"wide-center", {0, 0.5f}, {1, 0.5f}},  {"wide-bottom", {0, 0}, {1, 0}},
    {"tall-left", {0, 0}, {0, 1}},          {"tall-center", {0.5f, 0}, {0.5f, 1}},
    {"tall-right", {1, 0}, {1, 1}},         {"fill", {0, 0}, {1, 1}},
};

constexpr const char* rectHelp =
    "expected an anchor (center, top-left, wide-top, tall-left …) with x, y, width and height, or \"fill\" with the "
    "margins left, bottom, right and top, found \"{}\"";

/// "center 0 -280 440 120": the pivot lies where the anchor does. Along a wide or tall side the size is what the
/// rectangle is longer than its parent's.
void ReadRect(SceneObject& object, std::string_view text, const ContentPlace& place) {
  // Without a space `find` gives `npos`; cut down to the size, it makes the whole text the word
  // and leaves the rest empty.
  size_t space = std::min(text.find(' '), text.size());
  std::string_view word = text.substr(0, space);
  std::string_view rest = text.substr(space);
  std::vector<float> numbers = Numbers(rest);
  for (const Anchor& anchor : anchors) {
    if (word != anchor.name) continue;
    bool fill = word == "fill";
    // "fill" alone means no margins. Asking for words as well keeps text that yields no numbers
    // from passing as that.
    if (numbers.empty() && fill && Words(rest).empty()) numbers = {0, 0, 0, 0};
    // A known anchor with the wrong count of numbers leaves the loop for the same error as an
    // unknown anchor, before the object is touched.
    if (numbers.size() != 4) break;
    Rectangle& rectangle = object.GetOrAdd<Rectangle>();
    rectangle.SetAnchors(anchor.min, anchor.max);
    // "wide-top" goes from (0, 1) to (1, 1), which puts the pivot at (0.5, 1).
    rectangle.SetPivot((anchor.min + anchor.max) / 2);
    if (fill) {
      // "fill 10 20 30 40" makes the rectangle 40 narrower and 60 lower than its parent and moves
      // its centre by (-10, -10), which leaves 10 at the left and 30 at the right.
      rectangle.SetSizeDelta({-numbers[0] - numbers[2], -numbers[1] - numbers[3]});
      rectangle.SetAnchoredPosition({(numbers[0] - numbers[2]) / 2, (numbers[1] - numbers[3]) / 2});
    } else {
      rectangle.SetSizeDelta({numbers[2], numbers[3]});
      rectangle.SetAnchoredPosition({numbers[0], numbers[1]});
    }
    return;
  }
  place.Error(rectHelp, text);
}

void ReadPivot(SceneObject& object, std::string_view text, const ContentPlace& place) {
  Vec2 pivot;
  ReadValue(pivot, text, place);
  object.GetOrAdd<Rectangle>().SetPivot(pivot);
}

void ReadPosition(SceneObject& object, std::string_view text, const ContentPlace& place) {
  Vec3 position;
  ReadValue(position, text, place);
  object.SetLocalPosition(position);
}

void ReadLayer(SceneObject& object, std::string_view text, const ContentPlace& place) {
  int layer = -1;
  if (ReadNumber(text, layer) && layer >= 0 && layer < 32)
    object.layer = layer;
  else
    place.Error("expected a layer from 0 to 31, found \"{}\"", text);
}

}  // namespace

Template::Template() = default;
Template::~Template() = default;

Template::Template(const SceneObject& source) {
  SceneObject::Twins twins;
  root = source.CopyApart(twins);
}

void Template::Read(const ContentPlace& place) { root = ReadObject(place); }

std::unique_ptr<SceneObject> Template::ReadObject(const ContentPlace& place) {
  std::unique_ptr<SceneObject> object;
  if (pugi::xml_attribute path = place.node.attribute("template")) {
    Template* source = nullptr;
    ReadValue(source, path.value(), {place.file, place.node, place.object, "template"});
    if (source && source->root) {
      SceneObject::Twins twins;
      object = source->root->CopyApart(twins);
    }
  }
  // If the template cannot be had, an empty object takes its place, so that the rest of the
  // element is still read.
  if (!object) object = SceneObject::New({});
  ReadInto(*object, place, bool(place.node.attribute("template")));
  return object;
}

void Template::ReadInto(SceneObject& object, const ContentPlace& outer, bool changes) {
  ContentPlace place{outer.file, outer.node, &object};
  // Read in this order, whatever that in the file: a rectangle brings a pivot of its own.
  static constexpr struct {
    const char* name;
    void (*read)(SceneObject& object, std::string_view text, const ContentPlace& place);
  } attributes[] = {
      {"template", [](auto&, auto, auto&) {}},
      {"name", [](auto& one, auto text, auto&) { one.SetName(std::string(text.substr(text.rfind('/') + 1))); }},
      {"active", [](auto& one, auto text, auto& at) { ReadValue(one.activeSelf, text, at); }},
      {"tag", [](auto& one, auto text, auto&) { one.tag = text; }},
      {"layer", ReadLayer},
      {"position", ReadPosition},
      {"rotation", [](auto& one, auto text, auto& at) { ReadValue(one.localRotation, text, at); }},
      {"scale", [](auto& one, auto text, auto& at) { ReadScale(one.localScale, text, at); }},
      {"rect", ReadRect},
      {"pivot", ReadPivot},
  };
  std::string names;
  // "template" reads nothing here, as ReadObject deals with it; it is in the table so that the
  // check below knows it. The loop also gathers the names for that check's message.
  for (const auto& [name, read] : attributes) {
    names += (names.empty() ? "" : ", ") + std::string(name);
    place.attribute = name;
    if (pugi::xml_attribute written = place.node.attribute(name)) read(object, written.value(), place);
  }
  for (pugi::xml_attribute written : place.node.attributes()) {
    const std::string_view name = written.name();
    if (std::ranges::any_of(attributes, [&](const auto& known) { return known.name == name; })) continue;
    place.attribute = written.name();
    place.Error("an object has no attribute \"{}\"; it has: {}", name, names);
  }
  for (pugi::xml_node node : place.node.children()) {
    // Text and comments between the elements are passed over.
    if (node.type() != pugi::node_element) continue;
    ContentPlace at = place.At(node);
    if (std::string_view(node.name()) == "object") {
      // In an object made from a template, a name or path that is there already changes that child.
      SceneObject* known = changes ? object.Find(node.attribute("name").value()) : nullptr;
      // A match with the object itself does not count, or the element would be read into its own
      // parent. For "Panel/Title" the child found keeps the name "Title", since reading a name
      // drops everything up to the last slash.
      if (known && known != &object) {
        ReadInto(*known, at, true);
        continue;
      }
      // A path can only point to something that is there, so no child is made for one that leads
      // nowhere.
      if (std::string_view path = node.attribute("name").value(); path.find('/') != path.npos) {
        at.Error("there is no \"{}\" to change", path);
        continue;
      }
      std::unique_ptr<SceneObject> child = ReadObject(at);
      child->parent = &object;
      object.children.push_back(std::move(child));
      continue;
    }
    ReadComponent(object, at, changes);
  }
}

/// The component of a changed object that an element means. Those of one class are told apart by their names, or else
/// stand in the same order as the elements. Null when it is to be a new one.
static Component* FindChanged(SceneObject& object, const ContentPlace& place) {
  const std::string_view type = place.node.name(), name = place.node.attribute("name").value();
  int before = 0;
  // Counts the earlier sibling elements of the same class. `type` views a whole C string of the
  // node, so its `data()` ends in a null.
  for (pugi::xml_node one = place.node.previous_sibling(type.data()); one; one = one.previous_sibling(type.data()))
    ++before;
  for (const auto& known : object.Components()) {
    if (known->Description().name != type) continue;
    const BoundField ownName = name.empty() ? BoundField() : BoundField(*known, "name");
    // For the second of two unnamed elements of a class `before` is 1: the first component of that
    // class lowers it to 0 and the second is taken. If the object has too few of them, the result
    // is null and a new one is added.
    if (ownName ? ownName.Get().Text() == name : before-- == 0) return known.get();
  }
  return nullptr;
}

void Template::ReadComponent(SceneObject& object, const ContentPlace& place, bool changes) {
  // A Rectangle is looked up even in a new object, because the attributes "rect" and "pivot" may
  // have added one already.
  Component* component =
      changes || place.node.name() == std::string_view("Rectangle") ? FindChanged(object, place) : nullptr;
  if (!component) {
    std::unique_ptr<Component> made = ChooseNamed<Component>(place);
    if (!made) return;
    // Attached before its fields are read, so that reading works on a component that already has
    // its object.
    component = &object.Attach(std::move(made));
  }
  if (pugi::xml_attribute enabled = place.node.attribute("enabled"))
    ReadValue(component->enabled, enabled.value(), place);
  ReadDescribed(*component, place, "enabled");
}

void Template::CopyChildrenTo(SceneObject& parent) const {
  SceneObject::Twins twins;
  std::unique_ptr<SceneObject> copy = root->CopyApart(twins);
  for (auto& child : copy->children) parent.Adopt(std::move(child));
  // Adopting has moved the children out and left null pointers; they are cleared before the copy
  // is destroyed.
  copy->children.clear();
}

}  // namespace engine
