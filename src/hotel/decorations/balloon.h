#pragma once

#include "engine/scene/component.h"
#include "engine/time/tween.h"

namespace Corvane {

/// Hangs upright, whatever it is tied to, while its string and the balloon itself sway.
class Balloon : public engine::Component {
 public:
  /// Drifts from one chance turn and size to the next, around those that it has at first.
  struct Scalotator {
    static void Describe(engine::Type<Scalotator>& type);
    void Begin();

    engine::Ref<engine::SceneObject> target;
    float rotDelta = 0;       ///< Degrees, at most.
    engine::Vec2 scaleDelta;  ///< At most.
    float speed = 3;          ///< Seconds for the longest way.

   private:
    void Scale();
    void Turn();

    float centerRot = 0;
    engine::Vec2 centerScale;
    engine::Sequence rotSeq, scaleSeq;
  };

  static void Describe(engine::Type<Balloon>& type);

  void OnStart() override;
  void OnLateFrame() override { Object().SetRotation(0); }

 private:
  Scalotator rope, loon;
};

}  // namespace Corvane
