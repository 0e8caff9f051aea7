#pragma once

#include <string>
#include <vector>

#include "engine/animation/rig_player.h"

namespace Corvane {

/// Gives some parts of a figure one colour, whatever it wears.
class TintingSkeletonSlots : public engine::Component {
 public:
  static void Describe(engine::Type<TintingSkeletonSlots>& type);

  const engine::Color& TintColor() const { return tintColor; }
  void SetTintColor(const engine::Color& value);

  void OnStart() override { SetTintColor(tintColor); }

 private:
  std::vector<std::string> tintedSlots;
  engine::Color tintColor;
};

}  // namespace Corvane
