#pragma once

#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/describe/value.h"
#include "engine/time/tween.h"

namespace engine {

class Component;
class SceneObject;

namespace detail {

/// `start(target)` tells what is needed to know at the beginning, `step(target, that, part)` does each step.
template <class T, class Start, class Step>
class Move final : public TweenRun {
 public:
  Move(T& moved, float seconds, Start start, Step step) : moved(&moved), start(start), step(step) {
    if constexpr (std::is_base_of_v<Referable, T>) target = moved;
    length = seconds;
  }

 private:
  void Begin() override { first = start(*moved); }
  void GoTo(float seconds, bool) override { step(*moved, first, Eased(seconds)); }

  T* moved;
  Start start;
  Step step;
  std::invoke_result_t<Start, T&> first{};
};

template <class T, class Start, class Step>
Tween MakeMove(T& target, float seconds, Start start, Step step) {
  return Tween(std::make_shared<Move<T, Start, Step>>(target, seconds, start, step));
}

template <class T, class Get>
using Got = std::remove_cvref_t<std::invoke_result_t<Get, T&>>;

}  // namespace detail

/// Leads any value from what it is to `to`: Change(camera, &Camera::Size, &Camera::SetSize, 540, 0.4f).
template <class T, class Get, class Set>
Tween Change(T& target, Get get, Set set, std::type_identity_t<detail::Got<T, Get>> to, float seconds) {
  using V = detail::Got<T, Get>;
  return detail::MakeMove(
      target, seconds, [get](T& one) -> V { return std::invoke(get, one); },
      [set, to](T& one, const V& from, float part) { std::invoke(set, one, part == 1 ? to : Lerp(from, to, part)); });
}

/// Hands `set` every value on the way: Sweep(*this, 0.0f, 1.0f, &Hourglass::SetProgress, 1.5f).
template <class T, class V, class Set>
Tween Sweep(T& target, V from, V to, Set set, float seconds) {
  return Change(target, [from](T&) { return from; }, set, to, seconds);
}

/// Leads a described field of a component: a number, two or three of them, or a colour.
Tween Change(Component& target, std::string_view field, const Value& to, float seconds);
/// Leads the field "alpha", or else the alpha of the field "color".
Tween FadeTo(Component& target, float alpha, float seconds);
/// Leads the field "fillAmount", from 0 to 1.
Tween FillTo(Component& target, float fill, float seconds);

Tween MoveTo(SceneObject& object, const Vec3& to, float seconds);
Tween MoveLocalTo(SceneObject& object, const Vec3& to, float seconds);
Tween MoveLocalXTo(SceneObject& object, float x, float seconds);
Tween MoveLocalYTo(SceneObject& object, float y, float seconds);
/// For objects with a rectangle.
Tween MoveAnchoredTo(SceneObject& object, Vec2 to, float seconds);
Tween MoveAnchoredXTo(SceneObject& object, float x, float seconds);
Tween MoveAnchoredYTo(SceneObject& object, float y, float seconds);

Tween ScaleTo(SceneObject& object, Vec2 to, float seconds);
Tween ScaleTo(SceneObject& object, float to, float seconds);

/// The short way.
Tween TurnTo(SceneObject& object, float degrees, float seconds);
Tween TurnLocalTo(SceneObject& object, float degrees, float seconds);
/// As far as asked for, also several times around.
Tween TurnLocalBy(SceneObject& object, float degrees, float seconds);

struct Shake {
  float strength = 1;
  int vibrato = 10;       ///< Swings in a second.
  float randomness = 90;  ///< By how many degrees at most a swing strays from the way back.
  bool fadeOut = true;
};
/// Trembles around the scale that it has, and ends there.
Tween ShakeScale(SceneObject& object, float seconds, const Shake& shake);

/// Goes there in `jumps` arcs as high as `power`; a negative one dips.
Tween JumpTo(SceneObject& object, const Vec3& to, float power, int jumps, float seconds);

enum class PathKind {
  Smooth,  ///< Through all points.
  Bezier,  ///< Each waypoint is followed by the control points at the start and at the end of the way to it.
};
/// Along a path in the world that begins where the object is then, equally fast everywhere but for the easing.
Tween MoveAlong(SceneObject& object, std::vector<Vec3> points, PathKind kind, float seconds);

}  // namespace engine
