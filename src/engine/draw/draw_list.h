#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/base/math.h"
#include "engine/draw/effect.h"
#include "engine/draw/program.h"

namespace engine {

/// What is to be drawn, collected into as few pieces as order allows.
struct DrawList {
  struct Vertex {
    Vec2 position, spot;
    uint16_t place[2];
    uint32_t color;
    int picture;  ///< Which of its piece's textures it is drawn from.
    bool operator==(const Vertex&) const = default;
  };
  struct PixelRect {
    int left = 0, bottom = 0, right = 0, top = 0;
    bool operator==(const PixelRect&) const = default;
  };
  enum class Stencil : uint8_t { Ignore, Mark, Equal, AtLeast, Erase };
  /// All that must be the same for things to be drawn in one piece.
  struct State {
    unsigned second = 0;
    const Effect* effect = nullptr;
    std::array<Color, Effect::MostValues> values{};
    /// For two pictures: how `place` maps to the second, and where on its page each of them ends.
    std::array<Color, 3> parts{};
    Stencil stencil = Stencil::Ignore;
    int level = 0;
    PixelRect clip;
    bool operator==(const State&) const = default;
  };
  struct Piece {
    /// Only shapes or ends a mask.
    bool Hidden() const { return state.stencil == Stencil::Mark || state.stencil == Stencil::Erase; }

    State state;
    std::array<unsigned, Program::Pictures> textures{};
    int texturesInUse = 0;
    size_t first = 0, count = 0;  ///< Its part of the indices.
  };

  /// The piece for what is drawn next in that state, and the number that the texture has there.
  Piece& PieceFor(const State& state, unsigned texture, int& picture);
  void Clear();

  std::vector<Vertex> vertices;
  std::vector<uint32_t> indices;
  std::vector<Piece> pieces;
};

}  // namespace engine
