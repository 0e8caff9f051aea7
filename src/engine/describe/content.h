#pragma once

#include <fmt/format.h>

#include <concepts>
#include <functional>
#include <memory>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/enum_names.h"
#include "engine/base/math.h"
#include "engine/base/ordered_map.h"
#include "engine/describe/copier.h"

namespace engine {

class Asset;
class Described;
class SceneObject;
class TypeInfo;

/// One file of content while it is being read.
class ContentFile {
 public:
  /// Reads and parses the file; what is wrong with it is logged, and `Root` is empty then.
  explicit ContentFile(std::string path);
  /// Parses a text that no file holds; `name` stands in the messages.
  ContentFile(std::string name, std::string text);

  pugi::xml_node Root() const { return document.document_element(); }
  const std::string& Path() const { return path; }
  int LineOf(pugi::xml_node node) const;
  /// Runs when the whole file has been read: references may point forward.
  void Later(std::function<void()> step) { later.push_back(std::move(step)); }
  void Finish();
  /// Logs what is wrong with it.
  void Report(const std::string& message);

  int errors = 0;

 private:
  void Parse();

  std::string path, text;
  pugi::xml_document document;
  std::vector<std::function<void()>> later;
};

/// The place in a file that is being read, and the scene object that it belongs to.
struct ContentPlace {
  ContentFile& file;
  pugi::xml_node node;
  SceneObject* object = nullptr;
  const char* attribute = "";  ///< Empty for the element as a whole.

  ContentPlace At(pugi::xml_node other) const { return {file, other, object}; }

  /// Logs "file:line: …" and goes on; the value stays as it was.
  template <class... Args>
  void Error(fmt::format_string<Args...> message, Args&&... args) const {
    Report(fmt::format(message, std::forward<Args>(args)...));
  }
  void Report(const std::string& message) const;
};

/// How values of type `V` are read and copied. A specialisation has some of
///   static bool Text(V&, std::string_view, const ContentPlace&)   false when the text is not understood
///   static void Element(V&, const ContentPlace&)                   the place is the element named after the field
///   static void Item(V&, const ContentPlace&)                      the place is the value itself, as in a list
///   static void Copy(V& to, const V& from, const Copier&)          where plain assignment will not do
///   static constexpr const char* expected                          for messages: "a number"
template <class V>
struct Content;

/// A record: a plain class that describes its fields.
template <class V>
concept Record = std::is_class_v<V> && requires { &V::Describe; } && !std::is_base_of_v<Described, V>;

/// Sets the fields that stand as attributes; `ReadFields` also those that stand as elements.
void ReadAttributes(void* owner, const TypeInfo& type, const ContentPlace& place, std::string_view skip = {});
void ReadFields(void* owner, const TypeInfo& type, const ContentPlace& place, std::string_view skip = {});
void CopyFieldsOf(const TypeInfo& type, void* to, const void* from, const Copier& copier);
template <class T>
const TypeInfo& TypeOf();

template <class V>
void ReadValue(V& value, std::string_view text, const ContentPlace& place) {
  if constexpr (requires { Content<V>::Text(value, text, place); }) {
    if (!Content<V>::Text(value, text, place)) place.Error("expected {}, found \"{}\"", Content<V>::expected, text);
  } else {
    place.Error("this is written as an element of its own, not as an attribute");
  }
}

/// Reads one value that stands as an element.
template <class V>
void ReadItem(V& value, const ContentPlace& place) {
  if constexpr (Record<V>) {
    ReadFields(&value, TypeOf<V>(), place);
  } else if constexpr (requires { Content<V>::Item(value, place); }) {
    Content<V>::Item(value, place);
  } else if constexpr (requires { Content<V>::Element(value, place); }) {
    Content<V>::Element(value, place);
  } else {
    pugi::xml_attribute attribute = place.node.attribute("value");
    ReadValue(value, attribute ? attribute.value() : place.node.text().get(), place);
  }
}

/// Reads a field that stands as an element named after it.
template <class V>
void ReadValue(V& value, const ContentPlace& place) {
  if constexpr (requires { Content<V>::Element(value, place); })
    Content<V>::Element(value, place);
  else
    ReadItem(value, place);
}

template <class V>
void CopyValue(V& to, const V& from, const Copier& copier) {
  if constexpr (requires { Content<V>::Copy(to, from, copier); }) {
    Content<V>::Copy(to, from, copier);
  } else {
    to = from;
    if constexpr (Record<V>) CopyFieldsOf(TypeOf<V>(), &to, &from, copier);
  }
}

template <>
struct Content<bool> {
  static constexpr const char* expected = "true or false";
  static bool Text(bool& value, std::string_view text, const ContentPlace&);
};
template <>
struct Content<int> {
  static constexpr const char* expected = "a whole number";
  static bool Text(int& value, std::string_view text, const ContentPlace&);
};
template <>
struct Content<float> {
  static constexpr const char* expected = "a number";
  static bool Text(float& value, std::string_view text, const ContentPlace&);
};
template <>
struct Content<double> {
  static constexpr const char* expected = "a number";
  static bool Text(double& value, std::string_view text, const ContentPlace&);
};
template <>
struct Content<std::string> {
  static constexpr const char* expected = "a text";
  static bool Text(std::string& value, std::string_view text, const ContentPlace&) { return value = text, true; }
};
template <>
struct Content<Vec2> {
  static constexpr const char* expected = "two numbers";
  static bool Text(Vec2& value, std::string_view text, const ContentPlace&);
};
template <>
struct Content<Vec3> {
  static constexpr const char* expected = "two or three numbers";
  static bool Text(Vec3& value, std::string_view text, const ContentPlace&);
};
template <>
struct Content<Rect> {
  static constexpr const char* expected = "four numbers: x y width height";
  static bool Text(Rect& value, std::string_view text, const ContentPlace&);
};
/// A border: x and y of each corner.
template <>
struct Content<std::vector<Vec2>> {
  static constexpr const char* expected = "pairs of numbers: x y x y …";
  static bool Text(std::vector<Vec2>& value, std::string_view text, const ContentPlace&);
};
template <>
struct Content<Box> {
  static constexpr const char* expected = "four numbers: centre x and y, half width, half height";
  static bool Text(Box& value, std::string_view text, const ContentPlace&);
};
template <>
struct Content<Color> {
  static constexpr const char* expected = "a colour as #rrggbb or #rrggbbaa";
  static bool Text(Color& value, std::string_view text, const ContentPlace&);
};

/// The numbers of a text divided by blanks or commas; empty when any of it is no number.
std::vector<float> Numbers(std::string_view text);
/// One number stands for both directions.
void ReadScale(Vec2& scale, std::string_view text, const ContentPlace& place);
/// The words of a text divided by blanks or commas.
std::vector<std::string_view> Words(std::string_view text);

template <class E>
  requires std::is_enum_v<E>
struct Content<E> {
  static constexpr const char* expected = "one of its names";
  static bool Text(E& value, std::string_view text, const ContentPlace& place) {
    std::string all;
    for (const auto& [name, one] : EnumNames<E>::names) {
      if (text == name) return value = one, true;
      all += (all.empty() ? "" : ", ") + std::string(name);
    }
    place.Error("expected one of {}, found \"{}\"", all, text);
    return true;
  }
};

/// Finds what a reference's text means: a path from the object, from its parents upwards, or from the root.
SceneObject* FindReferred(SceneObject* from, std::string_view path);

template <class T>
struct Content<Ref<T>> {
  static constexpr const char* expected = "the path of an object";
  static bool Text(Ref<T>& value, std::string_view text, const ContentPlace& place) {
    place.file.Later([&value, path = std::string(text), place] {
      if (path.empty()) return;
      SceneObject* found = FindReferred(place.object, path);
      if constexpr (std::is_same_v<T, SceneObject>)
        value = found;
      else
        value = found ? Part(found) : nullptr;
      if (!value) place.Error("nothing fitting stands at \"{}\"", path);
    });
    return true;
  }
  static void Copy(Ref<T>& to, const Ref<T>& from, const Copier& copier) { to = copier.Follow(from); }

