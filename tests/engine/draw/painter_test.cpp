/*
 * Draws into a headless window and compares the pixels of the finished frame with what should be
 * there. Each test makes its own Drawing, draws between BeginFrame and EndFrame and then fetches
 * the picture. Together they cover text and sliced pictures at several sizes, clips and masks, the
 * ways to fill a sprite, materials, and the joining of many drawings into few pieces. Two of them
 * draw frame after frame, to show that nothing kept from an earlier frame is seen when it should
 * have changed.
 */
#include "engine/draw/painter.h"

#include <random>

#include "engine/draw/drawing.h"
#include "engine/text/text_layout.h"

namespace engine {
namespace {

const Sprite& Named(const char* name) { return *Sprites::Get().Find(name); }

// The rows of a picture run from the top, while the tests count from below as the painter does: in
// a height of 100, y = 5 is row 94. The result is 0xRRGGBB, without the alpha.
uint32_t Pixel(const Picture& picture, int x, int yFromBelow) {
  const uint8_t* at = picture.At(x, picture.height - 1 - yFromBelow);
  return uint32_t(at[0]) << 16 | uint32_t(at[1]) << 8 | at[2];
}

/// A window of the game, and its texts sharp at each size.
TEST(Painter, DrawsAWindowAtEverySize) {
  Drawing drawing;
  Painter& painter = drawing.painter;
  // Kept across the sizes, so that the same layouts are set and drawn again at another scale.
  TextLayout title, words, play;
  TextPictures pictures{{&Named("items/drink")}};
  for (auto [width, height] : {std::pair{1024, 600}, {1920, 1080}, {3840, 2160}}) {
    drawing.window.Resize(width, height);
    painter.BeginFrame({0.98f, 0.9f, 0.75f, 1});
    // The smaller of the two scales is used, so the layout fits whole: at 1024 by 600 it is 1024 /
    // 1920 = 0.533 and not 0.556.
    painter.SetView(drawing.Layout());
    Filling sliced{Filling::Mode::Sliced};
    painter.Draw(Named("ui/panel"), {-400, -450, 800, 850}, {}, {}, sliced);
    painter.Draw(Named("ui/ribbon"), {-420, 300, 840, 150}, {}, {}, sliced);
    painter.Draw(Named("ui/button-green"), {-220, -400, 440, 120}, {}, {}, sliced);
    Material shine("shine");
    shine.Set("_ShineLocation", 0.5f);
    painter.Draw(Named("ui/button-blue"), {-220, -260, 440, 120}, {}, {{}, &shine}, sliced);
    TextStyle style;
    style.size = 64;
    style.weight = FontWeight::Bold;
    style.color = {1, 1, 1, 1};
    style.outline = 4;
    style.shadow = {0, -4};
    title.Set("Level 12", style, {-300, 330, 600, 100});
    title.Draw(painter, {});
    play.Set("Play", style, {-200, -380, 400, 90});
    play.Draw(painter, {});
    style = {};
    style.pictures = &pictures;
    // Mixes tags, a picture within the line, and scripts that run to the left with others that run
    // to the right.
    words.Set(
        "Serve <b>six drinks</b> <sprite=0> before the <color=#e8554a>last guest</color> leaves. Привет, гости! "
        "שלום 12 עולם, مرحبا بكم",
        style, {-330, -100, 660, 400});
    words.Draw(painter, {});
    painter.EndFrame();
    Picture picture = drawing.Keep(fmt::format("window-{}", width));
    // Takes a place in the layout to its pixel: at 1024 by 600, (-190, -340) becomes (410, 118).
    // The channels are compared one by one, because the edges of scaled pictures and the blending
    // may be off by a little.
    auto near = [&](Vec2 layout, uint32_t color) {
      Vec2 at = drawing.Layout().Point(layout);
      uint32_t is = Pixel(picture, int(at.x), int(at.y));
      for (int shift : {0, 8, 16})
        EXPECT_NEAR(is >> shift & 0xff, color >> shift & 0xff, 12) << width << " " << layout.x;
    };
    near({-190, -340}, 0x6dc04a);
    near({300, 360}, 0xe8554a);
    near({-300, 0}, 0xfff0d8);
    // Pictures and letters have to share pieces; one for each letter would be far more.
    EXPECT_LT(painter.Pieces(), 15);
  }
}

TEST(Painter, ClipsMasksAndBlends) {
  Drawing drawing;
  drawing.window.Resize(100, 100);
  Painter& painter = drawing.painter;
  const Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};
  auto rect = [&](Rect area, Ink ink) { painter.DrawRect(area, {}, ink); };
  painter.BeginFrame({0, 0, 0, 1});

