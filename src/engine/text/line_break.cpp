/*
 * Decides between two neighbouring characters whether a line may end there, by rules asked in a
 * fixed order in which spaces come before punctuation, and punctuation before script.
 */
#include "engine/text/line_break.h"

#include <string_view>

namespace engine {

namespace {

constexpr std::u32string_view Spaces = U" \t\u200b\u3000";
constexpr std::u32string_view Dashes = U"-\u2010\u2012\u2013\u2014";
constexpr std::u32string_view NeverFirst =
    U"、。，．・：；？！”’）〕］｝〉》」』】ーぁぃぅぇぉっゃゅょァィゥェォッャュョ々…‥%!),.:;?]}";
constexpr std::u32string_view NeverLast = U"“‘（〔［｛〈《「『【([{";

/// Scripts that are written without spaces, where a line may end after any character.
bool EastAsian(char32_t c) {
  // Hangul syllables, from 0xac00 on, lie outside these ranges, so Korean words stay whole.
  return (c >= 0x2e80 && c < 0xa4d0) || (c >= 0xf900 && c < 0xfb00) || (c >= 0xff00 && c < 0xff61) ||
         (c >= 0x20000 && c < 0x40000);
}

bool Contains(std::u32string_view list, char32_t c) { return list.find(c) != list.npos; }

bool Digit(char32_t c) { return c >= '0' && c <= '9'; }

}  // namespace

bool IsSpace(char32_t character) { return Contains(Spaces, character); }

bool MayBreakBetween(char32_t before, char32_t after) {
  if (IsSpace(after)) return false;
  if (IsSpace(before)) return true;
  if (Contains(NeverFirst, after) || Contains(NeverLast, before)) return false;
  // A line may end after the dash in "well-known", but not in "10-20" or "-5".
  if (Contains(Dashes, before)) return !Digit(after);
  return EastAsian(before) || EastAsian(after);
}

}  // namespace engine
