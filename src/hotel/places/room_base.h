#pragma once

#include "engine/collision/colliders.h"
#include "engine/draw/sprite_mask.h"

namespace Corvane {

/// A part of the hotel that people know they are in. With a mask they are seen only within it.
class RoomBase : public engine::Component, public engine::TriggerHandler {
 public:
  static void Describe(engine::Type<RoomBase>& type) { type.Field("mask", &RoomBase::mask); }

  engine::Ref<engine::SpriteMask> mask;

  void OnTriggerEnter(engine::Collider& other) override;
  void OnTriggerExit(engine::Collider& other) override;
};

/// Who is sent there strolls to any point of it.
class LoiterRoom final : public RoomBase {};

}  // namespace Corvane
