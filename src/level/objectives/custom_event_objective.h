#pragma once

#include <string>

#include "engine/scene/ref.h"
#include "engine/tree/behavior_tree.h"
#include "level/objectives/level_objective.h"

namespace Corvane {

/// Something that the level's director has to tell of so many times, such as something that gets built.
class ICustomEventObjective : public ILevelObjective {
 public:
  ~ICustomEventObjective() override { StopListening(); }

  ObjectiveType Type() const override { return type; }
  /// Until it has happened often enough.
  bool IsActive() const override { return count > 0 && type != ObjectiveType::None; }
  bool IsComplete() const override { return false; }
  bool AllowToContinue() const override { return true; }
  void Reload(const LevelInfo& level) override;
  void Reset() override { StopListening(); }
  void Start() override;

  /// How often it still has to happen.
  int Count() const { return count; }
  int MaxCount() const { return maxCount; }
  void SetCount(int value);
  const std::string& EventName() const { return eventName; }
  void SetEventName(std::string value) { eventName = std::move(value); }
  void OnCustomEvent() { SetCount(count - 1); }

 private:
  void StopListening();

  int count = 0, maxCount = 0;
  std::string eventName;
  ObjectiveType type = ObjectiveType::None;
  engine::Ref<engine::BehaviorTree> heard;
  std::string heardEvent;
};

}  // namespace Corvane
