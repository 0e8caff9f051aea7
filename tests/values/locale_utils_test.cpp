/*
 * Checks how a label gets a translated term, where the term's parameters come from, and when a
 * greeting names the player.
 */
#include "values/locale_utils.h"

#include "engine/ui/interface_test.h"
#include "values/game_answers.h"

namespace Corvane {

using LocaleUtilsTest = engine::InterfaceTest;

TEST_F(LocaleUtilsTest, ALabelTakesATermAndTheParametersOfAnotherObject) {
  File("terms/en/a.xml", R"(<terms><term name="Level">Level {LEVEL}</term></terms>)");
  engine->localization.Load();
  engine::Text& label = *Show(R"(<object rect="fill"><Text text="as it was"/></object>)").Get<engine::Text>();
  engine::SceneObject& window = engine::SceneObject::Make("window");
  window.Add<engine::TermParameters>().Set("LEVEL", 7);

  // Without a term or a label the result is "-", and the label keeps its text.
  EXPECT_EQ(LocaleUtils::SetLocale(&label, "", &window), "-");
  EXPECT_EQ(LocaleUtils::SetLocale(nullptr, "Level"), "-");
  EXPECT_EQ(label.Shown(), "as it was");
  EXPECT_EQ(LocaleUtils::SetLocale(&label, "Level", &window), "Level 7");
}

TEST_F(LocaleUtilsTest, WhoeverGreetsUsesTheNameOnceItIsKnown) {
  File("terms/en/a.xml", R"(<terms><term name="Hello">Hello!</term><term name="HelloWithName">Hello, {NAME}!</term>
      <term name="Bye">Bye!</term></terms>)");
  engine->localization.Load();
  engine::Text& label = *Show(R"(<object rect="fill"><Text/></object>)").Get<engine::Text>();
  EXPECT_EQ(LocaleUtils::SetLocale(&label, "Hello"), "Hello!");
  // With a name known, the variant "HelloWithName" replaces "Hello"; "Bye" has no such variant and
  // stays as it is.
  GameAnswers::Get().playerName = [] { return "Mia"; };
  EXPECT_EQ(LocaleUtils::SetLocale(&label, "Hello"), "Hello, Mia!");
  EXPECT_EQ(LocaleUtils::SetLocale(&label, "Bye"), "Bye!");
  // These answers are shared beyond this test, so the name would otherwise reach later ones.
  GameAnswers::Get() = GameAnswers();
}

}  // namespace Corvane
