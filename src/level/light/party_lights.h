#pragma once

#include "engine/scene/component.h"
#include "engine/time/routine.h"

namespace Corvane {

struct Level_Closing;
struct Level_Prepare;

/// Its object's children are lit one after the other when a level is won, and put out before the next one.
class PartyLights : public engine::Component {
 public:
  static void Describe(engine::Type<PartyLights>& type);

 private:
  void OnPrepare(const Level_Prepare&);
  void OnClosing(const Level_Closing& event);
  engine::Routine Light();
};

}  // namespace Corvane
