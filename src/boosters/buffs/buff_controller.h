#pragma once

#include <memory>
#include <string>

#include "boosters/buffs/buff_name.h"
#include "engine/base/ordered_map.h"
#include "save/state_controller.h"
#include "values/off_timer.h"

namespace engine {
class Sprite;
}

namespace Corvane {

/// What helps the player for a while: immortality, and boosters that work by themselves.
class BuffController : public StateController<BuffController> {
 public:
  using StateController::StateController;

  bool IsBuffActive(BuffName buff);
  /// The time left.
  TimeDelta BuffTimer(BuffName buff) { return StateOf(buff).NextTickDelta(); }
  /// Lengthens a buff that is running. Any buff also fills the lives.
  void AddBuff(BuffName buff, int seconds);
  void RemoveBuff(BuffName buff);
  /// Null when there is none.
  static std::shared_ptr<const engine::Sprite> GetSprite(BuffName buff);

  void Init() override;
  void Load(pugi::xml_node node) override;
  void Save(pugi::xml_node element) override;
  void Update() override;
  void PlusTime(float hours) override;

 private:
  OffTimer& StateOf(BuffName buff);
  void TellTimer(BuffName buff);

  engine::OrderedMap<std::string, OffTimer> buffStates;  ///< By name.
};

}  // namespace Corvane
