#pragma once

#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/base/outline.h"
#include "engine/walking/walk_path.h"

namespace engine {

/// A piece of floor, or of what stands on it.
struct WalkGround {
  static constexpr int Blocked = -1;

  std::vector<Outline> outlines;  ///< In the world.
  int area = 0;                   ///< Its bit in the masks of those who may enter, or `Blocked`.
};

/// Where one can walk, as it was when the mesh was made, and the shortest ways there.
class WalkMesh {
 public:
  /// The finest step between floor and obstacle; a person is about six of them wide.
  static constexpr float Cell = 16;

  /// Where pieces overlap, the later one counts.
  explicit WalkMesh(std::span<const WalkGround> ground);
  ~WalkMesh();

  /// The nearest point that one can walk on in the areas, at most `radius` away.
  std::optional<Vec2> Nearest(Vec2 point, float radius, uint32_t areas) const;
  WalkPath Find(Vec2 from, Vec2 to, uint32_t areas) const;

 private:
  struct Mesh;
  std::unique_ptr<Mesh> mesh;
};

}  // namespace engine
