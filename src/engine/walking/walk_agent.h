#pragma once

#include "engine/scene/component.h"
#include "engine/walking/walk_path.h"
#include "engine/walking/walking.h"

namespace engine {

/// Asks for ways over the floor. It never moves its object: who walks does so by the path.
class WalkAgent final : public Component {
 public:
  static void Describe(Type<WalkAgent>& type);

  uint32_t areas = Walking::EverywhereOpen;  ///< A bit for each kind of floor that it may walk on.
  /// Lets it in where an area has that name.
  void Allow(const std::string& area) { areas |= 1u << Walking::Get().AreaIndex(area); }
  void Forbid(const std::string& area) { areas &= ~(1u << Walking::Get().AreaIndex(area)); }

  /// Where its paths begin; the object stays where it is.
  void Warp(const Vec3& position) { from = position; }
  /// The answer is there in the next frame.
  void RequestPath(const Vec3& to);
  const WalkPath& Path() const { return path; }

 private:
  friend class Walking;
  Vec3 from, goal;
  WalkPath path;
};

}  // namespace engine
