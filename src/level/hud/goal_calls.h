#pragma once

#include <set>
#include <string>

#include "engine/animation/clip_player.h"
#include "engine/scene/component.h"
#include "engine/ui/text.h"
#include "level/orders/order.h"

namespace Corvane {

struct Level_Closing;
struct Level_Prepare;

/// Says in the goal's bar what must not be missed, each once a level: that the goal is near, that time runs out,
/// or that somebody has waited too long. A tap on the bar explains the goal.
class GoalCalls : public engine::Component {
 public:
  static void Describe(engine::Type<GoalCalls>& type);
  void OnFrame() override;
  /// At once, whatever it was saying.
  void Say(const std::string& term);

 private:
  void OnPrepare(const Level_Prepare&);
  /// The numbers then tell what was reached.
  void OnClosing(const Level_Closing&) { clip->Finish(); }
  void OnOrderStateChange(const Order::StateChange& change);
  void SayOnce(const std::string& term);

  engine::Ref<engine::Text> text;
  engine::Ref<engine::ClipPlayer> clip;
  std::set<std::string> said;
};

}  // namespace Corvane
