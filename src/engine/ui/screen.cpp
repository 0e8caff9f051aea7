#include "engine/ui/screen.h"

#include "engine/draw/window.h"

namespace engine {

Vec2 Screen::Size() { return {float(Window::Get().Width()), float(Window::Get().Height())}; }

Rect Screen::SafeArea() { return safeArea.value_or(Rect::Between({}, Size())); }

}  // namespace engine
