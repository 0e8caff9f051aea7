#pragma once

#include "meta/boosters/booster_name.h"

namespace Corvane {

/// What a second chance does to the level that is being played.
class SecondChanceEffects {
 public:
  SecondChanceEffects();  ///< From now on the actions work on this one.
  virtual ~SecondChanceEffects();

  virtual bool IsAddGuestAvailable() = 0;
  virtual void AddGuests(int amount) = 0;
  virtual void AddTime(int seconds) = 0;
  /// Clears the failed flags of the constraints on trash, banished guests and expired orders.
  virtual void ForgiveMistakes() = 0;
  /// The booster takes effect now, and the player's stock stays.
  virtual void UseBoosterForFree(BoosterName name) = 0;
};

class SecondChanceAction {
 public:
  virtual ~SecondChanceAction() = default;
  virtual bool IsAvailable() const { return true; }
  virtual void Execute() const = 0;
};

class UseBoosterAction : public SecondChanceAction {
 public:
  explicit UseBoosterAction(BoosterName name) : boosterName(name) {}
  void Execute() const override;

 private:
  BoosterName boosterName;
};

class AddGuestsAction : public SecondChanceAction {
 public:
  explicit AddGuestsAction(int amount) : amount(amount) {}
  bool IsAvailable() const override;
  void Execute() const override;

 private:
  int amount;
};

class AddTimeAction : public SecondChanceAction {
 public:
  explicit AddTimeAction(int seconds) : addSecondsAmount(seconds) {}
  void Execute() const override;

 private:
  int addSecondsAmount;
};

class ForgiveMistakesAction : public SecondChanceAction {
 public:
  void Execute() const override;
};

}  // namespace Corvane
