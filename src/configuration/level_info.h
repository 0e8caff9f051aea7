#pragma once

#include <pugixml.hpp>
#include <string>

#include "configuration/objective_type.h"

namespace Corvane {

/// What a designer sets for one level.
class LevelInfo {
 public:
  static constexpr const char* DefaultDirector = "";

  struct IScores {
    int goldGoal = 0, likesGoal = 0, smilesGoal = 0, keyGoal = 0, matchKeyGoal = 0;

    /// The first goal that is set counts.
    ObjectiveType Type() const;
    int Goal() const;
    std::string ToString() const;
    IScores& Load(pugi::xml_node node);
  };
  struct ICustomObjective {
    std::string eventName;
    int count = 0;

    std::string ToString() const;
  };

  std::string sceneName = "no scene :(";
  std::string introScene, outroScene;  ///< Empty for none, like the tutorials.
  std::string directorName = DefaultDirector;
  std::string menuTutor, menuTutorOnce;
  IScores scores;
  int timeLimit = 0;
  int guests = 0;
  bool isStory = false;
  bool isHard = false;
  bool isGentle = false;  ///< Its clock waits for beginners who still earn something when time is up.
  ICustomObjective custom;
  bool noExpire = false, noTrash = false, noBanished = false;

  void DebugSetStoryAndHard(bool story, bool hard);
  std::string ToString() const;
  LevelInfo& Load(pugi::xml_node node);
};

}  // namespace Corvane
