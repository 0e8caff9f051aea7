#pragma once

#include <set>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "level/orders/order.h"

namespace engine {
class TreeAsset;
}

namespace Corvane {

class Guest;
class GuestOrderAsset;
struct Level_Closing;
struct Level_Reset;

/// Lets guests who belong together come to a station together, one family after the other. Nobody loses patience over
/// that or is served alone, and once the level is won the missing ones drop everything and come, a little later if they
/// have no suite yet.
class Reunion : public engine::Component {
 public:
  static void Describe(engine::Type<Reunion>& type);

  /// Of the families who have to wait for nobody, this one came first, and no other one is at the station.
  bool IsTurnOf(engine::Ref<engine::SceneObject> person) const;
  /// Somebody waits there, or will once the level is won.
  bool IsAnybodyExpected() const;
  /// A whole family waits for its picture.
  bool IsFamilyHere() const;
  /// A finger points to the camera once a family is complete, until somebody is sent there.
  void AskForTap();

  void OnFrame() override;

 private:
  void OnLevelReset(const Level_Reset&);
  void OnClosing(const Level_Closing& event);
  void OnOrderStateChange(const Order::StateChange& change);

  /// Empty for those who don't want to have it.
  std::string Family(const Guest& guest) const;
  /// They are of one family, and the other one has neither had it nor left without it.
  bool AreTogether(const Guest& guest, const Guest& other) const;
  bool WantsIt(const Guest& guest) const;
  bool IsHere(const Guest& guest) const;
  /// Somebody of the family is there, too.
  bool HasCompany(const Guest& guest) const;
  /// Somebody of the family may still come.
  bool IsAwaiting(const Guest& guest) const;
  /// Tells all who wait there whether somebody is missing. One of a family shows its wish.
  void FindCompany();
  /// It could be on a picture with somebody who is still in the hotel.
  bool LacksPicture(const Guest& guest) const;
  bool IsComing(const Guest& guest) const;
  void HideFinger();
  /// One family after the other comes running.
  void Gather();
  /// The guest drops everything, unless it is just being served or has not yet seen its suite.
  void Call(Guest& guest) const;

  const GuestOrderAsset* order = nullptr;  ///< What they want to have together.
  engine::TreeAsset* hurry = nullptr;      ///< The life of those who are called,
  float haste = 640;                       ///< and how fast they run.
  engine::Ref<engine::SceneObject> camera, finger;
  double fingerUntil = 0, callsSince = 0;
  std::set<std::string> gone;  ///< Families of which somebody has left: nobody else is on the way.
  bool isCalling = false;
};

}  // namespace Corvane
