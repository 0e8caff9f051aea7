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
  /// The delivery has just come nearer by much: the van takes two seconds to get there.
  void Drive();
  void Arrive() { arrival = 0; }

 private:
  engine::Ref<engine::Image> bar;
  engine::Ref<engine::Text> text;
  engine::Ref<engine::Rectangle> car;  ///< Anchored at the bar's left end.
  int64_t lastTimer = -1;              ///< The seconds that are written.
  float shown = 0, from = 0;           ///< Parts of the way: where the van is, and where it began to drive.
  double arrival = 0;                  ///< In real seconds.
};

}  // namespace Corvane
