#pragma once

#include "engine/draw/sprite_renderer.h"
#include "level/guests/passing.h"

namespace Corvane {

class Guest;
class GuestOrderAsset;

/// In its suite a guest thinks of what it will order there, so that it can be fetched together with something else. A
/// tap on the cloud is for that, and so is the first one on the guest.
class Thought : public Passing {
 public:
  static void Describe(engine::Type<Thought>& type) {
    type.Field("cloud", &Thought::cloud).Field("thing", &Thought::thing);
  }
  /// Null while the guest thinks of nothing that one could guess.
  static const GuestOrderAsset* NextWishOf(const Guest& guest);
  void OnFrame() override;

 protected:
  Claim ClaimOf(const engine::SceneObject& touched) const override;
  void OnTapped(engine::PointerEvent& event) override;

 private:
  engine::Ref<engine::SceneObject> cloud;
  engine::Ref<engine::SpriteRenderer> thing;
};

}  // namespace Corvane
