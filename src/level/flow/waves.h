#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/time/routine.h"
#include "level/orders/order.h"

namespace engine {
class TreeAsset;
}

namespace Corvane {

class Guest;
class GuestAssetBase;
class OrderAsset;
class Suite;
struct Level_Won;
struct Objective_GuestServed;

/// Who comes to a level, and when: one wave after the other, as long as the level is played. The very first guest is
/// there before that, while the goals are told, with whoever follows at once. It stands beside the level's director.
class Waves : public engine::Component {
 public:
  /// Guests who have something in common. Seconds are one number, or two of which chance chooses between.
  struct Wave {
    static void Describe(engine::Type<Wave>& type);
    /// Null where nobody can come.
    Guest* Come(int number) const;
    /// Before anything else they will ask for what their stay calls "arrival", as the frozen do for a fire.
    bool ComesInNeed() const;

    int guests = 1;
    bool endless = false;         ///< They come until the level is over.
    int together = 1;             ///< So many come at a time.
    std::vector<float> after;     ///< Seconds since the guest before the wave.
    std::vector<float> every;     ///< Seconds from one to the next.
    bool afterLeaving = false;    ///< The seconds begin only when somebody has left.
    bool afterMovingOut = false;  ///< They begin when a suite is given back or given up, and each brings one guest.
    int lineUpTo = -1;            ///< They begin once no more than so many wait for a suite; -1 is any number.
    /// Nobody comes before that table, named by its waypoint, has a free seat. The next wave does not wait for it.
    std::string freeSeatAt;

    GuestAssetBase* guest = nullptr;    ///< Without it, the hotel's usual ones.
    engine::TreeAsset* stay = nullptr;  ///< What they come for; without it, the hotel's usual stay.
    OrderAsset* checkIn = nullptr;      ///< Without it, that of the stay.
    // The first guest's, the second one's and so on, and then from the start.
    std::vector<OrderAsset*> wishes;
    std::vector<int> orders{1};  ///< How often a guest has a wish.
  };

  static void Describe(engine::Type<Waves>& type);
  /// Those whose number is known.
  int GuestCount() const;
  /// Those of them who hope for a suite of one kind.
  int DreamerCount() const;

  void OnActivate() override;
  void OnDeactivate() override;

 private:
  void OnGuestServed(const Objective_GuestServed&) { ++left; }
  void OnSuiteChanged(Suite& suite);
  void OnOrderStateChange(const Order::StateChange& change);
  void OnWon(const Level_Won&);
  engine::Routine LetCome();
  /// Those who need only a table.
  engine::Routine LetVisitorsCome();
  /// Once the goal is reached, those who are still missing run in, and then others, so that somebody always waits.
  engine::Routine LetRestCome();
  engine::Routine Pause(const Wave& wave, std::vector<float> seconds);

  std::vector<Wave> waves;
  size_t next = 0;    ///< The one whose turn it is,
  int number = 0;     ///< and which of its guests comes next.
  int left = 0;       ///< Guests who have gone.
  int givenBack = 0;  ///< Suites for which nobody new has come yet.
};

}  // namespace Corvane

/// One wave; the others stand beside it.
template <>
struct engine::Content<std::vector<Corvane::Waves::Wave>> {
  static void Element(std::vector<Corvane::Waves::Wave>& all, const ContentPlace& place) {
    ReadItem(all.emplace_back(), place);
  }
};
