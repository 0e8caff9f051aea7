#pragma once

#include "engine/base/ordered_map.h"
#include "engine/scene/component.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "level/objectives/level_objective.h"
#include "windows/command_creator.h"

namespace Corvane {

struct Window_Disappear;
struct Window_TopWindowChange;

/// After a lost level: what was reached and what was missing, and the way to another try.
class RetryLevelWindow : public engine::Component, public ICommandCreatorHolder, public ICommandCreator {
 public:
  static void Describe(engine::Type<RetryLevelWindow>& type);

  void RetryLevel();
  void ToJournal();
  ICommandCreator* CommandCreator() override { return this; }

  void OnCreate() override;
  void OnActivate() override;

 private:
  BackCommand CreateCommand() override;
  void SetButtons(bool interactable);
  void FillRows();
  void ShowWords();
  /// What would help next time.
  void ShowAdvice();
  void OnDisappear(const Window_Disappear& event);
  void OnTopWindowChange(const Window_TopWindowChange& event);

  engine::Ref<engine::SceneObject> scoreObj, buildObj, noExpired, noTrash, noBanished;
  engine::Ref<engine::Text> scoreLabel, words, kept;
  engine::Ref<engine::Image> scoreBar;
  engine::Ref<engine::SceneObject> advice;
  engine::OrderedMap<std::string, engine::Ref<engine::SceneObject>> tips;  ///< Pictures by what is advised,
  engine::Ref<engine::SceneObject> advisedUpgrade;                         ///< and this holds that of an upgrade.
  engine::Ref<engine::Text> adviceText;
  engine::Ref<engine::Button> tryAgainButton, toJournalButton;
  engine::Ref<engine::SceneObject> titleDefault, titleObjectStreakLost;
  double cameAt = 0;   ///< In real seconds.
  bool retry = false;  ///< Another try has begun, so the menu does not come.
};

}  // namespace Corvane
