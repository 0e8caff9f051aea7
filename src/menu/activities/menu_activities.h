#pragma once

#include <memory>
#include <string>
#include <vector>

#include "menu/activities/activity_generator.h"

namespace Corvane {

class MainMenuController;

/// Opens the journal, at a certain upgrade if there is one.
class ShowJournal final : public RequirableActivityGenerator {
 public:
  std::string RecommendedId;

 private:
  engine::Routine Activity() override;
};

/// After a win: how far a welcomed player is on the way to the chest.
class ShowPlayerReturnProgress final : public RequirableActivityGenerator {
  engine::Routine Activity() override;
};

/// Everything that the menu shows on its own initiative.
class MenuActivities {
 public:
  explicit MenuActivities(MainMenuController& menu);

  /// Those in front are asked first.
  const std::vector<IActivityGenerator*>& InOrder() const { return order; }
  /// What happens once each time that the player comes to the menu.
  void Require();
  /// Nothing is advised, offered or asked for during this visit to the menu: the player wants something else.
  void LeaveInPeace();

  ShowJournal recommendation;  ///< The menu points to an upgrade by itself.
  ShowJournal journal;         ///< The player asks for it.
  ShowPlayerReturnProgress returnProgress;
  RequirableActivityGenerator& QuitWindow() { return *quitWindow; }
  const IActivityGenerator& DailyBonus() const { return *dailyBonus; }

 private:
  template <class Generator, class... Arguments>
  Generator* Add(Arguments&&... arguments) {
    auto generator = std::make_unique<Generator>(std::forward<Arguments>(arguments)...);
    Generator* added = generator.get();
    owned.push_back(std::move(generator));
    return added;
  }

  std::vector<std::unique_ptr<IActivityGenerator>> owned;
  std::vector<IActivityGenerator*> order;
  IActivityGenerator* dailyBonus = nullptr;
  RequirableActivityGenerator* start = nullptr;
  RequirableActivityGenerator* offer = nullptr;
  RequirableActivityGenerator* quitWindow = nullptr;
  RequirableActivityGenerator* rating = nullptr;
  RequirableActivityGenerator* vote = nullptr;
};

}  // namespace Corvane
