#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/time/routine.h"
#include "hotel/comments/bark_bubble.h"
#include "hotel/comments/comments_config.h"
#include "hotel/comments/tracked_comment.h"
#include "save/state_controller.h"

namespace Corvane {

class Character;
struct Game_MainMenuControllerEnabled;
struct Level_Prepare;

/// Lets people in the hotel talk between levels. Some time after a tracker has completed one of them remarks on it, and
/// whoever is tapped answers.
class CharacterCommentsController : public StateController<CharacterCommentsController> {
 public:
  using StateController::StateController;

  /// True together with a comment that the menu may show now.
  bool TryGetActivity(std::function<engine::Routine()>& activity);
  /// Whoever is tapped answers,
  void ShowForcedComment(Character& character);
  /// or ends what they are saying; true when they were.
  bool TryHideComment(Character& character);
  /// Somebody marvels at something new: whoever is talking stops, and small talk waits for a while.
  void GiveWay();

  void Init() override;
  void Load(pugi::xml_node node) override;
  void Save(pugi::xml_node element) override;
  void Stop() override;

 private:
  void HandleMenuOpened(const Game_MainMenuControllerEnabled&);
  void HandleLevelPrepare(const Level_Prepare&);

  engine::Routine ShowComment();
  void ShowComment(CommentsPack& pack);
  void ShowComment(Character& character, const std::string& key);
  /// How many have spoken since a speaker of that name, counted back from the last one; -1 for one who hasn't lately.
  int SpokenBefore(const std::string& speaker) const;

  std::vector<std::unique_ptr<TrackedComment>> trackedComments;
  ReadyCommentsQueue readyComments;
  std::vector<std::string> speakersHistory;  ///< Who spoke last, in lower case; the last one comes last.
  engine::OrderedMap<std::string, int> forcedCommentsCount;  ///< Taps on each since the last level, by name.
  engine::OrderedMap<engine::Ref<Character>, engine::Ref<BarkBubble>> activeBarks;
  double lastCommentTime = 0, menuOpenedTime = 0;  ///< Real time, as the run counts it.
  bool isLevelInProgress = false;
};

}  // namespace Corvane
