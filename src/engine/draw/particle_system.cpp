/*
 * Works out each particle anew whenever it is painted, from its run's start and seed, its own
 * number and the clock, and keeps no list of particles. Play, Stop and Clear change only the list
 * of runs. Paint goes through those runs, finds the numbers that may still be alive and hands each
 * with its age to PaintOne, which draws it. An older run stays in the list beside the newest, so
 * that its last particles can finish.
 */
#include "engine/draw/particle_system.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/draw/painter.h"
#include "engine/draw/sprite_content.h"
#include "engine/time/clock.h"

namespace engine {

namespace {

/// The same number for the same particle and purpose, from 0 to 1.
float Chance(uint32_t particle, uint32_t purpose) {
  uint32_t mixed = particle * 0x9e3779b9u + purpose * 0x85ebca6bu;
  mixed = (mixed ^ mixed >> 16) * 0x7feb352du;
  mixed = (mixed ^ mixed >> 15) * 0x846ca68bu;
  // The upper 24 bits fit a float exactly, so the result may be 0 but stays below 1.
  return float((mixed ^ mixed >> 16) >> 8) / float(1 << 24);
}

float Between(Vec2 range, float chance) { return range.x + (range.y - range.x) * chance; }

}  // namespace

void ParticleSystem::Describe(Type<ParticleSystem>& type) {
  type.Base<Renderable>()
      .Field("playOnActivate", &ParticleSystem::playOnActivate)
      .Field("realTime", &ParticleSystem::realTime)
      .Field("loop", &ParticleSystem::loop)
      .Field("filled", &ParticleSystem::filled)
      .Field("duration", &ParticleSystem::duration)
      .Field("rate", &ParticleSystem::rate)
      .Field("burst", &ParticleSystem::burst)
      .Field("shape", &ParticleSystem::shape)
      .Field("extents", &ParticleSystem::extents)
      .Field("shapeSprite", &ParticleSystem::shapeSprite)
      .Field("lifetime", &ParticleSystem::lifetime)
      .Field("speed", &ParticleSystem::speed)
      .Field("direction", &ParticleSystem::direction)
      .Field("spread", &ParticleSystem::spread)
      .Field("gravity", &ParticleSystem::gravity)
      .Field("angle", &ParticleSystem::angle)
      .Field("spin", &ParticleSystem::spin)
      .Field("size", &ParticleSystem::size)
      .Field("sizeOverLife", &ParticleSystem::sizeOverLife)
      .Field("alphaOverLife", &ParticleSystem::alphaOverLife)
      .Field("startColor", &ParticleSystem::startColor)
      .Field("endColor", &ParticleSystem::endColor)
      .Field("additive", &ParticleSystem::additive)
      .Field("sprite", &ParticleSystem::sprite)
      .Field("seed", &ParticleSystem::seed)
      .Call("Play", &ParticleSystem::Play)
      .Call("Stop", &ParticleSystem::Stop)
      .Call("Clear", &ParticleSystem::Clear);
}

double ParticleSystem::Now() const { return realTime ? Clock::Get().RealTime() : Clock::Get().Time(); }

double ParticleSystem::EmissionEnd(const Run& run) const {
  // A run that was not stopped has an infinite stop, so one that loops never ends by itself.
  // Without looping, a start at 10 and a duration of 1 give 11, or less if it was stopped earlier.
  return loop ? run.stop : std::min(run.stop, run.start + double(duration));
}

void ParticleSystem::Play() {
  Object().Each<ParticleSystem>(Inactive::Skip, [](ParticleSystem& system) {
    // A system that already emits is left alone, so calling this again does not restart it.
    if (system.Emitting()) return;
    double now = system.Now();
    // Drops the runs whose last particle must be dead: with the longest life 1, a run that ended
    // at 5 goes once 6 is past.
    std::erase_if(system.runs,
                  [&](const Run& run) { return system.EmissionEnd(run) + double(system.lifetime.y) < now; });
    // While an older run remains, the new seed follows from its seed, so that the two do not look
    // alike. With none left it comes from the system's own seed, and the effect repeats.
    uint32_t seed = (system.runs.empty() ? uint32_t(system.seed) : system.runs.back().seed) * 0x9e3779b1u + 1;
    // Putting the start one longest life into the past lets the first painting find particles of
    // many ages.
    double start = system.filled ? now - double(system.lifetime.y) : now;
    system.runs.push_back({start, std::numeric_limits<double>::infinity(), seed});
  });
}

void ParticleSystem::Stop() {
  Object().Each<ParticleSystem>(Inactive::Include, [](ParticleSystem& system) {
    // The smaller value wins, so stopping a second time does not move an earlier stop.
    for (Run& run : system.runs) run.stop = std::min(run.stop, system.Now());
  });
}

void ParticleSystem::Clear() {
  Object().Each<ParticleSystem>(Inactive::Include, [](ParticleSystem& system) {
    // One that emits goes on, with nothing but new particles.
    bool emitting = system.Emitting();
    // Emitting reads the last run, so it has to be asked before the runs go.
    system.runs.clear();
    if (emitting) system.runs.push_back({system.Now(), std::numeric_limits<double>::infinity(), uint32_t(system.seed)});
  });
}

bool ParticleSystem::Emitting() const {
  return !runs.empty() && ActiveAndEnabled() && Now() < EmissionEnd(runs.back());
}

bool ParticleSystem::Alive() const {
  // A particle born at the very end of the emission may still have the longest life before it.
  return !runs.empty() && ActiveAndEnabled() && Now() < EmissionEnd(runs.back()) + double(lifetime.y);
}

void ParticleSystem::OnActivate() {
  Renderable::OnActivate();
  if (playOnActivate) Play();
}

void ParticleSystem::OnDeactivate() {
  Renderable::OnDeactivate();
  // Without runs, the next activation begins with no old particles and again with the system's own
  // seed.
  runs.clear();
}

Rect ParticleSystem::Area() const {
  float life = lifetime.y, fastest = std::max(std::abs(speed.x), std::abs(speed.y));
  Vec2 reach = extents;
  if (shape == Shape::Sprite && shapeSprite) reach = shapeSprite->Size() * std::max({extents.x, extents.y, 1.0f});
  // The farthest flight in any direction: speed 100 and life 1 without gravity give 100. Half the
  // sprite's diagonal is added below, so that it fits however it is turned; 30 by 40 at size 1
  // adds 25.
  float far = fastest * life + gravity.Length() * life * life / 2;
  if (sprite) far += sprite->Size().Length() * size.y / 2;
  reach += {far, far};
  return {-reach.x, -reach.y, 2 * reach.x, 2 * reach.y};
}

void ParticleSystem::Paint(Painter& painter, const Affine& place, const Color& tint) {
  if (!sprite || startColor.a * tint.a <= 0) return;
  double now = Now();
  for (const Run& run : runs) {
    // Only those born within the longest life can still be there.
    double end = std::min(EmissionEnd(run), now) - run.start,
           from = std::max(now - run.start - double(lifetime.y), 0.0);
    // Particle i is born i / rate seconds after the start. With rate 10, longest life 1 and 2.55
    // seconds gone, from is 1.55, so i runs from 16 to 25. These get even offsets from the seed
    // and bursts odd ones, so the two kinds do not share numbers within a run.
    if (rate > 0)
      for (auto i = uint32_t(std::ceil(from * double(rate))); double(i) < end * double(rate); ++i)
        PaintOne(painter, place, tint, run.seed + 2 * i, float(now - run.start - double(i) / double(rate)));
    // Rounds lie one duration apart, and the division below needs it above zero.
    if (burst <= 0 || duration <= 0) continue;
    // With duration 2, longest life 1 and 4.5 seconds gone in a loop, from is 3.5 and only round
    // 2, born at 4, is painted. A burst of 5 gives it the indices 10 to 14.
    for (auto round = uint32_t(std::ceil(from / double(duration))); double(round) * double(duration) < end; ++round)
      for (int i = 0; i < burst; ++i)
        PaintOne(painter, place, tint, run.seed + 2 * (round * uint32_t(burst) + uint32_t(i)) + 1,
                 float(now - run.start - double(round) * double(duration)));
  }
}

void ParticleSystem::PaintOne(Painter& painter, const Affine& place, const Color& tint, uint32_t number, float age) {
  float life = Between(lifetime, Chance(number, 0));
  // Paint chose by the longest life, and this particle's own may be shorter. A life of zero also
  // ends here, before the division.
  if (age < 0 || age >= life) return;
  float passed = age / life;
  Vec2 from = PlaceIn({Chance(number, 1), Chance(number, 2)});
  // Chance is stretched to between -1 and 1: direction 90 with spread 30 gives 60 to 120 degrees.
  float heading = Radians(direction + spread * (2 * Chance(number, 3) - 1));
  // In a circle without size all begin in the middle, where nothing points outwards, so they take
  // the heading instead.
  Vec2 way =
      shape == Shape::Circle && extents != Vec2{} ? from.Normalized() : Vec2{std::cos(heading), std::sin(heading)};
  // The place follows from the age in one step, not from the last frame, so skipped frames change
  // nothing.
  Vec2 at = from + way * (Between(speed, Chance(number, 4)) * age) + gravity * (age * age / 2);
  float scale = Between(size, Chance(number, 5)) * sizeOverLife.At(passed);
  float turned = Between(angle, Chance(number, 6)) + Between(spin, Chance(number, 7)) * age;
  Color color = startColor * Lerp(Color{}, endColor, passed) * tint;
  color.a *= alphaOverLife.At(passed);
  painter.Draw(*sprite, place * Affine::Of(at, turned, {scale, scale}), {color, nullptr, additive});
}

Vec2 ParticleSystem::PlaceIn(Vec2 chance) {
  if (shape == Shape::Circle) {
    // The root spreads particles evenly over the area: a chance of 0.25 gives half the radius,
    // which encloses a quarter of the circle.
    float around = 2 * std::numbers::pi_v<float> * chance.x, out = std::sqrt(chance.y);
    return Vec2{std::cos(around), std::sin(around)} * out * extents;
  }
  if (shape == Shape::Sprite && shapeSprite) {
    // The places are worked out again only when the shape's sprite is another one.
    if (solidOf != shapeSprite) {
      solid = SolidPlaces(*shapeSprite);
      solidOf = shapeSprite;
    }
    if (solid.empty()) return {};
    // The product can round up to the size itself, so the index is held at the last place.
    Vec2 spot = solid[std::min(size_t(chance.x * float(solid.size())), solid.size() - 1)];
    return spot * (extents == Vec2{} ? Vec2{1, 1} : extents);
  }
  return (chance * 2 - Vec2{1, 1}) * extents;
}

}  // namespace engine