  // Clips within clips leave only what they have in common: 0 to 20 and 10 to 60 give 10 to 20, so
  // of the three spots at the bottom left just the one at 15 is red.
  painter.BeginClip({0, 0, 20, 20}, {});
  painter.BeginClip({10, 0, 50, 50}, {});
  rect({0, 0, 100, 100}, {red});
  painter.EndClip();
  painter.EndClip();

  // A mask within a mask; the second one's other side is still inside the first.
  painter.BeginMask();
  rect({0, 40, 40, 40}, {red});
  rect({20, 40, 30, 40}, {red});
  painter.UseMask();
  painter.BeginMask();
  rect({30, 30, 70, 70}, {red});
  painter.UseMask();
  rect({0, 0, 100, 100}, {green});
  // Outside turns round the inner mask alone. Blue therefore lands at 0 to 30, within the first
  // mask but not the second, while (55, 50) and (35, 35) stay black because the first mask does
  // not reach them.
  painter.SetMaskSide(MaskSide::Outside);
  rect({0, 0, 100, 100}, {blue});
  painter.EndMask();
  painter.EndMask();

  rect({60, 0, 20, 20}, {{1, 1, 1, 0.5f}});
  rect({80, 0, 20, 20}, {red});
  // The last value of the ink adds the colour to what is there: green on red gives yellow.
  rect({80, 0, 20, 20}, {green, nullptr, true});

  painter.EndFrame();
  Picture picture = painter.FramePicture();
  struct {
    int x, y;
    uint32_t color;
  } spots[] = {{5, 5, 0},          {15, 5, 0xff0000}, {25, 5, 0},  {10, 50, 0x0000ff}, {35, 50, 0x00ff00},
               {45, 50, 0x00ff00}, {55, 50, 0},       {35, 35, 0}, {70, 10, 0x808080}, {90, 10, 0xffff00}};
  for (auto [x, y, color] : spots) EXPECT_EQ(Pixel(picture, x, y), color) << x << ", " << y;
}

TEST(Painter, DrawsManyPicturesAsOnePiece) {
  Drawing drawing;
  drawing.window.Resize(200, 10);
  Painter& painter = drawing.painter;
  std::vector<std::shared_ptr<Sprite>> dots;
  // Each dot is a sprite with pixels of its own, in a red that tells it from the others.
  for (int i = 0; i < 20; ++i) {
    Picture dot(1, 1);
    dot.pixels = {uint8_t(10 * i), 0, 0, 255};
    dots.push_back(Sprite::Of(dot));
  }
  painter.BeginFrame({});
  for (int i = 0; i < 20; ++i) painter.Draw(*dots[size_t(i)], {10 * float(i), 0, 10, 10}, {}, {});
  painter.EndFrame();
  // Twenty sprites in three pieces: a piece has to take several pictures, and each quad must still
  // find its own, which the colours below confirm.
  EXPECT_EQ(painter.Pieces(), 3);
  const Picture picture = painter.FramePicture();
  for (int i = 0; i < 20; ++i) EXPECT_EQ(Pixel(picture, 10 * i + 5, 5), uint32_t(10 * i) << 16);
}

/// What stands still may be kept from frame to frame, but every change shows at once.
TEST(Painter, ShowsEveryChangeOfWhatStoodStill) {
  Drawing drawing;
  Painter& painter = drawing.painter;
  drawing.window.Resize(40, 10);
  auto screen = std::make_shared<Target>(1, 1);
  const auto television = Sprite::Of(screen);
  const Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1}, black{0, 0, 0, 1};
  Color sky = black, wall = red, film = green, guest = blue;
  bool on = true;
  const auto draw = [&] {
    // The screen is painted only when the film has changed. In the other frames the television
    // must go on showing what its target holds.
    if (std::exchange(on, false)) {
      painter.BeginTarget(*screen, &film);
      painter.EndTarget();
    }
    painter.BeginFrame(sky);
    painter.BeginMask();
    painter.DrawRect({30, 0, 5, 10}, {}, {red});
    painter.UseMask();
    // The wall and the television ignore the mask although it is still open; only the guest is cut
    // by it.
    painter.SetMaskSide(MaskSide::Any);
    painter.DrawRect({10, 0, 10, 10}, {}, {wall});
    painter.Draw(*television, {20, 0, 10, 10}, {}, {});
    painter.SetMaskSide(MaskSide::Inside);
    painter.DrawRect({30, 0, 10, 10}, {}, {guest});
    painter.EndMask();
    painter.EndFrame();
  };
  const auto expect = [&](const char* when) {
    const Picture picture = painter.FramePicture();
    const Color colors[] = {sky, wall, film, guest, sky};
    for (int i = 0; i < 5; ++i) {
      const Color& c = colors[i];
      // One spot in each of the first four fields, then one at 37: the guest is drawn from 30 to
      // 40, but the mask ends at 35, so the sky must show there.
      EXPECT_EQ(Pixel(picture, i < 4 ? 10 * i + 2 : 37, 5),
                uint32_t(c.r * 255) << 16 | uint32_t(c.g * 255) << 8 | uint32_t(c.b * 255))
          << when << ", " << i;
    }
  };
  const std::pair<const char*, std::function<void()>> changes[] = {
      {"at first", [] {}},
      {"a guest comes", [&] { guest = green; }},
      {"the wall is painted", [&] { wall = blue; }},
      {"the film goes on", [&] { film = red, on = true; }},
      {"night falls", [&] { sky = {0, 0, 1, 1}; }},
  };
  for (const auto& [when, change] : changes) {
    change();
    // Enough frames for the painter to take things as standing still before the next change comes.
    // The picture is checked from the very first frame after a change.
    for (int frame = 0; frame < 25; ++frame) {
      draw();
      expect(when);
    }
  }
}

