/*
 * Checks where layout groups put their children and how sizes follow later changes. The first test
 * compares the places of two children for a table of groups; the second alters one list step by
 * step and asks for its height. No frame runs in between, so sizes have to be current as soon as
 * they are asked for.
 */
#include "engine/ui/layout.h"

#include "engine/ui/interface_test.h"
#include "engine/ui/linear_layout.h"
#include "engine/ui/text.h"

namespace engine {
namespace {

struct LayoutTest : InterfaceTest {
  /// Places within the parent from its upper left corner: "x y width height".
  static std::string Places(const SceneObject& group) {
    std::string all;
    for (const auto& child : group.Children()) {
      if (!child->ActiveSelf()) continue;
      Rect place = Place(*child), whole = Place(group);
      // World y grows upwards while the result counts down from the top, hence the difference of
      // the upper edges.
      all += fmt::format("{:.0f} {:.0f} {:.0f} {:.0f}, ", place.x - whole.x, whole.Max().y - place.Max().y, place.width,
                         place.height);
    }
    // Cuts the last separator. With no active child the length wraps around to a huge number, and
    // substr() returns the empty text.
    return all.substr(0, all.size() - 2);
  }
};

TEST_F(LayoutTest, GroupsPlaceTheirChildren) {
  // Also closes the parent that the loop opens around each group.
  const std::string two = R"(<object rect="center 0 0 100 50"/><object rect="center 7 7 60 30"/></object>)";
  struct Case {
    const char *group, *places;
  };
  // In the first case the second child starts at 10 + 100 + 5 = 115. Centred, the row is 180 wide
  // and starts at (500 - 180) / 2 = 160. In the last case 240 + 20 + 240 fills the 500 exactly, so
  // two columns fit.
  for (auto [group, places] : {
           Case{R"(<HorizontalLayout padding="10 20 30 40" spacing="5 0"/>)", "10 30 100 50, 115 30 60 30"},
           Case{R"(<HorizontalLayout spacing="20 0" alignment="0.5 0.5"/>)", "160 75 100 50, 280 85 60 30"},
           Case{
               R"(<HorizontalLayout controlWidth="true" expandWidth="true" controlHeight="true" expandHeight="true"/>)",
               "0 0 250 200, 250 0 250 200"},
           Case{R"(<VerticalLayout spacing="0 10" alignment="1 1"/>)", "400 110 100 50, 440 170 60 30"},
           Case{R"(<GridLayout cellSize="240 80" spacing="20 10" columns="1"/>)", "0 0 240 80, 0 90 240 80"},
           Case{R"(<GridLayout cellSize="240 80" spacing="20 10" padding="0 0 5 0"/>)", "0 5 240 80, 260 5 240 80"},
       })
    EXPECT_EQ(Places(Show(R"(<object rect="center 0 0 500 200">)" + std::string(group) + two)), places) << group;
}

TEST_F(LayoutTest, FollowsEveryChange) {
  SceneObject& list = Show(R"(<object rect="center 0 0 500 10">
      <VerticalLayout controlWidth="true" expandWidth="true" controlHeight="true" spacing="0 10"/>
      <ContentSizeFitter vertical="preferred"/>
      <object name="Text" rect="fill"><Text text="Hi" size="40"/></object>
      <object name="Fixed" rect="fill"><LayoutElement preferred="-1 100"/></object>
      <object name="Free" rect="center 0 0 20 20"><LayoutElement ignoreLayout="true"/></object>
    </object>)");
  auto height = [&] { return list.InterfaceRectangle()->Size().y; };
  float line = list.Find("Text")->InterfaceRectangle()->Size().y;
  EXPECT_GT(line, 40);
  // The text, a gap of 10 and the fixed 100. Free ignores the layout and adds nothing.
  EXPECT_FLOAT_EQ(height(), line + 110);

  list.Find("Text")->Get<Text>()->SetText("A text that needs two lines in it");
  EXPECT_NEAR(height(), 2 * line + 110, 1.01);
  list.Find("Text")->SetActive(false);
  EXPECT_FLOAT_EQ(height(), 100);
  list.Get<LinearLayout>()->SetPadding({0, 0, 7, 0});
  EXPECT_FLOAT_EQ(height(), 107);
  list.Find("Fixed")->Copy(&list);
  EXPECT_FLOAT_EQ(height(), 217);
  list.Find("Fixed")->DestroyNow();
  EXPECT_FLOAT_EQ(height(), 107);

  // Groups may be switched off but for the moment in which they are asked to work.
  list.Get<LinearLayout>()->SetEnabled(false);
  list.Find("Fixed")->InterfaceRectangle()->SetAnchoredPosition({0, 0});
  EXPECT_FLOAT_EQ(list.Find("Fixed")->InterfaceRectangle()->AnchoredPosition().y, 0);
  list.SetActive(false);
  list.Get<LinearLayout>()->SetEnabled(true);
  engine->layouts.RebuildNow(list);
  // Padding 7 plus half the height of 100, downwards from the top. The rebuild replaces the place
  // set by hand even though the list is inactive.
  EXPECT_FLOAT_EQ(list.Find("Fixed")->InterfaceRectangle()->AnchoredPosition().y, -57);
}

}  // namespace
}  // namespace engine
