#include "level/fair/firework.h"

#include <algorithm>

#include "engine/scene/scenes.h"
#include "level/guests/guest.h"
#include "level/guests/mood.h"

namespace Corvane {

using engine::TaskStatus;

void Firework::Describe(engine::Type<Firework>& type) {
  type.Base<Interactable>()
      .Field("happinessBonus", &Firework::happinessBonus)
      .Field("animation", &Firework::animation)
      .Field("sign", &Firework::sign);
}

/// The level may have ended while it was in the air.
void Firework::Reset() {
  if (!animation) return;
  animation->Stop();
  animation->Sample({}, 0);
}

void Firework::OnStart(Servant&) {
  if (animation) animation->Play();
}

TaskStatus Firework::OnUpdate(Servant&) {
  return animation && animation->Playing() ? TaskStatus::Running : TaskStatus::Success;
}

void Firework::OnEnd(Servant* servant, TaskStatus status) {
  Interactable::OnEnd(servant, status);
  if (status != TaskStatus::Success) return;
  for (Mood* mood : engine::Scenes::Get().All<Mood>()) {
    mood->SetHappiness(mood->Happiness() + happinessBonus);
    // Others are on their way, or asleep.
    Guest* guest = mood->InParents<Guest>();
    if (guest && guest->IsServable()) guest->PlayEmote(Character::Emote::Happy);
  }
  Object().SetActive(false);
}

void Firework::OnFrame() {
  if (!sign) return;
  const auto moods = engine::Scenes::Get().All<Mood>();
  sign->Show(int(std::ranges::count_if(moods, [this](const Mood* mood) { return mood->LacksOnly(happinessBonus); })));
}

}  // namespace Corvane
