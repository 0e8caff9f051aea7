/*
 * Builds curves from points or keys and evaluates them. Text is read into points, for which
 * Through works out the slopes, while elements bring their slopes along; both end in the
 * constructor, which puts the keys in order. At relies on that order and on there being at least
 * one key.
 */
#include "engine/animation/curve.h"

#include <algorithm>

#include "engine/describe/type.h"

namespace engine {

void Curve::Key::Describe(Type<Key>& type) {
  type.Field("time", &Key::time).Field("value", &Key::value).Field("in", &Key::in).Field("out", &Key::out);
}

Curve::Curve(std::vector<Key> given) : keys(std::move(given)) {
  if (keys.empty()) keys.push_back({});
  // Stable, because two keys of the same time make a jump and their order says which value comes
  // first.
  std::ranges::stable_sort(keys, {}, &Key::time);
}

/// Level at a peak, so that the curve never swings past a key.
static float SlopeBetween(float before, float after) {
  // The harmonic mean stays near the flatter side: slopes 1 and 3 give 1.5, not 2.
  return before * after > 0 ? 2 * before * after / (before + after) : 0;
}

Curve Curve::Through(std::span<const Vec2> points, bool closed) {
  std::vector<Key> keys;
  if (points.empty()) return Curve(keys);
  auto slope = [&](size_t i) {
    const float time = points[i + 1].x - points[i].x;
    return time > 0 ? (points[i + 1].y - points[i].y) / time : 0;
  };
  size_t last = points.size() - 1;
  for (size_t i = 0; i <= last; ++i) {
    float steepness = 0;
    if (i > 0 && i < last)
      steepness = SlopeBetween(slope(i - 1), slope(i));
    else if (last > 0)
      steepness = closed ? SlopeBetween(slope(last - 1), slope(0)) : slope(i ? last - 1 : 0);
    keys.push_back({points[i].x, points[i].y, steepness, steepness});
  }
  return Curve(std::move(keys));
}

float Curve::At(float time) const {
  // This is the first key later than `time`, so of two keys at the same time the second counts
  // from then on, and the span below is never 0.
  auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
  if (next == keys.begin()) return keys.front().value;
  if (next == keys.end()) return keys.back().value;
  const Key &a = next[-1], &b = *next;
  float span = b.time - a.time, t = (time - a.time) / span;
  float t2 = t * t, t3 = t2 * t;
  // The slopes are per unit of time, hence the factor `span`. Halfway through the default curve
  // this is 0.125 * 1 + 0.5 * 1 - 0.125 * 1 = 0.5.
  return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * span * a.out + (3 * t2 - 2 * t3) * b.value +
         (t3 - t2) * span * b.in;
}

bool ReadPoints(std::vector<Vec2>& points, std::string_view text) {
  std::vector<float> numbers = Numbers(text);
  if (numbers.empty() || numbers.size() % 2) return false;
  for (size_t i = 0; i < numbers.size(); i += 2) {
    if (i && numbers[i] < numbers[i - 2]) return false;
    points.push_back({numbers[i], numbers[i + 1]});
  }
  return true;
}

bool Content<Curve>::Text(Curve& curve, std::string_view text, const ContentPlace&) {
  std::vector<Vec2> points;
  if (!ReadPoints(points, text)) return false;
  curve = Curve::Through(points);
  return true;
}

void Content<Curve>::Element(Curve& curve, const ContentPlace& place) {
  std::vector<Curve::Key> keys;
  ReadValue(keys, place);
  if (keys.empty()) return place.Error("expected <key time=\"…\" value=\"…\"/>");
  curve = Curve(std::move(keys));
}

}  // namespace engine
