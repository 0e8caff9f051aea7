/*
 * Lays out a text in three stages: shaping turns characters into glyphs and clusters in reading
 * order, breaking groups the clusters into lines, and placing gives each cluster and character its
 * spot in the area. Set only marks what is out of date; the first question asked afterwards does
 * the work. Shaping is done at the full size and does not depend on the area, so trying other
 * widths or a smaller scale only needs new line breaks. Heights grow upwards, so lines are placed
 * from the top edge down.
 */
#include "engine/text/text_layout.h"

#include <fribidi.h>
#include <hb.h>

#include <algorithm>
#include <cmath>

#include "engine/draw/sprite.h"
#include "engine/text/line_break.h"

namespace engine {

namespace {

/// A picture in a line is a little taller than its letters, and stands around their middle.
constexpr float PictureHeight = 1.1f;
constexpr float LetterMiddle = 0.35f;

/// What fits but for this still fits.
constexpr float Rounding = 0.01f;

// Gives each character its embedding level, even for left to right and odd for right to left. Text
// with nothing from U+0590 on, where the Hebrew block starts, skips the algorithm and gets level
// 0, as does text for which it fails.
std::vector<FriBidiLevel> Levels(std::u32string_view text) {
  std::vector<FriBidiLevel> levels(text.size(), 0);
  if (std::ranges::all_of(text, [](char32_t c) { return c < 0x590; })) return levels;
  auto length = FriBidiStrIndex(text.size());
  auto characters = reinterpret_cast<const FriBidiChar*>(text.data());
  std::vector<FriBidiCharType> types(text.size());
  std::vector<FriBidiBracketType> brackets(text.size());
  fribidi_get_bidi_types(characters, length, types.data());
  fribidi_get_bracket_types(characters, length, types.data(), brackets.data());
  // Neutral here lets the first character with a direction of its own decide for the paragraph.
  FriBidiParType direction = FRIBIDI_PAR_ON;
  if (fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), length, &direction, levels.data()) == 0)
    std::ranges::fill(levels, FriBidiLevel(0));
  return levels;
}

// One buffer serves every run. Clearing it also drops direction, script and language, so each run
// sets them again, and its glyphs must be copied out before the next call.
hb_buffer_t* Buffer() {
  static const std::unique_ptr<hb_buffer_t, void (*)(hb_buffer_t*)> buffer{hb_buffer_create(), hb_buffer_destroy};
  hb_buffer_clear_contents(buffer.get());
  return buffer.get();
}

}  // namespace

void TextLayout::Set(std::string_view newText, const TextStyle& newStyle, const Rect& newArea) {
  if (text != newText) {
    text = newText;
    shaped = arranged = false;
  }
  if (!(style == newStyle)) {
    style = newStyle;
    shaped = arranged = false;
  }
  // The area alone leaves the shaped glyphs valid; only lines and places are worked out again.
  if (!(area == newArea)) {
    area = newArea;
    arranged = false;
  }
}

void TextLayout::Shape() {
  if (shaped) return;
  shaped = true;
  TextLook look;
  look.weight = style.weight;
  look.size = style.size;
  look.color = style.color;
  rich = style.tags ? RichText::Parse(text, look, style.pictures) : RichText::Plain(text, look);
  glyphs.clear();
  clusters.clear();
  size_t start = 0;
  const std::u32string& all = rich.characters;
  while (start < all.size()) {
    // Without another newline, find gives npos and the end of the text is taken instead.
    size_t end = std::min(all.find(U'\n', start), all.size());
    ShapeParagraph(start, end);
    if (end < all.size()) {
      // The newline gets a cluster of its own without glyphs or width: it ends a line in Break,
      // and its character still gets a place. Its stretch is looked up because PlaceLine reads the
      // look of every cluster.
      Cluster last;
      last.start = end;
      last.space = last.newLine = true;
      last.stretch = size_t(std::ranges::find_if(rich.stretches, [&](const auto& s) { return end < s.end; }) -
                            rich.stretches.begin());
      clusters.push_back(last);
    }
    start = end + 1;
  }
}

