#pragma once

#include "bot/auto_bot_handler.h"
#include "bot/shared_params.h"

namespace Corvane {

/// Follows lessons: taps wherever they point, again and again, until they are over.
class TutorAutoBot final : public IAutoBotHandler {
 public:
  explicit TutorAutoBot(const ConfigState& config) : config(config) {}
  void Reset() override;
  void Update() override;

 private:
  static constexpr double ExecutionInterval = 0.5;

  const ConfigState& config;
  double nextExecutionTime = 0;
};

}  // namespace Corvane
