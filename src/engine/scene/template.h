#pragma once

#include <memory>
#include <string>

#include "engine/describe/assets.h"
#include "engine/scene/scene_object.h"

namespace engine {

/// An object tree in a file, `<object name="…">…</object>`, that is never active itself but copied. In it, an `object`
/// element is a scene object and any other element a component.
class Template : public Asset, public ReadsItself {
 public:
  Template();
  ~Template() override;

  void Read(const ContentPlace& place) override;
  /// Makes a template out of an object tree in code.
  explicit Template(const SceneObject& source);

  const SceneObject& Root() const { return *root; }
  SceneObject& Copy(SceneObject* parent = nullptr) const { return root->Copy(parent); }
  SceneObject& CopyInactive(SceneObject* parent = nullptr) const { return root->CopyInactive(parent); }
  /// For scenes, whose root only stands for the file.
  void CopyChildrenTo(SceneObject& parent) const;

 private:
  static std::unique_ptr<SceneObject> ReadObject(const ContentPlace& place);
  /// `changes` is true when the object has parts of a template already, which are changed where the content names them.
  static void ReadInto(SceneObject& object, const ContentPlace& place, bool changes);
  static void ReadComponent(SceneObject& object, const ContentPlace& place, bool changes);

  std::unique_ptr<SceneObject> root;
};

}  // namespace engine
