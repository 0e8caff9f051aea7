/*
 * Sorts the triangles of each frame into those that rest and those that change, so that the
 * resting ones can be kept in a picture. `Fits` drives it: `Read` sums up each triangle, `Follow`
 * looks for it in the frame before, `LiesOnWhatMoves` checks the drawing order, `Choose` now and
 * then picks what to keep, and `Divide` fills `still` and `moving`. The counters in `triangles`
 * pass from one frame to the next.
 */
#include "engine/draw/backdrop.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <array>
#include <bit>

namespace engine {

namespace {

/// What has changed is kept only after so many frames, or whatever flickers would cost a new picture again and again.
constexpr int Patience = 10;
/// But when evening falls, walls change their colour after each few frames, and stay as they are in between.
constexpr int LeastRest = 4;
/// A new picture is worth its cost when it holds so much more than the last.
constexpr float Growth = 1.05f;

// Multiplying carries bits only upwards, so the shift brings the upper half back down.
uint64_t Mix(uint64_t sum, uint64_t value) {
  sum = (sum ^ value) * 0x9e3779b97f4a7c15u;
  return sum ^ sum >> 32;
}
uint64_t Mix(uint64_t sum, float x, float y) {
  return Mix(sum, uint64_t(std::bit_cast<uint32_t>(x)) << 32 | std::bit_cast<uint32_t>(y));
}
uint64_t Mix(uint64_t sum, const Color& c) { return Mix(Mix(sum, c.r, c.g), c.b, c.a); }

uint64_t SumOf(const DrawList::State& state) {
  uint64_t sum = Mix(state.second, reinterpret_cast<uintptr_t>(state.effect));
  for (const Color& value : state.values) sum = Mix(sum, value);
  for (const Color& part : state.parts) sum = Mix(sum, part);
  sum = Mix(sum, uint64_t(state.stencil) << 32 | uint32_t(state.level));
  sum = Mix(sum, float(state.clip.left), float(state.clip.bottom));
  return Mix(sum, float(state.clip.right), float(state.clip.top));
}

/// Boxes that overlap one after the other, such as the parts of a person, become one.
void Add(std::vector<Rect>& boxes, const Rect& box) {
  // Only the last box is tried. Joining (0,0)-(10,10) with (5,5)-(20,20) gives (0,0)-(20,20),
  // which also covers empty corners; that can only make more triangles count as touched.
  if (boxes.empty() || !boxes.back().Overlaps(box)) return boxes.push_back(box);
  const Vec2 min = boxes.back().Min(), max = boxes.back().Max();
  boxes.back() = Rect::Between({std::min(min.x, box.x), std::min(min.y, box.y)},
                               {std::max(max.x, box.Max().x), std::max(max.y, box.Max().y)});
}

bool Touches(const std::vector<Rect>& boxes, const Rect& box) {
  return std::ranges::any_of(boxes, [&](const Rect& one) { return one.Overlaps(box); });
}

}  // namespace

// `before` is the length of the rest that the last change ended: after 5 quiet frames a triangle
// stays calm through its change, while one that changes every second frame does not become calm.
bool Backdrop::Triangle::Calm() const { return steady >= Patience || before >= LeastRest; }

// True means that the kept triangles are those of the frame before, so their picture still holds;
// false means that they were chosen anew and `still` has to be drawn again.
bool Backdrop::Fits(const DrawList& frame, int width, int height) {
  if (!picture || picture->Width() != width || picture->Height() != height) {
    picture = std::make_unique<Target>(width, height);
    Forget();
  }

  const std::vector<Triangle> last = std::exchange(triangles, {});
  Read(frame);
  const bool fits = Follow(last) && !LiesOnWhatMoves();
  // While all fits, ten frames pass without a new choice and the next one tries whether more could
  // be kept.
  if (fits && ++frames <= Patience) {
    Divide(frame);
    return true;
  }
  frames = 0;
  const auto [chosen, pixels] = Choose();
  // With 10000 pixels kept, a choice of 10400 is dropped and one of 10600 taken. When the old
  // picture no longer fits, any choice is taken.
  const bool stays = fits && pixels <= keptPixels * Growth;
  if (!stays) {
    for (size_t i = 0; i < triangles.size(); ++i) triangles[i].kept = chosen[i];
    keptPixels = pixels;
  }
  Divide(frame);
  return stays;
}

uint64_t Backdrop::LookOf(unsigned texture) {
  const std::vector<unsigned>& changed = Texture::Changed();
  // A changed texture gets a number not given before, so the look of what uses it differs from the
  // last frame's.
  return std::ranges::find(changed, texture) == changed.end() ? 0 : ++newLooks;
}

void Backdrop::Read(const DrawList& frame) {
  triangles.resize(frame.indices.size() / 3);
  for (const DrawList::Piece& piece : frame.pieces) {
    const uint64_t state = Mix(SumOf(piece.state), LookOf(piece.state.second));
    std::array<uint64_t, Program::Pictures> looks;
    std::ranges::transform(piece.textures, looks.begin(), [&](unsigned texture) { return LookOf(texture); });
    // Pieces must begin at a multiple of three, as `i / 3` is the triangle's place in the whole
    // frame.
    for (size_t i = piece.first; i < piece.first + piece.count; i += 3) {
      Triangle& triangle = triangles[i / 3];
      triangle.mask = piece.Hidden();
      triangle.look = state;
      Vec2 min = frame.vertices[frame.indices[i]].position, max = min;
      for (size_t corner = i; corner < i + 3; ++corner) {
        const DrawList::Vertex& vertex = frame.vertices[frame.indices[corner]];
        const Vec2 at = vertex.position;
        min = {std::min(min.x, at.x), std::min(min.y, at.y)};
        max = {std::max(max.x, at.x), std::max(max.y, at.y)};
        // Position, spot and texture make the shape, by which a triangle is found again; state and
        // colour only make its look. So one that moves counts as a new triangle, and one that is
        // tinted as the same one changed.
        triangle.shape = Mix(Mix(triangle.shape, at.x, at.y), vertex.spot.x, vertex.spot.y);
        triangle.shape = Mix(triangle.shape, piece.textures[size_t(vertex.picture)]);
        triangle.look = Mix(triangle.look, looks[size_t(vertex.picture)]);
        triangle.look =
            Mix(triangle.look, uint64_t(vertex.color) << 32 | uint32_t(vertex.place[0]) << 16 | vertex.place[1]);
      }
      triangle.box = Rect::Between(min, max);
    }
  }
}

bool Backdrop::Follow(const std::vector<Triangle>& last) {
  std::vector<std::pair<uint64_t, size_t>> places(last.size());
  for (size_t i = 0; i < last.size(); ++i) places[i] = {last[i].shape, i};
  std::ranges::sort(places);
  size_t next = 0, kept = 0;
  for (Triangle& triangle : triangles) {
    size_t place = next;
    if (place >= last.size() || last[place].shape != triangle.shape) {
      // The search takes the first equal shape at or after `next`. Matches thus only go forward,
      // which keeps the drawing order and uses no earlier triangle twice.
      const auto found = std::ranges::lower_bound(places, std::pair{triangle.shape, next});
      if (found == places.end() || found->first != triangle.shape) continue;
      place = found->second;
    }
    next = place + 1;
    const Triangle& then = last[place];
    const bool same = then.look == triangle.look;
    triangle.steady = same ? then.steady + 1 : 0;
    triangle.before = same ? then.before : then.steady;
    triangle.kept = same && then.kept;
    kept += triangle.kept;
  }
  // One kept triangle that is gone, changed or out of order spoils the picture, since it is still
  // painted there.
  return kept == size_t(std::ranges::count_if(last, &Triangle::kept)) && !last.empty();
}

// The picture lies beneath all that moves, so a kept triangle drawn after a moving one that it
// overlaps would wrongly end up below it.
bool Backdrop::LiesOnWhatMoves() const {
  Boxes moved;
  for (const Triangle& triangle : triangles) {
    if (triangle.mask) continue;
    if (!triangle.kept)
      Add(moved, triangle.box);
    else if (Touches(moved, triangle.box))
      return true;
  }
  return false;
}

std::pair<std::vector<bool>, float> Backdrop::Choose() const {
  std::vector<bool> chosen(triangles.size());
  float pixels = 0;
  Boxes moved;
  for (size_t i = 0; i < triangles.size(); ++i) {
    const Triangle& triangle = triangles[i];
    // What lies within a mask changes with it.
    if (triangle.mask && !triangle.Calm()) break;
    chosen[i] = triangle.mask || (triangle.Calm() && !Touches(moved, triangle.box));
    if (triangle.mask) continue;
    // A triangle is taken as half its box: 100 by 40 counts as 2000 pixels.
    if (chosen[i])
      pixels += triangle.box.width * triangle.box.height / 2;
    else
      Add(moved, triangle.box);
  }
  return {chosen, pixels};
}

void Backdrop::Divide(const DrawList& frame) {
  for (DrawList* part : {&still, &moving}) part->Clear();
  for (const DrawList::Piece& piece : frame.pieces)
    for (DrawList* part : {&still, &moving}) {
      DrawList::Piece some = piece;
      some.first = part->indices.size();
      // Masks go into both lists, as the triangles of either may lie within them. The indices are
      // copied unchanged and still refer to the frame's vertices.
      for (size_t i = piece.first; i < piece.first + piece.count; i += 3)
        if (piece.Hidden() || triangles[i / 3].kept == (part == &still))
          part->indices.insert(part->indices.end(), &frame.indices[i], &frame.indices[i] + 3);
      some.count = part->indices.size() - some.first;
      if (some.count > 0) part->pieces.push_back(some);
    }
}

void Backdrop::Copy(unsigned from, unsigned to) const {
  const int width = picture->Width(), height = picture->Height();
  GLint drawn = 0;
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &drawn);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
  // The scissor test would clip the blit too; it stays off afterwards.
  glDisable(GL_SCISSOR_TEST);
  glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  // This binds the former drawing framebuffer for reading as well.
  glBindFramebuffer(GL_FRAMEBUFFER, GLuint(drawn));
}

}  // namespace engine