// Cuts a paragraph into runs that can be shaped in one go. Characters with no script of their own,
// such as spaces and digits, do not end a run by script, and the run is shaped with the last real
// script met: an opening bracket before Latin letters can share their run.
void TextLayout::ShapeParagraph(size_t start, size_t end) {
  std::u32string_view paragraph(rich.characters.data() + start, end - start);
  std::vector<FriBidiLevel> levels = Levels(paragraph);
  size_t stretch = 0;
  hb_script_t script = HB_SCRIPT_COMMON;
  const Font* font = nullptr;
  // Runs end where the look, the direction, the script or the font does.
  size_t runStart = start;
  // Reads `font`, `script` and `stretch` as they stand, so it must be called before any of them
  // moves on to the next run. With no characters waiting it shapes nothing, which also keeps it
  // from using a null font.
  auto finish = [&](size_t at) {
    if (at > runStart) ShapeRun(runStart, at, *font, int(script), uint8_t(levels[runStart - start]), stretch);
    runStart = at;
  };
  for (size_t i = start; i < end; ++i) {
    char32_t c = rich.characters[i];
    if (rich.stretches[stretch].end <= i) {
      finish(i);
      while (rich.stretches[stretch].end <= i) ++stretch;
      font = nullptr;
    }
    const TextLook& look = rich.stretches[stretch].look;
    if (look.picture) {
      finish(i);
      AddPicture(i, uint8_t(levels[i - start]), stretch);
      // The picture has its cluster already; the next run starts behind it.
      runStart = i + 1;
      continue;
    }
    hb_script_t own = hb_unicode_script(hb_unicode_funcs_get_default(), c);
    bool common = own == HB_SCRIPT_COMMON || own == HB_SCRIPT_INHERITED;
    // Spaces and marks stay with the letters before them as long as their font has them.
    const Font* wanted = &Fonts::Get().For(c, look.weight, common && i > runStart ? font : nullptr);
    bool scriptChanges = !common && script != HB_SCRIPT_COMMON && own != script;
    if (i > runStart && (levels[i - start] != levels[i - 1 - start] || wanted != font || scriptChanges)) finish(i);
    if (!common) script = own;
    font = wanted;
  }
  finish(end);
}

void TextLayout::ShapeRun(size_t start, size_t end, const Font& font, int script, uint8_t level, size_t stretch) {
  hb_buffer_t* buffer = Buffer();
  const std::u32string& all = rich.characters;
  // The whole text is passed with the run marked in it, so that letters at the edges are shaped
  // with regard to their neighbours, and cluster numbers are indices into the whole text.
  hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(all.data()), int(all.size()), unsigned(start),
                      int(end - start));
  hb_buffer_set_direction(buffer, level & 1 ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
  hb_buffer_set_script(buffer, hb_script_t(script));
  hb_buffer_set_language(buffer, hb_language_from_string("en", -1));
  hb_shape(font.Shaper(), buffer, nullptr, 0);

  unsigned count = 0;
  const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, &count);
  // Turns font units into layout units: at size 36 with 1000 units to the size, an advance of 500
  // becomes 18.
  float size = rich.stretches[stretch].look.size, unit = size / float(font.UnitsPerSize());
  size_t firstCluster = clusters.size();
  for (unsigned i = 0; i < count;) {
    Cluster cluster;
    cluster.start = infos[i].cluster;
    cluster.firstGlyph = glyphs.size();
    cluster.stretch = stretch;
    cluster.ascent = font.Ascent() * size;
    cluster.descent = font.Descent() * size;
    cluster.level = level;
    // Glyphs with the same cluster number belong together. Each offset starts from the width
    // gathered so far, so the cluster can later be moved as one piece.
    for (unsigned same = infos[i].cluster; i < count && infos[i].cluster == same; ++i) {
      const hb_glyph_position_t& position = positions[i];
      glyphs.push_back({&font, infos[i].codepoint,
                        Vec2{cluster.width + float(position.x_offset) * unit, float(position.y_offset) * unit}});
      cluster.width += float(position.x_advance) * unit;
    }
    cluster.width += style.letterSpacing;
    cluster.glyphs = glyphs.size() - cluster.firstGlyph;
    clusters.push_back(cluster);
  }
  // HarfBuzz returns right-to-left glyphs from left to right, last character first. Turning the
  // clusters round restores reading order, which the counts below and the line breaking rely on;
  // the glyphs can stay where they are, as clusters refer to them by index.
  if (level & 1) std::reverse(clusters.begin() + ptrdiff_t(firstCluster), clusters.end());
  for (size_t i = firstCluster; i < clusters.size(); ++i) {
    Cluster& cluster = clusters[i];
    // A cluster reaches to the start of the next: if "fi" became one glyph, it has a count of 2.
    size_t next = i + 1 < clusters.size() ? clusters[i + 1].start : end;
    cluster.count = next - cluster.start;
    cluster.space = IsSpace(all[cluster.start]);
    // Looks past the end of the run, so a change of font or colour inside a word does not make a
    // place to break.
    cluster.breakAfter = next < all.size() && MayBreakBetween(all[next - 1], all[next]);
  }
}

