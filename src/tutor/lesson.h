#pragma once

#include <string>

#include "engine/tree/tasks/flow.h"

namespace Corvane {

/// Something that the player is shown once: what belongs to it is done one after the other. Once that has succeeded it
/// is left out for ever, also when the level is tried again or the game was closed in between.
class Lesson : public engine::tasks::Sequence {
 public:
  static void Describe(engine::Type<Lesson>& type);
  /// The player learns something now, or will as soon as there is an occasion.
  static bool IsUnderWay() { return underWay > 0; }

  void OnStart() override;
  engine::TaskStatus OnTick() override;
  void OnEnd() override;

 private:
  static inline int underWay = 0;
  std::string name;
};

}  // namespace Corvane