 private:
  template <class Object>
  static T* Part(Object* object) {
    return object->template Get<T>();
  }
};

/// Finds or loads the asset at a path, or logs what is missing; in assets.cpp.
Asset* ReadAsset(const std::type_info& kind, std::string_view path, const ContentPlace& place);

template <class T>
concept AssetPointer = std::is_pointer_v<T> && std::is_base_of_v<Asset, std::remove_pointer_t<T>>;

/// Assets live for the whole run, so plain pointers to them are right.
template <AssetPointer P>
struct Content<P> {
  using T = std::remove_const_t<std::remove_pointer_t<P>>;
  static constexpr const char* expected = "the path of an asset";
  static bool Text(P& value, std::string_view text, const ContentPlace& place) {
    if (text.empty()) return value = nullptr, true;
    Asset* found = ReadAsset(typeid(T), text, place);
    value = dynamic_cast<T*>(found);
    if (found && !value) place.Error("\"{}\" is an asset of another kind", text);
    return true;
  }
};

/// For classes whose element holds more than fields.
class ReadsItself {
 public:
  virtual ~ReadsItself() = default;
  virtual void Read(const ContentPlace& place) = 0;
};

void ReadDescribed(Described& object, const ContentPlace& place, std::string_view skip = {});
/// Makes an object of the class that the element is named after; null and an error when there is none that fits.
std::unique_ptr<Described> ChooseNamed(const ContentPlace& place, bool (*fits)(Described&));
template <class T>
std::unique_ptr<T> ChooseNamed(const ContentPlace& place) {
  auto made = ChooseNamed(place, [](Described& one) { return dynamic_cast<T*>(&one) != nullptr; });
  return std::unique_ptr<T>(dynamic_cast<T*>(made.release()));
}
/// The same, and reads it.
template <class T>
std::unique_ptr<T> MakeNamed(const ContentPlace& place) {
  std::unique_ptr<T> made = ChooseNamed<T>(place);
  if (made) ReadDescribed(dynamic_cast<Described&>(*made), place);
  return made;
}
std::unique_ptr<Described> CopyDescribed(const Described& from, const Copier& copier);

/// A choice: the element's name is the class that was chosen.
template <class Base>
struct ContentOfChoice {
  template <class Pointer>
  static void Make(Pointer& value, const ContentPlace& place) {
    if (auto made = MakeNamed<std::remove_const_t<Base>>(place)) value = std::move(made);
  }
  template <class Pointer>
  static void MakeInner(Pointer& value, const ContentPlace& place) {
    pugi::xml_node chosen = place.node.find_child([](pugi::xml_node n) { return n.type() == pugi::node_element; });
    if (!chosen) return place.Error("expected an element that names the class to use");
    Make(value, place.At(chosen));
  }
};

template <class Base>
struct Content<std::unique_ptr<Base>> {
  static void Item(std::unique_ptr<Base>& value, const ContentPlace& place) {
    ContentOfChoice<Base>::Make(value, place);
  }
  static void Element(std::unique_ptr<Base>& value, const ContentPlace& place) {
    ContentOfChoice<Base>::MakeInner(value, place);
  }
  static void Copy(std::unique_ptr<Base>& to, const std::unique_ptr<Base>& from, const Copier& copier) {
    to.reset(from ? dynamic_cast<Base*>(CopyDescribed(*from, copier).release()) : nullptr);
  }
};

/// A choice that copies share.
template <class Base>
struct Content<std::shared_ptr<Base>> {
  static void Item(std::shared_ptr<Base>& value, const ContentPlace& place) {
    ContentOfChoice<Base>::Make(value, place);
  }
  static void Element(std::shared_ptr<Base>& value, const ContentPlace& place) {
    ContentOfChoice<Base>::MakeInner(value, place);
  }
};

/// A list: words in an attribute, or one element inside the field's element for each item.
template <class V>
struct Content<std::vector<V>> {
  static constexpr const char* expected = "a list";
  static bool Text(std::vector<V>& list, std::string_view text, const ContentPlace& place)
    requires requires(V& value) { Content<V>::Text(value, text, place); }
  {
    // References are filled in later, so no item may move any more.
    std::vector<std::string_view> words = Words(text);
    list = std::vector<V>(words.size());
    for (size_t i = 0; i < words.size(); ++i) ReadOne(list, i, [&](V& one) { ReadValue(one, words[i], place); });
    return true;
  }
  static void Element(std::vector<V>& list, const ContentPlace& place) {
    std::vector<pugi::xml_node> nodes;
    for (pugi::xml_node node : place.node.children())
      if (node.type() == pugi::node_element) nodes.push_back(node);
    list = std::vector<V>(nodes.size());
    for (size_t i = 0; i < nodes.size(); ++i) ReadOne(list, i, [&](V& one) { ReadItem(one, place.At(nodes[i])); });
  }
  static void Copy(std::vector<V>& to, const std::vector<V>& from, const Copier& copier) {
    to = std::vector<V>(from.size());
    for (size_t i = 0; i < from.size(); ++i) {
      if constexpr (std::is_same_v<V, bool>)
        to[i] = from[i];
      else
        CopyValue(to[i], from[i], copier);
    }
  }

