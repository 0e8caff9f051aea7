#pragma once

#include <functional>
#include <memory>

#include "engine/scene/ref.h"

namespace Corvane {

class DeskTalk;
class Guest;
class MoveInOrder;
class Suite;

/// The choice of a suite for one guest at a desk: the player taps one of those that are free, and is asked before the
/// guest goes to one that it does not dream of.
class SuiteOffer : public engine::Referable {
 public:
  using OnTapped = std::function<void(Suite&)>;

  explicit SuiteOffer(DeskTalk& talk) : talk(talk) {}

  /// So many guests have the suites of their dreams marked at once, since the player learns what they mean.
  void GuideNext(int guests) { guided = guests; }
  /// The suites can be tapped until the end, whatever becomes of them meanwhile. One may have been tapped before, and
  /// is chosen if it is good enough.
  void Begin(std::shared_ptr<MoveInOrder> order, Suite* tapped, bool marksDream, OnTapped callback);
  void End();

  /// For whom a suite is still to be chosen, or null.
  Guest* ChoosesFor() const;
  Suite* Chosen() const { return chosen.Get(); }

  /// Another desk has offered them meanwhile.
  void ShowAgain();
  /// In each frame: whoever hesitates sees which suites are meant.
  void Watch();
  /// The player has tapped it for the guest.
  void Choose(Suite& suite);
  /// Whoever taps the guest again looks for what comes next. False when there is no suite to show.
  bool ShineRight() const;

  /// A wrong suite was tapped that would count as a miss, and a second tap confirms it.
  bool IsAsking() const;
  /// Nobody can have read it yet, so another tap is no answer.
  bool IsQuestionNew() const;

 private:
  void Ask(const Suite& suite);
  void MarkDream();
  void OnSuiteChanged(Suite&) { UpdateSelectors(); }
  void UpdateSelectors();
  static void HideSelectors();

  DeskTalk& talk;
  int guided = 0;
  std::shared_ptr<MoveInOrder> stay;
  engine::Ref<Suite> chosen;
  OnTapped onTapped;
  double begunAt = 0;
  bool isDreamMarked = false;
  const Suite* asked = nullptr;  ///< About this one,
  double askedAt = 0;            ///< and when.
};

}  // namespace Corvane
