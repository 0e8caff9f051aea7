/*
 * Reckons what a rectangle on the canvas would cover, as a sum by which places can be compared.
 * Wishes are tested in the world of the canvas; for faces and things kept in sight, InHotel first
 * carries the rectangle through the screen into the hotel. Without a main camera only the wishes
 * count.
 */
#include "hotel/comments/clear_view.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"
#include "hotel/comments/kept_in_sight.h"
#include "hotel/people/character.h"
#include "hotel/people/person_walker.h"

namespace Corvane {

using engine::Rect;
using engine::Vec2;

static Rect Moved(const Rect& place, Vec2 by) { return Rect::Between(place.Min() + by, place.Max() + by); }

/// In patches, so that nothing moves for a hair's breadth.
static int SharedPatches(const Rect& thing, const Rect& other) {
  constexpr float patch = 50 * 50;
  const float width = std::min(thing.Max().x, other.Max().x) - std::max(thing.x, other.x);
  const float height = std::min(thing.Max().y, other.Max().y) - std::max(thing.y, other.y);
  // Both sides are checked, since two negative ones would multiply to a positive area. An overlap
  // of 100 by 30 is 3000, or 1.2 patches, and counts as 2.
  return width > 0 && height > 0 ? int(std::ceil(width * height / patch)) : 0;
}

int ClearView::HiddenBy(const Rect& place, Vec2 velocity, const IsKin& isKin) const {
  // A wish weighs more than all faces that such a thing might hide.
  constexpr int wishWorth = 100, faceWorth = 6;
  constexpr float soon = 0.5f;
  // A face hidden whole is 9000, thus 4 patches worth 24, so one wish outweighs four such faces.
  constexpr Vec2 face{90, 100}, underPin{-45, -125};
  int sum = wishWorth * WishesBehind(place, isKin);
  if (!engine::Camera::Main()) return sum;
  const Rect hidden = InHotel(place);
  for (const Character* one : engine::AtWork<Character>::All())
    if (const engine::SceneObject* pin = one->SpeechPin()) {
      const Vec2 corner = pin->Position().Flat() + underPin;
      const auto* walker = one->Get<PersonWalker>();
      // Only the difference in velocity matters: whoever walks along with the thing stays where
      // they are in relation to it. Somebody without a walker counts as standing still.
      const Vec2 passing = ((walker ? walker->Velocity() : Vec2()) - velocity) * soon;
      const Rect now = Rect::Between(corner, corner + face);
      sum += faceWorth * std::max(SharedPatches(now, hidden), SharedPatches(Moved(now, passing), hidden));
    }
  for (const KeptInSight* one : engine::AtWork<KeptInSight>::All())
    sum += one->Worth() * SharedPatches(one->Place(), hidden);
  return sum;
}

/// A wish that is out of the way for now keeps its place, but hides nothing there.
static bool IsDrawn(const engine::SceneObject& holder) { return holder.InChildren<engine::Graphic>(); }

int ClearView::WishesBehind(const Rect& place, const IsKin& isKin) const {
  int sum = 0;
  for (const auto& holder : wishes)
    if (holder)
      sum += int(std::ranges::count_if(holder->Children(), [&](const auto& one) {
        // Kin are left out only if the caller says who they are; HidesWish passes an empty
        // function.
        return one->Active() && one->InterfaceRectangle()->WorldBounds().Overlaps(place) && IsDrawn(*one) &&
               !(isKin && isKin(*one));
      }));
  return sum;
}

bool ClearView::HangsBefore(const Rect& part) const {
  return engine::Camera::Main() && std::ranges::any_of(wishes, [&](const engine::Ref<engine::SceneObject>& holder) {
           return holder && std::ranges::any_of(holder->Children(), [&](const auto& one) {
                    return one->Active() && InHotel(one->InterfaceRectangle()->WorldBounds()).Overlaps(part) &&
                           IsDrawn(*one);
                  });
         });
}

Rect ClearView::InHotel(const Rect& place) const {
  // Needs a main camera, which both callers check for before they come here.
  const engine::Camera *display = Get<engine::Canvas>()->SeenBy(), *hotel = engine::Camera::Main();
  const auto toHotel = [&](Vec2 point) {
    return hotel->ScreenToWorld(engine::Camera::ToScreen(display, engine::Vec3(point))).Flat();
  };
  return Rect::Between(toHotel(place.Min()), toHotel(place.Max()));
}

}  // namespace Corvane
