#pragma once

#include <string>

#include "engine/scene/component.h"

namespace Corvane {

struct Level_Complete;

/// Keeps its object out of sight until the player has reached the level that opens a lock of the configuration.
class HideBeforeLevel : public engine::Component {
 public:
  static void Describe(engine::Type<HideBeforeLevel>& type);

  void OnStart() override;

 private:
  bool IsLocked() const;
  void OnLevelComplete(const Level_Complete&);

  std::string lockId;
};

}  // namespace Corvane