void TextLayout::AddPicture(size_t at, uint8_t level, size_t stretch) {
  const TextLook& look = rich.stretches[stretch].look;
  Cluster cluster;
  cluster.start = at;
  cluster.stretch = stretch;
  cluster.level = level;
  float height = look.size * PictureHeight;
  // Keeps the picture's proportions: at size 40 it is 44 high, and one twice as wide as high takes
  // 88, plus the letter spacing.
  cluster.width = height * look.picture->Size().x / look.picture->Size().y + style.letterSpacing;
  cluster.ascent = look.size;
  cluster.descent = look.size / 4;
  cluster.breakAfter = true;
  clusters.push_back(cluster);
}

// Fills lines greedily: clusters are added until one no longer fits, then the line ends at the
// last allowed break. All widths are at full size, before any shrinking. An empty text gives no
// lines, while a newline at the very end gives an empty last line.
TextLayout::Measure TextLayout::Break(float width, std::vector<Line>& into) const {
  into.clear();
  Measure measure;
  const Font& font = Fonts::Get().Main(style.weight);
  float ascent = font.Ascent() * style.size, descent = font.Descent() * style.size;

  auto finish = [&](size_t first, size_t end) {
    Line line{first, end};
    float soFar = 0;
    for (size_t i = first; i < end; ++i) {
      const Cluster& cluster = clusters[i];
      soFar += cluster.width;
      // The width stops at the last cluster that is not a space, so spaces at the end do not push
      // a line off its alignment.
      if (!cluster.space) line.width = soFar;
      line.ascent = std::max(line.ascent, cluster.ascent);
      line.descent = std::max(line.descent, cluster.descent);
    }
    // A line without letters, such as one between two newlines, takes the height of the main font.
    if (line.ascent == 0) line.ascent = ascent, line.descent = descent;
    measure.size.x = std::max(measure.size.x, line.width);
    float height = line.ascent + line.descent;
    measure.size.y += into.empty() ? height : height * style.lineSpacing;
    into.push_back(line);
  };

  size_t first = 0, lastBreak = 0;
  float soFar = 0, sinceBreak = 0;
  for (size_t i = 0; i < clusters.size(); ++i) {
    const Cluster& cluster = clusters[i];
    if (cluster.newLine) {
      finish(first, i + 1);
      first = lastBreak = i + 1;
      soFar = sinceBreak = 0;
      continue;
    }
    // Spaces never cause a break, they may hang over the edge. `i > first` keeps at least one
    // cluster in each line, however narrow the area.
    if (style.wrap && !cluster.space && soFar + cluster.width > width + Rounding && i > first) {
      if (lastBreak > first) {
        finish(first, lastBreak);
        first = lastBreak;
        // What came after the break moves to the new line. In "aa bb" with 10 for each cluster and
        // a width of 45, the second b would reach 50: the line ends behind the space and the new
        // one already holds 10.
        soFar = sinceBreak;
      } else {
        // A word longer than the line is cut.
        measure.wordsWhole = false;
        finish(first, i);
        first = lastBreak = i;
        soFar = sinceBreak = 0;
      }
    }
    // Still too wide, with wrapping off or a single cluster wider than the line: it stays, and the
    // caller learns that it did not fit.
    if (!cluster.space && soFar + cluster.width > width + Rounding) measure.wordsWhole = false;
    soFar += cluster.width;
    sinceBreak += cluster.width;
    if (cluster.breakAfter) {
      lastBreak = i + 1;
      sinceBreak = 0;
    }
  }
  if (!clusters.empty()) finish(first, clusters.size());
  return measure;
}

