/*
 * Creates, fills and frees textures and the framebuffers that draw into them, and copies drawn
 * pixels back into pictures. Each texture adds its estimated size to a shared total and takes it
 * off again when it dies. A new texture also reports its number as changed. Creating or writing a
 * texture leaves it bound, so later drawing has to bind its own.
 */
#include "engine/draw/texture.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <bit>

#include "engine/draw/window.h"

namespace engine {

namespace {

/// Smaller copies go down to a quarter; below that neighbours on one sheet would run into each other.
constexpr int SmallestCopy = 2;

// Deleting needs a living context, so the destructors ask this first and leave out the graphics
// calls when the window or its context is gone.
bool ContextLives() { return Window::Exists() && Window::Get().HasGraphics(); }

}  // namespace

size_t Texture::totalBytes = 0;

Texture::Texture(int width, int height, Kind kind) : width(width), height(height), kind(kind) {
  bool glyphs = kind == Kind::Glyphs;
  glGenTextures(1, &id);
  // Has to follow glGenTextures, because it is the number just given that is noted.
  NoteChange();
  glBindTexture(GL_TEXTURE_2D, id);
  // Halving stops early for tiny pictures: 256 by 64 gives min(2, 8) = 2 copies, while 2 by 1
  // gives only one and 1 by 1 none.
  int copies =
      kind == Kind::Picture ? std::min(SmallestCopy, int(std::bit_width(unsigned(std::max(width, height)))) - 1) : 0;
  glTexStorage2D(GL_TEXTURE_2D, copies + 1, glyphs ? GL_R8 : GL_RGBA8, width, height);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  if (glyphs) {  // Coverage reads as white of that opacity, so that glyphs need no shader of their own.
    for (GLenum channel : {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
      glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
  }
  bytes = size_t(width) * size_t(height) * (glyphs ? 1 : 4);
  // Two copies add a quarter and a sixteenth, so a third is a slight overestimate.
  if (kind == Kind::Picture) bytes += bytes / 3;
  totalBytes += bytes;
}

Texture::Texture(const Picture& picture) : Texture(picture.width, picture.height, Kind::Picture) {
  // The full size has to be filled first, as the smaller copies are computed from it. Only then
  // does a filter that reads those copies make sense.
  Write(0, 0, picture.width, picture.height, picture.pixels.data());
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
  glGenerateMipmap(GL_TEXTURE_2D);
}

Texture::~Texture() {
  // Taken off even without a context, so that the total matches the textures that exist.
  totalBytes -= bytes;
  if (ContextLives()) glDeleteTextures(1, &id);
}

void Texture::Write(int x, int y, int partWidth, int partHeight, const uint8_t* data) {
  glBindTexture(GL_TEXTURE_2D, id);
  // Rows of glyph coverage follow each other without padding; by default OpenGL expects each row
  // to start at a multiple of four bytes.
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, partWidth, partHeight, kind == Kind::Glyphs ? GL_RED : GL_RGBA,
                  GL_UNSIGNED_BYTE, data);
}

Target::Target(int width, int height) : texture(width, height, Texture::Kind::Target) {
  // It may be made while something is being drawn, which goes on where it was.
  GLint drawn = 0;
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &drawn);
  glGenFramebuffers(1, &framebuffer);
  glGenRenderbuffers(1, &stencil);
  glBindRenderbuffer(GL_RENDERBUFFER, stencil);
  glRenderbufferStorage(GL_RENDERBUFFER, GL_STENCIL_INDEX8, width, height);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture.Id(), 0);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_STENCIL_ATTACHMENT, GL_RENDERBUFFER, stencil);
  glBindFramebuffer(GL_FRAMEBUFFER, GLuint(drawn));
}

Target::~Target() {
  if (!ContextLives()) return;
  glDeleteFramebuffers(1, &framebuffer);
  glDeleteRenderbuffers(1, &stencil);
}

Picture Target::Read() const { return ReadPixels(framebuffer, Width(), Height()); }

// OpenGL returns the bottom row first, so the rows are copied in reverse: with a height of 3, row
// 0 of the result is row 2 of what was read. The framebuffer stays bound for reading afterwards.
Picture ReadPixels(unsigned framebuffer, int width, int height) {
  Picture upward(width, height), picture(width, height);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, upward.pixels.data());
  for (int y = 0; y < height; ++y) std::copy_n(upward.At(0, height - 1 - y), size_t(width) * 4, picture.At(0, y));
  return picture;
}

}  // namespace engine
