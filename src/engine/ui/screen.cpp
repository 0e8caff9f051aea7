/*
 * Asks the window anew with each call and keeps nothing.
 */
#include "engine/ui/screen.h"

#include "engine/draw/window.h"

namespace engine {

Vec2 Screen::Size() { return {float(Window::Get().Width()), float(Window::Get().Height())}; }

}  // namespace engine
