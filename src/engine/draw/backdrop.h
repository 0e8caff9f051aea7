#pragma once

#include <memory>

#include "engine/draw/draw_list.h"
#include "engine/draw/texture.h"

namespace engine {

/// The beginning of each frame for as long as it stays the same, kept as one picture. Where no graphics card draws,
/// walls and floors are most of the work, and copying them costs next to nothing.
class Backdrop {
 public:
  /// Puts what it holds of the frame into its place, and says how many of the frame's indices that stands for.
  size_t Show(const DrawList& frame, unsigned framebuffer, int width, int height);
  /// How many indices have to be drawn for it to be kept anew; no more than it shows when it is to stay as it is.
  size_t Wanted() const { return wanted; }
  /// Keeps what has been drawn so far.
  void Keep(unsigned framebuffer);
  /// Nothing stays as it was, whatever the next frame looks like.
  void Forget() { last.Clear(); }

 private:
  /// How many indices the frame shares with the last one, from its beginning.
  size_t Unchanged(const DrawList& frame) const;
  void Copy(unsigned from, unsigned to) const;

  std::unique_ptr<Target> picture;
  size_t shown = 0, wanted = 0;
  size_t steady = 0;  ///< How many indices have stayed the same for so many `frames`.
  int frames = 0;

  DrawList last;
  int lastTextures = 0;
};

}  // namespace engine
