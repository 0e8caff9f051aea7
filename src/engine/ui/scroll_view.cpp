/*
 * Keeps a content rectangle shifted against a viewport. Drags, the wheel and the bars each work
 * out a shift in the viewport's space, Overshoot gives the correction that closes a gap at an end,
 * and Move adds the result to the content's anchored position. Late in the frame Glide springs
 * back or coasts, the bars are refreshed silently, and `moved` is told if the place has changed.
 * `velocity` is measured during a drag and used up by Glide afterwards.
 */
#include "engine/ui/scroll_view.h"

#include <algorithm>
#include <cmath>

#include "engine/time/clock.h"
#include "engine/ui/canvas.h"
#include "engine/ui/scroll_bar.h"

namespace engine {

void ScrollView::Describe(Type<ScrollView>& type) {
  type.Field("content", &ScrollView::content)
      .Field("viewport", &ScrollView::viewport)
      .Field("horizontal", &ScrollView::horizontal)
      .Field("vertical", &ScrollView::vertical)
      .Field("inertia", &ScrollView::inertia)
      .Field("elastic", &ScrollView::elastic)
      .Field("horizontalBar", &ScrollView::horizontalBar)
      .Field("verticalBar", &ScrollView::verticalBar)
      .Field("wheelStep", &ScrollView::wheelStep)
      .Field("moved", &ScrollView::moved);
}

const Rectangle* ScrollView::View() const { return viewport ? viewport.Get() : Object().InterfaceRectangle(); }

Rect ScrollView::Bounds() const {
  Rect local = content->Local();
  const SceneObject& view = View()->Object();
  // The corners go through world space, so a content that is scaled or nested differently is still
  // measured in the viewport's own units.
  auto corner = [&](Vec2 point) { return view.ToLocal(content->Object().ToWorld(Vec3(point))).Flat(); };
  return Rect::Between(corner(local.Min()), corner(local.Max()));
}

Vec2 ScrollView::NormalizedPosition() const {
  if (!content || !View()) return {0, 1};
  Rect view = View()->Local(), bounds = Bounds();
  Vec2 hidden = bounds.Size() - view.Size();
  // With a view 100 high from y 0 and a content 300 high from y -150, 200 are hidden and y is 150
  // / 200 = 0.75. With nothing hidden the division would fail, so the answer is the beginning:
  // left and top.
  return {hidden.x > 0.01f ? (view.x - bounds.x) / hidden.x : 0, hidden.y > 0.01f ? (view.y - bounds.y) / hidden.y : 1};
}

void ScrollView::SetNormalizedPosition(Vec2 value) {
  if (!content || !View()) return;
  // The difference is taken as present minus wanted, because the content moves against the
  // position: going from 1 to 0 with 200 hidden lifts it by 200.
  Vec2 hidden = Bounds().Size() - View()->Local().Size(), by = NormalizedPosition() - value;
  Move(Vec2{std::max(0.0f, hidden.x), std::max(0.0f, hidden.y)} * by);
}

void ScrollView::Move(Vec2 shift) {
  // A locked axis is dropped here, so callers may pass shifts for both.
  shift = {horizontal ? shift.x : 0, vertical ? shift.y : 0};
  if (shift != Vec2{}) content->SetAnchoredPosition(content->AnchoredPosition() + shift);
}

/// Along one axis; a content that is too short stays at its beginning.
static float Missing(float low, float high, float viewLow, float viewHigh, bool beginsHigh) {
  // The result is the signed way back. For a view from 0 to 100, a longer content that ends at 80
  // gives 20. Vertical contents begin at the high end, since reading starts at the top.
  if (high - low <= viewHigh - viewLow) return beginsHigh ? viewHigh - high : viewLow - low;
  if (low > viewLow) return viewLow - low;
  if (high < viewHigh) return viewHigh - high;
  return 0;
}

Vec2 ScrollView::Overshoot(Vec2 shift) const {
  Rect view = View()->Local(), bounds = Bounds();
  Vec2 min = bounds.Min() + shift, max = bounds.Max() + shift;
  return {horizontal ? Missing(min.x, max.x, view.x, view.Max().x, false) : 0,
          vertical ? Missing(min.y, max.y, view.y, view.Max().y, true) : 0};
}

void ScrollView::OnActivate() {
  if (horizontalBar) horizontalBar->changed.Add(this, &ScrollView::BarMoved);
  if (verticalBar) verticalBar->changed.Add(this, &ScrollView::BarMoved);
  // Starting from the present place keeps the activation itself from being told as a movement.
  lastPosition = content ? content->AnchoredPosition() : Vec2{};
}

void ScrollView::OnDeactivate() {
  if (horizontalBar) horizontalBar->changed.Remove(this, &ScrollView::BarMoved);
  if (verticalBar) verticalBar->changed.Remove(this, &ScrollView::BarMoved);
  dragging = false;
  velocity = {};
}

void ScrollView::BarMoved(float) {
  Vec2 now = NormalizedPosition();
  // Coasting has to end here, or Glide would carry the content away from where the bar was put. An
  // axis without a bar keeps its position.
  velocity = {};
  SetNormalizedPosition({horizontalBar ? horizontalBar->Value() : now.x, verticalBar ? verticalBar->Value() : now.y});
}

void ScrollView::OnBeginDrag(PointerEvent& event) {
  if (event.button != PointerButton::Left || !content || !View()) return;
  dragging = true;
  velocity = {};
  // Taken from where the press began, so the way covered before the drag was recognised counts
  // too.
  grip = Canvas::PointOn(View()->Object(), event.pressPosition);
  start = content->AnchoredPosition();
}

/// The farther it is pulled beyond its end, the less it follows.
static float Rubber(float over, float room) {
  // `room` is a divisor below. In a room of 100, a pull of 100 gives 1 - 1 / 1.55, about 35 units;
  // however far the pull goes, the result stays below the room.
  if (over == 0 || room <= 0) return 0;
  return (1 - 1 / (std::abs(over) * 0.55f / room + 1)) * room * (over > 0 ? 1.0f : -1.0f);
}

void ScrollView::OnDrag(PointerEvent& event) {
  if (!dragging || !content || !View()) return;
  // Counted from the beginning of the drag and not from the last event, so the rubber's resistance
  // does not add up from event to event.
  Vec2 shift = start + Canvas::PointOn(View()->Object(), event.position) - grip - content->AnchoredPosition();
  Vec2 missing = Overshoot(shift), room = View()->Size();
  // This first puts the content exactly at its end. `missing` points back against the pull, so
  // subtracting its rubber share lets the content hang over by that much.
  shift += missing;
  if (elastic) shift -= {Rubber(missing.x, room.x), Rubber(missing.y, room.y)};
  Move(shift);
}

void ScrollView::OnEndDrag(PointerEvent&) { dragging = false; }

void ScrollView::OnScroll(PointerEvent& event) {
  if (!content || !View()) return;
  // A wheel with one direction also moves what scrolls sideways.
  Vec2 turned = event.scroll;
  if (!vertical && turned.x == 0) turned.x = -turned.y;
  Vec2 shift = -turned * wheelStep;
  velocity = {};
  // The wheel stops at the ends even when the view is elastic.
  Move(shift + Overshoot(shift));
}

void ScrollView::OnLateFrame() {
  if (!content || !View()) return;
  float seconds = Clock::Get().RealDelta();
  // Must come before the position is read, so that the bars and the listeners get this frame's
  // place.
  if (!dragging && seconds > 0) Glide(seconds);
  Vec2 position = content->AnchoredPosition();
  if (dragging && seconds > 0)
    velocity = Lerp(velocity, (position - lastPosition) / seconds, std::min(1.0f, seconds * 10));
  ShowBars();
  if (position == lastPosition) return;
  lastPosition = position;
  moved.Invoke(Object(), NormalizedPosition());
}

void ScrollView::Glide(float seconds) {
  // SpringTime is in seconds: after 0.08 about 63% of a gap is closed. Slowing is the share of
  // speed left after one second, 1000 becoming 135. Below Still, in units per second, coasting
  // ends.
  constexpr float SpringTime = 0.08f, Slowing = 0.135f, Still = 5;
  Vec2 missing = Overshoot();
  auto glide = [&](float& speed, float back) {
    if (std::abs(back) > 0.01f) {
      // A gap takes precedence over coasting; speed that was kept would push the content out again
      // once it is back.
      speed = 0;
      // The last bit at once, so that it comes to rest.
      return !elastic || std::abs(back) < 0.5f ? back : back * (1 - std::exp(-seconds / SpringTime));
    }
    speed = inertia ? speed * std::pow(Slowing, seconds) : 0;
    if (std::abs(speed) < Still) speed = 0;
    return speed * seconds;
  };
  Vec2 shift{glide(velocity.x, missing.x), glide(velocity.y, missing.y)};
  // The coasting step may itself cross an end. An elastic view lets it, and the next frame pulls
  // it back.
  if (!elastic) shift += Overshoot(shift);
  Move(shift);
}

void ScrollView::ShowBars() {
  if (!horizontalBar && !verticalBar) return;
  Vec2 view = View()->Size(), whole = Bounds().Size(), now = NormalizedPosition();
  auto show = [](const Ref<ScrollBar>& bar, float seen, float all, float position) {
    if (!bar) return;
    bar->Object().SetActive(all > seen + 0.5f);
    bar->SetPart(all > 0 ? seen / all : 1);
    // Told aloud, this would come back through BarMoved, which clears the velocity and would end
    // the coasting.
    bar->SetValue(position, Notify::No);
  };
  show(horizontalBar, view.x, whole.x, now.x);
  show(verticalBar, view.y, whole.y, now.y);
}

}  // namespace engine
