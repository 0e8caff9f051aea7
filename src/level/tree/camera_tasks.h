#pragma once

#include "engine/animation/clip_player.h"
#include "engine/animation/curve.h"
#include "engine/tree/shared.h"
#include "engine/tree/task.h"

/// What the behaviours of cut-scenes do.
namespace Corvane {

/// Moves the camera to another view.
class SetCamera : public engine::Task {
 public:
  static void Describe(engine::Type<SetCamera>& type);
  void OnStart() override;
  engine::TaskStatus OnTick() override;
  void OnEnd() override;

  /// The view that it leads to.
  engine::Box Finish() const { return {center, size / 2}; }

 private:
  engine::Vec3 center, size{1000, 600};
  engine::Shared<float> time{1};
  engine::Curve curve;

  engine::Box start, view;
  float t = 0;
};

/// Tells how many seconds a clip of an object's `ClipPlayer` takes; the first one when it has no name.
class GetClipLength : public engine::Task {
 public:
  static void Describe(engine::Type<GetClipLength>& type);
  engine::TaskStatus OnTick() override;

  /// Puts the object where the clip leaves it.
  void ShowEnd() const;

 private:
  engine::ClipPlayer* Player() const;

  engine::Shared<engine::Ref<engine::SceneObject>> targetObject;
  engine::Shared<std::string> clipName{""};
  engine::Shared<float> result;
};

}  // namespace Corvane
