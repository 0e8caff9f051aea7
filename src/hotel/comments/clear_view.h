#pragma once

#include <functional>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/scene_singleton.h"

namespace Corvane {

/// What players look for in the hotel: faces, wishes and signs. Whatever pops up before it finds its place by what it
/// would hide of them.
class ClearView : public engine::SceneSingleton<ClearView> {
 public:
  /// Whether something is no obstacle to its own kin, such as a wish to the coins that it pays.
  using IsKin = std::function<bool(const engine::SceneObject&)>;

  static void Describe(engine::Type<ClearView>& type) { type.Field("wishes", &ClearView::wishes); }

  /// What hangs in there counts as a wish.
  void KeepClear(engine::SceneObject& holder) { wishes.emplace_back(holder); }
  /// How much a thing there, in the world of its canvas, would hide now and in half a second, when people have walked
  /// on, and it with them at its own velocity in the hotel.
  int HiddenBy(const engine::Rect& place, engine::Vec2 velocity = {}, const IsKin& isKin = {}) const;
  bool HidesWish(const engine::Rect& place) const { return WishesBehind(place, {}) > 0; }
  /// Whether any wish hangs before this part of the hotel.
  bool HangsBefore(const engine::Rect& part) const;

 private:
  /// The part of the hotel behind a place in the world of the canvas.
  engine::Rect InHotel(const engine::Rect& place) const;
  int WishesBehind(const engine::Rect& place, const IsKin& isKin) const;

  std::vector<engine::Ref<engine::SceneObject>> wishes;  ///< What holds them, and all else that hangs in the display.
};

}  // namespace Corvane
