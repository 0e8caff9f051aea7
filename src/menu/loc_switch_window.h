#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/ordered_map.h"
#include "engine/time/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "rewards/flying/flying_resource_target.h"

namespace engine {
class Sprite;
}

namespace Corvane {

class BalanceCoinsWidget;
class BalanceCrystalWidget;
class RewardChestAnimator;
class RewardContent;

/// The player has finished a hotel. The window hands out its last chest and leads on to the next hotel.
class LocSwitchWindow : public engine::Component {
 public:
  static void Describe(engine::Type<LocSwitchWindow>& type);

  void Show();

  std::function<void()> CustomClosedAction;  ///< Comes in place of the move to the next hotel.

 private:
  void AddRows(const RewardContent& reward);
  /// One of the chest's rewards: its icon and, still to be filled, the label beside it.
  engine::Text& AddRow(const std::string& icon);
  void Fly(const engine::Text& row, IFlyingResourceTarget& target, FlyingResourceType type, int amount);
  /// It springs open by itself, the rewards fly out to their places, and then the button comes.
  engine::Routine OpenChest();
  void OnCloseButtonClicked();
  void MoveOn();

  engine::Ref<engine::SceneObject> compSample, compLayout;  ///< One row, and where rows stand.
  engine::Ref<engine::Text> title, text;
  engine::Ref<engine::Button> getBtn;
  engine::Ref<RewardChestAnimator> chest;
  engine::Ref<engine::SceneObject> emptyChest;  ///< Where it makes room for what was in it.
  engine::Ref<BalanceCoinsWidget> coinsWidget;
  engine::Ref<BalanceCrystalWidget> crystalWidget;
  engine::OrderedMap<std::string, std::shared_ptr<const engine::Sprite>> compIcons;  ///< By the reward's name.

  engine::Sequence endingSequence;
  bool closing = false;
};

}  // namespace Corvane
