/*
 * Opens the window through SDL, gives it an OpenGL ES context and answers questions about its size
 * and pace. A window on the screen gets both in the constructor. A headless one starts as two
 * numbers, and only StartGraphics opens a small hidden window for it, to carry the context. Most
 * methods therefore ask first whether the run is headless, and then use the stored size or do
 * nothing.
 */
#include "engine/draw/window.h"

#include <SDL.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <stdexcept>

#include "engine/draw/picture.h"

namespace engine {

namespace {

SDL_Window* Handle(void* window) { return static_cast<SDL_Window*>(window); }

[[noreturn]] void Fail(const std::string& what) { throw std::runtime_error(what + " (" + SDL_GetError() + ")"); }

/// A window of the wanted size in the middle of the screen, or as large as there is room for below its title.
SDL_Rect PlaceOnScreen(int width, int height) {
  constexpr int title = 40;
  SDL_Rect room{};
  // When the system cannot tell how much room there is, the wanted size is kept and SDL centres
  // the window.
  if (SDL_GetDisplayUsableBounds(0, &room) != 0 || room.w <= 0 || room.h <= title)
    return {SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height};
  room.h -= title;
  width = std::min(width, room.w);
  height = std::min(height, room.h);
  return {room.x + (room.w - width) / 2, room.y + (room.h - height) / 2, width, height};
}

}  // namespace

Window::Window(Kind kind, int width, int height, const std::string& title) : kind(kind), width(width), height(height) {
  if (kind == Kind::Headless) return;
  // Opened before StartGraphics, which would otherwise open a window itself, without the title.
  Open(title);
  StartGraphics();
  // SDL holds the screen saver off by default once video has begun, so it is allowed again until
  // somebody asks for the screen to stay on.
  SetKeepsAwake(false);
}

// Goes backwards through what was opened: the context belongs to the window, and the window to the
// video system. A headless run that never drew has neither, and nothing is closed.
Window::~Window() {
  if (context) SDL_GL_DeleteContext(context);
  if (window) {
    SDL_DestroyWindow(Handle(window));
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }
}

void Window::Open(const std::string& title) {
  // SDL chooses its driver while video begins, so the hint has to come before that.
  if (Headless()) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  const bool begun = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
  if (Headless() && !begun) Fail("Pictures of this run cannot be drawn");
  // Without a display the system draws where nobody sees it, which is right only for those who ask for that.
  const bool unseen = begun && std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen";
  if (!Headless() && (!begun || (unseen && !SDL_getenv("SDL_VIDEODRIVER")))) {
    // Every successful start of the video system needs its own end, also on the way out with an
    // error.
    if (begun) SDL_QuitSubSystem(SDL_INIT_VIDEO);
    throw std::runtime_error("there is no display to show the game on; --headless runs it without one.");
  }
  // These wishes only count for windows and contexts made after them, so they stand before
  // SDL_CreateWindow.
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
  const SDL_Rect place = unseen ? SDL_Rect{0, 0, width, height} : PlaceOnScreen(width, height);
  Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
  // A headless run draws into pictures of its own; its window only carries the context.
  window = Headless() ? SDL_CreateWindow("", 0, 0, 16, 16, SDL_WINDOW_OPENGL)
                      : SDL_CreateWindow(title.c_str(), place.x, place.y, place.w, place.h, flags);
  if (!window) {
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    Fail("The game's window cannot be opened; it needs OpenGL ES 3");
  }
  if (!Headless()) SDL_SetWindowMinimumSize(Handle(window), 640, 360);
}

void Window::StartGraphics() {
  // Makes repeated calls harmless, so whoever needs graphics can call this without asking first.
  if (context) return;
  if (!window) Open("");
  context = SDL_GL_CreateContext(Handle(window));
  if (!context) Fail("The game needs OpenGL ES 3, which this computer's graphics driver does not offer");
  // The name can be asked for because creating the context also made it current. llvmpipe is
  // Mesa's renderer that runs on the processor; any other name counts as a graphics card.
  hasGraphicsCard = !std::string_view(reinterpret_cast<const char*>(glGetString(GL_RENDERER))).starts_with("llvmpipe");
  // Late frames are shown at once where the driver can, else every frame waits for the screen.
  if (!Headless() && SDL_GL_SetSwapInterval(-1) != 0) SDL_GL_SetSwapInterval(1);
}

// A headless run answers with the stored size, not with that of its 16 by 16 window. The size on
// the screen is at least 1, so that callers can divide by it.
int Window::Width() const {
  if (Headless()) return width;
  int w = 0;
  SDL_GL_GetDrawableSize(Handle(window), &w, nullptr);
  return std::max(w, 1);
}

int Window::Height() const {
  if (Headless()) return height;
  int h = 0;
  SDL_GL_GetDrawableSize(Handle(window), nullptr, &h);
  return std::max(h, 1);
}

// A window 1440 units wide with 2880 pixels across gives 2.
float Window::Density() const {
  if (Headless()) return 1;
  int points = 0;
  SDL_GetWindowSize(Handle(window), &points, nullptr);
  return float(Width()) / float(std::max(points, 1));
}

void Window::Resize(int newWidth, int newHeight) {
  width = newWidth;
  height = newHeight;
  if (!Headless()) SDL_SetWindowSize(Handle(window), newWidth, newHeight);
}

void Window::SetIcon(const Picture& picture) {
  if (Headless()) return;
  // The surface borrows the picture's pixels instead of copying them, with four bytes for each
  // pixel in a row. SDL keeps its own copy of the icon, so the surface can go right after it is
  // set.
  SDL_Surface* surface =
      SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(picture.pixels.data()), picture.width, picture.height, 32,
                                         picture.width * 4, SDL_PIXELFORMAT_RGBA32);
  SDL_SetWindowIcon(Handle(window), surface);
  SDL_FreeSurface(surface);
}

void Window::SetTitle(const std::string& title) {
  if (!Headless()) SDL_SetWindowTitle(Handle(window), title.c_str());
}

void Window::ComeForward() {
  if (SDL_GetWindowFlags(Handle(window)) & SDL_WINDOW_MINIMIZED) SDL_RestoreWindow(Handle(window));
  SDL_RaiseWindow(Handle(window));
}

void Window::SetKeepsAwake(bool value) {
  if (!Headless()) value ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

double Window::FrameSeconds() const {
  SDL_DisplayMode screen{};
  const bool known = !Headless() && SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(Handle(window)), &screen) == 0;
  const int rate = known && screen.refresh_rate > 0 ? screen.refresh_rate : 60;
  // A fast screen shows each frame several times.
  return double(std::max(rate / 60, 1)) / rate;
}

void Window::Show() {
  if (!Headless()) SDL_GL_SwapWindow(Handle(window));
}

}  // namespace engine
