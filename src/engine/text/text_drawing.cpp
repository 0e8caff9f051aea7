/*
 * Draws a laid out text as textured glyphs from the atlas, in up to three layers: shadow, outline,
 * letters, each over the one before. Draw first has the layout brought up to date, then compares
 * the place in pixels with that of the last call to choose between sharp glyphs on the pixel grid
 * and stretched ones that can move smoothly. The scale and place kept between calls make that
 * choice possible.
 */
#include <algorithm>
#include <cmath>

#include "engine/draw/painter.h"
#include "engine/text/glyph_atlas.h"
#include "engine/text/text_layout.h"

namespace engine {

namespace {

constexpr int Steps = GlyphAtlas::Steps;
/// Glyphs above this size in pixels are stretched.
constexpr float LargestGlyph = 400;
/// While a text grows or shrinks its glyphs are stretched up to this, and drawn anew beyond it.
constexpr float LongestStretch = 1.4f;

}  // namespace

void TextLayout::Draw(Painter& painter, const Affine& place, const Color& tint, const Material* material) {
  Arrange();
  const Affine view = painter.View();
  Affine toPixels = view * place;
  float scale = std::sqrt(std::abs(toPixels.Determinant()));
  // Written as !(scale > 0) so that a scale that is not a number ends here too.
  if (characters.empty() || tint.a <= 0 || !(scale > 0)) return;

  // A moving text glides between pixels; once it stands still it is drawn sharp, on whole pixels.
  bool first = drawnScale == 0;
  still = first || toPixels == lastPlace;
  lastPlace = toPixels;
  float stretch = first ? 1 : scale / drawnScale;
  // Drawn at scale 1, a text moving at 1.3 keeps its glyphs and stretches them; at 1.5 it passes
  // 1.4 and takes new ones.
  if (still || stretch > LongestStretch || stretch < 1 / LongestStretch) drawnScale = scale;

  // `toPixels` already holds the view, which would otherwise count twice; it is put back at the
  // end.
  painter.SetView({});
  if (style.shadow != Vec2{} && style.shadowColor.a > 0)
    DrawLayer(painter, toPixels, style.shadow * shrink, style.outline, &style.shadowColor, tint, material);
  if (style.outline > 0) DrawLayer(painter, toPixels, {}, style.outline, &style.outlineColor, tint, material);
  DrawLayer(painter, toPixels, {}, 0, nullptr, tint, material);
  painter.SetView(view);
}

void TextLayout::DrawLayer(Painter& painter, const Affine& toPixels, Vec2 move, float outline, const Color* color,
                           const Color& tint, const Material* material) {
  bool upright = toPixels.x.y == 0 && toPixels.y.x == 0 && toPixels.x.x > 0 && toPixels.y.y > 0;
  for (const Cluster& cluster : clusters) {
    if (cluster.space) continue;
    const TextLook& look = rich.stretches[cluster.stretch].look;
    const TextCharacter& character = characters[cluster.start];
    bool bent = !(character.bend == Affine{});
    Affine map = bent ? toPixels * character.bend : toPixels;
    if (look.picture) {
      // Pictures come with the letters only, without shadow or outline, and take just the alpha of
      // their look, not its colour.
      if (!color) painter.Draw(*look.picture, character.box, map, {tint.WithAlpha(tint.a * look.color.a), material});
      continue;
    }
    Ink ink{(color ? color->WithAlpha(color->a * look.color.a) : look.color) * tint, material};
    float size = std::clamp(look.size * shrink * drawnScale, 1.0f, LargestGlyph);
    auto sizeSteps = uint16_t(std::lround(size * Steps));
    // Taken from the rounded and clamped size, so that stretching makes up the difference: 300
    // units at scale 2 are held to 400 pixels, 1.33 a unit, and the map enlarges them by 1.5.
    float pixelsPerUnit = float(sizeSteps) / Steps / (look.size * shrink);
    auto outlineSteps = uint16_t(std::lround(outline * shrink * pixelsPerUnit * Steps));
    for (size_t i = cluster.firstGlyph; i < cluster.firstGlyph + cluster.glyphs; ++i) {
      Vec2 pen = cluster.position + glyphs[i].offset * shrink + move;
      GlyphAtlas::Key key{glyphs[i].font, glyphs[i].id, sizeSteps, outlineSteps, 0};
      GlyphAtlas& atlas = Fonts::Get().Atlas();
      if (still && upright && !bent && size < LargestGlyph) {
        Vec2 pixel = toPixels.Point(pen);
        // Across, a glyph lands on the nearest of `Steps` parts of a pixel, and the part goes into
        // the key; upright it is rounded to a whole pixel.
        float x = std::floor(pixel.x * Steps + 0.5f) / Steps, whole = std::floor(x);
        key.shift = uint8_t((x - whole) * Steps);
        const GlyphAtlas::Glyph& glyph = atlas.Find(key);
        if (!glyph.texture) continue;
        Rect area{whole + glyph.left, std::round(pixel.y) + glyph.top - glyph.height, glyph.width, glyph.height};
        painter.DrawTexture(*glyph.texture, glyph.part, area, {}, ink);
      } else {
        const GlyphAtlas::Glyph& glyph = atlas.Find(key);
        if (!glyph.texture) continue;
        Rect area{glyph.left, glyph.top - glyph.height, glyph.width, glyph.height};
        // Brings the glyph from its own pixels back to layout units at the pen, before the map
        // takes it to the screen.
        Affine at{{1 / pixelsPerUnit, 0}, {0, 1 / pixelsPerUnit}, pen};
        painter.DrawTexture(*glyph.texture, glyph.part, area, map * at, ink);
      }
    }
  }
}

}  // namespace engine
