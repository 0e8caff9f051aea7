/*
 * Keeps what walkers have in common: whom to tell about a walk, which way the person looks, and
 * which rooms it is in. Derived walkers do the moving and report through OnDestinationChanged,
 * OnDestinationReached and SetCurrentSpeed. Facing and speed go on to the animator as "Facing" and
 * "Speed", while mirroring is done by the object's scale. The animator and the rig player may be
 * missing, and each use checks for that.
 */
#include "hotel/people/base_walker.h"

#include "engine/animation/rig_renderer.h"
#include "engine/tree/behavior_tree.h"
#include "hotel/people/character.h"
#include "hotel/places/room_base.h"

namespace Corvane {

void BaseWalker::Describe(engine::Type<BaseWalker>& type) {
  type.Field("speed", &BaseWalker::speed)
      .Field("isTwoDimensional", &BaseWalker::isTwoDimensional)
      .Call("Face", &BaseWalker::FaceObject)
      .Call("FaceLeft", &BaseWalker::FaceLeft)
      .Call("SetSpeed", &BaseWalker::SetSpeed)
      .Call("IsFacingLeft", &BaseWalker::IsFacingLeft);
}

void BaseWalker::OnCreate() {
  InitAnimator(InChildren<engine::Animator>(engine::Inactive::Include));
  // The scale at creation counts as looking left; FaceLeft derives both sides from it, so later
  // changes to the scale are overwritten.
  localScaleLeft = Object().LocalScale();
}

void BaseWalker::InitAnimator(engine::Animator* animator) {
  characterAnimator = animator;
  skeletonAnimation = animator ? animator->Object().Get<engine::RigPlayer>() : nullptr;
}

// Walking

void BaseWalker::OnDestinationChanged(Requester newSource) {
  // The new requester is stored before the old one is told, so that a walk the old one starts in
  // its callback is not overwritten afterwards.
  const Requester before = std::exchange(movementSource, newSource);
  if (before) before->OnDestinationChanged();
}

void BaseWalker::OnDestinationReached() {
  // Forgotten first: it may send the person on at once.
  const Requester source = std::exchange(movementSource, nullptr);
  if (source) source->OnDestinationReached();
}

void BaseWalker::SetCurrentSpeed(float value) {
  currentSpeed = value;
  if (characterAnimator) characterAnimator->SetFloat("Speed", value);
}

// Facing

static bool ShowsBack(CharacterFacing facing) {
  return facing == CharacterFacing::N || facing == CharacterFacing::NE || facing == CharacterFacing::NW;
}

// Turns the person and tells the animator a direction on the left side only, since the right side
// is mirrored. SE, number 3, is mirrored: the scale is flipped and the animator gets 8 - 3 = 5,
// which is SW. Listeners and LastFacing get the direction before that flip.
void BaseWalker::Face(CharacterFacing facing) {
  if (isTwoDimensional) facing = FacingUtils::FlattenDirection(facing);
  const bool mirrored = FacingUtils::DoScale(facing);
  if (facing != LastFacing) OnFacingChange.Invoke(Object(), facing, mirrored);
  // Only a visible change of picture gets the turn clip: W to SW does not, W to NW shows the back
  // and does, S to SE is mirrored and does. Must run before LastFacing is overwritten.
  if (mirrored != FacingUtils::DoScale(LastFacing) || ShowsBack(facing) != ShowsBack(LastFacing))
    Accent(turnTrack, "turn");
  LastFacing = facing;
  FaceLeft(!mirrored);
  if (mirrored) facing = FacingUtils::FlipFacing(facing, true);
  if (characterAnimator) characterAnimator->SetInt("Facing", int(facing));
}

void BaseWalker::Accent(size_t track, const std::string& clip) {
  const engine::Rig* rig = skeletonAnimation ? skeletonAnimation->Data() : nullptr;
  if (rig && rig->FindClip(clip)) skeletonAnimation->Play(track, clip, false);
}

void BaseWalker::FaceLeft(bool left) {
  Object().SetLocalScale({left ? localScaleLeft.x : -localScaleLeft.x, localScaleLeft.y});
  const auto* character = Get<Character>();
  if (!character || !character->bubblePin) return;
  engine::Vec3 pin = character->bubblePin->LocalPosition();
  // Sets the sign outright instead of flipping it, so repeated calls agree: a pin at 30 is at 30
  // for left and at -30 for right.
  pin.x = left ? std::abs(pin.x) : -std::abs(pin.x);
  character->bubblePin->SetLocalPosition(pin);
}

CharacterFacing BaseWalker::GetFacingToObject(const engine::SceneObject& target) const {
  return FacingUtils::GetFacing((target.Position() - Object().Position()).Flat());
}

void BaseWalker::FaceObject(engine::Ref<engine::SceneObject> target) {
  if (target) Face(*target);
}

// Rooms

void BaseWalker::OnRoomEnter(RoomBase& room) {
  // A room counts once however often it is entered; otherwise the mask counter would rise twice
  // and fall only once.
  if (IsInsideRoom(room)) return;
  roomList.push_back(room);
  currentRoom = room;
  if (room.mask) SetMaskCounter(maskCounter + 1);
  engine::BehaviorTree::SendEventTo(Object(), "entered-room", room.Object());
}

void BaseWalker::OnRoomExit(RoomBase& room) {
  if (std::erase(roomList, engine::Ref(room)) == 0) return;
  if (room.mask) SetMaskCounter(maskCounter - 1);
  // Falls back to the latest entered of the rooms that remain: after A and then B, leaving B gives
  // A, and leaving A keeps B. When none remains, currentRoom stays the one just left.
  if (!roomList.empty()) currentRoom = roomList.back();
}

bool BaseWalker::IsInsideRoom(const RoomBase& room) const {
  return std::ranges::any_of(roomList, [&](const auto& one) { return one == &room; });
}

void BaseWalker::SetMaskCounter(int value) {
  if (maskCounter == value) return;
  maskCounter = value;
  auto* renderer = skeletonAnimation ? skeletonAnimation->Get<engine::RigRenderer>() : nullptr;
  if (renderer) renderer->mask = maskCounter > 0 ? engine::MaskSide::Inside : engine::MaskSide::Any;
}

}  // namespace Corvane
