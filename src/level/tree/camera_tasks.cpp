/*
 * Moves the camera's bounds from where they are to a given view, and measures clips for other
 * steps of a cut-scene. SetCamera works out `view` in each tick, and OnEnd applies it once more,
 * which brings in the exact final view.
 */
#include "level/tree/camera_tasks.h"

#include "engine/time/clock.h"
#include "hotel/camera/bounded_camera.h"

namespace Corvane {

using engine::TaskStatus;

void SetCamera::Describe(engine::Type<SetCamera>& type) {
  type.Field("center", &SetCamera::center)
      .Field("size", &SetCamera::size)
      .Field("time", &SetCamera::time)
      .Field("curve", &SetCamera::curve);
}

void SetCamera::OnStart() {
  const BoundedCamera* camera = BoundedCamera::Instance();
  start = camera ? camera->CameraBounds() : Finish();
  t = 0;
}

TaskStatus SetCamera::OnTick() {
  // Uses the time before this tick, so the move begins at the curve's start. With a time of 1 and
  // ticks of 0.5, the first tick shows the curve at 0 and the second succeeds. A time of 0 skips
  // the division.
  const float progress = time != 0 ? curve.At(t / time) : 1;
  t += engine::Clock::Get().Delta();
  view = Finish();
  if (t >= time) return TaskStatus::Success;
  view = {start.center + (view.center - start.center) * progress,
          start.extents + (view.extents - start.extents) * progress};
  if (BoundedCamera* camera = BoundedCamera::Instance()) camera->SetBounds(view);
  return TaskStatus::Running;
}

void SetCamera::OnEnd() {
  if (BoundedCamera* camera = BoundedCamera::Instance()) camera->SetBounds(view);
}

void GetClipLength::Describe(engine::Type<GetClipLength>& type) {
  type.Field("targetObject", &GetClipLength::targetObject)
      .Field("clipName", &GetClipLength::clipName)
      .Field("result", &GetClipLength::result);
}

engine::ClipPlayer* GetClipLength::Player() const {
  const auto object = targetObject.Get();
  return object ? object->Get<engine::ClipPlayer>() : nullptr;
}

TaskStatus GetClipLength::OnTick() {
  const engine::ClipPlayer* player = Player();
  const engine::Clip* clip = player ? player->Find(clipName.Get()) : nullptr;
  if (!clip) return TaskStatus::Failure;
  result.Set(clip->length);
  return TaskStatus::Success;
}

// Does nothing without a player or clip, where OnTick would fail.
void GetClipLength::ShowEnd() const {
  engine::ClipPlayer* player = Player();
  if (const engine::Clip* clip = player ? player->Find(clipName.Get()) : nullptr)
    player->Sample(clipName.Get(), clip->length);
}

}  // namespace Corvane
