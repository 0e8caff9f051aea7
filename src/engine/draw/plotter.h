#pragma once

#include <memory>
#include <vector>

#include "engine/draw/backdrop.h"
#include "engine/draw/draw_list.h"

namespace engine {

/// Hands what was collected to the graphics card.
class Plotter {
 public:
  /// Begins with graphics.
  Plotter();

  /// What is drawn on, with its size in pixels: the screen is framebuffer 0.
  struct Ground {
    unsigned framebuffer = 0;
    int width = 0, height = 0;
  };
  /// From here on everything is drawn there.
  void GoTo(const Ground& next);
  /// Ends all masks; without a background the picture stays.
  void Clear(const Color* background);
  /// What stands still in a whole frame may come out of the backdrop.
  void Draw(const DrawList& list, bool wholeFrame);
  void ForgetBackdrop() { backdrop.Forget(); }
  /// Waits until all that was drawn is there.
  void Finish();

 private:
  /// Its vertices are there already.
  void DrawPieces(const DrawList& list);
  /// Has the card draw the way that the piece asks for.
  void Prepare(const DrawList::Piece& piece);
  Program& ProgramOf(const Effect& effect, bool marking);

  Ground ground;
  Backdrop backdrop;
  std::vector<std::unique_ptr<Program>> programs;
  unsigned vertexArray = 0, vertexBuffer = 0, indexBuffer = 0;
};

}  // namespace engine
