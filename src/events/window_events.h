/*
 * Messages about the life of windows, from being queued to being hidden. Apart from the two about
 * queueing, each carries a Ref to the window that it is about.
 */
#pragma once

#include <typeindex>

#include "engine/scene/ref.h"

namespace Corvane {

class WindowController;
enum class WindowState;

struct Window_StateChange {
  engine::Ref<WindowController> Window;
  WindowState State;
  bool Force;
};
// A type_index has no default value, so this event cannot be made without naming a type.
struct Window_WindowEnqueued {
  std::type_index Type;  ///< The class of the window's content.
};
struct Window_ActionEnqueued {};
struct Window_TopWindowChange {
  engine::Ref<WindowController> Window;
};
struct Window_Appear {
  engine::Ref<WindowController> Window;
};
struct Window_Show {
  engine::Ref<WindowController> Window;
};
struct Window_Disappear {
  engine::Ref<WindowController> Window;
};
struct Window_Hide {
  engine::Ref<WindowController> Window;
};
struct Window_TryHideByBackground {
  engine::Ref<WindowController> Window;
};

}  // namespace Corvane
