#pragma once

#include <deque>
#include <vector>

#include "engine/animation/animator.h"
#include "engine/animation/clip_player.h"
#include "engine/time/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "upgrades/journal/journal_specs.h"
#include "windows/command_creator.h"

namespace Corvane {

/// A courier brings what was delivered in a box. It counts as received at once; the player unpacks it thing by thing
/// by tapping the box, or all together with the button.
class DeliveryWindow : public engine::Component, public ICommandCreatorHolder, ICommandCreator {
 public:
  static void Describe(engine::Type<DeliveryWindow>& type);

  engine::Button& ButtonGet() const { return *buttonGet; }
  engine::Button& ButtonOpenBox() const { return *buttonOpenBox; }
  ICommandCreator* CommandCreator() override { return this; }

  void OnStart() override;

 private:
  /// Presses the button that leads on.
  BackCommand CreateCommand() override;
  void SetCourierText();
  void FillContent();
  /// Shows all things beside each other, unless they would be too small then.
  void FitIn();

  void ShowBox() { boxAnimator->SetTrigger("Show"); }
  void OpenBox();
  void FlyStuffAnim();
  void PopNextItem();
  /// The next picture leaves the box for its place.
  engine::Tween TakeOut(float seconds);
  engine::Routine TakeOutAll();
  void FinishFlying();

  void ScrollLeft() { SetHead(head - 1); }
  void ScrollRight() { SetHead(head + 1); }
  void SetHead(int value);
  void GetItems();
  void TryClose();

  engine::Ref<engine::Button> buttonGet, buttonOpenBox, arrowLeft, arrowRight;
  engine::Ref<engine::Text> courierText;
  engine::Ref<engine::ClipPlayer> strip;     ///< Begins to tell with the first thing.
  engine::Ref<engine::SceneObject> content;  ///< What the strip shows.
  engine::Ref<engine::SceneObject> about;    ///< Tells of one thing that comes alone.
  engine::Ref<engine::Text> nameLabel;
  engine::Ref<JournalSpecsLayout> specs;
  engine::Ref<engine::SceneObject> FlyItemStartPosition, scrollContentGlow;
  engine::Ref<engine::Animator> boxAnimator, menAnimator;

  std::vector<engine::Ref<engine::SceneObject>> pushedItems;  ///< The place of each thing.
  std::deque<engine::Ref<engine::SceneObject>> pewQueue;      ///< The pictures that are still in the box.
  int head = 0;                                               ///< The thing in the middle of the strip.
  int shownItemsCount = 0;
  bool fitsIn = false;  ///< Else the strip has to be moved.
  bool hide = false, animDone = false, isBoxOpen = false;
};

}  // namespace Corvane
