#pragma once

#include "start/common_starter.h"

namespace Corvane {

class HolidaysManager;

/// The starter of the launch scene: shows what is due to the player, then the start menu.
class EntryPoint : public Starter<EntryPoint> {
 public:
  static void Describe(engine::Type<EntryPoint>& type);

  void Init(HolidaysManager& holidays) { holidaysManager = &holidays; }
  void OnStart() override;

 private:
  engine::Routine PayCompensation();
  void ShowStartMenu();

  engine::Ref<engine::SceneObject> startMenu;
  HolidaysManager* holidaysManager = nullptr;
};

}  // namespace Corvane
