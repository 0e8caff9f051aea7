#include "engine/ui/canvas.h"
#include "level/guests/guest.h"
#include "level/hud/canvas_pin.h"
#include "level/interactables/interactable.h"
#include "level/stations/item_consumer.h"
#include "tutor/tutor_screen.h"

namespace Corvane {

using engine::Canvas;
using engine::Vec2;
using engine::Vec3;

/// A hole of size 1, and the least that is seen around a target of the interface.
static constexpr float usualHole = 160, holeMargin = 16;
/// The room that the hand takes, and how far its finger reaches into the hole.
static constexpr float fingerLength = 210, fingerReach = 12;

/// The canvas that lies over the screen with the target on it; null for things of the hotel.
static const Canvas* OnScreen(const engine::SceneObject& target) {
  const Canvas* canvas = target.InterfaceRectangle() ? target.InParents<Canvas>(engine::Inactive::Include) : nullptr;
  return canvas && !canvas->Root().inWorld ? &canvas->Root() : nullptr;
}

void TutorScreen::ClickProxy::PointAt(const HoleTarget& wanted, bool withFinger) {
  hole = wanted;
  // A guest is given things through a part of the suite, and a key by the desk, but seen where it stands.
  const Guest* guest = hole.target->Get<Guest>();
  if (guest && guest->itemReceiver)
    hole.target = guest->itemReceiver->Object();
  else if (guest && guest->IsWaiting())
    hole.target = guest->order->Interactable()->Object();

  engine::SceneObject& marker = *Object().Parent();
  auto& pin = marker.GetOrAdd<CanvasPin>();
  pin.Unpin();
  if (!OnScreen(*hole.target)) {
    const auto* interactable = hole.target->Get<Interactable>();
    pin.worldOffset = Vec3(hole.offset);
    CanvasPin::Pin(marker, guest ? guest->Object() : interactable ? interactable->MarkerPoint() : *hole.target);
  }
  marker.Find("finger")->SetActive(withFinger);
  Follow();
}

void TutorScreen::ClickProxy::Follow() {
  if (!hole.target) return;
  engine::SceneObject& marker = *Object().Parent();
  const Canvas& own = InParents<Canvas>()->Root();
  Vec2 size = hole.size * usualHole;
  if (const Canvas* canvas = OnScreen(*hole.target)) {
    const engine::Affine toOwn = own.ToPixels().Inverse() * canvas->ToPixels() * hole.target->World();
    const engine::Rect seen = toOwn.Around(hole.target->InterfaceRectangle()->Local());
    const float scale = own.Object().LocalScale().x;
    const Vec2 room = seen.Size() / scale + Vec2{holeMargin, holeMargin} * 2;
    size = {std::max(size.x, room.x), std::max(size.y, room.y)};
    marker.SetPosition(Vec3(seen.Center() + hole.offset * scale));
  }
  // Its ends stay round at every size.
  const float roundness = std::min(size.x, size.y) / usualHole;
  Object().SetLocalScale(roundness);
  Object().InterfaceRectangle()->SetSize(size / roundness);

  // The hand comes from below, from the right or from above, wherever it has room, and leans away from the edge.
  const Vec2 place = own.Object().ToLocal(marker.Position()).Flat(), reach = size / 2 - Vec2{fingerReach, fingerReach};
  const engine::Rect screen = own.Object().InterfaceRectangle()->Local();
  engine::SceneObject& finger = *marker.Find("finger");
  const auto pointAt = [&](Vec2 tip, Vec2 scale, float rotation) {
    finger.InterfaceRectangle()->SetAnchoredPosition(tip);
    finger.SetLocalScale(scale);
    finger.SetLocalRotation(rotation);
  };
  if (hole.press != Vec2{}) return pointAt(hole.press, {1, 1}, 0);
  const float lean = screen.Max().x - place.x < fingerLength ? -1 : 1;
  if (place.y - size.y / 2 - screen.Min().y >= fingerLength)
    pointAt({0, -reach.y}, {lean, 1}, 0);
  else if (screen.Max().x - place.x - size.x / 2 >= fingerLength)
    pointAt({reach.x, 0}, {1, 1}, 90);
  else
    pointAt({0, reach.y}, {lean, -1}, 0);
}

engine::Rect TutorScreen::ClickProxy::Area() const {
  engine::SceneObject &marker = *Object().Parent(), &finger = *marker.Find("finger"), &palm = *finger.Find("Hand");
  // It comes in much larger than it will be, and its hand grows.
  const auto markerScale = marker.LocalScale(), palmScale = palm.LocalScale();
  marker.SetLocalScale(1);
  palm.SetLocalScale(1);
  const engine::Rect circle = Object().InterfaceRectangle()->WorldBounds();
  const engine::Rect hand = palm.InterfaceRectangle()->WorldBounds();
  marker.SetLocalScale(markerScale);
  palm.SetLocalScale(palmScale);
  if (!finger.Active()) return circle;
  return engine::Rect::Between({std::min(circle.Min().x, hand.Min().x), std::min(circle.Min().y, hand.Min().y)},
                               {std::max(circle.Max().x, hand.Max().x), std::max(circle.Max().y, hand.Max().y)});
}

void TutorScreen::ClickProxy::OnActivate() {
  screen = InParents<TutorScreen>();
  if (screen) screen->SetActiveHoles(screen->activeHoles + 1);
}

void TutorScreen::ClickProxy::OnDeactivate() {
  if (screen) screen->SetActiveHoles(screen->activeHoles - 1);
  screen = nullptr;
}

void TutorScreen::ClickProxy::OnPointerClick(engine::PointerEvent& event) {
  if (!screen) return;
  // Who waits at a station belongs to it, and may be tapped in its place.
  engine::SceneObject* asked = screen->noFingers ? hole.target.Get() : nullptr;
  screen->Object().Each<ClickProxy>(engine::Inactive::Skip, [&](const ClickProxy& one) {
    if ((one.hole.finger || one.hole.alike) && one.hole.target && hole.target->IsWithin(*one.hole.target))
      asked = one.hole.target.Get();
  });
  if (asked)
    screen->OnTargetClicked(asked, event);
  else
    screen->OnPointerClick(event);
}

}  // namespace Corvane