 private:
  template <class Read>
  static void ReadOne(std::vector<V>& list, size_t index, Read read) {
    if constexpr (std::is_same_v<V, bool>) {
      bool value = false;
      read(value);
      list[index] = value;
    } else {
      read(list[index]);
    }
  }
};

/// A map: `<entry key="…" …/>` for each entry, in the order in which they are visited later.
template <class K, class V>
struct Content<OrderedMap<K, V>> {
  static void Element(OrderedMap<K, V>& map, const ContentPlace& place) {
    for (pugi::xml_node node : place.node.children()) {
      if (node.type() != pugi::node_element) continue;
      ContentPlace at = place.At(node);
      pugi::xml_attribute keyText = node.attribute("key");
      if (std::string_view(node.name()) != "entry" || !keyText) {
        at.Error("expected <entry key=\"…\">, found <{}>", node.name());
        continue;
      }
      K key{};
      ReadValue(key, keyText.value(), at);
      V& value = map[key];
      if constexpr (Record<V>)
        ReadFields(&value, TypeOf<V>(), at, "key");
      else
        ReadValue(value, at);
    }
  }
  static void Copy(OrderedMap<K, V>& to, const OrderedMap<K, V>& from, const Copier& copier) {
    to.Clear();
    for (const auto& [key, value] : from) CopyValue(to[key], value, copier);
  }
};

}  // namespace engine
