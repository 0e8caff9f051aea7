#pragma once

#include "engine/describe/assets.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Corvane {

/// What suites that are kept for those who dream of them will add to the goal, ahead of its bar.
class PromisedKeys : public engine::Component {
 public:
  static void Describe(engine::Type<PromisedKeys>& type) {
    type.Field("bar", &PromisedKeys::bar).Field("count", &PromisedKeys::count);
  }

  void OnFrame() override;

 private:
  engine::Ref<engine::Image> bar;
  engine::Ref<engine::Text> count;  ///< Beside the score.
};

}  // namespace Corvane
