/*
 * Shows a whole number of seconds on one label, copied from a template at first need and reused
 * after that; with debug timers off, a call to show hides it.
 */
#include "level/hud/seconds_label.h"

#include "configuration/tester.h"
#include "engine/scene/template.h"

namespace Corvane {

void SecondsLabel::Show(engine::SceneObject& parent, float seconds) {
  if (!TesterView::ShowDebugTimers) return Hide();
  if (!label)
    if (const auto* look = engine::Assets::Get().Load<engine::Template>("debug/timer-label"))
      label = look->Copy(&parent).Get<engine::Text>();
  if (!label) return;
  label->SetText(std::to_string(int(seconds)));
  label->Object().SetActive(true);
}

void SecondsLabel::Hide() {
  if (label) label->Object().SetActive(false);
}

}  // namespace Corvane
