/*
 * Pairs strips of a sprite with the strips of the place they fill, along one side at a time.
 * Divide makes the list of pairs, and the two cutting methods trim one range of a pair while the
 * other shrinks by the same share, so the scale stays as it was.
 */
#include "engine/draw/stretch.h"

#include <algorithm>

namespace engine {

/// Keeps of a range what lies between the bounds, and cuts the other range by the same share. False when nothing is
/// left.
static bool Cut(float& start, float& end, float low, float high, float& otherStart, float& otherEnd) {
  // Taken before either range changes, since the cuts below alter both. With a range of 0 to 10
  // against 0 to 20, k is 2, so a low bound of 2 moves otherStart to 4.
  float k = (otherEnd - otherStart) / (end - start);
  if (start < low) {
    otherStart += (low - start) * k;
    start = low;
  }
  if (end > high) {
    otherEnd -= (end - high) * k;
    end = high;
  }
  return start < end;
}

bool Stretch::CutSource(float low, float high) { return Cut(from, to, low, high, start, end); }
bool Stretch::CutPlace(float low, float high) { return Cut(start, end, low, high, from, to); }

void Divide(std::vector<Stretch>& parts, Filling::Mode mode, float length, float lowBorder, float highBorder,
            float start, float end) {
  parts.clear();
  if (end <= start || length <= 0) return;
  if (mode == Filling::Mode::Stretched) {
    parts.push_back({0, length, start, end});
    return;
  }
  // Borders that do not fit share the room.
  float borders = lowBorder + highBorder, k = borders > end - start ? (end - start) / borders : 1;
  // Borders of 10 and 30 in a room of 20 give k = 0.5, so low and high meet 5 after the start and
  // no middle is drawn.
  float low = start + lowBorder * k, high = end - highBorder * k;
  if (lowBorder > 0) parts.push_back({0, lowBorder, start, low});
  float middle = length - borders;
  if (middle > 0 && high > low) {
    if (mode == Filling::Mode::Sliced) {
      parts.push_back({lowBorder, length - highBorder, low, high});
    } else {
      constexpr int MostTiles = 1000;
      // For length 30, borders of 10 and a place from 0 to 45, tiles start at 10, 20 and 30; the
      // last is cut at 35 and shows only half of the middle.
      for (int i = 0; i < MostTiles && low + float(i) * middle < high; ++i) {
        Stretch tile{lowBorder, length - highBorder, low + float(i) * middle, low + float(i + 1) * middle};
        if (tile.CutPlace(low, high)) parts.push_back(tile);
      }
    }
  }
  if (highBorder > 0) parts.push_back({length - highBorder, length, high, end});
}

}  // namespace engine
