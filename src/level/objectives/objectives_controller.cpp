/*
 * Owns the objectives of a level as shared static state and works out the coins they bring. Init
 * loads the picture sets, then PostLoad creates the objectives, sets them up for the current level
 * and picks a set. Reload repeats the set-up for another level without creating them anew. Forget
 * empties the static pointers, so code that runs after it must expect null.
 */
#include "level/objectives/objectives_controller.h"

#include "configuration/confs_controller.h"
#include "engine/base/services.h"
#include "shop/holidays/holidays_manager.h"
#include "values/game_answers.h"

namespace Corvane {

ObjectivesController::~ObjectivesController() {
  // The statics may already belong to a newer instance, whose objectives must not be dropped by
  // the old one.
  if (Instance() == this) Forget();
}

int ObjectivesController::ObjectivesCoins(ObjectiveType type) {
  switch (type) {
    case ObjectiveType::Likes:
      return 2;
    case ObjectiveType::Smile:
    case ObjectiveType::MatchKey:
      return 4;
    case ObjectiveType::NoTrash:
    case ObjectiveType::NoExpire:
    case ObjectiveType::NoBanished:
      return 25;
    default:
      // Gold ends up here too: its score is already in coins and is not multiplied by this.
      return 0;
  }
}

void ObjectivesController::Init() {
  const auto load = [](const std::string& look) {
    return engine::Assets::Get().Load<ObjectivesAssetBase>("UserInterface/Configs/Objectives" + look);
  };
  // The look is appended to the path as it stands, which gives "ObjectivesBase" here and
  // "Objectives_halloween" below.
  AllSettings["none"] = load("Base");
  AllSettings["halloween"] = load("_halloween");
}

void ObjectivesController::PostLoad() {
  ScoreObjective = std::make_shared<IScoreObjective>();
  CustomObjective = std::make_shared<ICustomEventObjective>();
  NoTrash = std::make_shared<INoTrashObjective>();
  NoBanished = std::make_shared<INoBanished>();
  NoExpired = std::make_shared<INoExpiredObjective>();
  GuestsObjective = std::make_shared<IGuestObjective>();
  TimeObjective = std::make_shared<ITimeObjective>();
  // Must follow the creation of all seven, since Reload calls each of them without a null check.
  Reload();
  const engine::Services& services = engine::Services::Get();
  const HolidayInfo* holiday = services.Has<HolidaysManager>()
                                   ? engine::Services::Get().Find<HolidaysManager>().CheckEvent("halloween")
                                   : nullptr;
  Settings = AllSettings[holiday ? holiday->name : "none"];
}

void ObjectivesController::Forget() {
  ScoreObjective = nullptr;
  CustomObjective = nullptr;
  NoTrash = nullptr;
  NoBanished = nullptr;
  NoExpired = nullptr;
  GuestsObjective = nullptr;
  TimeObjective = nullptr;
  AllSettings.Clear();
  Settings = nullptr;
}

void ObjectivesController::Update() {
  if (TimeObjective) TimeObjective->Update();
}

std::array<std::shared_ptr<ILevelObjective>, 7> ObjectivesController::Objectives() {
  // The array shares ownership, so the objectives outlive a Forget that happens while a caller
  // goes through them.
  return {ScoreObjective, CustomObjective, NoTrash, NoBanished, NoExpired, GuestsObjective, TimeObjective};
}

void ObjectivesController::Reload() {
  ResetEarnedCoins();
  const LevelInfo* level = ConfsController::Instance()->FindLevelInfo(GameAnswers::Get().currentLevel());
  // For an unknown level the objectives keep their former settings, but the earned coins are
  // already back to zero.
  if (!level) return;
  for (const auto& objective : Objectives()) objective->Reload(*level);
}

void ObjectivesController::ResetEarnedCoins() {
  EarnedCoinsOnLevel.Clear();
  for (const auto& [name, type] : engine::EnumNames<ObjectiveType>::names) EarnedCoinsOnLevel[type] = 0;
}

ObjectivesController::Coins ObjectivesController::GetEarnedCoins() {
  const auto keep = [](ObjectiveType type, const ILevelObjective& objective, ObjectiveType worth) {
    EarnedCoinsOnLevel[type] = objective.IsActive() ? ObjectivesCoins(worth) : 0;
  };
  // Score kinds come first, then the custom objective at the price of NoExpire, because Build has
  // no price of its own. Constraints are asked whether they are active, not whether they were
  // kept, so this is meant for a won level: with NoTrash alone active, it gets 25 and the other
  // two 0.
  ScoreObjective->FillEarnedCoins(EarnedCoinsOnLevel);
  keep(ObjectiveType::Build, *CustomObjective, ObjectiveType::NoExpire);
  for (const ILevelObjective* constraint :
       std::initializer_list<const ILevelObjective*>{NoExpired.get(), NoTrash.get(), NoBanished.get()})
    keep(constraint->Type(), *constraint, constraint->Type());
  return EarnedCoinsOnLevel;
}

const engine::Sprite* ObjectivesController::GetSprite(ObjectiveType type, std::string_view kind) {
  const auto item = Settings ? Settings->Get(type) : std::nullopt;
  if (!item) return nullptr;
  if (kind == "def") return item->sprite;
  if (kind == "green") return item->greenSprite;
  return kind == "red" ? item->redSprite : nullptr;
}

}  // namespace Corvane
