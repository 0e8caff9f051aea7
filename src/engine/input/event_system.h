#pragma once

#include <algorithm>
#include <map>
#include <span>
#include <vector>

#include "engine/base/single.h"
#include "engine/input/input_event.h"
#include "engine/input/mouse_messages.h"
#include "engine/scene/tell.h"

namespace engine {

/// Brings presses, clicks and drags to the objects that they land on, over interface and scene alike.
class EventSystem : public Single<EventSystem> {
 public:
  /// It is asked after those that were added before, and so lies behind them.
  void Add(Raycaster& raycaster) { raycasters.push_back(&raycaster); }

  /// All that lies under the point, front-most first.
  std::vector<RaycastHit> RaycastAll(Vec2 screenPoint) const;
  RaycastHit Raycast(Vec2 screenPoint) const;

  /// While off, no touch reaches anything; what is pressed then is let go without a click.
  bool enabled = true;

  /// What was tapped last has gone, or something has come over it: the second half of a double tap there was not meant
  /// for what the finger would hit now, and reaches nothing.
  void EndDoubleTap() { lastPress.isOver = true; }

  // Events by code, exactly as the player's own:
  //   PointerEvent event{.position = point};
  //   EventSystem::Send(object, &PointerDownHandler::OnPointerDown, event);

  /// To the nearest object with a handler of that kind, from `from` upwards, which is returned; null if none has one.
  template <class Handler>
  static SceneObject* Send(SceneObject* from, void (Handler::*call)(PointerEvent&), PointerEvent& event) {
    SceneObject* handler = HandlerAbove<Handler>(from);
    if (handler) SendTo(*handler, call, event);
    return handler;
  }
  /// To this object alone; false when it handles no such event.
  template <class Handler>
  static bool SendTo(SceneObject& object, void (Handler::*call)(PointerEvent&), PointerEvent& event) {
    return Tell<Handler>(object, [&](Handler& handler) { (handler.*call)(event); });
  }
  /// The object that would handle the event.
  template <class Handler>
  static SceneObject* HandlerAbove(SceneObject* from) {
    while (from && !Handles<Handler>(*from)) from = from->Parent();
    return from;
  }
  /// The next one under the point behind `front`, for what lets some events through. What also has a part before
  /// `front` has had its turn.
  template <class Handler>
  SceneObject* HandlerBehind(const SceneObject& front, Vec2 screenPoint) const {
    bool isBehind = false;
    std::vector<const SceneObject*> before;
    for (const RaycastHit& hit : RaycastAll(screenPoint)) {
      SceneObject* handler = HandlerAbove<Handler>(hit.object.Get());
      if (handler == &front)
        isBehind = true;
      else if (!isBehind)
        before.push_back(handler);
      else if (handler && std::ranges::count(before, handler) == 0)
        return handler;
    }
    return nullptr;
  }
  /// For what lets an event through.
  template <class Handler>
  void SendBehind(const SceneObject& front, void (Handler::*call)(PointerEvent&), PointerEvent event) const {
    event.hit = {};
    Send(HandlerBehind<Handler>(front, event.position), call, event);
  }
  template <class Handler>
  static bool Handles(const SceneObject& object) {
    return std::ranges::any_of(object.Components(), [](const auto& component) {
      return component->ActiveAndEnabled() && SceneObject::As<Handler>(*component);
    });
  }

  /// Once a frame, with what the player did.
  void Run(std::span<const InputEvent> events);

 private:
  /// One press, from down to up.
  struct Press {
    Ref<SceneObject> up{};             ///< Who will hear of its end.
    Ref<SceneObject> click{}, drag{};  ///< Who takes the click or drag that it may become.
    Vec2 position{};
    RaycastHit hit{};
    bool dragging = false;  ///< It has moved too far for a click in the scene.
  };
  struct Pointer {
    Vec2 position{};
    RaycastHit hit{};
    std::vector<Ref<SceneObject>> over;      ///< What it is on, and all above that.
    std::map<PointerButton, Press> presses;  ///< Those held down.
  };

  /// When and where somebody last pressed.
  struct LastPress {
    double time = -1;
    Vec2 position{};
    bool isOver = false;  ///< Another press there comes too late.
  };

  static PointerEvent EventOf(int number, const Pointer& pointer, PointerButton button, const Press& press);
  void Take(const InputEvent& event);
  bool IsTooLate(Vec2 press);
  void Move(int number, Pointer& pointer, Vec2 position);
  void Drag(Press& press, PointerEvent& event);
  void Begin(int number, Pointer& pointer, PointerButton button);
  void End(int number, Pointer& pointer, PointerButton button, bool cancelled);
  void Scroll(Pointer& pointer, Vec2 steps);
  void LetGo();
  /// Tells objects that the pointer came to or left them.
  void Hover(int number, Pointer& pointer, const RaycastHit& hit);
  void SendMouseMessages(const MouseMessages::Hit& hit);

  std::vector<Raycaster*> raycasters;
  std::map<int, Pointer> pointers;
  LastPress lastPress;
  MouseMessages messages;
};

}  // namespace engine
