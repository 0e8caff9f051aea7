/*
 * Turns a left click on a person into an answer, or into the end of what they are saying, and
 * takes clicks only while no level is played.
 */
#include "hotel/comments/clickable_commentator.h"

#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/comments/character_comments_controller.h"
#include "level/flow/level_controller.h"

namespace Corvane {

void ClickableCommentator::Describe(engine::Type<ClickableCommentator>& type) {
  type.Field("character", &ClickableCommentator::character)
      .Field("clickRaycastReceiver", &ClickableCommentator::clickRaycastReceiver);
  Hears(type, &ClickableCommentator::HandleLevelPrepare, &ClickableCommentator::HandleLevelEnded);
}

// Asks for the state itself, as the level may have begun before this was activated.
void ClickableCommentator::OnActivate() { TakeTaps(!LevelController::Playing()); }

void ClickableCommentator::TakeTaps(bool takes) {
  if (clickRaycastReceiver) clickRaycastReceiver->SetEnabled(takes);
}

void ClickableCommentator::OnPointerClick(engine::PointerEvent& event) {
  CharacterCommentsController* comments = CharacterCommentsController::Instance();
  if (event.button != engine::PointerButton::Left || !comments || !character) return;
  // Only one of the two happens per click: a bubble that was hidden gets no new answer.
  if (!comments->TryHideComment(*character)) comments->ShowForcedComment(*character);
}

}  // namespace Corvane