TextLayout::Measure TextLayout::BreakEvenly(float width, std::vector<Line>& into) const {
  Measure measure = Break(width, into);
  if (style.across != TextStyle::Across::Center || into.size() < 2 || !measure.wordsWhole) return measure;
  // A last line longer than half the widest one is left alone.
  if (into.back().width > measure.size.x / 2) return measure;
  const size_t count = into.size();
  float low = measure.size.x / 2, high = measure.size.x;
  // Looks for the narrowest width that keeps the number of lines and cuts no word. Seven halvings
  // bring a range of 256 units down to 2.
  for (int i = 0; i < 7; ++i) {
    const float middle = (low + high) / 2;
    const bool wordsWhole = Break(middle, into).wordsWhole;
    (wordsWhole && into.size() == count ? high : low) = middle;
  }
  // The last try may have been a width that failed, so the lines are made once more with one that
  // holds.
  return Break(high, into);
}

// Measures at the full size, without shrinking to an area, and leaves the arranged lines
// untouched.
Vec2 TextLayout::PreferredSize(float width) {
  Shape();
  std::vector<Line> unused;
  return BreakEvenly(width, unused).size;
}

void TextLayout::Arrange() {
  if (arranged) return;
  Shape();
  arranged = true;
  shrink = 1;
  if (style.smallestSize > 0 && style.smallestSize < style.size) {
    // Instead of shaping smaller letters, the area is made larger by the same factor: at scale
    // 0.5, a width of 100 is broken as 200.
    auto fits = [&](float scale) {
      const Measure measure = Break(area.width / scale, lines);
      return measure.wordsWhole && measure.size.x * scale <= area.width + Rounding &&
             measure.size.y * scale <= area.height + Rounding;
    };
    if (!fits(1)) {
      float low = style.smallestSize / style.size, high = 1;
      for (int i = 0; i < 7; ++i) {
        float middle = (low + high) / 2;
        (fits(middle) ? low : high) = middle;
      }
      // `low` is the largest scale found to fit, or stays at the smallest allowed if none did.
      // From 18 to 36 the search ends within 0.004 of the limit.
      shrink = low;
    }
  }
  const Measure measure = BreakEvenly(area.width / shrink, lines);

  // Starts all characters afresh, which also removes any bend set on them.
  characters.assign(rich.characters.size(), {});
  Vec2 size = measure.size * shrink;
  float top = area.y + area.height;
  if (style.upright == TextStyle::Upright::Middle) top -= (area.height - size.y) / 2;
  if (style.upright == TextStyle::Upright::Bottom) top = area.y + size.y;
  // Left and right start at the opposite edges, so that the first line sets both.
  float left = area.x + area.width, right = area.x, y = top;
  for (size_t i = 0; i < lines.size(); ++i) {
    const Line& line = lines[i];
    float height = (line.ascent + line.descent) * shrink, width = line.width * shrink;
    // The first line has its plain height; extra spacing goes above each later one.
    float spaced = i == 0 ? height : height * style.lineSpacing;
    y -= spaced;
    float x = area.x;
    if (style.across == TextStyle::Across::Center) x += (area.width - width) / 2;
    if (style.across == TextStyle::Across::Right) x += area.width - width;
    PlaceLine(line, {x, y + line.descent * shrink}, int(i));
    left = std::min(left, x);
    right = std::max(right, x + width);
  }
  bounds = lines.empty() ? Rect{area.Center().x, area.Center().y, 0, 0} : Rect::Between({left, y}, {right, top});
}

