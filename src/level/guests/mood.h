#pragma once

#include <memory>

#include "engine/scene/component.h"

namespace Corvane {

class Guest;
class Order;

/// How happy a guest is: every order that it was served, or not, changes that, and what is over its head shows it.
class Mood : public engine::Component {
 public:
  struct Settings {
    static void Describe(engine::Type<Settings>& type);

    float initialScore = 0;
    float fastScore = 0, mediumScore = 0, slowScore = 0;  ///< For the stage in which an order was completed.
    float expiredScore = 0;
    /// The scores of the later stages are added while the guest waits, not when it is served.
    bool instantDecay = false;
    float happyThreshold = 0, angryThreshold = 0;  ///< Happy from here upwards, angry from here downwards.
    int happyBonus = 0;
  };

  static void Describe(engine::Type<Mood>& type);

  float Happiness() const { return happiness; }
  void SetHappiness(float value);
  bool IsHappy() const { return isHappy; }
  /// It would only become happy by so much more.
  bool LacksOnly(float more) const;
  bool IsAngry() const { return isAngry; }
  int HappyBonus() const { return NowSettings().happyBonus; }

  void OnCreate() override;
  void OnStart() override { SetHappiness(NowSettings().initialScore); }

 private:
  /// Its own, or those of the level.
  const Settings& NowSettings() const;
  void OnOrderUpdate(const std::shared_ptr<Order>& order);
  void OnOrderDecay(const std::shared_ptr<Order>& order);
  void Add(float score) { SetHappiness(happiness + score); }

  float happiness = 0;
  bool isHappy = false, isAngry = false;
  engine::Ref<engine::SceneObject> happy, angry;  ///< Shown while it is.
  bool overrideSettings = false;
  Settings settings;
  engine::Ref<Guest> guest;
};

}  // namespace Corvane
