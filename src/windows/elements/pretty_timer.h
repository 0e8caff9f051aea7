#pragma once

#include <optional>

#include "engine/scene/component.h"
#include "engine/ui/text.h"
#include "values/time_delta.h"

namespace Corvane {

/// Shows a time that runs down on three labels, so that its digits stand still: minutes, the ":" on its own object, and
/// seconds. An hour or more, or a term in place of a time, stands on the label in the middle alone.
/// `ui/pretty-timer` has the labels.
class PrettyTimer : public engine::Component {
 public:
  static void Describe(engine::Type<PrettyTimer>& type);

  /// What it shows, in one piece.
  static std::string TextOf(TimeDelta time);

  /// May be called every frame: true when anything changed, such as the second.
  bool Set(TimeDelta time);
  bool Set(const std::string& term);

  int Minutes() const { return minutes.value_or(-1); }
  void SetMinutes(int value) { Write(minutes, value, *minutesLabel); }
  int Seconds() const { return seconds.value_or(-1); }
  void SetSeconds(int value) { Write(seconds, value, *secondsLabel); }

 private:
  static void Write(std::optional<int>& shown, int value, engine::Text& label);
  void ShowSides(bool shown);
  engine::Text& CentralLabel() const { return *Get<engine::Text>(); }

  engine::Ref<engine::Text> minutesLabel, secondsLabel;
  std::optional<int> minutes, seconds;
  std::optional<int64_t> totalSeconds;  ///< None as long as no time is shown.
  std::string shownTerm;
};

}  // namespace Corvane
