#pragma once

#include <string>

#include "engine/animation/animator.h"
#include "engine/animation/rig_player.h"
#include "engine/base/ordered_map.h"
#include "engine/scene/rectangle.h"
#include "engine/ui/text.h"

namespace Corvane {

/// Somebody in close-up who says a line, at one of nine places of the screen.
class Talker : public engine::Component {
 public:
  enum class Portrait { None, Rosa, Felix, Guest };
  enum class Direction { Right, Left };
  enum class Anchor { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };

  static void Describe(engine::Type<Talker>& type);

  void Show(const std::string& term, Portrait portrait, Anchor anchor, engine::Vec2 position, Direction direction,
            bool showTapToContinue);
  /// Deactivates itself once it is out of sight.
  void Hide();
  /// Says it from there instead.
  void MoveTo(Anchor anchor, engine::Vec2 position, Direction direction);
  /// From (0, 0) at the lower left to (1, 1).
  static engine::Vec2 PointOf(Anchor anchor);
  /// Puts a rectangle that looks to the right, or is turned over by `flip`, to that side of the one above it.
  static void Anchorize(engine::Rectangle& rectangle, Anchor anchor, bool flip);

  bool AsksForTap() const { return tapToContinue->Active(); }

 private:
  void Setup(const std::string& term, Portrait shown, Anchor anchor, engine::Vec2 position, Direction direction,
             bool showTapToContinue);
  void Speak(const std::string& skin);
  void LetHear() const;

  Portrait who = Portrait::None;
  engine::Ref<engine::RigPlayer> portrait;
  engine::OrderedMap<Portrait, std::string> portraits;  ///< The skins in which the rig is somebody.
  engine::Ref<engine::Text> speech;
  engine::Ref<engine::SceneObject> tapToContinue;
};

}  // namespace Corvane
