#pragma once

#include <vector>

#include "engine/animation/animator.h"
#include "engine/animation/rig_player.h"
#include "engine/scene/component.h"
#include "hotel/people/character_facing.h"

namespace Corvane {

class RoomBase;
class ScenePosition;

/// Takes a person where it is sent, turns it, and knows the rooms that it is in.
class BaseWalker : public engine::Component {
 public:
  static void Describe(engine::Type<BaseWalker>& type);

  /// Whoever sends a walker somewhere. It hears one of these once: the person is there, or will not come.
  class IMovementSource {
   public:
    virtual ~IMovementSource() = default;
    virtual void OnDestinationReached() = 0;
    virtual void OnDestinationChanged() = 0;
  };
  using Requester = engine::Ref<IMovementSource>;

  // Walking

  virtual void SetDestination(const engine::Vec3& position, Requester requester) = 0;
  /// Stations and rooms say themselves where in them one goes.
  virtual void SetDestination(engine::SceneObject& target, Requester requester) = 0;
  virtual void SetDestination(const ScenePosition& position, Requester requester) = 0;
  /// Only when it walks for that one, who is not told.
  virtual void Stop(Requester requester) = 0;
  /// Whoever it walks for.
  virtual void Stop() = 0;
  /// Places the person there at once, if there is floor near it.
  virtual void WarpTo(const engine::Vec3& destination) = 0;

  /// A paused person comes to a halt, and goes on later.
  virtual bool IsPaused() const = 0;
  virtual void SetPaused(bool value) = 0;

  virtual void SetSpeed(float value) { speed = value; }
  float speed = 400;  ///< Units a second.
  float CurrentSpeed() const { return currentSpeed; }

  // Facing

  void Face(CharacterFacing facing);
  void Face(const engine::SceneObject& target) { Face(GetFacingToObject(target)); }
  /// Only mirrors the pictures.
  void FaceLeft(bool left);
  bool IsFacingLeft() const { return Object().LocalScale().x == localScaleLeft.x; }
  CharacterFacing GetFacingToObject(const engine::SceneObject& target) const;

  bool isTwoDimensional = false;  ///< There are only pictures of the person's sides.
  CharacterFacing LastFacing = CharacterFacing::W;
  engine::Signal<CharacterFacing, bool> OnFacingChange;  ///< Tells also whether the pictures are mirrored.

  // Rooms

  void OnRoomEnter(RoomBase& room);
  void OnRoomExit(RoomBase& room);
  bool IsInsideRoom(const RoomBase& room) const;
  RoomBase* CurrentRoom() const { return currentRoom.Get(); }

  /// In how many masked rooms it is; then it is seen only within their masks.
  int MaskCounter() const { return maskCounter; }
  void SetMaskCounter(int value);

  /// For people whose looks come later, or change.
  void InitAnimator(engine::Animator* animator);

  void OnCreate() override;

 protected:
  virtual void OnDestinationChanged(Requester newSource);
  virtual void OnDestinationReached();
  void SetCurrentSpeed(float value);
  /// Above all that moves and moods play.
  static constexpr size_t turnTrack = 5, haltTrack = 6;
  /// Plays a short clip over all that the person does, such as the turn itself between two directions.
  void Accent(size_t track, const std::string& clip);

  Requester movementSource;

 private:
  void FaceObject(engine::Ref<engine::SceneObject> target);

  float currentSpeed = 0;
  engine::Vec2 localScaleLeft{1, 1};
  std::vector<engine::Ref<RoomBase>> roomList;  ///< In the order of entry.
  engine::Ref<RoomBase> currentRoom;
  int maskCounter = 0;
  engine::Ref<engine::Animator> characterAnimator;
  engine::Ref<engine::RigPlayer> skeletonAnimation;
};

}  // namespace Corvane
