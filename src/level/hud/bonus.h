#pragma once

#include "engine/scene/component.h"

namespace Corvane {

class Guest;
struct Level_Closing;

/// Coins that a level pays for something other than an order. They count for its goal, and pop up over the object.
/// As a card may have promised them, they stay the same when guests pay double.
class Bonus : public engine::Component {
 public:
  static void Describe(engine::Type<Bonus>& type);

  void OnActivate() override { isPromised = false; }

  void Pay() { PayFrom(nullptr); }
  /// The same, beside the giver's head.
  void PayFrom(Guest* giver);
  /// It is earned, and paid after what is done for it, or when the level ends before that.
  void Promise();
  void KeepPromise();

  void SetCoins(int value) { coins = value; }

  int coins = 0;

 private:
  void OnClosing(const Level_Closing&) { KeepPromise(); }

  bool isPromised = false;
};

}  // namespace Corvane
