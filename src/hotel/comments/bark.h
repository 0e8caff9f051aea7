#pragma once

#include "engine/text/localization.h"
#include "engine/tree/task.h"
#include "hotel/comments/bark_bubble.h"

namespace Corvane {

/// The person says a line, and is done when its bubble has gone: after a time, or else with the player's tap. The time
/// begins when others have finished. While somebody else speaks or many wait, only answers and advice are said.
class Bark : public engine::Task {
 public:
  static void Describe(engine::Type<Bark>& type);
  void OnStart() override;
  engine::TaskStatus OnTick() override;
  void OnEnd() override;

 private:
  engine::Term locale;
  bool pause = true;
  float time = 0;  ///< At least, so that it can be read; 0 waits for a tap.
  bool allowOffscreen = false;
  bool asks = false;     ///< Nobody answers what was not said: it fails then.
  bool answers = false;  ///< A question or a tap, right after it, whoever else waits to speak.
  bool advises = false;  ///< Said before all else, since it soon comes too late.

  engine::Ref<BarkBubble> bubble;
  bool hideOnEnd = false;
};

}  // namespace Corvane
