#pragma once

#include "level/objectives/level_objective.h"

namespace Corvane {

struct Objective_OrderExpired;

/// Something that must not happen. Once it has, the level is lost.
class ILevelConstraint : public ILevelObjective {
 public:
  bool IsActive() const override { return isActive; }
  bool IsComplete() const override { return !isFailed; }
  bool ForceLevelEnd() const override { return isFailed; }
  void Reset() override { isFailed = false; }

  bool IsFailed() const { return isFailed; }
  /// Tells everyone when it changes.
  void SetIsFailed(bool value);

 protected:
  bool isActive = false;

 private:
  bool isFailed = false;
};

/// Nothing may be thrown away.
class INoTrashObjective final : public ILevelConstraint {
 public:
  ObjectiveType Type() const override { return ObjectiveType::NoTrash; }
  void Reload(const LevelInfo& level) override;
  void Failed() { SetIsFailed(true); }
};

/// No guest may give up at the reception.
class INoBanished final : public ILevelConstraint {
 public:
  INoBanished();
  ~INoBanished() override;
  ObjectiveType Type() const override { return ObjectiveType::NoBanished; }
  void Reload(const LevelInfo& level) override;

 private:
  void OnOrderExpired(const Objective_OrderExpired& event);
};

/// No order may expire.
class INoExpiredObjective final : public ILevelConstraint {
 public:
  INoExpiredObjective();
  ~INoExpiredObjective() override;
  ObjectiveType Type() const override { return ObjectiveType::NoExpire; }
  void Reload(const LevelInfo& level) override;

 private:
  void OnOrderExpired(const Objective_OrderExpired&) { SetIsFailed(true); }
};

}  // namespace Corvane
