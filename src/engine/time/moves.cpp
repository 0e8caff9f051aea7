/*
 * Builds tweens that lead the place, scale, turn or a described field of a target. Through
 * `MakeMove`, directly or by way of `Change`, each gets one function that reads the start when the
 * move begins, and one that sets the state for an eased part of the way. What the first returns is
 * kept for all steps, so a step reckons from the start and not from the step before, and rounding
 * errors do not add up.
 */
#include "engine/time/moves.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/describe/bound_field.h"
#include "engine/scene/component.h"
#include "engine/scene/rectangle.h"
#include "engine/time/path.h"

namespace engine {

using detail::MakeMove;

Tween Change(Component& target, std::string_view field, const Value& to, float seconds) {
  BoundField bound(target, field);
  // An unknown field is only logged. The caller still gets a tween of the full length, which sets
  // nothing.
  if (!bound) Log::Error("{} has no field \"{}\" to change", target.Description().name, field);
  return MakeMove(
      target, seconds, [bound](Component&) { return bound ? bound.Get() : Value(); },
      [bound, to](Component&, const Value& from, float part) {
        if (bound) bound.Set(Between(from, to, part));
      });
}

Tween FadeTo(Component& target, float alpha, float seconds) {
  BoundField color(target, "color");
  // A field "alpha" goes first. With neither field this way is taken too, so that the missing
  // "alpha" gets logged.
  if (BoundField(target, "alpha") || !color) return Change(target, "alpha", alpha, seconds);
  // Only the alpha: something else may change the rest meanwhile.
  return Change(
      target, [color](Component&) { return color.Get().As<Color>().a; },
      [color](Component&, float now) { color.Set(color.Get().As<Color>().WithAlpha(now)); }, alpha, seconds);
}

Tween FillTo(Component& target, float fill, float seconds) { return Change(target, "fillAmount", fill, seconds); }

Tween MoveTo(SceneObject& object, const Vec3& to, float seconds) {
  return Change(object, &SceneObject::Position, &SceneObject::SetPosition, to, seconds);
}

Tween MoveLocalTo(SceneObject& object, const Vec3& to, float seconds) {
  return Change(object, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition, to, seconds);
}

/// Leads one coordinate alone, so that others may be led elsewhere at the same time.
template <class V, class Set>
static Tween ChangeAxis(SceneObject& object, V (*get)(SceneObject&), Set set, float V::* axis, float to,
                        float seconds) {
  return Change(
      object, [get, axis](SceneObject& one) { return get(one).*axis; },
      [get, set, axis](SceneObject& one, float now) {
        // Read anew in each step: a place kept from the beginning would put the other coordinates
        // back to where they were then.
        V place = get(one);
        place.*axis = now;
        set(one, place);
      },
      to, seconds);
}

// `ChangeAxis` takes a plain function to read with and calls the setter as `set(one, place)`, so
// the members are wrapped here.
static Vec3 GetLocal(SceneObject& object) { return object.LocalPosition(); }
static void SetLocal(SceneObject& object, const Vec3& place) { object.SetLocalPosition(place); }
static Vec2 GetAnchored(SceneObject& object) { return object.InterfaceRectangle()->AnchoredPosition(); }
static void SetAnchored(SceneObject& object, Vec2 place) { object.InterfaceRectangle()->SetAnchoredPosition(place); }

Tween MoveLocalXTo(SceneObject& object, float x, float seconds) {
  return ChangeAxis(object, GetLocal, SetLocal, &Vec3::x, x, seconds);
}
Tween MoveLocalYTo(SceneObject& object, float y, float seconds) {
  return ChangeAxis(object, GetLocal, SetLocal, &Vec3::y, y, seconds);
}

Tween MoveAnchoredTo(SceneObject& object, Vec2 to, float seconds) {
  return Change(object, GetAnchored, SetAnchored, to, seconds);
}
Tween MoveAnchoredXTo(SceneObject& object, float x, float seconds) {
  return ChangeAxis(object, GetAnchored, SetAnchored, &Vec2::x, x, seconds);
}
Tween MoveAnchoredYTo(SceneObject& object, float y, float seconds) {
  return ChangeAxis(object, GetAnchored, SetAnchored, &Vec2::y, y, seconds);
}

static void SetScale(SceneObject& object, Vec2 scale) { object.SetLocalScale(scale); }

Tween ScaleTo(SceneObject& object, Vec2 to, float seconds) {
  return Change(object, &SceneObject::LocalScale, SetScale, to, seconds);
}
Tween ScaleTo(SceneObject& object, float to, float seconds) { return ScaleTo(object, Vec2{to, to}, seconds); }

Tween TurnTo(SceneObject& object, float degrees, float seconds) {
  return MakeMove(
      object, seconds, [](SceneObject& one) { return one.Rotation(); },
      [degrees](SceneObject& one, float from, float part) {
        // Adds a turn to the start instead of blending the two angles: a blend from 350 to 10
        // degrees would run back through 180.
        one.SetRotation(from + ShortestTurn(from, degrees) * part);
      });
}

Tween TurnLocalTo(SceneObject& object, float degrees, float seconds) {
  return MakeMove(
      object, seconds, [](SceneObject& one) { return one.LocalRotation(); },
      [degrees](SceneObject& one, float from, float part) {
        one.SetLocalRotation(from + ShortestTurn(from, degrees) * part);
      });
}

Tween TurnLocalBy(SceneObject& object, float degrees, float seconds) {
  return MakeMove(
      object, seconds, [](SceneObject& one) { return one.LocalRotation(); },
      [degrees](SceneObject& one, float from, float part) { one.SetLocalRotation(from + degrees * part); });
}

/// Where a shaken thing is after each swing, as distances from its rest; the last one is its rest.
static std::vector<Vec2> Swings(const Shake& shake, float seconds) {
  // Ten swings a second over half a second make 5. At least 2 are needed: one away from the rest
  // and one back to it.
  int count = std::max(2, int(float(shake.vibrato) * seconds));
  float angle = Random::Get().Range(0.0f, 360.0f);
  std::vector<Vec2> swings;
  for (int i = 0; i < count - 1; ++i) {
    // With 5 swings the strengths are 1, 0.8, 0.6 and 0.4 of the full one, and the fifth is the
    // rest itself.
    float strength = shake.strength * (shake.fadeOut ? 1 - float(i) / float(count) : 1);
    swings.push_back(Vec2{std::cos(Radians(angle)), std::sin(Radians(angle))} * strength);
    // Half a turn leads to the other side of the rest, and the random part keeps the swings off a
    // single line.
    angle += 180 + Random::Get().Range(-shake.randomness, shake.randomness);
  }
  swings.push_back({});
  return swings;
}

Tween ShakeScale(SceneObject& object, float seconds, const Shake& shake) {
  struct Start {
    Vec2 rest;
    std::vector<Vec2> swings;
  };
  // The swings are drawn when the move begins, along with the scale to return to. The move as a
  // whole is linear, because each swing is eased by itself and all take equally long.
  return MakeMove(
             object, seconds,
             [shake, seconds](SceneObject& one) { return Start{one.LocalScale(), Swings(shake, seconds)}; },
             [](SceneObject& one, const Start& start, float part) {
               float way = part * float(start.swings.size());
               // With 5 swings, part 0.5 gives way 2.5: halfway from the second swing to the
               // third. At part 1 the way is 5, one past the last index, so the limit keeps the
               // last swing, which is then complete and ends at the rest.
               size_t now = std::min(size_t(way), start.swings.size() - 1);
               Vec2 from = now ? start.swings[now - 1] : Vec2{};
               one.SetLocalScale(start.rest + Lerp(from, start.swings[now], Ease(Easing::OutQuad, way - float(now))));
             })
      .Ease(Easing::Linear);
}

Tween JumpTo(SceneObject& object, const Vec3& to, float power, int jumps, float seconds) {
  return MakeMove(
             object, seconds, [](SceneObject& one) { return one.Position(); },
             [=](SceneObject& one, const Vec3& from, float part) {
               // Where the object is within its present arc, from 0 to 1. With 2 jumps, part 0.25
               // is the top of the first arc. At part 1 this is 0 again, so nothing is added to
               // the target.
               float t = std::fmod(part * float(jumps), 1.0f);
               Vec3 place = part == 1 ? to : Lerp(from, to, part);
               // t * (1 - t) is at most 0.25, at t = 0.5, so the factor 4 makes the top exactly
               // `power` above the straight line.
               place.y += 4 * power * t * (1 - t);
               one.SetPosition(place);
             })
      .Ease(Easing::Linear);
}

Tween MoveAlong(SceneObject& object, std::vector<Vec3> points, PathKind kind, float seconds) {
  return MakeMove(
      object, seconds,
      [points, kind](SceneObject& one) {
        // The path is built once, from the position at the beginning of the move. A Bezier path
        // takes that start separately, a smooth one as the first of its points.
        if (kind == PathKind::Bezier) return BentPath::Bezier(one.Position(), points);
        std::vector<Vec3> all{one.Position()};
        all.insert(all.end(), points.begin(), points.end());
        return BentPath::Through(all);
      },
      [](SceneObject& one, const BentPath& path, float part) { one.SetPosition(path.At(part)); });
}

}  // namespace engine
