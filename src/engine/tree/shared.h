#pragma once

#include <memory>
#include <string>

#include "engine/tree/variable.h"

namespace engine {

/// What all kinds of `Shared` have in common.
class SharedField {
 public:
  /// Neither a value nor a variable was given.
  bool IsNone() const { return !own && text.empty(); }
  /// The name of the variable that it stands for; empty for a plain value.
  const std::string& Name() const { return own ? own->Name() : text; }
  /// The variable itself; null for none, and when its tree has no variable of that name.
  std::shared_ptr<Variable> Source() const;

 protected:
  template <class V>
  friend struct Content;

  Variable* Find() const;
  /// Binds the field of a copied task to the tree that the copy belongs to.
  void Settle(const Copier& copier);
  static void CheckDeclared(std::string_view name, const ContentPlace& place, const char* expected,
                            bool (*fits)(const Variable&));

  std::shared_ptr<Variable> own;  ///< The value's place when the field is not bound by name.
  std::string text;               ///< The name that it is bound by, or the path of an object.
  bool isPath = false;
  std::shared_ptr<VariableTable> variables;  ///< Where the name is looked up.
  mutable Variable* found = nullptr;
  mutable uint32_t foundIn = 0;  ///< The version of `variables` that `found` is right for.
};

/// A task's field that holds a value, or stands for one of its tree's variables, or for none. In content it is
/// `seconds="2"` or `seconds="$delay"`; one for an object may also be a path from the tree's object. Plain copies share
/// the variable.
template <class T>
class Shared : public SharedField {
 public:
  using StandsFor = T;  ///< Tells `Value` to take what it holds.

  Shared() = default;
  Shared(T value) { own = std::make_shared<VariableOf<T>>(std::move(value)); }
  /// Stands for the variable, or for none when that is of another type.
  explicit Shared(std::shared_ptr<Variable> variable) {
    if (variable && (std::is_same_v<T, Value> || variable->Type() == typeid(T))) own = std::move(variable);
  }

  /// A default value when it stands for none.
  T Get() const {
    Variable* variable = Find();
    if (!variable) return T();
    if (variable->Type() == typeid(T)) return static_cast<VariableOf<T>*>(variable)->value;
    return variable->Get().template As<T>();
  }
  operator T() const { return Get(); }
  /// Writes into the variable; without one nothing happens.
  void Set(const T& value) {
    Variable* variable = Find();
    if (!variable) return;
    if (variable->Type() == typeid(T))
      static_cast<VariableOf<T>*>(variable)->value = value;
    else
      variable->Set(Value(value));
  }
};

template <class T>
struct Content<Shared<T>> {
  static constexpr const char* expected = "a value or a $variable";

  static bool Text(Shared<T>& shared, std::string_view text, const ContentPlace& place) {
    shared = Shared<T>();
    if (text.starts_with('$')) {
      shared.text = text.substr(1);
      SharedField::CheckDeclared(shared.text, place, Expected(), &Fits);
    } else if constexpr (std::is_same_v<T, Ref<SceneObject>>) {
      shared.text = text;
      shared.isPath = true;
    } else {
      auto value = std::make_shared<VariableOf<T>>();
      value->Read(text, place);
      shared.own = std::move(value);
    }
    return true;
  }
  static void Copy(Shared<T>& to, const Shared<T>& from, const Copier& copier) {
    to = from;
    to.Settle(copier);
  }

 private:
  static const char* Expected() {
    if constexpr (requires { Content<T>::expected; })
      return Content<T>::expected;
    else
      return "a value of another kind";
  }
  static bool Fits(const Variable& variable) {
    T value{};
    return std::is_same_v<T, Value> || variable.Type() == typeid(Value) || variable.Get().Read(value);
  }
};

}  // namespace engine
