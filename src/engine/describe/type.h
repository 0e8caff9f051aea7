#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/base/class_name.h"
#include "engine/base/services.h"
#include "engine/describe/content.h"
#include "engine/describe/described.h"
#include "engine/describe/value.h"

namespace engine {

/// One described field of a class, whatever the class: content sets it, copies take it over, clips and trees may read
/// and write it by name.
class Field {
 public:
  explicit Field(std::string name) : name(std::move(name)) {}
  virtual ~Field() = default;

  const std::string& Name() const { return name; }
  /// `owner` is the object that the field was described for, in all of these.
  virtual void ReadText(void* owner, std::string_view text, const ContentPlace& place) const = 0;
  virtual void ReadElement(void* owner, const ContentPlace& place) const = 0;
  virtual void Copy(void* to, const void* from, const Copier& copier) const = 0;
  virtual Value Get(const void* owner) const = 0;
  virtual bool Set(void* owner, const Value& value) const = 0;

 private:
  std::string name;
};

/// An operation that content, clips and trees may call by name, with up to three arguments.
class Call {
 public:
  using Arguments = std::span<const Value>;

  std::string name;
  size_t arity = 0;
  std::function<Value(void* owner, Arguments)> invoke;
  /// Reads the text of one argument as the type that the operation takes.
  std::vector<Value (*)(std::string_view text, const ContentPlace& place)> read;
};

/// Which steps a component class has; those that it lacks cost nothing.
struct ComponentSteps {
  bool start = false, frame = false, lateFrame = false;
};

/// What is known of a described class at run time.
class TypeInfo {
 public:
  template <class Kind>
  struct Of {
    std::shared_ptr<const Kind> what;
    std::ptrdiff_t shift;  ///< From the class itself to the base that the field or operation belongs to.
  };

  std::string name;
  const std::type_info* id = nullptr;
  int order = 0;
  ComponentSteps steps;
  std::vector<Of<Field>> fields;
  std::vector<Of<Call>> calls;
  std::function<void(void* owner)> inject;
  /// What goes along with the work of its objects: called with true before it begins, and with false before it ends.
  std::vector<std::function<void(void* owner, bool begins)>> alongside;
  Described* (*make)() = nullptr;  ///< None for plain records and abstract classes.

  const Of<Field>* FindField(std::string_view name) const;
  const Of<Call>* FindCall(std::string_view name) const;
  /// "appearDelay, icon, …", for messages.
  std::string FieldNames() const;
  std::string CallNames() const;

  void TellAlongside(Described& owner, bool begins) const {
    for (const auto& step : alongside) step(dynamic_cast<void*>(&owner), begins);
  }

  void CopyFields(void* to, const void* from, const Copier& copier) const {
    for (const auto& field : fields)
      field.what->Copy(static_cast<char*>(to) + field.shift, static_cast<const char*>(from) + field.shift, copier);
  }

  /// Where, inside an object of exactly this class, the part of class `T` begins; found once for each pair.
  static constexpr int32_t unknown = -2, absent = -1;
  int32_t& CastOffset(uint32_t target) const {
    if (target >= casts.size()) casts.resize(target + 1, unknown);
    return casts[target];
  }

 private:
  mutable std::vector<int32_t> casts;
};

template <class T>
const TypeInfo& TypeOf();

/// Collects the description of class `T`. Each described class has `static void Describe(Type<T>&)`.
template <class T>
class Type {
 public:
  explicit Type(TypeInfo& info) : info(info) {}

  /// A field without a name takes the elements that belong to no other one.
  template <class C, class V>
  Type& Field(std::string name, V C::* member);
  /// A value that is read and written through operations, for fields whose change must take effect at once.
  template <class Get, class Set>
  Type& Property(std::string name, Get get, Set set);
  template <class C, class R, class... Args>
  Type& Call(std::string name, R (C::*method)(Args...)) {
    return AddCall<C, R, Args...>(std::move(name), method);
  }
  template <class C, class R, class... Args>
  Type& Call(std::string name, R (C::*method)(Args...) const) {
    return AddCall<C, R, Args...>(std::move(name), method);
  }
  /// Takes over the description of a base.
  template <class B>
  Type& Base();
  /// Takes over the description of a record that the class holds, as if all in it were the class's own.
  template <class C, class V>
  Type& Part(V C::* member);
  /// Creation and activation steps of classes with a lower number come first; 0 is the rest.
  Type& Order(int order) {
    info.order = order;
    return *this;
  }
  /// The method that receives services, before the creation step.
  template <class C, class... Args>
  Type& Inject(void (C::*init)(Args...)) {
    info.inject = [init](void* owner) {
      (static_cast<T*>(owner)->*init)(Services::Get().Find<std::remove_cvref_t<Args>>()...);
    };
    return *this;
  }
  /// For components while they are at work, and for tasks while they run.
  Type& Alongside(std::function<void(T& owner, bool begins)> step) {
    info.alongside.push_back([step](void* owner, bool begins) { step(*static_cast<T*>(owner), begins); });
    return *this;
  }

