#pragma once

#include "engine/scene/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "level/hud/canvas_pin.h"
#include "level/hud/hourglass.h"
#include "level/hud/seconds_label.h"

namespace Corvane {

/// A little clock over a station or a servant, which fills until the work is done. It closes by itself when its time is
/// up.
class Timer : public engine::Component {
 public:
  static void Describe(engine::Type<Timer>& type);

  /// Takes one of the display's timers; null when there is none.
  static Timer* Show(engine::SceneObject& point, float seconds);
  /// The same for one of another pool.
  static void Show(Timer& timer, engine::SceneObject& point, float seconds);
  void Hide();
  /// It stays where it is while it goes.
  void Unpin();

  float Duration() const { return duration; }
  void SetDuration(float seconds);

  void OnFrame() override;

 private:
  float duration = 1, dt = 0;
  engine::Ref<engine::Image> bar;
  engine::Ref<engine::SceneObject> diCog;  ///< Turns while the stations are sped up.
  engine::Ref<Hourglass> hourglass;
  SecondsLabel debugLabel;
};

/// A bar over a point of the hotel whose progress is set from outside.
class TimeSlider : public engine::Component {
 public:
  static void Describe(engine::Type<TimeSlider>& type);

  void Show(engine::SceneObject& point);
  void Hide();
  float Progress() const { return progress; }
  void SetProgress(float value);

 private:
  engine::Ref<engine::Image> Bar;
  float progress = 0;
};

}  // namespace Corvane
