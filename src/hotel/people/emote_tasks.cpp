/*
 * Runs one emote as a task of a behaviour tree: OnStart listens for its end, the first OnTick sets
 * the trigger named after it, and "emote-end" completes it.
 */
#include "hotel/people/emote_tasks.h"

namespace Corvane {

using engine::TaskStatus;

void PlayEmote::Describe(engine::Type<PlayEmote>& type) {
  type.Field("emote", &PlayEmote::emote).Field("instantAction", &PlayEmote::instantAction);
}

void PlayEmote::OnStart() {
  animator = Object().InChildren<engine::Animator>();
  triggerSet = false;
  // Nobody would tell the end of one that the person does not know.
  complete = instantAction || !animator || !animator->Has(engine::EnumName(emote));
  if (instantAction) return;
  listeningTo = Owner();
  // Listens before OnTick sets the trigger, so the end cannot be missed.
  listeningTo->Listen("emote-end", this, &PlayEmote::OnEmoteEnd);
}

TaskStatus PlayEmote::OnTick() {
  // An instant emote is also triggered here, before Success is returned.
  if (!std::exchange(triggerSet, true) && animator) animator->SetTrigger(engine::EnumName(emote));
  return complete ? TaskStatus::Success : TaskStatus::Running;
}

void PlayEmote::OnEnd() {
  // Cut short: takes back a trigger not yet used, and ends an emote already playing.
  if (!complete && animator) {
    animator->ResetTrigger(engine::EnumName(emote));
    animator->SetTrigger("EmoteEnd");
  }
  if (listeningTo) listeningTo->Unlisten("emote-end", this, &PlayEmote::OnEmoteEnd);
  listeningTo = nullptr;
}

}  // namespace Corvane
