#pragma once

#include "boosters/booster_name.h"

namespace Corvane {

/// Something that a second chance does to the level that is being played.
class SecondChanceAction {
 public:
  virtual ~SecondChanceAction() = default;
  /// Whether it can be done, and the level be won by it.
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
  bool IsAvailable() const override;
  void Execute() const override;

 private:
  int addSecondsAmount;
};

class ForgiveMistakesAction : public SecondChanceAction {
 public:
  bool IsAvailable() const override;
  void Execute() const override;
};

}  // namespace Corvane
