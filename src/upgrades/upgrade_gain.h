#pragma once

#include "engine/scene/component.h"
#include "engine/scene/rectangle.h"
#include "engine/time/routine.h"

namespace Corvane {

class JournalSpecsLayout;
struct Level_Out;
struct Level_Prepare;
struct UpgradeLanded;

/// Says beside what is new in the hotel what it makes better. In a level it would be in the way.
class UpgradeGain : public engine::Component {
 public:
  static void Describe(engine::Type<UpgradeGain>& type);

  void OnStart() override;

 private:
  void OnLanded(const UpgradeLanded& event);
  void OnLevelPrepare(const Level_Prepare&);
  void OnLevelOut(const Level_Out&) { inLevel = false; }

  /// Stands at the side of the thing where it hides least.
  engine::Routine StandBeside(engine::Ref<engine::SceneObject> middle, engine::Vec2 extents);

  engine::Ref<engine::SceneObject> card;  ///< Comes a little later, and goes by itself.
  engine::Ref<engine::Rectangle> frame;
  engine::Ref<engine::Rectangle> room;  ///< It stays in there.
  engine::Ref<JournalSpecsLayout> specs;
  std::string shown;
  bool inLevel = false;
};

}  // namespace Corvane