/// Whatever comes, goes, moves or changes its colour: what was drawn last is on top.
TEST(Painter, KeepsTheOrderOfWhatStandsAndWhatMoves) {
  Drawing drawing;
  drawing.window.Resize(60, 1);
  struct Thing {
    int left, width, restless;  ///< The more restless, the more often it does something.
    uint8_t color;
  };
  // A fixed seed, so that a failure comes again at the same frame.
  std::minstd_rand chance(7);
  const auto upTo = [&](int most) { return int(chance() % unsigned(most + 1)); };
  // The product is often 0, which makes a thing that never changes, and at most 90, which makes
  // one that changes in nearly every frame. Both kinds thus lie above and below each other.
  const auto make = [&] { return Thing{upTo(50), 1 + upTo(20), upTo(3) * upTo(30), uint8_t(upTo(255))}; };
  std::vector<Thing> things(15);
  std::ranges::generate(things, make);
  for (int frame = 0; frame < 1500; ++frame) {
    for (Thing& thing : things) {
      if (upTo(100) >= thing.restless) continue;
      if (upTo(1))
        thing.left = upTo(50);
      else
        thing.color = uint8_t(upTo(255));
    }
    if (upTo(40) == 0) things.erase(things.begin() + upTo(int(things.size()) - 1));
    // Never leaves the list empty: the erasing above picks from size() - 1, and with no things the
    // remainder would be taken by zero. An insertion may also land at the very end, on top of all.
    if (upTo(40) == 0 || things.empty()) things.insert(things.begin() + upTo(int(things.size())), make());

    int expected[60] = {};
    drawing.painter.BeginFrame({0, 0, 0, 1});
    for (const Thing& thing : things) {
      drawing.painter.DrawRect({float(thing.left), 0, float(thing.width), 1}, {},
                               {{float(thing.color) / 255, 0, 0, 1}});
      // The model simply overwrites, in the order of drawing. Things may reach to 50 + 21 = 71 and
      // are cut at the edge of the window.
      for (int x = thing.left; x < std::min(60, thing.left + thing.width); ++x) expected[x] = thing.color;
    }
    drawing.painter.EndFrame();
    const Picture picture = drawing.painter.FramePicture();
    // Stops at the first wrong pixel, since later frames would only repeat the failure.
    for (int x = 0; x < 60; ++x) ASSERT_EQ(Pixel(picture, x, 0) >> 16, uint32_t(expected[x])) << frame << ", " << x;
  }
}

