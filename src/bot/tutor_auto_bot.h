#pragma once

#include "bot/auto_bot_handler.h"

namespace Corvane {

/// Follows lessons: taps wherever they point, again and again, until they are over.
class TutorAutoBot final : public IAutoBotHandler {
 public:
  void Update() override;

 private:
  static constexpr double ExecutionInterval = 0.5;

  double nextExecutionTime = 0;
};

}  // namespace Corvane
