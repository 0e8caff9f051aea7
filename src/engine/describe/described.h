#pragma once

namespace engine {

class TypeInfo;

/// Base of all that content can name by its class: components, assets, tasks of trees, choices among rules.
class Described {
 public:
  virtual ~Described() = default;

  /// The description of its class. Only what was made by `TypeInfo::make` or added to a scene object has one.
  const TypeInfo& Description() const { return *type; }
  bool HasDescription() const { return type; }

 private:
  template <class T>
  friend T* MakeDescribed();

  const TypeInfo* type = nullptr;
};

}  // namespace engine
