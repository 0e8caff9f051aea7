#pragma once

#include <optional>

#include "engine/scene/component.h"
#include "engine/ui/text.h"
#include "values/time_delta.h"

namespace Corvane {

/// Shows a time on the label of its object by its two largest units, such as "2d 5h" or "1d".
class PrettyTimerWithLetters : public engine::Component {
 public:
  /// May be called every frame: only another second changes anything.
  void Set(TimeDelta time);
  void SetColor(const engine::Color& color) { Get<engine::Text>()->color = color; }

 private:
  std::optional<int64_t> totalSeconds;
};

}  // namespace Corvane
