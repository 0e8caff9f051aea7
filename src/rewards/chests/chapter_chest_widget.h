#pragma once

#include <functional>
#include <vector>

#include "configuration/level_id.h"
#include "engine/animation/clip_player.h"
#include "engine/time/routine.h"
#include "engine/time/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "windows/tooltips/tooltip_summoner.h"

namespace Corvane {

struct ChapterInfo;
struct Level_Pushed;

/// How far the player has come in the chapter, and the chests along the way. After a won level the bar moves on; when
/// that reaches a chest, it is handed out.
class ChapterChestWidget : public engine::Component {
 public:
  static void Describe(engine::Type<ChapterChestWidget>& type);

  /// What the menu shows of it each time that the player comes there. The farewell from a finished hotel leads on to
  /// the next one unless something else is to come after it.
  engine::Routine Play(std::function<void()> afterFarewell = {});
  bool IsMoving() const { return barSparking->Active(); }
  /// Looks anew at where the player is.
  void Reset();

  void OnActivate() override;

 private:
  void SetUp();
  void Build(const LevelId& level);
  void AddChest(const ChapterInfo& chapter, size_t index, const LevelId& level);
  void PlaceAlong(engine::SceneObject& object, float part) const;
  /// Moves the bar to where the player is now.
  engine::Tween AnimateBar();
  void OnLevelPushed(const Level_Pushed&);

  engine::Template* bigChestTemplate = nullptr;  ///< What the chest window opens: a `RewardChestAnimator`.
  engine::Template* littleChestTemplate = nullptr;
  engine::Ref<engine::Image> bar, barOverlight;
  engine::Ref<engine::SceneObject> barSparking;      ///< Rides the end of the bar.
  engine::Ref<engine::SceneObject> chest, bigChest;  ///< What the chests on the bar are copied from.
  engine::Ref<engine::Text> chapterLabel;
  engine::Ref<engine::SceneObject> chapterCheck;  ///< For the chapter that goes on for ever.
  engine::Ref<engine::SceneObject> chapterList;   ///< For the others; optional.
  engine::Ref<TooltipSummoner> chapterTooltip;
  engine::Ref<engine::ClipPlayer> shade;  ///< Over the rest of the menu, until the chest has come out of the bar.

  LevelId currentLevelId, actualLevelId;  ///< Where the player is, and the level whose chapter is shown.
  std::vector<engine::Ref<engine::SceneObject>> barChests;
  engine::Ref<engine::SceneObject> boxToFly;  ///< The one that is about to be handed out.
  bool isRewardTime = false;
  bool barFilled = false;
  bool isLevelJustCompleted = false;
  bool isLastLevelInChapter = false;  ///< The won level was; the player already stands in the next chapter.
};

}  // namespace Corvane
