#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/single.h"
#include "engine/describe/content.h"
#include "engine/describe/described.h"
#include "engine/describe/value.h"
#include "engine/scene/scene_object.h"

namespace engine {

/// A named value that tasks share. Several trees may hold the very same variable; what one writes, all see.
class Variable : public Described {
 public:
  /// A variable of a type that content knows by this name, such as "object" or "int"; null when there is none.
  static std::shared_ptr<Variable> OfType(std::string_view type);
  /// One like that which the tree in this file declares; null when it declares none of that name. All have "self".
  static std::shared_ptr<Variable> Declared(std::string_view name, const ContentPlace& place);

  const std::string& Name() const { return name; }
  virtual const std::type_info& Type() const = 0;
  virtual Value Get() const = 0;
  /// False, and nothing changes, when the value cannot be read as this variable's type.
  virtual bool Set(const Value& value) = 0;
  virtual void Read(std::string_view text, const ContentPlace& place) = 0;
  /// Another variable with the same name and value.
  virtual std::shared_ptr<Variable> Copy() const = 0;

  std::string name;
};

/// In content, a value of any type is what it looks like: true, 3, 0.5 or a text. Beside `variable="$count"` it is read
/// as that variable's type.
template <>
struct Content<Value> {
  static constexpr const char* expected = "a value";
  static bool Text(Value& value, std::string_view text, const ContentPlace& place);
};

template <class T>
class VariableOf final : public Variable {
 public:
  VariableOf() = default;
  explicit VariableOf(T value) : value(std::move(value)) {}

  const std::type_info& Type() const override { return typeid(T); }
  Value Get() const override { return Value(value); }
  bool Set(const Value& from) override { return from.Read(value); }
  void Read(std::string_view text, const ContentPlace& place) override {
    if constexpr (std::is_same_v<T, Ref<SceneObject>> || std::is_same_v<T, std::vector<Ref<SceneObject>>>)
      place.Error("objects cannot be written here, only a $variable that holds them; found \"{}\"", text);
    else
      ReadValue(value, text, place);
  }
  std::shared_ptr<Variable> Copy() const override {
    auto copy = std::make_shared<VariableOf>(value);
    copy->name = name;
    return copy;
  }

  T value{};
};

namespace detail {
/// The type of variable in which a value is kept: objects and components as objects, texts as strings.
template <class T>
auto KeptAs() {
  if constexpr (std::is_convertible_v<T, std::string_view>)
    return std::string();
  else if constexpr (!std::is_void_v<RefTargetOf<T>> || std::is_base_of_v<Referable, T> ||
                     (std::is_pointer_v<T> && !AssetPointer<T>))
    return Ref<SceneObject>();
  else if constexpr (std::is_same_v<T, double>)
    return 0.0f;
  else if constexpr (std::is_same_v<T, Vec2>)
    return Vec3();
  else
    return T();
}
template <class T>
using Kept = decltype(KeptAs<std::remove_cvref_t<T>>());
}  // namespace detail

/// The variables of one tree by name, in the order in which they came.
class VariableTable {
 public:
  std::shared_ptr<Variable> Find(std::string_view name) const;
  bool Has(std::string_view name) const { return Find(name) != nullptr; }
  /// A default value when there is none of that name and type.
  template <class T>
  T Read(std::string_view name) const {
    auto found = Find(name);
    return found ? found->Get().template As<T>() : T();
  }

  /// Sets the variable, and makes it when there is none.
  template <class T>
  void Set(std::string_view name, const T& value) {
    if (!Update(name, value)) Add(name, std::make_shared<VariableOf<detail::Kept<T>>>())->Set(Value(value));
  }
  /// Sets the variable when there is one; false when there is none.
  bool Update(std::string_view name, const Value& value);
  /// The variable of that name and type, which takes the place of any other one of that name.
  template <class T>
  std::shared_ptr<VariableOf<T>> Use(std::string_view name) {
    if (auto found = std::dynamic_pointer_cast<VariableOf<T>>(Find(name))) return found;
    auto made = std::make_shared<VariableOf<T>>();
    Add(name, made);
    return made;
  }

  /// From now on the very same variable stands here under its name.
  void Share(std::shared_ptr<Variable> variable);
  void ShareAllOf(const VariableTable& other);

  const std::vector<std::shared_ptr<Variable>>& All() const { return all; }
  /// Changes whenever a name begins to mean another variable.
  uint32_t Version() const { return version; }

 private:
  Variable* Add(std::string_view name, std::shared_ptr<Variable> variable);

  std::vector<std::shared_ptr<Variable>> all;
  uint32_t version = 1;
};

/// Variables that every tree may declare as its own with `global="true"`.
class GlobalVariables : public Single<GlobalVariables> {
 public:
  VariableTable variables;
};

}  // namespace engine