 private:
  template <class C, class R, class... Args, class Method>
  Type& AddCall(std::string name, Method method);

  TypeInfo& info;
};

/// Makes an object of a described class that knows its description.
template <class T>
T* MakeDescribed() {
  T* made = new T();
  static_cast<Described*>(made)->type = &TypeOf<T>();
  return made;
}

namespace detail {

template <class T, class V>
class MemberField final : public Field {
 public:
  MemberField(std::string name, V T::* member) : Field(std::move(name)), member(member) {}

  void ReadText(void* owner, std::string_view text, const ContentPlace& place) const override {
    ReadValue(Of(owner), text, place);
  }
  void ReadElement(void* owner, const ContentPlace& place) const override { ReadValue(Of(owner), place); }
  void Copy(void* to, const void* from, const Copier& copier) const override {
    CopyValue(Of(to), static_cast<const T*>(from)->*member, copier);
  }
  Value Get(const void* owner) const override {
    if constexpr (std::is_copy_constructible_v<V>)
      return Value(static_cast<const T*>(owner)->*member);
    else
      return {};
  }
  bool Set(void* owner, const Value& value) const override {
    if constexpr (std::is_copy_constructible_v<V> && std::is_default_constructible_v<V>)
      return value.Read(Of(owner));
    else
      return false;
  }

 private:
  V& Of(void* owner) const { return static_cast<T*>(owner)->*member; }

  V T::* member;
};

template <class T, class V, class Getter, class Setter>
class PropertyField final : public Field {
 public:
  PropertyField(std::string name, Getter get, Setter set) : Field(std::move(name)), get(get), set(set) {}

  void ReadText(void* owner, std::string_view text, const ContentPlace& place) const override {
    V value = Now(owner);
    ReadValue(value, text, place);
    Change(owner, value);
  }
  void ReadElement(void* owner, const ContentPlace& place) const override {
    V value = Now(owner);
    ReadValue(value, place);
    Change(owner, value);
  }
  void Copy(void* to, const void* from, const Copier& copier) const override {
    V value{};
    CopyValue(value, Now(from), copier);
    Change(to, value);
  }
  Value Get(const void* owner) const override { return Value(Now(owner)); }
  bool Set(void* owner, const Value& value) const override {
    V read{};
    if (!value.Read(read)) return false;
    Change(owner, read);
    return true;
  }

 private:
  V Now(const void* owner) const { return std::invoke(get, static_cast<const T*>(owner)); }
  void Change(void* owner, const V& value) const { std::invoke(set, static_cast<T*>(owner), value); }

