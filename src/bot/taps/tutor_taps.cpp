/*
 * Taps the element that the shown tutorial screen points at, or the middle of the screen when it
 * is shown but offers none.
 */
#include "bot/taps/tutor_taps.h"

#include "bot/taps/click_helper.h"

namespace Corvane {

const TutorScreen::ClickProxy* TutorTaps::Pointed() {
  if (!TutorScreen::Shown() || !TutorScreen::Instance()->ReactToTap()) return nullptr;
  return TutorScreen::Instance()->InChildren<TutorScreen::ClickProxy>();
}

void TutorTaps::Follow() {
  if (const auto* hole = Pointed())
    ClickHelper::ClickRectTransform(&hole->Object());
  else if (TutorScreen::Shown())
    ClickHelper::ClickScreenCenter();
}

}  // namespace Corvane
