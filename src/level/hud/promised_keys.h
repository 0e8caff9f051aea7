#pragma once

#include "engine/describe/assets.h"
#include "engine/ui/image.h"

namespace Corvane {

/// What suites that are kept for those who dream of them will add to the goal, ahead of its bar.
class PromisedKeys : public engine::Component {
 public:
  static void Describe(engine::Type<PromisedKeys>& type) { type.Field("bar", &PromisedKeys::bar); }

  void OnFrame() override;

 private:
  engine::Ref<engine::Image> bar;
};

}  // namespace Corvane
