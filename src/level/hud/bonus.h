#pragma once

#include <deque>
#include <vector>

#include "engine/scene/component.h"

namespace engine {
class Text;
}

namespace Corvane {

class Guest;
class OrderAsset;
struct Level_Closing;

/// Coins that a level pays for something other than an order. They count for its goal, and pop up over the object.
/// As a card may have promised them, they stay the same when guests pay double, unless the card tells that, too.
class Bonus : public engine::Component {
 public:
  static void Describe(engine::Type<Bonus>& type);

  void OnActivate() override;
  void OnDeactivate() override;

  void Pay() { PayFrom(nullptr); }
  /// The same, beside the giver's head.
  void PayFrom(Guest* giver) { PayOut(Worth(), giver); }
  /// It is earned, and what the card says now is paid after what is done for it, or when the level ends before that.
  void Promise();
  /// The oldest one.
  void KeepPromise();
  static void KeepAllPromises();

  /// Lets the card say what it pays now.
  void TellSum();

  int Worth() const;
  /// It will be earned once those like the guest are served.
  bool DependsOn(const Guest& guest) const;
  /// Whoever brings it will be brought that, too.
  bool AsksFor(const ItemType& thing) const;

  int coins = 0;

 private:
  void OnClosing(const Level_Closing& event);
  void KeepPromises();
  void PayOut(int earned, Guest* giver);

  bool doubles = false;             ///< It pays twice as much once guests do.
  engine::Ref<engine::Text> sum;    ///< Where one can read what it will pay.
  std::vector<OrderAsset*> orders;  ///< What those are served who bring it,
  std::vector<OrderAsset*> before;  ///< and before that.
  std::deque<int> promised;         ///< What is to be paid, the oldest sum first.
};

}  // namespace Corvane
