#pragma once

#include <any>
#include <concepts>
#include <string>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/ref.h"

namespace engine {

class Asset;
class Component;
class SceneObject;

/// One argument, result or variable of any type: what operations called by name, events and trees hand around.
/// Numbers and flags convert into each other; enumerations count as whole numbers; a reference to a component also
/// answers as its object, and one to an object as the component asked for.
class Value {
 public:
  /// Of a type that only the game knows.
  struct Other {
    std::any value;
    bool (*same)(const std::any& a, const std::any& b);
    bool operator==(const Other& other) const { return value.type() == other.value.type() && same(value, other.value); }
  };
  using Holder = std::variant<std::monostate, bool, int, float, std::string, Vec3, Color, Ref<Referable>, Asset*,
                              std::vector<Ref<Referable>>, Other>;

  Value() = default;
  Value(const char* text) : holder(std::string(text)) {}
  template <class T>
    requires(!std::same_as<std::remove_cvref_t<T>, Value>)
  Value(T&& value) {
    Set(std::forward<T>(value));
  }

  bool Empty() const { return holder.index() == 0; }
  const Holder& Held() const { return holder; }

  /// The value as a `T`; a default one when it cannot be read as that.
  template <class T>
  T As() const {
    T result{};
    Read(result);
    return result;
  }
  /// False when the value cannot be read as a `T`; `result` then stays as it was.
  template <class T>
  bool Read(T& result) const;

  /// For messages: "3", "true", "Suite101".
  std::string Text() const;
  bool operator==(const Value& other) const;

 private:
  template <class T>
  void Set(T&& value);
  bool ReadNumber(double& number) const;
  /// The target itself or, of an object, its first component that fits.
  static Referable* PartOf(Referable* target, bool (*fits)(Referable&));
  static SceneObject* ObjectOf(Referable* target);

  Holder holder;
};

namespace detail {
template <class T>
struct RefTarget {
  using Type = void;
};
template <class T>
struct RefTarget<Ref<T>> {
  using Type = T;
};
template <class T>
using RefTargetOf = typename RefTarget<T>::Type;

/// Containers offer a comparison even when what they hold has none.
template <class T>
concept Comparable = std::equality_comparable<T> && !requires { typename T::value_type; };
}  // namespace detail

template <class T>
void Value::Set(T&& value) {
  using V = std::remove_cvref_t<T>;
  if constexpr (requires { typename V::StandsFor; }) {
    *this = Value(value.Get());
  } else if constexpr (std::is_same_v<V, bool> || std::is_same_v<V, Vec3> || std::is_same_v<V, Color>) {
    holder = value;
  } else if constexpr (std::is_enum_v<V> || std::is_integral_v<V>) {
    holder = int(value);
  } else if constexpr (std::is_floating_point_v<V>) {
    holder = float(value);
  } else if constexpr (std::is_same_v<V, Vec2>) {
    holder = Vec3(value);
  } else if constexpr (std::is_convertible_v<T, std::string_view>) {
    holder = std::string(std::forward<T>(value));
  } else if constexpr (!std::is_void_v<detail::RefTargetOf<V>>) {
    holder = Ref<Referable>(dynamic_cast<Referable*>(value.Get()));
  } else if constexpr (std::is_base_of_v<Referable, V>) {
    holder = Ref<Referable>(const_cast<V&>(value));
  } else if constexpr (std::is_same_v<V, std::vector<Ref<SceneObject>>>) {
    holder = std::vector<Ref<Referable>>(value.begin(), value.end());
  } else if constexpr (std::is_pointer_v<V> && std::is_polymorphic_v<std::remove_pointer_t<V>>) {
    using Target = std::remove_const_t<std::remove_pointer_t<V>>;
    if constexpr (std::is_convertible_v<Target*, Asset*>)
      holder = static_cast<Asset*>(const_cast<Target*>(value));
    else
      holder = Ref<Referable>(dynamic_cast<Referable*>(const_cast<Target*>(value)));
  } else {
    auto same = [](const std::any& a, const std::any& b) {
      if constexpr (detail::Comparable<V>)
        return std::any_cast<const V&>(a) == std::any_cast<const V&>(b);
      else
        return false;
    };
    holder = Other{std::forward<T>(value), same};
  }
}

template <class T>
bool Value::Read(T& result) const {
  if constexpr (std::is_same_v<T, Value>) {
    result = *this;
    return true;
  } else if constexpr (std::is_enum_v<T> || std::is_arithmetic_v<T>) {
    double number = 0;
    if (!ReadNumber(number)) return false;
    if constexpr (std::is_same_v<T, bool>)
      result = number != 0;
    else if constexpr (std::is_floating_point_v<T>)
      result = T(number);
    else
      result = T(int64_t(number));
    return true;
  } else if constexpr (std::is_same_v<T, Vec2>) {
    const Vec3* held = std::get_if<Vec3>(&holder);
    if (held) result = held->Flat();
    return held;
  } else if constexpr (std::is_same_v<T, std::string> || std::is_same_v<T, Vec3> || std::is_same_v<T, Color>) {
    const T* held = std::get_if<T>(&holder);
    if (held) result = *held;
    return held;
  } else if constexpr (!std::is_void_v<detail::RefTargetOf<T>>) {
    using Target = detail::RefTargetOf<T>;
    if (Empty()) return result = T(), true;
    const auto* held = std::get_if<Ref<Referable>>(&holder);
    if (!held) return false;
    if constexpr (std::is_same_v<Target, SceneObject>) {
      result = ObjectOf(held->Get());
    } else {
      Referable* part = PartOf(held->Get(), [](Referable& one) { return dynamic_cast<Target*>(&one) != nullptr; });
      if (held->Get() && !part) return false;
      result = dynamic_cast<Target*>(part);
    }
    return true;
  } else if constexpr (std::is_same_v<T, std::vector<Ref<SceneObject>>>) {
    const auto* held = std::get_if<std::vector<Ref<Referable>>>(&holder);
    if (!held) return false;
    result.clear();
    for (const auto& one : *held) result.emplace_back(ObjectOf(one.Get()));
    return true;
  } else if constexpr (std::is_pointer_v<T> && std::is_polymorphic_v<std::remove_pointer_t<T>>) {
    using Target = std::remove_const_t<std::remove_pointer_t<T>>;
    if (Empty()) return result = nullptr, true;
    if (auto* held = std::get_if<Asset*>(&holder)) {
      result = dynamic_cast<Target*>(*held);
      return result || !*held;
    }
    Ref<Target> ref;
    if (!std::holds_alternative<Ref<Referable>>(holder) || !Read(ref)) return false;
    result = ref.Get();
    return true;
  } else {
    const Other* held = std::get_if<Other>(&holder);
    const T* typed = held ? std::any_cast<T>(&held->value) : nullptr;
    if (typed) result = *typed;
    return typed;
  }
}

}  // namespace engine
