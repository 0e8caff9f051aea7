/*
 * Turns the usable part of the screen, in pixels, into anchors for the object's rectangle. This
 * happens on creation and with each call of Refresh, which does nothing while the area stays the
 * same.
 */
#include "engine/ui/safe_area.h"

#include "engine/base/log.h"
#include "engine/ui/screen.h"

namespace engine {

void SafeArea::Describe(Type<SafeArea>& type) {
  type.Field("IgnoreXAxis", &SafeArea::IgnoreXAxis)
      .Field("IgnoreYAxis", &SafeArea::IgnoreYAxis)
      .Call("Refresh", &SafeArea::Refresh);
}

void SafeArea::OnCreate() {
  // Has to come before Refresh, which gives up without a panel.
  Panel = Object().InterfaceRectangle();
  Refresh();
}

/// In landscape only the side of the notch keeps its distance.
static Rect Usable(Rect area, Vec2 screen, Screen::Orientation orientation) {
  Vec2 min = area.Min(), max = area.Max();
  // Here the area reaches the left edge again and keeps only its right margin; in Landscape it is
  // the other way round.
  if (orientation == Screen::Orientation::LandscapeRight) min.x = 0;
  if (orientation == Screen::Orientation::Landscape) max.x = screen.x;
  return Rect::Between(min, max);
}

void SafeArea::Refresh() {
  Vec2 screen = Screen::Size();
  Rect area = Usable(Screen::Get().SafeArea(), screen, Screen::Get().orientation);
  if (IgnoreXAxis) area = {0, area.y, screen.x, area.height};
  if (IgnoreYAxis) area = {area.x, 0, area.width, screen.y};
  if (!Panel || area == LastSafeArea) return;
  LastSafeArea = area;
  // Anchors are fractions of the screen: an area from x 100 on a screen 2000 wide gives 0.05.
  Panel->SetAnchors({area.x / screen.x, area.y / screen.y}, {area.Max().x / screen.x, area.Max().y / screen.y});
  Log::Info("New safe area applied to {}: x={}, y={}, w={}, h={} on full extents w={}, h={}", Object().Name(), area.x,
            area.y, area.width, area.height, screen.x, screen.y);
}

}  // namespace engine
