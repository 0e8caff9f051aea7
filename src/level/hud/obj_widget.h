#pragma once

#include <memory>

#include "engine/scene/component.h"

namespace Corvane {

class ILevelConstraint;
class ObjectiveIcon;
struct Level_Closing;
struct Level_Prepare;
struct Objective_OnCustomCountChange;

/// Base of what shows one objective in the heads-up display.
class ObjWidget : public engine::Component {
 public:
  /// Also while it is hidden; null when there is none.
  virtual ObjectiveIcon* GetIcon() const;
  virtual void ShowIcon();
};

/// Shows something that must not happen, in levels that have it, until they are won. Its icon comes flying from the
/// objectives window.
class ConstraintWidget : public ObjWidget {
 public:
  void OnCreate() override;

 protected:
  virtual const ILevelConstraint& Constraint() const = 0;

 private:
  void OnPrepare(const Level_Prepare&);
  void OnClosing(const Level_Closing& event);
};

class NoExpiredObjWidget final : public ConstraintWidget {
  const ILevelConstraint& Constraint() const override;
};
class NoTrashObjWidget final : public ConstraintWidget {
  const ILevelConstraint& Constraint() const override;
};
class NoBanishedObjWidget final : public ConstraintWidget {
  const ILevelConstraint& Constraint() const override;
};

/// Counts down what has to happen so many times.
class BuildObjWidget : public ObjWidget {
 public:
  static void Describe(engine::Type<BuildObjWidget>& type);
  void OnCreate() override;

  void OnCustomEvent() { ShowDone(true); }

 private:
  void Reset();
  void OnPrepare(const Level_Prepare&) { Reset(); }
  void OnCustomCountChange(const Objective_OnCustomCountChange& event);
  void ShowCount(int count);
  void ShowDone(bool isDone);

  engine::Ref<engine::SceneObject> counter;  ///< Has the label.
  engine::Ref<engine::SceneObject> done;
};

}  // namespace Corvane
