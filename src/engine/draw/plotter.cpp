/*
 * Uploads a draw list's vertices and indices and draws its pieces with OpenGL, setting program,
 * textures, clip and stencil before each one. GoTo chooses the framebuffer, and its size then
 * serves the viewport, the programs and the clips. On a machine without a graphics card, a whole
 * frame is split into still and moving pieces, and the still ones can come from the backdrop.
 */
#include "engine/draw/plotter.h"

#include <epoxy/gl.h>

#include <cstddef>

#include "engine/draw/window.h"

namespace engine {

using Stencil = DrawList::Stencil;

Plotter::Plotter() {
  // The OpenGL calls below need the context that this starts.
  Window::Get().StartGraphics();
  glGenVertexArrays(1, &vertexArray);
  glGenBuffers(1, &vertexBuffer);
  glGenBuffers(1, &indexBuffer);
  glBindVertexArray(vertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
  // The vertex array remembers this binding, so it must be bound first; later, binding the array
  // brings the index buffer back.
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
  auto attribute = [](GLuint index, GLint count, GLenum type, size_t offset) {
    glEnableVertexAttribArray(index);
    // Whole numbers are scaled to between 0 and 1: a colour byte of 255 arrives as 1.
    glVertexAttribPointer(index, count, type, type != GL_FLOAT, sizeof(DrawList::Vertex),
                          reinterpret_cast<void*>(offset));
  };
  attribute(0, 2, GL_FLOAT, offsetof(DrawList::Vertex, position));
  attribute(1, 2, GL_FLOAT, offsetof(DrawList::Vertex, spot));
  attribute(2, 2, GL_UNSIGNED_SHORT, offsetof(DrawList::Vertex, place));
  attribute(3, 4, GL_UNSIGNED_BYTE, offsetof(DrawList::Vertex, color));
  glEnableVertexAttribArray(4);
  glVertexAttribIPointer(4, 1, GL_INT, sizeof(DrawList::Vertex),
                         reinterpret_cast<void*>(offsetof(DrawList::Vertex, picture)));
  glEnable(GL_BLEND);
  // Colours arrive already multiplied by alpha, so the source counts in full. One with alpha 0
  // simply adds its light.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

void Plotter::GoTo(const Ground& next) {
  ground = next;
  glBindFramebuffer(GL_FRAMEBUFFER, ground.framebuffer);
  glViewport(0, 0, ground.width, ground.height);
}

void Plotter::Clear(const Color* background) {
  // glClear obeys the scissor and the masks, which the last piece may have left narrowed, so they
  // are opened first.
  glDisable(GL_SCISSOR_TEST);
  glColorMask(true, true, true, true);
  glStencilMask(0xff);
  GLbitfield cleared = GL_STENCIL_BUFFER_BIT;
  if (background) {
    const Color& c = *background;
    glClearColor(c.r * c.a, c.g * c.a, c.b * c.a, c.a);
    cleared |= GL_COLOR_BUFFER_BIT;
  }
  glClear(cleared);
}

void Plotter::Draw(const DrawList& list, bool wholeFrame) {
  glBindVertexArray(vertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(list.vertices.size() * sizeof(DrawList::Vertex)), list.vertices.data(),
               GL_STREAM_DRAW);
  if (!wholeFrame || Window::Get().HasGraphicsCard()) {
    DrawPieces(list);
  } else {
    if (backdrop.Fits(list, ground.width, ground.height)) {
      backdrop.Show(ground.framebuffer);
    } else {
      // The backdrop does not fit, so the still pieces are drawn and kept. Clearing the stencil
      // alone then lets the moving ones begin without leftover masks.
      DrawPieces(backdrop.Still());
      backdrop.Keep(ground.framebuffer);
      Clear(nullptr);
    }
    DrawPieces(backdrop.Moving());
  }
  if (wholeFrame) Texture::Changed().clear();
}

void Plotter::Finish() { glFinish(); }

void Plotter::DrawPieces(const DrawList& list) {
  // Only the indices are replaced here; they point into the vertices that Draw uploaded, which the
  // still and the moving pieces share.
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(list.indices.size() * sizeof(uint32_t)), list.indices.data(),
               GL_STREAM_DRAW);
  for (const DrawList::Piece& piece : list.pieces) {
    Prepare(piece);
    glDrawElements(GL_TRIANGLES, GLsizei(piece.count), GL_UNSIGNED_INT,
                   reinterpret_cast<void*>(piece.first * sizeof(uint32_t)));
  }
}

void Plotter::Prepare(const DrawList::Piece& piece) {
  const DrawList::State& wanted = piece.state;
  Program& program = ProgramOf(*wanted.effect, wanted.stencil == Stencil::Mark);
  program.Use({float(ground.width), float(ground.height)}, wanted.values, wanted.parts);
  auto bind = [](int unit, unsigned bound) {
    glActiveTexture(GLenum(GL_TEXTURE0 + unit));
    glBindTexture(GL_TEXTURE_2D, bound);
  };
  if (wanted.second) bind(Program::Pictures, wanted.second);
  // Counting down leaves unit 0 active at the end. The second texture sits just after the
  // pictures, where the program's constructor expects it.
  for (int i = Program::Pictures - 1; i >= 0; --i) bind(i, piece.textures[size_t(i)]);

  const DrawList::PixelRect& clip = wanted.clip;
  if (clip == DrawList::PixelRect{0, 0, ground.width, ground.height}) {
    glDisable(GL_SCISSOR_TEST);
  } else {
    glEnable(GL_SCISSOR_TEST);
    glScissor(clip.left, clip.bottom, clip.right - clip.left, clip.top - clip.bottom);
  }

  // A hidden piece writes no colour but can still change the stencil.
  const bool shows = !piece.Hidden();
  glColorMask(shows, shows, shows, shows);
  if (wanted.stencil == Stencil::Ignore) {
    glDisable(GL_STENCIL_TEST);
    return;
  }
  glEnable(GL_STENCIL_TEST);
  // The level is compared with what is stored: for level 2, AtLeast passes 2 and 3, the others
  // only 2. Marking at level 1 raises 1 to 2, and an overlapping shape then finds 2 and leaves it,
  // so each pixel counts once.
  glStencilFunc(wanted.stencil == Stencil::AtLeast ? GL_LEQUAL : GL_EQUAL, wanted.level, 0xff);
  glStencilOp(GL_KEEP, GL_KEEP,
              wanted.stencil == Stencil::Mark    ? GL_INCR
              : wanted.stencil == Stencil::Erase ? GL_DECR
                                                 : GL_KEEP);
}

Program& Plotter::ProgramOf(const Effect& effect, bool marking) {
  for (const auto& program : programs)
    if (program->Is(effect, marking)) return *program;
  // Compiled at first use and then kept. The list holds pointers, so references stay good while it
  // grows.
  return *programs.emplace_back(std::make_unique<Program>(effect, marking));
}

}  // namespace engine
