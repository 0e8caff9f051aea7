#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/animation/curve.h"
#include "engine/draw/renderable.h"
#include "engine/draw/sprite.h"

namespace engine {

/// Many small pictures that appear, move and fade: sparks, dust, confetti. Where each one is follows from its number
/// and the time alone, so that a system which nobody sees costs nothing, and a run repeats exactly.
///
/// `Play`, `Stop` and `Clear` also reach the systems below its object.
class ParticleSystem : public Renderable {
 public:
  static void Describe(Type<ParticleSystem>& type);

  /// Where particles appear, and where they go: all at `direction`, or away from the middle of a circle.
  enum class Shape { Rectangle, Circle, Sprite };

  bool playOnActivate = true;
  bool realTime = false;  ///< Goes on while the game is paused.
  bool loop = true;
  bool filled = false;  ///< Begins as if it had played for a while.
  float duration = 1;   ///< Seconds for which it emits, again and again if it loops.
  float rate = 10;      ///< Particles a second.
  int burst = 0;        ///< Particles that appear at once at the beginning of each duration.

  Shape shape = Shape::Rectangle;
  Vec2 extents;  ///< Half the size of the shape; of a sprite it is the scale, or nothing for its own size.
  const Sprite* shapeSprite = nullptr;

  // Pairs are the least and the most that chance may give a particle.

  Vec2 lifetime{1, 1};
  Vec2 speed{100, 100};
  float direction = 90;  ///< In degrees; 90 is upwards.
  float spread = 0;      ///< Up to so many degrees to either side.
  Vec2 gravity;
  Vec2 angle, spin;                                                   ///< Degrees, and degrees a second.
  Vec2 size{1, 1};                                                    ///< Of the sprite's own.
  Curve sizeOverLife{{{0, 1, 0, 0}}}, alphaOverLife{{{0, 1, 0, 0}}};  ///< Over a life from 0 to 1.
  Color startColor;
  Color endColor;  ///< What it has become by the end of its life, times the start colour.
  bool additive = false;
  std::shared_ptr<const engine::Sprite> sprite;
  int seed = 1;  ///< Systems with another one look different.

  void Play();
  /// Emits no more; what is there lives on.
  void Stop();
  void Clear();
  bool Emitting() const;
  /// Emitting, or with particles that still live.
  bool Alive() const;

  Rect Area() const override;
  void Paint(Painter& painter, const Affine& place, const Color& tint) override;
  void OnActivate() override;
  void OnDeactivate() override;

 private:
  /// One time of playing. Particles of an earlier one live on after the next began.
  struct Run {
    double start, stop;
    uint32_t seed;
  };

  double Now() const;
  double EmissionEnd(const Run& run) const;
  void PaintOne(Painter& painter, const Affine& place, const Color& tint, uint32_t number, float age);
  Vec2 PlaceIn(Vec2 chance);

  std::vector<Run> runs;
  std::vector<Vec2> solid;  ///< Places on the shape's sprite.
  const engine::Sprite* solidOf = nullptr;
};

template <>
struct EnumNames<ParticleSystem::Shape> {
  static constexpr std::pair<const char*, ParticleSystem::Shape> names[] = {
      {"rectangle", ParticleSystem::Shape::Rectangle},
      {"circle", ParticleSystem::Shape::Circle},
      {"sprite", ParticleSystem::Shape::Sprite}};
};

}  // namespace engine
