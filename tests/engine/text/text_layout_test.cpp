/*
 * Lays out text with the real fonts and checks lines, sizes, alignment, reading direction, tags
 * and pictures. Characters come in reading order with their line and box, and the two helpers turn
 * them into strings: Lines groups them by line, and Shown sorts them by their place from left to
 * right. Each call of Set replaces the layout before it, so changes to the shared style count from
 * the next Set on.
 */
#include "engine/text/text_layout.h"

#include "engine/draw/sprite.h"

namespace engine {
namespace {

struct TextLayoutTest : testing::Test {
  Fonts fonts{HOTEL_CONTENT "/fonts"};
  TextLayout layout;
  TextStyle style;
  TextLayoutTest() { style.size = 40; }

  /// The lines as they are read, without the spaces at their ends.
  std::vector<std::string> Lines(std::string_view text, Rect area) {
    layout.Set(text, style, area);
    // Sized by the layout's own count, so an empty line between two breaks appears as an empty
    // string.
    std::vector<std::string> lines(size_t(layout.Lines()));
    for (const TextCharacter& c : layout.Characters())
      if (c.character < 128 && c.character != '\n') lines[size_t(c.line)] += char(c.character);
    for (std::string& line : lines)
      while (line.ends_with(' ')) line.pop_back();
    return lines;
  }
  /// The characters from left to right.
  std::u32string Shown() {
    // A copy, because sorting must not disturb the layout's reading order.
    std::vector<TextCharacter> characters(layout.Characters().begin(), layout.Characters().end());
    std::ranges::sort(characters, {}, [](const TextCharacter& c) { return c.box.x; });
    std::u32string shown;
    for (const TextCharacter& c : characters)
      if (c.visible) shown += c.character;
    return shown;
  }
};

TEST_F(TextLayoutTest, WrapsMeasuresAndAligns) {
  using Words = std::vector<std::string>;
  EXPECT_EQ(Lines("Six guests on their way!", {0, 0, 300, 200}), (Words{"Six guests on", "their way!"}));
  // Filling the first line as far as possible would give "Two hands, one" and leave "trip!" by
  // itself.
  EXPECT_EQ(Lines("Two hands, one trip!", {0, 0, 330, 200}), (Words{"Two hands,", "one trip!"}))
      << "no word stands alone in the last line";
  EXPECT_EQ(Lines("one\n\ntwo", {0, 0, 300, 200}), (Words{"one", "", "two"}));
  EXPECT_EQ(Lines("Unpronounceable", {0, 0, 150, 200}).size(), 3u) << "a word too long for a line is cut";
  EXPECT_EQ(Lines("", {0, 0, 300, 200}).size(), 0u);

  layout.Set("Six guests on their way!", style, {0, 0, 300, 200});
  // Without a width the text stays on one line; within 300 it needs two, so the height doubles.
  Vec2 free = layout.PreferredSize(), narrow = layout.PreferredSize(300);
  EXPECT_LE(narrow.x, 300);
  EXPECT_FLOAT_EQ(narrow.y, 2 * free.y);
  EXPECT_FLOAT_EQ(layout.Bounds().Center().x, 150);
  EXPECT_FLOAT_EQ(layout.Bounds().Center().y, 100);
  EXPECT_EQ(Lines("Six guests on their way!", {0, 0, free.x, 50}).size(), 1u) << "it fits in the size it asked for";

  style.across = TextStyle::Across::Right;
  style.upright = TextStyle::Upright::Bottom;
  // The space at the end does not count for alignment, so the visible text touches the right edge
  // at 100 + 300 = 400. The bottom edge is the area's y, 10.
  layout.Set("Hi ", style, {100, 10, 300, 200});
  EXPECT_FLOAT_EQ(layout.Bounds().Max().x, 400);
  EXPECT_FLOAT_EQ(layout.Bounds().y, 10);
}

TEST_F(TextLayoutTest, ShrinksUntilItFitsWithoutCuttingWords) {
  // A smallest size below the style's 40 allows shrinking; here the factor ends between 0.5 and
  // 0.65, so the size is between 20 and 26.
  style.smallestSize = 10;
  EXPECT_EQ(Lines("Extraordinary guests", {0, 0, 160, 60}).size(), 2u);
  EXPECT_LT(layout.Shrink(), 0.65f);
  EXPECT_GT(layout.Shrink(), 0.5f);
  EXPECT_LE(layout.Bounds().height, 60.1f);
  layout.Set("Hi", style, {0, 0, 160, 60});
  // The factor belongs to the text just set and does not carry over from the one before.
  EXPECT_EQ(layout.Shrink(), 1);
}

TEST_F(TextLayoutTest, ReadsRightToLeft) {
  layout.Set("שלום 12", style, {0, 0, 500, 100});
  // From left to right the number comes first with its digits in their usual order, followed by
  // the Hebrew letters reversed. The space is missing because it is not visible.
  EXPECT_EQ(Shown(), U"12םולש");
  layout.Set("Hi שלום!", style, {0, 0, 500, 100});
  // This text begins with Latin letters, so it runs left to right as a whole: only the Hebrew word
  // is reversed, and the "!" stays at the right end.
  EXPECT_EQ(Shown(), U"Hiםולש!");
}

TEST_F(TextLayoutTest, KnowsItsTags) {
  layout.Set("a<b>b</b><color=#ff0000>c</color><size=200%>d</size><i>e</i> 1<2 <link=rules>here</link><sprite=7>",
             style, {0, 0, 2000, 100});
  auto characters = layout.Characters();
  std::u32string text;
  for (const TextCharacter& c : characters) text += c.character;
  // Known tags disappear. An unknown one, a lone "<" and a sprite without pictures in the style
  // stay as plain text.
  EXPECT_EQ(text, U"abcd<i>e</i> 1<2 here<sprite=7>");
  EXPECT_FLOAT_EQ(characters[3].box.height, 2 * characters[0].box.height);
  // The text was built one letter per character, so its positions are valid indices here; + 1
  // picks the first "e" of "here".
  Vec2 link = characters[text.find(U"here") + 1].box.Center();
  ASSERT_TRUE(layout.LinkAt(link));
  EXPECT_EQ(*layout.LinkAt(link), "rules");
  EXPECT_FALSE(layout.LinkAt(characters[0].box.Center()));
}

TEST_F(TextLayoutTest, ShowsPicturesInItsLines) {
  Sprite coin("coin", {80, 40});
  TextPictures pictures{{&coin}};
  style.pictures = &pictures;
  layout.Set("5 <sprite=0/>!", style, {0, 0, 500, 100});
  // Index 2 follows the "5" and the space. The picture counts as one character and keeps its
  // proportions of 80 to 40.
  const TextCharacter& picture = layout.Characters()[2];
  EXPECT_EQ(picture.picture, &coin);
  EXPECT_FLOAT_EQ(picture.box.width, 2 * picture.box.height);
  EXPECT_GE(layout.Characters()[3].box.x, picture.box.Max().x);
}

TEST_F(TextLayoutTest, SurvivesBrokenText) {
  // Each number is the count of characters left. Bytes that are no valid UTF-8 count one each,
  // tags with unusable values stay as text, such as the 12 characters of "<color=#12>x", and
  // closing tags with nothing open vanish.
  std::pair<const char*, size_t> texts[] = {{"\xff\xc3", 2}, {"<", 1},           {"<color=#12>x", 12},
                                            {"</b></b>", 0}, {"<size=-3>x", 10}, {"<size=1e30>x", 12},
                                            {"\xe2\x82", 2}};
  for (auto [text, characters] : texts) {
    layout.Set(text, style, {0, 0, 0, 0});
    EXPECT_EQ(layout.Characters().size(), characters) << text;
  }
}

}  // namespace
}  // namespace engine
