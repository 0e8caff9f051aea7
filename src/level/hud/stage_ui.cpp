/*
 * Brings the display of a level in and out through its animator, answers its pause and trash
 * buttons, and puts up a sign when the level closes. Its tools are switched on by Show, and off
 * when the level is complete or closes as won. When the display is deactivated, pooled objects,
 * signs and clips beneath it are ended too. A small component at the end keeps a strip centred.
 */
#include "level/hud/stage_ui.h"

#include "engine/animation/animator.h"
#include "engine/animation/clip_player.h"
#include "engine/scene/scenes.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/staff/servant.h"
#include "level/windows/pause_window.h"
#include "windows/window_manager.h"

namespace Corvane {

void StageUI::Describe(engine::Type<StageUI>& type) {
  type.Field("UICamera", &StageUI::UICamera)
      .Field("hints", &StageUI::hints)
      .Field("timers", &StageUI::timers)
      .Field("bubbles", &StageUI::bubbles)
      .Field("tools", &StageUI::tools)
      .Field("closingTime", &StageUI::closingTime)
      .Field("goalReached", &StageUI::goalReached)
      .Call("onPauseBtnClicked", &StageUI::onPauseBtnClicked)
      .Call("OnTrashButtonClicked", &StageUI::OnTrashButtonClicked);
  Hears(type, &StageUI::OnClosing, &StageUI::OnLevelComplete);
}

void StageUI::Show(bool instant) {
  Object().SetActive(true);
  // HideTools switched these off one by one, so waking the display alone would not bring them
  // back.
  for (const auto& tool : tools) tool->SetActive(true);
  engine::Animator& animator = Needed(Get<engine::Animator>());
  animator.SetBool("IsHidden", false);
  if (instant) animator.SetTrigger("Instant");
}

void StageUI::Hide(bool instant, bool dontDisable) {
  // A sleeping display is left alone, without setting any triggers on its animator.
  if (!Object().Active()) return;
  engine::Animator& animator = Needed(Get<engine::Animator>());
  animator.SetBool("IsHidden", true);
  if (instant) animator.SetTrigger("Instant");
  if (!dontDisable) animator.SetTrigger("Disable");
}

void StageUI::onPauseBtnClicked() {
  // A further tap does not open a second pause window, and a closing level cannot be paused.
  if (!LevelController::Closing() && !engine::Scenes::Get().First<PauseWindow>())
    WindowManager::ShowWindow<PauseWindow>();
}

void StageUI::OnTrashButtonClicked() { Servant::DestroyItems(); }

void StageUI::OnClosing(const Level_Closing& event) {
  // Nobody can pause or carries anything any more, while a lost level may still go on.
  if (event.Won) HideTools();
  const auto& sign = event.Won ? goalReached : closingTime;
  if (!sign) return;
  // A sign may still be on from an earlier closing; only going off and on again makes it start
  // anew.
  sign->SetActive(false);
  sign->SetActive(true);
}

void StageUI::HideTools() const {
  for (const auto& tool : tools) tool->SetActive(false);
}

// What was borrowed has lost its order or its animation by now; it would be a ghost in the next level.
void StageUI::OnDeactivate() {
  for (auto* borrowed : Object().AllInChildren<engine::ObjectPool::PooledObject>(engine::Inactive::Include))
    borrowed->Object().SetActive(false);
  for (const auto& sign : {closingTime, goalReached})
    if (sign) sign->SetActive(false);
  for (auto* clip : Object().AllInChildren<engine::ClipPlayer>(engine::Inactive::Include)) clip->Finish();
}

void StageTopUIGradient::OnFrame() {
  constexpr float tolerance = 0.01f;
  const engine::Vec3 position = Object().Position();
  // Only x is corrected, while y and z are kept. Within 0.01 of the middle nothing is written.
  if (std::abs(position.x) > tolerance) Object().SetPosition({0, position.y, position.z});
}

}  // namespace Corvane
