#pragma once

#include "engine/draw/sprite_renderer.h"
#include "engine/scene/component.h"

namespace Corvane {

class Guest;
class GuestOrderAsset;

/// In its suite a guest thinks of what it will order there, so that it can be fetched together with something else.
class Thought : public engine::Component {
 public:
  static void Describe(engine::Type<Thought>& type) {
    type.Field("cloud", &Thought::cloud).Field("thing", &Thought::thing).Field("noted", &Thought::noted);
  }
  /// Null while the guest thinks of nothing that one could guess.
  static const GuestOrderAsset* NextWishOf(const Guest& guest);
  /// What the guest orders in its suite is known before.
  static bool IsGuessable(const Guest& guest) { return WishesOf(guest); }
  void OnFrame() override;

 private:
  static const GuestOrderAsset* WishesOf(const Guest& guest);

  engine::Ref<engine::SceneObject> cloud;
  engine::Ref<engine::SpriteRenderer> thing;
  engine::Ref<engine::SceneObject> noted;  ///< Seen once somebody will bring it.
};

}  // namespace Corvane
