#pragma once

#include "engine/input/pointer.h"
#include "engine/scene/component.h"

namespace Corvane {

struct PlayerReturn_Finish;
struct PlayerReturn_Start;

/// Stands in the menu while a welcomed player collects wins, and tells how many there are.
class PlayerReturnWidget : public engine::Component, public engine::PointerClickHandler {
 public:
  void OnPointerClick(engine::PointerEvent&) override;
  void OnCreate() override;

 private:
  void UpdateActivity();
  void OnReturnStart(const PlayerReturn_Start&) { UpdateActivity(); }
  void OnReturnFinish(const PlayerReturn_Finish&) { UpdateActivity(); }
};

}  // namespace Corvane
