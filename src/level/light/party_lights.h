#pragma once

#include "engine/scene/component.h"
#include "engine/time/routine.h"

namespace Corvane {

struct Level_Applause;
struct Level_Prepare;

/// Its object's children are lit one after the other when all cheer for a won level, since they would hang behind the
/// last wishes, and put out before the next level.
class PartyLights : public engine::Component {
 public:
  static void Describe(engine::Type<PartyLights>& type);

 private:
  void OnPrepare(const Level_Prepare&);
  void OnApplause(const Level_Applause&) { Start(Light()); }
  engine::Routine Light();
};

}  // namespace Corvane