void TextLayout::PlaceLine(const Line& line, Vec2 start, int number) {
  // Spaces at the end take no room, on whichever side they would come to lie.
  size_t end = line.end;
  while (end > line.first && clusters[end - 1].space) --end;
  std::vector<size_t> order;
  uint8_t highest = 0;
  for (size_t i = line.first; i < end; ++i) {
    order.push_back(i);
    highest = std::max(highest, clusters[i].level);
  }
  // From the highest level down to 1, each row of clusters at that level or above is turned round.
  // Levels 0 1 1 2 2 for a b c d e give a b c e d, then a d e c b.
  for (uint8_t level = highest; level > 0; --level)
    for (size_t i = 0; i < order.size(); ++i) {
      size_t from = i;
      while (i < order.size() && clusters[order[i]].level >= level) ++i;
      std::reverse(order.begin() + ptrdiff_t(from), order.begin() + ptrdiff_t(i));
    }
  for (size_t i = end; i < line.end; ++i) order.push_back(i);

  float x = start.x;
  for (size_t at = 0; at < order.size(); ++at) {
    Cluster& cluster = clusters[order[at]];
    cluster.position = {x, start.y};
    const TextLook& look = rich.stretches[cluster.stretch].look;
    float width = cluster.width * shrink, part = width / float(cluster.count);
    for (size_t i = 0; i < cluster.count; ++i) {
      TextCharacter& character = characters[cluster.start + i];
      character.character = rich.characters[cluster.start + i];
      character.visible = !cluster.space;
      // The characters of a cluster share its width evenly; read from right to left, the first
      // takes the rightmost part.
      size_t slot = cluster.level & 1 ? cluster.count - 1 - i : i;
      character.box = {x + part * float(slot), start.y - cluster.descent * shrink, part,
                       (cluster.ascent + cluster.descent) * shrink};
      character.baseline = start.y;
      character.line = number;
      character.link = look.link;
      character.picture = look.picture;
      if (look.picture) {
        float height = look.size * PictureHeight * shrink;
        // Centred 0.35 of the size above the baseline: at size 40 a picture 44 high reaches from 8
        // below it to 36 above. The letter spacing is left out of its box.
        character.box = {x, start.y + look.size * LetterMiddle * shrink - height / 2,
                         width - style.letterSpacing * shrink, height};
      }
    }
    // Spaces at the end of the line get a place but do not move x, so they all lie at the same
    // spot.
    if (at + 1 <= end - line.first) x += width;
  }
}

Rect TextLayout::Bounds() {
  Arrange();
  return bounds;
}

int TextLayout::Lines() {
  Arrange();
  return int(lines.size());
}

float TextLayout::Shrink() {
  Arrange();
  return shrink;
}

// The caller may change the characters in place, and Draw picks up their bends without a new
// layout. The span holds until the text is arranged again.
std::span<TextCharacter> TextLayout::Characters() {
  Arrange();
  return characters;
}

// Tests the boxes as laid out, without bends; spaces inside a link count as well. The result
// points into the parsed text and lasts until that is shaped anew.
const std::string* TextLayout::LinkAt(Vec2 point) {
  Arrange();
  for (const TextCharacter& character : characters)
    if (character.link >= 0 && character.box.Contains(point)) return &rich.links[size_t(character.link)];
  return nullptr;
}

}  // namespace engine
