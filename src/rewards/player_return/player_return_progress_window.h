#pragma once

#include "engine/animation/animator.h"
#include "engine/ui/text.h"
#include "windows/window_controller.h"

namespace Corvane {

/// How many wins a welcomed player still has to go to the chest. What is new since the last time moves.
class PlayerReturnProgressWindow : public WindowController {
 public:
  static void Describe(engine::Type<PlayerReturnProgressWindow>& type);
  /// What somebody of the hotel says to this player.
  static std::string Message();

 protected:
  void HandleWindowShown() override;

 private:
  engine::Ref<engine::Text> amount;  ///< Optional.
  engine::Ref<engine::Text> message;
  engine::Ref<engine::Animator> barAnimator;
};

}  // namespace Corvane
