#pragma once

#include <string>

#include "engine/scene/scenes.h"
#include "start/common_starter.h"

namespace Corvane {

/// The starter of the game scene: loads the hotel behind the loading screen and leads between menu and level.
class GameController : public Starter<GameController> {
 public:
  void OnCreate() override;
  void OnStart() override;

  void StartMenu();
  void StartLevel();
  void ResetLevel();

 private:
  /// The share of the loading bar that is full when the hotel's scene has been loaded.
  static constexpr float WindowsManagerLoadingThreshold = 0.9f;

  void ShowMenu();
  engine::Routine LoadLocationScene(std::string location);
  engine::Routine LoadHotel(std::string location);
  /// Which of the location's scenes it is to be; asks the remote configuration if need be.
  engine::Routine ChooseVariant(std::string location);

  std::string locationScene;
  bool levelStarted = false;
};

}  // namespace Corvane
