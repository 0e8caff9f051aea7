#pragma once

#include <utility>

namespace Corvane {

class LevelInfo;

/// What the menu celebrates after a level. Each part of it looks once: what was taken is gone.
struct LevelJustCompleted {
  template <class T>
  class Once {
   public:
    Once& operator=(T other) {
      value = other;
      return *this;
    }
    T Take() { return std::exchange(value, T()); }

   private:
    T value{};
  };

  Once<bool> PlayButton;
  bool Unlocks = false;  ///< What the new level unlocks stays closed until the next level starts.
  Once<bool> ChestBar;
  Once<bool> MenuTutorOnce;
  Once<bool> Offer;  ///< None comes right after a win.
  Once<const LevelInfo*> PrevLevelInfo;

  void Set(bool won) { PlayButton = Unlocks = won, ChestBar = won, MenuTutorOnce = won, Offer = won; }
};

}  // namespace Corvane
