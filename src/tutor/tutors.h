#pragma once

#include "engine/base/ordered_map.h"
#include "menu/activities/activity_generator.h"

namespace Corvane {

class Order;

/// The tutorials that are written as code: those that explain the menu, which the configuration asks for by name with
/// `menu_tutor` of a level, and those of a win streak.
class Tutors {
 public:
  static const engine::OrderedMap<std::string, FocusActivity> tutors;

  /// The first purchase: the journal comes by itself, and goes when the desk is bought.
  static engine::Routine DeskUpgradeTutor();
  /// The same for soap, and on to the next level.
  static engine::Routine SofaUpgradeTutor();
  /// Something that has to be delivered, and what hastens it.
  static engine::Routine SandwicherTutor();
  /// Ends at once, and explains the goal of smiles as soon as the play window is there.
  static engine::Routine SmileGoalTutorStarter();
  static engine::Routine SmileGoalTutor();
  /// From a region's last hotel to the next region, where nobody has been yet.
  static engine::Routine SwitchRegionTutor();
  /// How boosters are put together out of what lies in a chest.
  static engine::Routine TokensTutor();

  // In a level
  static engine::Routine WinStreakLevelStartedTutor();
  /// Ends when the order is done with, or with the level.
  static engine::Routine GoldenOrderTutor(std::shared_ptr<Order> order);
};

}  // namespace Corvane
