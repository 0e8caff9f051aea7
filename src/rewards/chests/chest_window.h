#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/input/pointer.h"
#include "engine/scene/template.h"
#include "engine/time/routine.h"
#include "engine/time/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "rewards/reward_content.h"
#include "rewards/reward_slots.h"
#include "windows/command_creator.h"

namespace Corvane {

class BalanceCoinsWidget;
class BalanceCrystalWidget;
class ChestWindowSceneAnimator;
class RewardChestAnimator;

/// A chest comes in and is tapped open, its rewards rise out of it, and a button takes them. Whoever opens the window
/// pays them, when `receive` is called.
class ChestWindow : public engine::Component,
                    public engine::PointerClickHandler,
                    public ICommandCreatorHolder,
                    ICommandCreator {
 public:
  static void Describe(engine::Type<ChestWindow>& type);

  /// `chest` is a `RewardChestAnimator`. Throws when it or the content is missing.
  void Initialize(const engine::Template* chest, std::shared_ptr<RewardContent> content, std::function<void()> receive);
  void Show();
  void OnPointerClick(engine::PointerEvent&) override { Open(); }

  // One after the other; with `TutorControl` the tutorial calls the last two.

  void ShowRewards();
  void FlipTokens();
  void ShowGetBtn();

  bool OpenedOnce() const { return openedOnce; }
  const std::vector<engine::Ref<ChestRewardPlaceHolder>>& Placeholders() const { return slots->All(); }
  bool GetBtnEnabled() const { return getBtn && getBtn->ActiveAndEnabled(); }
  engine::Rectangle* GetBtnTransform() const { return getBtn ? getBtn->Object().InterfaceRectangle() : nullptr; }

  bool TutorControl = false;

  ICommandCreator* CommandCreator() override { return this; }

 private:
  /// First it opens the chest, then it takes the rewards.
  BackCommand CreateCommand() override;
  /// The first chest with tokens explains them.
  void TeachTokens();
  /// They lie in the chest.
  void AddSlots();

  engine::Routine ShowRoutine();
  /// Whoever cannot wait for it to land need not tap again.
  void Open() { wanted = true; }
  void CountTokens();
  engine::Routine CountRoutine();
  void RaiseGetBtn();
  void Receive();

  engine::Ref<engine::SceneObject> tapText;
  engine::Ref<engine::Button> getBtn;
  engine::Ref<engine::SceneObject> startPosition;  ///< Within the chest.
  engine::Ref<BalanceCrystalWidget> crystalTarget;
  engine::Ref<BalanceCoinsWidget> coinsTarget;
  engine::Ref<ChestWindowSceneAnimator> sceneAnimator;
  engine::Ref<engine::SceneObject> chestPosition;
  engine::Ref<RewardSlots> slots;

  float landingTime = 0.2f;
  float landingDelayBetweenPlaceholders = 0.05f;
  float intervalBetweenLandingAndFlipping = 0.6f;
  float intervalBetweenFlippingTwoTokens = 0.2f;
  float counterDuration = 1;

  bool wanted = false, openedOnce = false, getButtonClicked = false;
  std::shared_ptr<RewardContent> reward;
  std::function<void()> receiveButtonAction;
  engine::Ref<RewardChestAnimator> chestAnimator;
  engine::RoutineHandle animation;
};

}  // namespace Corvane
