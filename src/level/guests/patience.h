#pragma once

#include "engine/scene/component.h"
#include "level/orders/order.h"

namespace Corvane {

/// Makes its guest more or less patient. Several add up.
class Patience : public engine::Component {
 public:
  /// What it does to the length of each stage.
  struct PatienceMod {
    static void Describe(engine::Type<PatienceMod>& type);

    PatienceMod() = default;
    explicit PatienceMod(const Order::TimeConfig& times);
    Order::TimeConfig Times() const;
    PatienceMod operator*(const PatienceMod& other) const;
    /// Gives the object a patience of its own. It counts from the next order on.
    Patience& Apply(engine::SceneObject& target) const;

    Modifier fast, medium, slow;
  };

  static void Describe(engine::Type<Patience>& type);
  /// All that the object itself has, taken together.
  static PatienceMod Get(const engine::SceneObject& target);

  void OnActivate() override { TellGuest(); }
  void OnDeactivate() override { TellGuest(); }

  PatienceMod patience;

 private:
  void TellGuest();
};

}  // namespace Corvane
