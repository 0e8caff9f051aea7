#include "bot/taps/tutor_taps.h"

#include "bot/taps/click_helper.h"
#include "ui/tutor/tutor_screen.h"

namespace Corvane {

const engine::SceneObject* TutorTaps::Pointed() {
  if (!TutorScreen::Shown() || !TutorScreen::Instance()->ReactToTap()) return nullptr;
  const auto* hole = TutorScreen::Instance()->InChildren<TutorScreen::ClickProxy>();
  return hole ? &hole->Object() : nullptr;
}

void TutorTaps::Follow() {
  if (const engine::SceneObject* hole = Pointed())
    ClickHelper::ClickRectTransform(hole);
  else if (TutorScreen::Shown())
    ClickHelper::ClickScreenCenter();
}

}  // namespace Corvane
