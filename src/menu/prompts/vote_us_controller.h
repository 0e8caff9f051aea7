#pragma once

#include "save/keeper.h"

namespace Corvane {

class HolidaysManager;

/// Will know when to ask the player to vote for the game. So far it never does.
class VoteUsController : public Keeping<SController> {
 public:
  explicit VoteUsController(HolidaysManager& holidays) : holidays(holidays) {}

  bool IsVoteRequired() const { return false; }
  /// Not again before the next level is won.
  bool OfferedOnLevel() const { return true; }
  void SetOfferedOnLevel(bool /*value*/) {}
  /// Opens the page where players vote.
  void ShowVoteUsActivity() {}

  std::string debugName() const override { return "VoteUsController"; }

 protected:
  HolidaysManager& holidays;
};

}  // namespace Corvane
