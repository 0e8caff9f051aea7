#pragma once

#include <algorithm>
#include <string>

#include "engine/base/single.h"

namespace engine {

struct Picture;

/// What the game is shown in: a window on the screen, or, in a run without a person, a size alone that becomes a
/// drawing surface only when a picture of a frame is wanted.
class Window : public Single<Window> {
 public:
  enum class Kind { Screen, Headless };

  /// A window on the screen is open, and can be drawn in, from here on. Throws one clear sentence if there is no
  /// display.
  Window(Kind kind, int width, int height, const std::string& title = "Hotel");
  ~Window();

  bool Headless() const { return kind == Kind::Headless; }
  /// The size in pixels, which is what is drawn.
  int Width() const;
  int Height() const;
  /// Pixels for each unit of the layout.
  float Detail() const { return std::min(float(Width()) / 1920, float(Height()) / 1080); }
  /// Pixels for each unit in which the system states pointer positions; above 1 on high-density screens.
  float Density() const;
  void Resize(int width, int height);
  /// What the system shows for the game in its lists of windows.
  void SetIcon(const Picture& picture);
  void SetTitle(const std::string& title);
  void ComeForward();

  /// Whether the screen stays on while nobody touches anything.
  void SetKeepsAwake(bool value);

  bool HasGraphics() const { return context != nullptr; }
  /// False when the processor draws, to which every pixel is work.
  bool HasGraphicsCard() const { return hasGraphicsCard; }
  /// Makes the graphics context unless there is one.
  void StartGraphics();
  /// How long each frame is to be seen: about a sixtieth, in step with the screen.
  double FrameSeconds() const;
  /// Puts the drawn frame on the screen.
  void Show();

 private:
  void Open(const std::string& title);

  Kind kind;
  int width, height;  ///< Only for headless runs: a window on the screen is asked.
  void* window = nullptr;
  void* context = nullptr;
  bool hasGraphicsCard = false;
};

}  // namespace engine
