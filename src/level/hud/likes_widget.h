#pragma once

#include "engine/describe/operation.h"
#include "engine/scene/component.h"
#include "engine/ui/text.h"

namespace Corvane {

struct Level_Prepare;

/// Counts thumbs where they are not the level's goal, since they are paid for in the end, too.
class LikesWidget final : public engine::Component {
 public:
  static void Describe(engine::Type<LikesWidget>& type);
  void OnCreate() override;

  /// Lets a thumb fly here. It is counted once it has landed.
  void Collect(engine::SceneObject& thumb);

 private:
  void OnPrepare(const Level_Prepare&);
  void OnLanding();

  engine::Ref<engine::Text> label;
  engine::Signal<> onLanding;
};

}  // namespace Corvane
