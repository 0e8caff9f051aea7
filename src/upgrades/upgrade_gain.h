#pragma once

#include "engine/scene/component.h"
#include "engine/scene/rectangle.h"

namespace Corvane {

class JournalSpecsLayout;
struct Level_Out;
struct Level_Prepare;
struct UpgradeLanded;

/// Says beside what is new in the hotel what it makes better. In a level it would be in the way.
class UpgradeGain : public engine::Component {
 public:
  static void Describe(engine::Type<UpgradeGain>& type);

 private:
  void OnLanded(const UpgradeLanded& event);
  void OnLevelPrepare(const Level_Prepare&);
  void OnLevelOut(const Level_Out&) { inLevel = false; }

  engine::Ref<engine::SceneObject> card;  ///< Goes by itself.
  engine::Ref<engine::Rectangle> frame;
  engine::Ref<engine::SceneObject> corner;  ///< A card stands no further out; what is lower has it above.
  engine::Ref<JournalSpecsLayout> specs;
  std::string shown;
  bool inLevel = false;
};

}  // namespace Corvane
