#pragma once

#include "engine/walking/path_movement.h"
#include "engine/walking/walk_agent.h"
#include "hotel/people/base_walker.h"

namespace Corvane {

/// Walks over the floor on foot: the floor tells the way, and the person follows it with a quick start and a soft stop.
class PersonWalker : public BaseWalker {
 public:
  static void Describe(engine::Type<PersonWalker>& type);

  void SetDestination(const engine::Vec3& position, Requester requester) override;
  void SetDestination(engine::SceneObject& target, Requester requester) override;
  void SetDestination(const ScenePosition& position, Requester requester) override;
  void Stop(Requester requester) override;
  void Stop() override;
  void WarpTo(const engine::Vec3& destination) override;
  bool IsPaused() const override { return isPaused; }
  void SetPaused(bool value) override;
  void SetSpeed(float value) override;
  /// Where the person goes now, in units a second.
  engine::Vec2 Velocity() const { return isWalking ? velocity : engine::Vec2(); }
  bool keepsDistance = false;  ///< To others who do, too.
  float haste = 1;             ///< So many times faster than its speed.

  void OnCreate() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void OnFrame() override;

 protected:
  void OnDestinationChanged(Requester newSource) override;

 private:
  void GoTo(std::vector<engine::Vec3> points, Requester requester);
  void BeginPathing();
  void TakePath();
  void Walk(float seconds);
  /// Leads the person around others, and back to its path behind them.
  void StepAside(float seconds);
  /// Slower while somebody is just ahead who walks the same way, about to cross it, or still stands where it leads, so
  /// that neither hides the other.
  float Pace() const;
  /// One who may not move at all would never arrive.
  float MaxVelocity() const { return std::max(speed, 1.0f); }

  engine::Ref<engine::WalkAgent> navAgent;
  std::vector<engine::Vec3> goals;  ///< Of which the one with the shortest way is taken.
  size_t nextGoal = 0;
  std::vector<engine::Vec3> path;  ///< The shortest way so far.
  float pathDistance = 0;
  bool isPathing = false;  ///< Waits for the answer of the floor.
  bool isWalking = false;
  bool isPaused = false;
  engine::PathMovement pathMovement;
  engine::Vec2 velocity;
  engine::Vec3 heading;               ///< Of the path, whoever is passed.
  float pace = 1;                     ///< Part of its speed.
  engine::Vec3 onPath;                ///< Where it would be without the others.
  engine::Vec3 aside, asideVelocity;  ///< How far it stands beside that.
};

}  // namespace Corvane
