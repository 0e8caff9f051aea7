#pragma once

#include <memory>
#include <string>

#include "engine/describe/content.h"
#include "engine/scene/ref.h"
#include "level/staff/servant_role.h"
#include "values/modifier.h"

namespace engine {
class Sprite;
}

namespace Corvane {

class Guest;
class GuestOrderAsset;
class Interactable;

/// One request of one guest: something to be brought, a check-in, a check-out. While it can be served the guest's
/// patience runs through three stages; the one that is reached when the order is complete decides the reward.
class Order : public std::enable_shared_from_this<Order> {
 public:
  enum class State {
    NON_SERVABLE,  ///< Not offered to the player yet; patience does not run.
    SERVABLE,
    IN_SERVICE,  ///< Patience stands still.
    EXPIRED,
    COMPLETE,
    CANCELED
  };
  enum class Speed { FAST, MEDIUM, SLOW };

  /// How long each stage lasts, in seconds.
  struct TimeConfig {
    float fast = 0, medium = 0, slow = 0;
    bool neverExpires = false;  ///< It stays in the last stage for ever.

    float GetTime(Speed speed) const;
    /// When a stage begins, counted from the first one.
    float BeginOf(Speed speed) const;
    Speed StageAt(float time) const;
    float Total() const { return fast + medium + slow; }
    std::string ToString() const;
  };
  /// What is paid at each stage.
  struct RewardConfig {
    int fast = 0, medium = 0, slow = 0;

    RewardConfig operator+(const RewardConfig& other) const {
      return {fast + other.fast, medium + other.medium, slow + other.slow};
    }
    int At(Speed speed) const;
    /// Changes each stage's pay, of which the modifier's base value becomes a part.
    void Apply(const Modifier& modifier);
    std::string ToString() const;
  };
  struct OrderReward {
    Modifier Gold, Likes;
    int MatchKeys = 0, Smiles = 0, Keys = 0;

    OrderReward() = default;
    OrderReward(float gold, float likes, int smiles = 0, int matchKeys = 0, int keys = 0)
        : Gold{gold, 0, 0, 0},
          Likes{likes, 0, 0, 0},
          MatchKeys(matchKeys),
          Smiles(smiles),
          Keys(keys ? keys : matchKeys) {}
    std::string ToString() const;
  };

  // What the bus tells of orders; their guests tell the same to who listens to them

  struct StateChange {
    std::shared_ptr<Order> order;
    State prevState, state;
  };
  struct LockChange {
    std::shared_ptr<Order> order;
  };

  /// A stage warns so many seconds before it ends.
  static constexpr float decayWarningTime = 3;

  virtual ~Order() = default;

  virtual void Initialize(Guest& who, const TimeConfig& times, const RewardConfig& gold, const RewardConfig& likes,
                          const engine::Sprite* picture, ServantRole role);
  virtual const engine::Sprite* Icon() const { return icon; }
  /// What a tap on the order is a tap on.
  virtual Corvane::Interactable* Interactable() const;
  virtual void SetInteractable(Corvane::Interactable* value);

  // Its state

  State GetState() const { return state; }
  /// What is over stays so.
  void SetState(State value);
  bool IsOver() const { return state == State::EXPIRED || state == State::COMPLETE || state == State::CANCELED; }
  Speed GetSpeed() const { return speed; }
  /// The present stage ends within `decayWarningTime`.
  bool DecayWarning() const { return decayWarning; }
  /// Served late, or not as the guest had dreamt, if that were so many seconds from now. Once the goal is reached
  /// nobody minds.
  bool CostsSmile(float in = 0) const;
  /// It waits behind another guest.
  bool IsLocked() const { return isLocked; }
  void SetLocked(bool value);
  /// Its patience never runs, and it pays twice.
  bool IsGolden() const { return isGolden; }
  void MakeGolden();

  // Patience

  /// Lets so much time pass; with 0 the stage is only worked out anew.
  virtual void Update(float seconds);
  virtual float GetRemainingTime() const { return config.Total() - t; }
  float TimeBeforeExpired() const { return GetRemainingTime(); }
  float TimeBeforeNextStage() const;
  /// Without the seconds in which it was being served.
  float SecondsWaited() const { return t; }
  /// The place within the stage, from 0 to 1.
  float StageDecay() const;
  /// Of all its patience, from 1 to 0. Who waits for ever keeps that of the last stage.
  float PatienceLeft() const;
  void SetStageDecay(float value);
  void Renew();
  void Expire();
  void Cancel() { SetState(State::CANCELED); }
  /// The guest has become more or less patient; the place within the stage stays.
  void OnPatienceChanged();

  /// For the stage that it has reached.
  virtual OrderReward GetReward();
  /// With all that adds to it, if the guest were served now.
  OrderReward Payment();
  /// Whoever played it out is done with it.
  virtual void OnEnd() {}

  bool Pause = false;           ///< Patience stands still.
  bool lacksCompany = false;    ///< The guest waits for somebody to have it with, patiently, and is not served before.
  bool isShownByOther = false;  ///< Somebody who is to have it, too, shows the wish for both.
  bool isInSum = false;         ///< What it pays is shown together with what others do.
  bool isPaidTwice = false;     ///< Gold counted double when it was paid.
  bool isThanks = false;        ///< The goal was reached already.
  const GuestOrderAsset* asset = nullptr;
  engine::Ref<Guest> guest;
  ServantRole servant = ServantRole::Bellboy;
  TimeConfig config;
  RewardConfig rewardConfig, likesRewardConfig;
  OrderReward Reward;  ///< With all that adds to it; there once the order is complete.

 protected:
  virtual void OnStateChange() {}
  /// By the staff's fault, if it were served so many seconds from now.
  virtual bool IsLate(float in) const { return config.StageAt(t + in) == Speed::SLOW; }
  /// For an order that is done before it begins.
  void BeginIn(State value) { state = value; }

 private:
  void SetSpeed(Speed value);
  void Warn();
  /// Nobody gets angry while what was sent for in time is on its way.
  bool StaysCalm(float during) const;
  /// Tells the guest's listeners.
  void TellUpdate();
  /// It is over: works out what the guest pays, and whether it still has reason to smile.
  void Settle();

  float t = 0;  ///< Seconds that it could be served.
  State state = State::NON_SERVABLE;
  Speed speed = Speed::FAST;
  bool isLocked = false, isGolden = false, decayWarning = false;
  const engine::Sprite* icon = nullptr;
  engine::Ref<Corvane::Interactable> interactable;
};

}  // namespace Corvane

template <>
struct engine::Content<Corvane::Order::TimeConfig> {
  static constexpr const char* expected = "the seconds of three stages, and \"forever\" for one that never expires";
  static bool Text(Corvane::Order::TimeConfig& value, std::string_view text, const ContentPlace& place);
};
template <>
struct engine::Content<Corvane::Order::RewardConfig> {
  static constexpr const char* expected = "what three stages pay";
  static bool Text(Corvane::Order::RewardConfig& value, std::string_view text, const ContentPlace& place);
};