TEST(Painter, FillsASpriteInItsWays) {
  Drawing drawing;
  drawing.window.Resize(400, 100);
  Painter& painter = drawing.painter;
  Picture square(20, 20);
  for (int y = 0; y < 20; ++y)
    for (int x = 0; x < 20; ++x) {
      // A red border five wide around a green middle, so that a pixel tells which part of the
      // sprite was stretched to it.
      bool edge = x < 5 || y < 5 || x >= 15 || y >= 15;
      square.At(x, y)[edge ? 0 : 1] = square.At(x, y)[3] = 255;
    }
  auto sprite = Sprite::Of(square);
  sprite->border = {5, 5, 5, 5};
  painter.BeginFrame({0, 0, 0, 1});
  using Mode = Filling::Mode;
  using From = Filling::From;
  // Sliced, the border stays 5 wide, so x = 8 is green. Simply stretched to four times its size it
  // would be 20 wide and x = 8 red.
  painter.Draw(*sprite, {0, 0, 80, 80}, {}, {}, {Mode::Sliced});
  // Five eighths of a turn from the top are 225 degrees. Seen from the middle at (140, 40), the
  // spot (135, 5) lies at about 188 degrees and is filled; (110, 30) lies at about 252 and is not.
  painter.Draw(*sprite, {100, 0, 80, 80}, {}, {}, {Mode::Stretched, From::Clockwise, 0.625f});
  painter.Draw(*sprite, {200, 0, 80, 80}, {}, {}, {Mode::Stretched, From::Top, 0.25f});
  // Takes effect from here on: the sliced picture above must keep the border it was drawn with.
  sprite->border = {};
  // Tiles keep their size of 20, so 50 across hold two and a half: 322 is the left edge of the
  // second, 348 the middle of the third, and 352 is past the end.
  painter.Draw(*sprite, {300, 0, 50, 20}, {}, {}, {Mode::Tiled});
  painter.EndFrame();
  Picture picture = painter.FramePicture();
  struct {
    int x, y;
    uint32_t color;
  } spots[] = {
      {3, 40, 0xff0000},   {8, 40, 0x00ff00},  // the border keeps its size
      {150, 70, 0xff0000}, {150, 50, 0x00ff00}, {110, 30, 0},        {135, 5, 0xff0000},  {110, 60, 0},  // five eighths
      {240, 70, 0xff0000}, {240, 55, 0},  // the upper quarter
      {310, 10, 0x00ff00}, {322, 10, 0xff0000}, {330, 10, 0x00ff00}, {348, 10, 0x00ff00}, {352, 10, 0},
  };
  for (auto [x, y, color] : spots) EXPECT_EQ(Pixel(picture, x, y), color) << x << ", " << y;
}

TEST(Painter, ChangesPicturesByTheirMaterial) {
  Drawing drawing;
  drawing.window.Resize(960, 540);
  Painter& painter = drawing.painter;
  const Sprite &day = Named("hotel/window"), &night = Named("hotel/lamp-lit");
  painter.BeginFrame({0, 0, 0, 1});
  auto draw = [&](Vec2 place, const Sprite& sprite, const Material& material) {
    painter.Draw(sprite, {place.x, place.y, 100, 100}, {}, {{}, &material});
  };
  Material fade("cross-fade"), grey("grey"), ice("tint"), gradient("gradient"), plain;
  fade.second = &night;
  for (float share : {0.0f, 0.5f, 1.0f}) {
    // The share of the second picture is the alpha of this value. The same material is changed
    // between drawings of one frame, so each drawing has to keep the values it was made with.
    fade.Set("_TexOffset", Color{0, 0, 0, share});
    draw({20 + 240 * share, 20}, day, fade);
  }
  // The plain pictures stand exactly 120 above the fades with share 0 and 1, which must look the
  // same as them, pixel by pixel. The half fade in between is only kept in the picture.
  draw({20, 140}, day, plain);
  draw({260, 140}, night, plain);
  draw({380, 140}, day, grey);
  ice.Set("_Tint", Color{0.6f, 0.85f, 1, 1});
  ice.Set("_ColorFactor", 0.2f);
  draw({500, 140}, Named("people/head-light"), ice);
  gradient.Set("_Color", Color{1, 0, 0, 1});
  gradient.Set("_Color2", Color{0, 0, 1, 1});
  draw({620, 140}, Named("ui/card"), gradient);
  painter.EndFrame();
  Picture picture = drawing.Keep("materials");
  for (int y = 20; y < 120; y += 7)
    for (int x = 20; x < 120; x += 7) {
      EXPECT_EQ(Pixel(picture, x, y), Pixel(picture, x, y + 120)) << "the first picture at " << x << ", " << y;
      EXPECT_EQ(Pixel(picture, x + 240, y), Pixel(picture, x + 240, y + 120)) << "the second at " << x << ", " << y;
      uint32_t light = Pixel(picture, x + 360, y + 120);
      // Grey is recognised by red and blue being equal.
      EXPECT_EQ(light & 0xff, light >> 16);
    }
  // The card reaches from 140 to 240 upwards, so y = 225 is near its top, where the first colour
  // outweighs the second.
  EXPECT_GT(Pixel(picture, 670, 225) >> 16, Pixel(picture, 670, 225) & 0xff) << "red above";
}

}  // namespace
}  // namespace engine
