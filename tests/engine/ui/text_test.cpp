/*
 * Checks what a label shows: translated terms with their parameters, plain text, links and
 * pictures. The fixture writes small English and German tables, loads them and then picks English,
 * in that order, since the languages come from the tables. A label with a term then follows
 * changes of parameter and language without being set again.
 */
#include "engine/ui/text.h"

#include <gmock/gmock.h>

#include "engine/ui/interface_test.h"

namespace engine {
namespace {

struct LabelTest : InterfaceTest {
  LabelTest() {
    File("terms/languages.xml", R"(<languages><languages><Language code="en" name="English"/>
        <Language code="de" name="German"/></languages></languages>)");
    // A group's name and a slash go before the names of its terms. In this raw string \n is two
    // characters, which become a line break, while real breaks and runs of spaces shrink.
    File("terms/en/a.xml", R"(<terms><group name="Play"><term name="Title">Level {LEVEL} of {0}</term>
        <term name="Rules">One\n
          two   &lt;b>three&lt;/b></term></group><term name="Only">English</term></terms>)");
    File("terms/de/a.xml", R"(<terms><term name="Play/Title">{LEVEL}. Level von {0}</term></terms>)");
    engine->localization.Load();
    engine->localization.SetLanguage("en");
  }
};

TEST_F(LabelTest, FollowsTermParametersAndLanguage) {
  Localization& texts = engine->localization;
  Text& label = *Show(R"(<object rect="center 0 0 10 10"><ContentSizeFitter horizontal="preferred"/>
      <TermParameters><values><entry key="LEVEL" value="12"/></values></TermParameters>
      <Text term="Play/Title" wrap="false"/></object>)")
                     .Get<Text>();
  // {0} has no value here, so it stays as written.
  EXPECT_EQ(label.Shown(), "Level 12 of {0}");
  float english = label.Object().InterfaceRectangle()->Size().x;
  label.Get<TermParameters>()->Set("LEVEL", 7);
  EXPECT_EQ(label.Shown(), "Level 7 of {0}");

  EXPECT_TRUE(texts.SetLanguage("German"));
  EXPECT_EQ(texts.Current().code, "de");
  EXPECT_EQ(label.Shown(), "7. Level von {0}");
  EXPECT_NE(label.Object().InterfaceRectangle()->Size().x, english);
  EXPECT_FALSE(texts.SetLanguage("Klingon"));

  // An unknown term leaves the last text in place.
  label.SetTerm("Unknown");
  EXPECT_EQ(label.Shown(), "7. Level von {0}");
  // Plain text replaces the term: parameters are not filled in, and a change of language leaves it
  // alone.
  label.SetText("plain {LEVEL}");
  texts.SetLanguage("en");
  EXPECT_EQ(label.Shown(), "plain {LEVEL}");
}

TEST_F(LabelTest, TablesKnowTheirTerms) {
  Localization& texts = engine->localization;
  EXPECT_EQ(texts.Translate("Play/Rules"), "One\ntwo <b>three</b>");
  EXPECT_EQ(texts.Translate("Play"), std::nullopt);
  EXPECT_EQ(texts.Terms("Play"), (std::vector<std::string>{"Play/Title", "Play/Rules"}));
  texts.SetLanguage("de");
  // German lacks this term, so the English text stands in, yet it still counts as untranslated.
  EXPECT_EQ(texts.Translate("Only"), "English");
  EXPECT_EQ(texts.Untranslated(), (std::vector<std::string>{"Play/Rules", "Only"}));

  Show(R"(<object rect="fill"><Text term="Play/Titel"/></object>)");
  EXPECT_THAT(TakeComplaints(),
              testing::HasSubstr("shown1.xml:1: <Text term> expected a term of the tables in terms/"));
}

TEST_F(LabelTest, FindsTheLinkUnderATouch) {
  Text& label = *Show(R"(<object rect="center 0 0 600 60"><Text text="&lt;link=terms>Terms&lt;/link> and more"
      across="left"/></object>)")
                     .Get<Text>();
  Rect place = Place(label.Object());
  // The text begins at the left edge: 20 is within the link, 250 is past it.
  const std::string* link = label.LinkAt({place.x + 20, place.Center().y});
  ASSERT_TRUE(link);
  EXPECT_EQ(*link, "terms");
  EXPECT_FALSE(label.LinkAt({place.x + 250, place.Center().y}));
}

TEST_F(LabelTest, ShowsPicturesOfItsSheet) {
  File("goals.xml", R"(<TextPictureSheet sprites="ui/coin ui/heart"/>)");
  Text& label = *Show(R"(<object rect="center 0 0 600 60"><Text text="Earn 5 &lt;sprite=1>" pictures="goals"/>
      </object>)")
                     .Get<Text>();
  const TextCharacter& last = label.Laid().Characters().back();
  // Pictures of a sheet are counted from 0, so 1 is the heart.
  EXPECT_EQ(last.picture, engine->sprites.Find("ui/heart"));
}

}  // namespace
}  // namespace engine
