#pragma once

#include "engine/system/application.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "save/state_controller.h"
#include "services/network/network_controller.h"
#include "shop/holidays/holidays_manager.h"

namespace Corvane {

/// Knows when the player may be asked for a favour: at certain levels, and after an update of the game. `State` is what
/// is saved of it.
template <class State>
class PromptController : public SController {
 public:
  explicit PromptController(HolidaysManager& holidays) : holidays(holidays) {}

  /// Not again before the next level is won.
  bool OfferedOnLevel() const { return state.isOfferedOnLevel; }
  virtual void SetOfferedOnLevel(bool value) {
    state.isOfferedOnLevel = value;
    if (value) state.isUpdated = false;
    ChangeState();
  }

  void Init() override { EventManager::Subscribe(this, &PromptController::HandleLevelEnd); }
  void Load(pugi::xml_node node) override {
    state.Load(node);
    const std::string& version = engine::Application::Get().Version();
    if (state.lastVersion == version) return;
    if (!state.lastVersion.empty()) state.isUpdated = true;
    state.lastVersion = version;
    ChangeState();
  }
  void Save(pugi::xml_node element) override { state.Save(element); }
  void Reset() override { state = State(); }

 protected:
  virtual void HandleLevelEnd(const Level_End& end) {
    if (!end.Win) return;
    state.isOfferedOnLevel = false;
    ChangeState();
  }
  /// While players vote for the game, nobody is asked to rate it.
  bool IsCampaign() const { return holidays.GetHoliday("vote_us") != nullptr; }
  /// Whether the page can be shown.
  static bool IsConnected() {
    const NetworkController* network = NetworkController::Instance();
    return network && network->NetworkReachable;
  }

  State state;

 private:
  HolidaysManager& holidays;
};

}  // namespace Corvane
