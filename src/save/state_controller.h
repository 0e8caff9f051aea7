#pragma once

#include <fmt/format.h>

#include <pugixml.hpp>
#include <stdexcept>
#include <string>

#include "engine/base/class_name.h"

namespace Corvane {

class GameState;

/// One concern of the game's state that lives across scenes and runs. The registry calls these in the order in which
/// they stand here.
class SController {
 public:
  /// It hears no more events.
  virtual ~SController();

  virtual void Init() {}
  virtual void PostInit() {}            ///< After every controller's `Init`.
  virtual void Load(pugi::xml_node) {}  ///< Only when the save file holds the controller's element.
  virtual void PostLoad() {}            ///< In any case.
  virtual void Save(pugi::xml_node) {}  ///< Into a fresh element.
  virtual void Update() {}              ///< Every frame, also while the game is paused.
  virtual void Reset() {}               ///< The registry is being rebuilt.
  virtual void Stop() {}                ///< Right after `Reset`.
  virtual void OnAppFocus(bool /*yesno*/) {}
  virtual void OnAppPause(bool /*yesno*/) {}
  virtual void PlusTime(float /*hours*/) {}  ///< For testers: so much time has passed.
  virtual std::string debugName() const = 0;

 protected:
  /// What changed must reach the save file.
  void ChangeState();
};

/// A controller that the registry makes, and makes anew when it is rebuilt.
class IStateController : public SController {
 public:
  explicit IStateController(GameState& owner) : Owner(owner) {}

 protected:
  GameState& Owner;
};

/// Gives each controller class `T` its one instance, which the rest of the game reaches with `T::Instance()`.
template <class T>
class StateController : public IStateController {
 public:
  explicit StateController(GameState& owner) : IStateController(owner) {
    if (instance)
      throw std::logic_error(
          fmt::format("StateController<{}>. Instance already created!", engine::ClassName(typeid(T))));
    instance = this;
  }
  ~StateController() override {
    if (instance == this) instance = nullptr;
  }

  /// Null while there is none.
  static T* Instance() { return static_cast<T*>(instance); }

  void Reset() override { instance = nullptr; }
  std::string debugName() const override { return engine::ClassName(typeid(T)); }

 private:
  static inline StateController* instance = nullptr;
};

}  // namespace Corvane
