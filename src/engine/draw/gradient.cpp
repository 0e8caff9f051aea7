/*
 * Blends between the two keys around a place, and reads keys from pairs of words.
 */
#include "engine/draw/gradient.h"

namespace engine {

Color Gradient::At(float place) const {
  if (keys.empty()) return {};
  // Stops at the first key beyond the place: with keys at 0 and 1, 0.25 gives 1, and the blend is
  // a quarter.
  size_t next = 0;
  while (next < keys.size() && keys[next].place <= place) ++next;
  if (next == 0) return keys.front().color;
  if (next == keys.size()) return keys.back().color;
  const Key &from = keys[next - 1], &to = keys[next];
  return Lerp(from.color, to.color, (place - from.place) / (to.place - from.place));
}

bool Content<Gradient>::Text(Gradient& value, std::string_view text, const ContentPlace& place) {
  const std::vector<std::string_view> words = Words(text);
  std::vector<Gradient::Key> keys(words.size() / 2);
  for (size_t i = 0; i < keys.size(); ++i) {
    const bool understood = Content<float>::Text(keys[i].place, words[2 * i], place) &&
                            Content<Color>::Text(keys[i].color, words[2 * i + 1], place);
    // Places must rise strictly, since At divides by the distance between neighbours.
    if (!understood || (i && keys[i].place <= keys[i - 1].place)) return false;
  }
  value = Gradient(std::move(keys));
  return words.size() % 2 == 0;
}

}  // namespace engine
