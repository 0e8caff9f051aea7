#pragma once

#include <vector>

#include "engine/animation/animator.h"
#include "engine/tree/shared.h"
#include "engine/tree/task.h"
#include "engine/ui/image.h"
#include "level/stations/item_consumer.h"
#include "values/inplaceable.h"

namespace Corvane {

class TimeSlider;
struct Level_Closing;
struct Level_End;
struct Level_Prepare;

/// Burns for a while once it has been lit, and warms all who are at it. It burns as long as it is enabled. The pool on
/// its object has what shows how warm each guest is.
class Fireplace : public engine::Component {
 public:
  /// How long it will burn.
  struct Timer {
    static void Describe(engine::Type<Timer>& type);
    void Enabled(bool value) const;
    void FillAmount(float value) const;

    engine::Ref<engine::Animator> animator;
    engine::Ref<engine::Image> fillImage;
  };

  static void Describe(engine::Type<Fireplace>& type);

  bool Burns() const { return Enabled(); }
  /// Lights it; one that burns begins anew.
  void EnableWarm();
  void DisableWarm();
  /// Somebody will soon be thawed, so it does not go out in this frame.
  void KeepBurning() { isNeeded = true; }

  void OnCreate() override;
  void OnStart() override;
  void OnFrame() override;

 private:
  /// Nobody is sent to light what burns, but wood may be laid in.
  void AllowLighting(bool value);
  /// Between levels somebody keeps it going.
  void OnLevelPrepare(const Level_Prepare&) { DisableWarm(); }
  void OnLevelClosing(const Level_Closing& event);
  void OnLevelEnd(const Level_End& event);

  Inplaceable<float> WarmDuration{10};
  engine::Ref<engine::Animator> Animator;
  float warmProcess = 1;  ///< 0 when it has just been lit, 1 when it is burnt down.
  bool isNeeded = false;
  bool isForParty = false;  ///< Nobody celebrates around ashes, so it does not burn down.
  Timer timer;
};

/// Takes a log, which burns at once if somebody is cold there. While nobody is, or the fire still burns, it lies ready
/// for the next time.
class Firewood : public ItemConsumer {
 public:
  static void Describe(engine::Type<Firewood>& type);

  bool CanConsume(const ItemType& type) const override { return !isLaidIn && ItemConsumer::CanConsume(type); }
  bool IsDoneOnce() const override { return true; }
  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  void OnPointerDown(engine::PointerEvent& event) override;
  void OnFrame() override;
  void OnDeactivate() override;
  void Reset() override;

 protected:
  void Take(Servant& servant) override;

 private:
  bool Burns() const;
  void Show(bool value) const;

  engine::Ref<engine::SceneObject> wood;  ///< Seen while it lies there or burns.
  bool isLaidIn = false;
};

/// A guest warms itself as long as the fire burns, and keeps what warmth it has when it goes out.
class WarmTask : public engine::Task {
 public:
  static void Describe(engine::Type<WarmTask>& type);
  void OnStart() override;
  engine::TaskStatus OnTick() override;
  void OnEnd() override;

 private:
  void Show(const char* trigger) const;
  void ShowProgress() const;

  engine::Shared<float> warmDuration{4};
  engine::Shared<engine::Ref<engine::SceneObject>> fireplaceObj;
  float warmProcess = 0;
  engine::Ref<Fireplace> fireplace;
  std::vector<engine::Ref<TimeSlider>> timers;
  engine::Ref<engine::Animator> timerAnimator;
  bool warming = false;
};

}  // namespace Corvane
