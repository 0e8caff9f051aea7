#pragma once

#include <string>
#include <vector>

#include "engine/animation/rig_player.h"
#include "engine/describe/operation.h"

namespace Corvane {

struct Game_Paused;

/// Lets a rig that goes by real time stand still while the game is paused.
class RigPauser : public engine::Component {
 public:
  static void Describe(engine::Type<RigPauser>& type);

 private:
  void OnPaused(const Game_Paused& event);
};

/// Calls operations when the rig's clips come past events of their names.
class RigEventListener : public engine::Component {
 public:
  struct Entry {
    static void Describe(engine::Type<Entry>& type) {
      type.Field("eventName", &Entry::eventName).Field("action", &Entry::action);
    }
    std::string eventName;
    engine::Signal<> action;
  };

  static void Describe(engine::Type<RigEventListener>& type) { type.Field("events", &RigEventListener::events); }
  void OnActivate() override;
  void OnDeactivate() override;

 private:
  void OnRigEvent(std::string event);

  std::vector<Entry> events;
};

}  // namespace Corvane
