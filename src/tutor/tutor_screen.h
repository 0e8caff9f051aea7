#pragma once

#include <functional>
#include <string>
#include <vector>

#include "boosters/booster_name.h"
#include "engine/collections/object_pool.h"
#include "engine/input/pointer.h"
#include "engine/scene/scene_singleton.h"
#include "engine/time/routine.h"
#include "tutor/talker.h"
#include "windows/command_creator.h"

namespace Corvane {

struct Level_Out;
struct TutorStep;

/// Lies over everything and teaches, one step after the other: somebody says a line, a finger points, and the game
/// waits for the tap.
///
///     screen->Play({.targets = {{button}}, .term = "Tutorials/Smiles/2", .anchor = Talker::Anchor::TopRight});
///     co_await engine::Until([] { return !TutorScreen::Shown(); });
class TutorScreen : public engine::SceneSingleton<TutorScreen>,
                    public ICommandCreatorHolder,
                    public engine::PointerDownHandler,
                    public engine::PointerClickHandler {
 public:
  /// A hole in the dark through which something is seen and tapped, in the interface or in the hotel.
  struct HoleTarget {
    engine::Ref<engine::SceneObject> target;
    engine::Vec2 size{1, 1};  ///< Times the usual size; it always has room for a target of the interface.
    engine::Vec2 offset{};    ///< From the target's middle, in the units of the place that it stands in.
    /// Without one it is only looked at. In a step that has fingers it takes no taps then, unless one points at the
    /// same target.
    bool finger = true;
    engine::Vec2 press{};  ///< From the hole's middle to where the finger presses; it stays at the rim without it.
    bool alike = false;    ///< As good as what the finger points at, so that it takes taps, too.
  };
  class ClickProxy;

  static void Describe(engine::Type<TutorScreen>& type);

  /// Shows a step. The one before has to be over.
  void Play(const TutorStep& step);
  /// Ends the step.
  void HideTutor();
  /// A step shows, or is on its way out.
  bool IsShown() const { return Object().Active() && (activeHoles > 0 || talker->Object().Active()); }
  static bool Shown() { return Instance() && Instance()->IsShown(); }

  /// Keeps the screen, the menu's activities and the level's clock between the steps, too.
  void Lock(bool lockEnabled);
  bool LockEnabled = false;
  bool ReactToTap() const { return reactToTap; }

  void OnPointerDown(engine::PointerEvent& event) override;
  void OnPointerClick(engine::PointerEvent& event) override;
  void OnTargetClicked(engine::SceneObject* target, engine::PointerEvent& event);
  ICommandCreator* CommandCreator() override { return &backButtonCommandCreator; }

  void OnCreate() override;
  void OnDeactivate() override;

 private:
  class BackButtonCommandCreator : public ICommandCreator {
   public:
    explicit BackButtonCommandCreator(TutorScreen& tutorScreen) : tutorScreen(tutorScreen) {}
    BackCommand CreateCommand() override;

   private:
    bool IsSkipAllowed() const;
    TutorScreen& tutorScreen;
  };

  void SetClickable(const HoleTarget& hole);
  /// Whoever speaks goes to the nearest place where no hole is covered.
  void KeepHolesClear(Talker::Anchor wanted);
  /// Nobody has read it yet.
  bool HasJustBegun() const;
  /// Whoever taps in vain sees at once where to.
  void PointAgain();
  void SetActiveHoles(int value);
  void SetFade(bool value);
  void UnlockCamera();
  engine::Routine WaitForTalker();
  void OnLevelOut(const Level_Out&);

  // For the behaviours of tutorials
  template <BoosterName name>
  void Gain();
  bool IsChestRewardTime() const;

  engine::Ref<Talker> talker;
  engine::Ref<engine::ObjectPool> pool;
  bool backButtonAllowed = true;
  BackCommand backButtonCustomCommand;
  int activeHoles = 0;
  bool fade = false;  ///< The screen is dark but for the holes.
  bool reactToTap = false, fadeOnTap = false, hideOnTap = false;
  double stepBegan = 0;  ///< In real seconds.
  bool noFingers = false;
  engine::RoutineHandle talkerWatch;
  BackButtonCommandCreator backButtonCommandCreator{*this};
};

/// What a step of a tutorial shows.
struct TutorStep {
  std::vector<TutorScreen::HoleTarget> targets{};  ///< Those that are empty are left out.
  std::string term;
  Talker::Portrait portrait = Talker::Portrait::Rosa;
  Talker::Anchor anchor = Talker::Anchor::TopLeft;
  engine::Vec2 portraitOffset{};
  Talker::Direction direction = Talker::Direction::Right;
  bool fade = true;                ///< Dark from the beginning, else only after a tap beside the holes.
  bool noFingers = false;          ///< Only looking: any tap ends the step, and none is passed on.
  bool showTapToContinue = false;  ///< Also lets the back key end the step.
  bool lockCameraInput = true;
  bool backButtonAllowed = true;
  BackCommand backButtonCommand{};  ///< In place of a tap, when the back key may end the step.
};

/// The part of a hole that is tapped. It follows its target wherever that goes.
class TutorScreen::ClickProxy : public engine::Component,
                                public engine::PointerDownHandler,
                                public engine::PointerClickHandler {
 public:
  void PointAt(const HoleTarget& hole, bool withFinger);
  engine::SceneObject* Target() const { return hole.target.Get(); }
  bool AsksFor(const engine::SceneObject& tapped) const {
    return hole.finger && hole.target && (tapped.IsWithin(*hole.target) || hole.target->IsWithin(tapped));
  }
  /// What it needs to be seen whole, its finger included.
  engine::Rect Area() const;

  /// While holes still grow, a finger may meet the wrong one.
  void OnPointerDown(engine::PointerEvent& event) override {
    if (screen) screen->OnPointerDown(event);
  }
  void OnPointerClick(engine::PointerEvent& event) override;
  void OnActivate() override;
  void OnDeactivate() override;
  void OnLateFrame() override { Follow(); }

 private:
  void Follow();

  HoleTarget hole;
  engine::Ref<TutorScreen> screen;  ///< Counts it as long as it is active.
};

}  // namespace Corvane
