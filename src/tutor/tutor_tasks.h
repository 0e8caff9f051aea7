#pragma once

#include <vector>

#include "engine/text/localization.h"
#include "engine/tree/shared.h"
#include "engine/tree/tasks/flow.h"
#include "hotel/places/scene_position.h"
#include "tutor/talker.h"

/// What tutorials are made of: trees that an object of the hotel holds, and that is also the tutorial's name.
namespace Corvane {

struct Level_Started;

/// One step: somebody says a line, and fingers point at what to tap. It ends when the player has tapped.
class Tutor : public engine::Task {
 public:
  struct HoleTarget {
    static void Describe(engine::Type<HoleTarget>& type);

    SceneObject target;
    engine::Shared<engine::Vec2> holeSize{engine::Vec2{1, 1}}, holePosition{engine::Vec2{}};
    bool finger = true;  ///< Without one it is only looked at.
    bool alike = false;  ///< Unless it is as good as what the finger points at.
    engine::Vec2 press{};
  };

  static void Describe(engine::Type<Tutor>& type);
  void OnStart() override;
  engine::TaskStatus OnTick() override;
  void OnEnd() override;

 private:
  void Begin();

  std::vector<HoleTarget> targets;
  engine::Shared<engine::Term> locale;
  Talker::Portrait portrait = Talker::Portrait::Rosa;
  Talker::Anchor anchor = Talker::Anchor::TopLeft;
  engine::Shared<engine::Vec2> position{engine::Vec2{}};  ///< From the anchor.
  Talker::Direction direction = Talker::Direction::Right;
  bool fadeImmediately = true;
  bool noFingers = false;  ///< Any tap ends the step, and reaches nothing.
  int tutorEvent = -1;     ///< The step's number, for the makers.
  bool hasBegun = false;
};

/// A finger taps there while the game goes on, until what belongs to it, such as the words for it, is done; when
/// nothing does, something else has to end it. One thing is shown at a time, and the next one waits for its turn.
class PointAt : public engine::tasks::Sequence {
 public:
  static void Describe(engine::Type<PointAt>& type);
  static bool IsAnythingShown() { return shown; }

  engine::TaskStatus OnTick() override;
  void OnEnd() override;

 private:
  static inline const PointAt* shown = nullptr;

  SceneObject target;
  engine::Ref<engine::SceneObject> finger;
};

/// A ring pulses there until something else ends it, however many others do elsewhere.
class PointOut : public engine::Task {
 public:
  static void Describe(engine::Type<PointOut>& type) { type.Field("target", &PointOut::target); }
  engine::TaskStatus OnTick() override;
  void OnEnd() override;

 private:
  SceneObject target;
  engine::Ref<engine::SceneObject> ring;
};

/// Holds the screen between two steps, or lets go of it.
class TutorLock : public engine::Task {
 public:
  static void Describe(engine::Type<TutorLock>& type) {
    type.Field("enable", &TutorLock::enable).Field("tutorEvent", &TutorLock::tutorEvent);
  }
  engine::TaskStatus OnTick() override;

 private:
  bool enable = false;
  int tutorEvent = -1;
};

/// Stops a guest's patience, or lets it run again. Waits for the guest to have an order.
class TutorFreezeOrder : public engine::Task {
 public:
  static void Describe(engine::Type<TutorFreezeOrder>& type) {
    type.Field("guest", &TutorFreezeOrder::guest).Field("freeze", &TutorFreezeOrder::freeze);
  }
  engine::TaskStatus OnTick() override;

 private:
  engine::Shared<engine::Ref<engine::SceneObject>> guest;
  engine::Shared<bool> freeze{true};
};

/// Waits until the level is played; the screen can be held from that very moment on.
class WaitForLevelStart : public engine::Task {
 public:
  static void Describe(engine::Type<WaitForLevelStart>& type);
  engine::TaskStatus OnTick() override;

 private:
  void OnLevelStarted(const Level_Started&);

  bool tutorLockOnStart = false;
};

/// Finds a part of the interface by what its tooltip says. It succeeds in any case.
class FindTooltip : public engine::Task {
 public:
  static void Describe(engine::Type<FindTooltip>& type);
  engine::TaskStatus OnTick() override;

 private:
  engine::Shared<engine::Term> tooltip;
  engine::Shared<engine::Ref<engine::SceneObject>> parent, result;
};

}  // namespace Corvane
