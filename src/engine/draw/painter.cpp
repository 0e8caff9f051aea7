/*
 * Turns sprites, textures and rectangles into triangles with a render state, and gathers them in a
 * list that goes to the plotter when a target or the frame ends. A drawing sets toPixels, is
 * dropped if it lies outside the clip, and has Prepare fill in texture, state and colour, which
 * AddPolygon then relies on. Clips, mask level and view belong to the current surface; BeginTarget
 * sets that aside with its unfinished list, and EndTarget brings both back. A mask takes
 * BeginMask, its shapes, UseMask, its contents and EndMask, in this order.
 */
#include "engine/draw/painter.h"

#include <cmath>

#include "engine/draw/sprites.h"
#include "engine/draw/window.h"

namespace engine {

namespace {

/// Colours go to the graphics card times their alpha. Light that is added covers nothing, so its alpha is 0.
uint32_t Pack(const Color& color, bool additive) {
  // The 0.5 rounds to the nearest step. Red at half alpha packs as 0x80000080, and as 0x00000080
  // when it is added.
  auto byte = [](float value) { return uint32_t(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f); };
  float a = std::clamp(color.a, 0.0f, 1.0f);
  return byte(color.r * a) | byte(color.g * a) << 8 | byte(color.b * a) << 16 | (additive ? 0 : byte(a)) << 24;
}

uint16_t Fraction(float value) { return uint16_t(std::clamp(value, 0.0f, 1.0f) * 65535 + 0.5f); }

Rect Common(const Rect& a, const Rect& b) {
  Vec2 min{std::max(a.x, b.x), std::max(a.y, b.y)};
  Vec2 max{std::min(a.x + a.width, b.x + b.width), std::min(a.y + a.height, b.y + b.height)};
  // Rectangles that lie apart give a size of 0 and not a negative one.
  return Rect::Between(min, {std::max(min.x, max.x), std::max(min.y, max.y)});
}

/// Where a part of the sprite (in its own measures) is when the whole fills the area.
Rect Within(const Rect& area, Vec2 size, const Rect& part) {
  // A sprite 100 wide in an area 200 wide doubles its measures: a part at 10 that is 30 wide comes
  // to lie at 20, 60 wide.
  Vec2 k{area.width / size.x, area.height / size.y};
  return {area.x + part.x * k.x, area.y + part.y * k.y, part.width * k.x, part.height * k.y};
}

/// What a filling with a straight edge shows of the area.
Rect ShownPart(const Rect& area, const Filling& filling) {
  if (filling.amount >= 1) return area;
  Rect shown = area;
  bool sideways = filling.from == Filling::From::Left || filling.from == Filling::From::Right;
  (sideways ? shown.width : shown.height) *= filling.amount;
  // The shortened part moves to the far edge: a quarter of 200 shown from the right is 50 wide and
  // begins at 150.
  if (filling.from == Filling::From::Right) shown.x += area.width - shown.width;
  if (filling.from == Filling::From::Top) shown.y += area.height - shown.height;
  return shown;
}

}  // namespace

Painter::Painter() {
  // One opaque white pixel leaves the ink's colour as it is, so plain rectangles can go the way of
  // textures.
  Picture dot(1, 1);
  dot.pixels.assign(4, 255);
  white = std::make_unique<Texture>(dot);
}

Painter::~Painter() = default;

void Painter::BeginFrame(const Color& color) {
  const Window& window = Window::Get();
  int width = window.Width(), height = window.Height();
  if (window.Headless() && (!headlessFrame || headlessFrame->Width() != width || headlessFrame->Height() != height)) {
    headlessFrame.reset();
    headlessFrame = std::make_unique<Target>(width, height);
  }
  ++SpritePage::frame;
  piecesSoFar = 0;
  // The kept backdrop was copied together with the background beneath it, so it is of no use under
  // another colour.
  if (color != background) plotter.ForgetBackdrop();
  background = color;
  Begin({headlessFrame ? headlessFrame->Framebuffer() : 0, width, height}, &background);
  // Has to follow Begin, which sets the detail to 1.
  surface.detail = window.Detail();
}

void Painter::EndFrame() {
  Flush();
  // Flush has just added the last pieces, so the count is complete only now.
  pieces = piecesSoFar;
  if (Sprites::Exists()) Sprites::Get().EndFrame();
}

Picture Painter::FramePicture() const {
  const Window& window = Window::Get();
  Picture picture = ReadPixels(headlessFrame ? headlessFrame->Framebuffer() : 0, window.Width(), window.Height());
  // Every fourth byte is an alpha; the picture becomes opaque whatever blending has left there.
  for (size_t i = 3; i < picture.pixels.size(); i += 4) picture.pixels[i] = 255;
  return picture;
}

void Painter::BeginTarget(Target& target, const Color* background) {
  target.Texture().NoteChange();
  // The outer list is not drawn first but waits until this target is done. Its pieces hold texture
  // numbers and not copies, so those that show this target show what it holds by then.
  outer.push_back({std::move(surface), std::exchange(list, {})});
  Begin({target.Framebuffer(), target.Width(), target.Height()}, background);
}

void Painter::EndTarget() {
  // Must come before the surface changes back, while the plotter still draws into the target.
  Flush();
  surface = std::move(outer.back().surface);
  list = std::move(outer.back().list);
  outer.pop_back();
  // Unlike Begin, this clears nothing: what the outer ground already holds must stay.
  plotter.GoTo(surface.ground);
}

void Painter::Begin(const Plotter::Ground& ground, const Color* background) {
  surface.ground = ground;
  surface.view = {};
  surface.detail = 1;
  surface.replacement = nullptr;
  // The whole ground is the first clip, so that there is a last one to read even before any
  // BeginClip.
  surface.clips.assign(1, {0, 0, ground.width, ground.height});
  surface.maskLevel = 0;
  surface.marking = false;
  surface.side = MaskSide::Inside;
  plotter.GoTo(ground);
  plotter.Clear(background);
}

void Painter::Flush() {
  if (list.pieces.empty()) return;
  plotter.Draw(list, outer.empty());
  piecesSoFar += int(list.pieces.size());
  list.Clear();
}

void Painter::Prepare(const Texture& picture, const Ink& ink) {
  texture = picture.Id();
  // The state outlives each drawing. A second picture left over from a cross-fade would also keep
  // later things from sharing a piece.
  state.second = 0;
  state.parts = {};
  const Material* material = surface.replacement ? surface.replacement : ink.material;
  // While a mask is being marked, effects are left out and the plain one draws its shapes.
  if (!material || surface.marking) {
    state.effect = &Effect::Plain();
    state.values = {};
  } else {
    state.effect = &material->Effect();
    state.values = material->Values();
  }
  state.clip = surface.clips.back();
  state.level = surface.maskLevel;
  if (surface.marking)
    state.stencil = Stencil::Mark;
  else if (surface.maskLevel == 0)
    state.stencil = Stencil::Ignore;
  else if (surface.side == MaskSide::Inside)
    state.stencil = Stencil::Equal;
  else {
    // The level below is the mask around this one.
    state.stencil = surface.side == MaskSide::Outside ? Stencil::Equal : Stencil::AtLeast;
    // Within two masks, Inside asks for exactly 2, Outside for exactly 1 and Any for at least 1.
    // Within one, Any comes down to 0 and needs no test.
    --state.level;
    if (surface.side == MaskSide::Any && state.level == 0) state.stencil = Stencil::Ignore;
  }
  color = Pack(ink.color, ink.additive);
}

bool Painter::Outside(const Rect& pixels) const {
  // A box that merely touches the edge of the clip counts as outside.
  const PixelRect& clip = surface.clips.back();
  Vec2 min = pixels.Min(), max = pixels.Max();
  // Written so that places which are not numbers are outside too.
  return !(max.x > float(clip.left) && min.x < float(clip.right) && max.y > float(clip.bottom) &&
           min.y < float(clip.top));
}

// The corners must go around a convex shape in order, for the triangles fan out from the first:
// four corners give 0 1 2 and 0 2 3. `visible` is where `part` of the texture lies, and `area` is
// what the effect's `place` runs over; both need a size, as they are divided by.
void Painter::AddPolygon(std::span<const Vec2> corners, const Rect& area, const Rect& visible, const Rect& part) {
  // A new piece begins at the present end of the indices, so it must be found before any are
  // added.
  DrawList::Piece& piece = CurrentPiece();
  auto first = uint32_t(list.vertices.size());
  for (Vec2 corner : corners) {
    Vec2 spot = (corner - visible.Min());
    spot = {part.x + spot.x / visible.width * part.width, part.y + spot.y / visible.height * part.height};
    list.vertices.push_back({toPixels.Point(corner),
                             spot,
                             {Fraction((corner.x - area.x) / area.width), Fraction((corner.y - area.y) / area.height)},
                             color,
                             picture});
  }
  for (uint32_t i = 2; i < corners.size(); ++i)
    list.indices.insert(list.indices.end(), {first, first + i - 1, first + i});
  // Counted from the start of the piece, so that polygons added to it earlier stay included.
  piece.count = list.indices.size() - piece.first;
}

// `rect` may be a cut of `visible`. The texture is measured against `visible`, so a cut crops the
// picture and does not squeeze it.
void Painter::AddRect(const Rect& rect, const Rect& area, const Rect& visible, const Rect& part) {
  if (rect.width <= 0 || rect.height <= 0) return;
  Vec2 min = rect.Min(), max = rect.Max();
  Vec2 corners[] = {min, {max.x, min.y}, max, {min.x, max.y}};
  AddPolygon(corners, area, visible, part);
}

std::pair<const Sprite::Placement*, const Texture*> Painter::Choose(const Sprite& sprite) const {
  const Sprite::Placement* placement = sprite.At(surface.detail);
  // The texture is null whenever the placement is, so callers need to test only the texture.
  return {placement, placement ? placement->page->Use() : nullptr};
}

void Painter::Draw(const Sprite& sprite, const Affine& place, const Ink& ink) {
  Draw(sprite, sprite.Bounds(), place, ink);
}

void Painter::Draw(const Sprite& sprite, const Rect& area, const Affine& place, const Ink& ink,
                   const Filling& filling) {
  if (ink.color.a <= 0 || filling.amount <= 0 || area.width <= 0 || area.height <= 0) return;
  toPixels = surface.view * place;

  if (Outside(toPixels.Around(area))) return;
  const auto [placement, source] = Choose(sprite);
  if (!source) return;
  Prepare(*source, ink);
  if (ink.material && ink.material->second && !surface.replacement && !surface.marking)
    return AddCrossFade(sprite, *placement, area, *ink.material->second);

  const Rect& visible = placement->visible;
  bool wheel = filling.from == Filling::From::Clockwise || filling.from == Filling::From::Counterclockwise;
  // A full wheel hides nothing and goes the straight way below.
  if (filling.amount < 1 && wheel)
    return AddWheel(area, Within(area, sprite.Size(), visible), placement->part, filling);

  const Rect shown = ShownPart(area, filling);
  if (filling.mode != Filling::Mode::Stretched) return AddSlices(sprite, *placement, area, shown, filling.mode);
  Rect drawn = Within(area, sprite.Size(), visible);
  AddRect(Common(drawn, shown), area, drawn, placement->part);
}

void Painter::AddSlices(const Sprite& sprite, const Sprite::Placement& placement, const Rect& area, const Rect& shown,
                        Filling::Mode mode) {
  const Rect &visible = placement.visible, &whole = placement.part;
  const Sprite::Border& border = sprite.border;
  Divide(columns, mode, sprite.Size().x, border.left, border.right, area.x, area.x + area.width);
  Divide(rows, mode, sprite.Size().y, border.bottom, border.top, area.y, area.y + area.height);
  // Cuts a stretch first to the visible part, in the sprite's measures, then to the shown part, in
  // those of the area; true when nothing remains.
  auto outside = [](float from, float size, float shownFrom, float shownSize) {
    return [=](Stretch& part) {
      return !part.CutSource(from, from + size) || !part.CutPlace(shownFrom, shownFrom + shownSize);
    };
  };
  std::erase_if(columns, outside(visible.x, visible.width, shown.x, shown.width));
  std::erase_if(rows, outside(visible.y, visible.height, shown.y, shown.height));
  for (const Stretch& row : rows)
    for (const Stretch& column : columns) {
      Rect drawn = Rect::Between({column.start, row.start}, {column.end, row.end});
      Rect source = Rect::Between({column.from, row.from}, {column.to, row.to});
      // From the sprite's measures to the page: with `visible` from 10 and 80 wide, a source from
      // 30 to 50 begins a quarter into the part and takes a quarter of its width.
      Rect part{whole.x + (source.x - visible.x) / visible.width * whole.width,
                whole.y + (source.y - visible.y) / visible.height * whole.height,
                source.width / visible.width * whole.width, source.height / visible.height * whole.height};
      // The source was cut along with `drawn`, so that serves as `visible` too. `area` stays
      // whole, so an effect runs over the entire sprite and not over each slice.
      AddRect(drawn, area, drawn, part);
    }
}

void Painter::AddCrossFade(const Sprite& sprite, const Sprite::Placement& first, const Rect& area,
                           const Sprite& second) {
  const auto [other, source] = Choose(second);
  if (!source) return;
  // The kept parts of the two pictures may differ, so the whole area is drawn, and each shows only where it is.
  auto ends = [](const Rect& part) {
    // Lower end first, as a part's height may be negative.
    return Color{part.x, std::min(part.y, part.y + part.height), part.x + part.width,
                 std::max(part.y, part.y + part.height)};
  };
  state.second = source->Id();
  const Rect &visible = other->visible, &part = other->part;
  Vec2 k{part.width / visible.width, part.height / visible.height};
  // The first entry is offset and factor from `place` to the second's page. With a size of 100,
  // visible from 10 and 80 wide, and a part from 0.2 and 0.4 wide, they are 0.15 and 0.5, so place
  // 0.5 reads at 0.4, the middle of the part.
  state.parts = {
      Color{part.x - visible.x * k.x, part.y - visible.y * k.y, second.Size().x * k.x, second.Size().y * k.y},
      ends(first.part), ends(part)};
  AddRect(area, area, Within(area, sprite.Size(), first.visible), first.part);
}

void Painter::AddWheel(const Rect& area, const Rect& visible, const Rect& part, const Filling& filling) {
  // Quarter by quarter; the last one is cut along the hand of the wheel.
  Vec2 center = area.Center(), half = area.Size() / 2;
  // Counterclockwise is the same wheel mirrored left to right.
  float side = filling.from == Filling::From::Clockwise ? 1.0f : -1.0f;
  for (int quarter = 0; quarter < 4; ++quarter) {
    // An amount of 0.6 gives shares of 1, 1 and 0.4, and the fourth quarter ends the loop.
    float share = std::min(filling.amount * 4 - float(quarter), 1.0f);
    if (share <= 0) return;
    float right = (quarter < 2 ? 1.0f : -1.0f) * side, up = quarter == 0 || quarter == 3 ? 1.0f : -1.0f;
    Vec2 far = center + Vec2{half.x * right, half.y * up};
    Rect piece = Common(Rect::Between({std::min(center.x, far.x), std::min(center.y, far.y)},
                                      {std::max(center.x, far.x), std::max(center.y, far.y)}),
                        visible);
    // An empty quarter does not end the wheel; later ones may still show something.
    if (piece.width <= 0 || piece.height <= 0) continue;
    if (share >= 1) {
      AddRect(piece, area, visible, part);
      continue;
    }
    float angle = (float(quarter) + share) * std::numbers::pi_v<float> / 2;
    // The angle is counted from the top, so the sine goes sideways and the cosine up.
    Vec2 hand{std::sin(angle) * side, std::cos(angle)};
    auto shown = [&](Vec2 p) {  // Above 0 on the side that the hand has passed.
      Vec2 from = p - center;
      return (hand.x * from.y - hand.y * from.x) * side;
    };
    Vec2 min = piece.Min(), max = piece.Max();
    // A straight cut through four corners leaves at most five.
    Vec2 corners[] = {min, {max.x, min.y}, max, {min.x, max.y}}, cut[5];
    size_t count = 0;
    for (size_t i = 0; i < 4; ++i) {
      Vec2 a = corners[i], b = corners[(i + 1) % 4];
      float atA = shown(a), atB = shown(b);
      if (atA >= 0) cut[count++] = a;
      // The edge crosses the hand where the value would be 0: from 3 to -1, that is three quarters
      // of the way.
      if ((atA >= 0) != (atB >= 0)) cut[count++] = a + (b - a) * (atA / (atA - atB));
    }
    if (count >= 3) AddPolygon({cut, count}, area, visible, part);
  }
}

void Painter::DrawRect(const Rect& area, const Affine& place, const Ink& ink) {
  DrawTexture(*white, {0, 0, 1, 1}, area, place, ink);
}

void Painter::DrawTexture(const Texture& texture, const Rect& part, const Rect& area, const Affine& place,
                          const Ink& ink) {
  if (ink.color.a <= 0) return;
  toPixels = surface.view * place;
  if (Outside(toPixels.Around(area))) return;
  Prepare(texture, ink);
  AddRect(area, area, area, part);
}

void Painter::BeginClip(const Rect& area, const Affine& place) {
  // Clips are upright, so a turned area clips to the box around it.
  Rect pixels = (surface.view * place).Around(area);
  const PixelRect& around = surface.clips.back();
  // Limited before rounding, so that huge values still fit an int.
  auto whole = [](float value) { return int(std::lround(std::clamp(value, -1e6f, 1e6f))); };
  PixelRect clip{std::max(around.left, whole(pixels.x)), std::max(around.bottom, whole(pixels.y)),
                 std::min(around.right, whole(pixels.Max().x)), std::min(around.top, whole(pixels.Max().y))};
  // A clip that misses the one around it becomes empty and not inside out.
  clip.right = std::max(clip.left, clip.right);
  clip.top = std::max(clip.bottom, clip.top);
  surface.clips.push_back(clip);
}

// Needs its own BeginClip: the first entry is the ground itself and has to stay.
void Painter::EndClip() { surface.clips.pop_back(); }

// Shapes are marked at the level of the mask around them, since only UseMask raises it.
void Painter::BeginMask() { surface.marking = true; }

void Painter::UseMask() {
  surface.marking = false;
  ++surface.maskLevel;
  surface.side = MaskSide::Inside;
}

void Painter::EndMask() {
  toPixels = {};
  // With any other side, Prepare would lower the level that is to be erased.
  surface.side = MaskSide::Inside;
  Prepare(*white, {});
  // Set after Prepare, which would choose a test of its own. The erasing keeps to the present
  // clip, so a clip begun within the mask has to end first.
  state.stencil = Stencil::Erase;
  Rect all{0, 0, float(surface.ground.width), float(surface.ground.height)};
  AddRect(all, all, all, {0, 0, 1, 1});
  // Lowered last, because Prepare needs the level of the mask that ends.
  --surface.maskLevel;
}

}  // namespace engine