  Getter get;
  Setter set;
};

template <class T>
Value ReadArgument(std::string_view text, const ContentPlace& place) {
  T value{};
  // What a path leads to is only known when the whole file has been read.
  if constexpr (std::is_void_v<RefTargetOf<T>>)
    ReadValue(value, text, place);
  else
    place.Error("objects cannot be written as arguments, found \"{}\"", text);
  return Value(std::move(value));
}

template <class T>
struct DescribeOwner {
  using Type = void;
};
template <class B>
struct DescribeOwner<void (*)(Type<B>&)> {
  using Type = B;
};

/// A step counts as present when any class between `Component` and `T` has its own, also a private one.
template <class T, class Root>
constexpr ComponentSteps StepsOf() {
  using Inherited = void (Root::*)();
  ComponentSteps steps{true, true, true};
  if constexpr (requires { &T::OnStart; }) steps.start = !std::is_same_v<decltype(&T::OnStart), Inherited>;
  if constexpr (requires { &T::OnFrame; }) steps.frame = !std::is_same_v<decltype(&T::OnFrame), Inherited>;
  if constexpr (requires { &T::OnLateFrame; }) steps.lateFrame = !std::is_same_v<decltype(&T::OnLateFrame), Inherited>;
  return steps;
}

template <class T>
TypeInfo Describe() {
  TypeInfo info;
  info.name = ClassName(typeid(T));
  info.id = &typeid(T);
  if constexpr (requires { typename T::ComponentRoot; }) info.steps = StepsOf<T, typename T::ComponentRoot>();
  if constexpr (std::is_base_of_v<Described, T> && std::is_default_constructible_v<T>)
    info.make = []() -> Described* { return MakeDescribed<T>(); };
  Type<T> type(info);
  if constexpr (requires { T::Describe(type); }) {
    T::Describe(type);
  } else if constexpr (requires { &T::Describe; }) {
    // A class that adds nothing to describe is as its base is.
    type.template Base<typename DescribeOwner<decltype(&T::Describe)>::Type>();
  }
  return info;
}

}  // namespace detail

template <class T>
const TypeInfo& TypeOf() {
  static const TypeInfo info = detail::Describe<T>();
  return info;
}

template <class T>
template <class C, class V>
Type<T>& Type<T>::Field(std::string name, V C::* member) {
  info.fields.push_back({std::make_shared<detail::MemberField<T, V>>(std::move(name), member), 0});
  return *this;
}

template <class T>
template <class Get, class Set>
Type<T>& Type<T>::Property(std::string name, Get get, Set set) {
  using V = std::remove_cvref_t<std::invoke_result_t<Get, const T*>>;
  info.fields.push_back({std::make_shared<detail::PropertyField<T, V, Get, Set>>(std::move(name), get, set), 0});
  return *this;
}

template <class T>
template <class C, class R, class... Args, class Method>
Type<T>& Type<T>::AddCall(std::string name, Method method) {
  static_assert(sizeof...(Args) <= 3, "operations called by name take up to three arguments");
  auto call = std::make_shared<engine::Call>();
  call->name = std::move(name);
  call->arity = sizeof...(Args);
  call->read = {&detail::ReadArgument<std::remove_cvref_t<Args>>...};
  call->invoke = [method](void* owner, engine::Call::Arguments arguments) -> Value {
    T* self = static_cast<T*>(owner);
    return [&]<size_t... I>(std::index_sequence<I...>) -> Value {
      if constexpr (std::is_void_v<R>) {
        (self->*method)(arguments[I].template As<std::remove_cvref_t<Args>>()...);
        return {};
      } else {
        return Value((self->*method)(arguments[I].template As<std::remove_cvref_t<Args>>()...));
      }
    }(std::index_sequence_for<Args...>());
  };
  info.calls.push_back({std::move(call), 0});
  return *this;
}

template <class T>
template <class C, class V>
Type<T>& Type<T>::Part(V C::* member) {
  char* place = reinterpret_cast<char*>(uintptr_t{1} << 16);
  std::ptrdiff_t shift = reinterpret_cast<char*>(&(reinterpret_cast<T*>(place)->*member)) - place;
  for (const auto& field : TypeOf<V>().fields) info.fields.push_back({field.what, field.shift + shift});
  for (const auto& call : TypeOf<V>().calls) info.calls.push_back({call.what, call.shift + shift});
  return *this;
}

template <class T>
template <class B>
Type<T>& Type<T>::Base() {
  static_assert(std::is_base_of_v<B, T>);
  const TypeInfo& base = TypeOf<B>();
  char* place = reinterpret_cast<char*>(uintptr_t{1} << 16);
  std::ptrdiff_t shift = reinterpret_cast<char*>(static_cast<B*>(reinterpret_cast<T*>(place))) - place;
  for (const auto& field : base.fields) info.fields.push_back({field.what, field.shift + shift});
  for (const auto& call : base.calls) info.calls.push_back({call.what, call.shift + shift});
  for (const auto& step : base.alongside)
    info.alongside.push_back(
        [step, shift](void* owner, bool begins) { step(static_cast<char*>(owner) + shift, begins); });
  if (base.order && !info.order) info.order = base.order;
  if (base.inject && !info.inject)
    info.inject = [inject = base.inject, shift](void* owner) { inject(static_cast<char*>(owner) + shift); };
  return *this;
}

}  // namespace engine
