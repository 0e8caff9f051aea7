#include "engine/draw/backdrop.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <limits>

namespace engine {

namespace {

/// It takes in more only after so many frames, or whatever flickers would cost a new picture again and again.
constexpr int Patience = 10;

}  // namespace

size_t Backdrop::Show(const DrawList& frame, unsigned framebuffer, int width, int height) {
  const bool fits = picture && picture->Width() == width && picture->Height() == height;
  if (!fits) picture = std::make_unique<Target>(width, height);
  const size_t unchanged = fits && lastTextures == Texture::Made() ? Unchanged(frame) : 0;
  last = frame;
  lastTextures = Texture::Made();

  steady = std::min(steady, unchanged);
  const bool moved = unchanged < shown || unchanged == 0;
  if (moved) shown = 0;
  if (moved || ++frames > Patience) {
    wanted = steady;
    frames = 0;
    steady = std::numeric_limits<size_t>::max();
  }
  if (shown > 0) Copy(picture->Framebuffer(), framebuffer);
  return shown;
}

void Backdrop::Keep(unsigned framebuffer) {
  shown = wanted;
  Copy(framebuffer, picture->Framebuffer());
}

size_t Backdrop::Unchanged(const DrawList& frame) const {
  const auto vertex = std::ranges::mismatch(frame.vertices, last.vertices).in1;
  const size_t vertices = size_t(vertex - frame.vertices.begin());
  size_t same = 0;
  for (size_t i = 0; i < std::min(frame.pieces.size(), last.pieces.size()); ++i) {
    const DrawList::Piece &now = frame.pieces[i], &then = last.pieces[i];
    if (now.state != then.state || now.textures != then.textures) break;
    const size_t end = now.first + std::min(now.count, then.count);
    while (same < end && frame.indices[same] < vertices && frame.indices[same] == last.indices[same]) ++same;
    if (same < end || now.count != then.count) break;
  }
  return same / 3 * 3;
}

void Backdrop::Copy(unsigned from, unsigned to) const {
  const int width = picture->Width(), height = picture->Height();
  GLint drawn = 0;
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &drawn);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
  glDisable(GL_SCISSOR_TEST);
  glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  glBindFramebuffer(GL_FRAMEBUFFER, GLuint(drawn));
}

}  // namespace engine
