#pragma once

#include "engine/draw/sprite_renderer.h"
#include "engine/input/pointer.h"
#include "engine/scene/component.h"

namespace Corvane {

class Guest;
class GuestOrderAsset;

/// On the way to its suite a guest thinks of what it will order there, so that it can be fetched together with
/// something else. A tap on the guest or the cloud is for that.
class Thought : public engine::Component, public engine::PointerDownHandler {
 public:
  static void Describe(engine::Type<Thought>& type) {
    type.Field("cloud", &Thought::cloud).Field("thing", &Thought::thing).Field("tapped", &Thought::tapped);
  }
  /// Null while the guest thinks of nothing that one could guess.
  static const GuestOrderAsset* NextWishOf(const Guest& guest);
  void OnFrame() override;
  void OnPointerDown(engine::PointerEvent& event) override;

 private:
  engine::Ref<engine::SceneObject> cloud;
  engine::Ref<engine::SpriteRenderer> thing;
  engine::Ref<engine::SceneObject> tapped;  ///< Seen while a tap is remembered.
};

}  // namespace Corvane
