/*
 * Lets two buttons move a list by a tenth of its scroll range, and shows each button while the
 * list can still go its way. Position 1 is the top and 0 the bottom, so up adds and down
 * subtracts. The handlers are held from activation to deactivation, and each move of the list
 * leads back to UpdateButtons.
 */
#include "windows/elements/vertical_scroll_rect_with_buttons.h"

#include <algorithm>

#include "engine/time/moves.h"

namespace Corvane {

using engine::ScrollView;

void VerticalScrollRectWithButtons::Describe(engine::Type<VerticalScrollRectWithButtons>& type) {
  type.Field("scroll", &VerticalScrollRectWithButtons::scroll)
      .Field("upBtn", &VerticalScrollRectWithButtons::upBtn)
      .Field("downBtn", &VerticalScrollRectWithButtons::downBtn)
      .Field("content", &VerticalScrollRectWithButtons::content)
      .Field("desiredVisibleItemsCount", &VerticalScrollRectWithButtons::desiredVisibleItemsCount);
}

void VerticalScrollRectWithButtons::OnActivate() {
  scroll->moved.Add(this, &VerticalScrollRectWithButtons::OnMoved);
  upBtn->click.Add(this, &VerticalScrollRectWithButtons::ScrollUp);
  downBtn->click.Add(this, &VerticalScrollRectWithButtons::ScrollDown);
  UpdateButtons();
}

void VerticalScrollRectWithButtons::OnDeactivate() {
  // Ends a move under way, so that it does not go on scrolling once the handlers are gone.
  scrolling.Kill();
  scroll->moved.Remove(this, &VerticalScrollRectWithButtons::OnMoved);
  upBtn->click.Remove(this, &VerticalScrollRectWithButtons::ScrollUp);
  downBtn->click.Remove(this, &VerticalScrollRectWithButtons::ScrollDown);
}

int VerticalScrollRectWithButtons::ActiveItemsCount() const {
  return int(std::ranges::count_if(content->Children(), [](const auto& item) { return item->ActiveSelf(); }));
}

void VerticalScrollRectWithButtons::UpdateButtons() {
  const bool scrolls = ActiveItemsCount() > desiredVisibleItemsCount;
  const float position = scroll->VerticalPosition();
  // The margin of 0.05 spares the position from having to reach 0 or 1 exactly: at 0.97 only the
  // down button is left.
  downBtn->Object().SetActive(scrolls && position >= 0.05f);
  upBtn->Object().SetActive(scrolls && position <= 0.95f);
}

void VerticalScrollRectWithButtons::ScrollBy(float part) {
  scrolling.Kill();
  // Counts from where the list is now, not from the goal of the move just ended: a click at 0.55
  // on the way to 0.6 aims at 0.65.
  const float to = std::clamp(scroll->VerticalPosition() + part, 0.0f, 1.0f);
  scrolling = Change(*scroll, &ScrollView::VerticalPosition, &ScrollView::SetVerticalPosition, to, 0.1f).Play();
}

}  // namespace Corvane
