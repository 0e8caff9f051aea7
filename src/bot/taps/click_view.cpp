/*
 * Fades a marker where code has pressed the screen. CreateVisualization takes one from a pool
 * built at first use, places it and activates it. Activation notes the start time, each frame
 * reads both curves by the time gone since then, and at the end the marker switches itself off.
 */
#include "bot/taps/click_view.h"

#include "engine/collections/object_pool.h"
#include "engine/scene/rectangle.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "engine/ui/canvas.h"

namespace Corvane {

void ClickView::Describe(engine::Type<ClickView>& type) {
  type.Field("time", &ClickView::time)
      .Field("image", &ClickView::image)
      .Field("alphaCurve", &ClickView::alphaCurve)
      .Field("scaleCurve", &ClickView::scaleCurve);
}

void ClickView::SetPosition(engine::Vec2 position) {
  engine::Rectangle* rectangle = Object().InterfaceRectangle();
  rectangle->SetAnchors({}, {});
  rectangle->SetAnchoredPosition(position);
}

void ClickView::OnActivate() { startTime = engine::Clock::Get().RealTime(); }

void ClickView::OnFrame() {
  // Goes from 0 at activation to 1 after `time` seconds: with 0.5, a quarter of a second gives t =
  // 0.5.
  const float t = float(engine::Clock::Get().RealTime() - startTime) / time;
  if (image) image->color.a = alphaCurve.At(t);
  Object().SetLocalScale(scaleCurve.At(t));
  if (t >= 1) Object().SetActive(false);
}

static engine::ObjectPool& Markers() {
  static engine::Ref<engine::ObjectPool> markers;
  if (markers) return *markers;
  engine::SceneObject& object = engine::SceneObject::Make("MouseClickVisualizerCanvas");
  engine::Scenes::Get().Outlive(object);
  object.Add<engine::Canvas>().sortingOrder = 100;
  markers = object.Add<engine::ObjectPool>();
  markers->sample = engine::Assets::Get().Load<engine::Template>("Common/ClickView");
  return *markers;
}

void MouseClickVisualizer::CreateVisualization(engine::Vec2 screenPoint) {
  engine::ObjectPool& markers = Markers();
  if (!markers.sample) return;
  engine::SceneObject& marker = markers.Get();
  const float scale = markers.Object().Get<engine::Canvas>()->ScaleFactor();
  // The screen point becomes canvas units: at a scale factor of 2, x = 300 is placed at 150.
  marker.Get<ClickView>()->SetPosition(screenPoint / scale);
  marker.ToFirst();
  marker.SetActive(true);
}

}  // namespace Corvane
