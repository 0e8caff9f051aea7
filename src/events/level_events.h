#pragma once

#include <list>
#include <memory>
#include <string>

#include "engine/scene/ref.h"

namespace Corvane {

class GuestBubble;
class ILevelObjective;
class Interactable;
class Order;
enum class ObjectiveType;

// The way of a level, in this order

struct Level_Prepare {};
struct Level_Started {};
/// The goals are reached, and the bar will soon show it.
struct Level_Won {};
/// It is decided that the level ends; who is being served still pays.
struct Level_Closing {
  bool Won;  ///< The goals are reached.
};
/// The goals are reached, and everybody who is served by the end of the last orders pays double.
struct Level_LastOrders {};
/// The last orders are over, and everybody cheers; once more when all that was asked for is done.
struct Level_Applause {};
struct Level_End {
  bool Win;
  bool Forced;  ///< The player left; neither won nor lost.
};
struct Level_Complete {};
struct Level_Reset {};
struct Level_Out {};
struct Level_Pushed {};

// Goals

struct Objective_Update {
  ObjectiveType Type;
};
struct Objective_OnCustomCountChange {
  int Count;
};
struct Objective_OrderExpired {
  std::shared_ptr<Corvane::Order> Order;
};
struct Objective_GuestServed {};
struct Objective_GuestArrived {};
struct Objective_TimeTick {};
struct Order_Finished {
  engine::Ref<GuestBubble> Bubble;
};

// Play

/// Something that content gave a name.
struct CustomEvent {
  std::string id;
};
struct Game_MainMenuControllerEnabled {};
struct Game_GuestLeaveFromReception {
  bool MoveOut;
};
struct Game_TaskQueueShake {};
struct Game_HintShown {
  std::string hintName;
  std::string characterName;
};
struct Game_TaskQueueCounter {
  const std::list<engine::Ref<Interactable>>* Queue;
};
struct Game_SecondChanceUsed {
  int FailNum;
  std::shared_ptr<ILevelObjective> StoppingObjective;
};
struct Game_SecondChanceRejected {};
struct Tutor_TokensActivateToken {};

}  // namespace Corvane
