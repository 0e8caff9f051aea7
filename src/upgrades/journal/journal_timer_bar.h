#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "values/time_delta.h"

namespace Corvane {

/// How far a delivery has come: a van drives along a bar, and the time left stands above.
class JournalTimerBar : public engine::Component {
 public:
  static void Describe(engine::Type<JournalTimerBar>& type);

  void Set(TimeDelta left, TimeDelta whole);

 private:
  engine::Ref<engine::Image> bar;
  engine::Ref<engine::Text> text;
  engine::Ref<engine::Rectangle> car;  ///< Anchored at the bar's left end.
  int64_t lastTimer = -1;              ///< The seconds that are written.
};

}  // namespace Corvane
