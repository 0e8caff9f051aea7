/*
 * Finds the look of a win streak by its kind of event, and puts pictures into their places.
 */
#include "streak/windows/win_streak_content.h"

namespace Corvane {

void WinStreakContent::Describe(engine::Type<WinStreakContent>& type) {
  type.Field("windowBgSprite", &WinStreakContent::windowBgSprite)
      .Field("rewardSpriteSmall", &WinStreakContent::rewardSpriteSmall)
      .Field("rewardTemplate", &WinStreakContent::rewardTemplate)
      .Field("rewardTemplateShining", &WinStreakContent::rewardTemplateShining)
      .Field("loseRewardTemplate", &WinStreakContent::loseRewardTemplate)
      .Field("chestWindowWinChest", &WinStreakContent::chestWindowWinChest)
      .Field("chestWindowLoseChest", &WinStreakContent::chestWindowLoseChest);
}

const WinStreakContent* WinStreakContent::Find(const std::string& eventType) {
  // The kind is the last part of the path, so it must match the name of the asset exactly. A miss
  // is logged and gives null, which callers have to check.
  auto* content = engine::Assets::Get().Load<WinStreakContent>("UserInterface/Configs/WinStreak/" + eventType);
  if (!content) engine::Log::Error("WinStreak content config not found: {}", eventType);
  return content;
}

void PutInto(engine::SceneObject& place, const engine::Template* picture) {
  // This comes before the check, so a null picture leaves the place empty.
  place.DestroyChildrenNow();
  if (picture) picture->Copy(&place);
}

}  // namespace Corvane
