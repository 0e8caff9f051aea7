#pragma once

#include <array>
#include <set>
#include <span>
#include <string>
#include <vector>

#include "engine/base/single.h"
#include "engine/input/input_event.h"

namespace engine {

/// A finger on the screen.
struct Touch {
  enum class Phase { Began, Moved, Stationary, Ended, Cancelled };

  int finger = 0;
  Vec2 position{}, delta{};
  Phase phase = Phase::Began;
};

/// What the player's hands do in this frame: mouse, fingers, wheel and keys, for those who ask. Who wants to be told of
/// taps on an object implements the handlers of pointer.h instead.
class Input : public Single<Input> {
 public:
  /// Whether more than one finger counts.
  bool multiTouch = true;

  // The first finger moves the mouse too, so that one rule does for both

  Vec2 MousePosition() const { return mouse; }
  bool Held(PointerButton button) const { return buttons.held.contains(button); }
  bool Pressed(PointerButton button) const { return buttons.pressed.contains(button); }
  bool Released(PointerButton button) const { return buttons.released.contains(button); }
  /// Wheel steps: up and right are positive.
  Vec2 Wheel() const { return wheel; }
  std::span<const Touch> Touches() const { return touches; }

  bool Held(Key key) const { return keys.held.contains(key); }
  bool Pressed(Key key) const { return keys.pressed.contains(key); }
  bool Released(Key key) const { return keys.released.contains(key); }
  /// What was typed in this frame, and the keys that went down, also by repeating.
  const std::string& Text() const { return text; }
  std::span<const Key> Typed() const { return typed; }
  /// The key has done what it was pressed for: nobody is told when it is let go.
  void Take(Key key) {
    if (Held(key)) taken.insert(key);
  }

  /// From the window, a script or a test; it counts from the next frame on.
  void Add(InputEvent event) { waiting.push_back(std::move(event)); }
  /// Lets go of everything, as when the window loses the focus.
  void ReleaseAll();

  /// Begins a frame, and returns the events that make it up.
  std::vector<InputEvent> Begin();

 private:
  template <class Which>
  struct Switches {
    std::set<Which> held, pressed, released;
    void Press(Which which) {
      held.insert(which);
      pressed.insert(which);
    }
    void Release(Which which) {
      if (held.erase(which)) released.insert(which);
    }
    void BeginFrame() {
      pressed.clear();
      released.clear();
    }
  };

  bool Counts(const InputEvent& event);
  void Apply(const InputEvent& event);
  void ApplyTouch(const InputEvent& event);
  Touch* Find(int finger);

  std::vector<InputEvent> waiting;
  Vec2 mouse, wheel;
  Switches<PointerButton> buttons;
  Switches<Key> keys;
  std::set<Key> taken;
  std::vector<Touch> touches;
  std::string text;
  std::vector<Key> typed;
};

}  // namespace engine
