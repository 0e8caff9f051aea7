/*
 * Checks elements that arrange or animate windows: fans of children, sibling order, glints, the
 * mascot and warped text. Each test writes a line of content to a file, loads it as a template,
 * copies it under one canvas and then looks at the scene, in most cases after a layout pass or
 * some frames. The game's types must be registered before content can name them, which the
 * fixture's constructor does.
 */
#include "configuration/confs_controller.h"
#include "engine/scene/template.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "game_types.h"
#include "save/game_state.h"
#include "support/engine_test.h"
#include "windows/elements/glint_animation.h"
#include "windows/elements/mascot_script.h"
#include "windows/elements/warp_text.h"

namespace Corvane {

using engine::SceneObject;
using engine::Vec2;

/// Makes a thing out of a line of content.
class ElementsTest : public engine::EngineTest {
 protected:
  ElementsTest() { RegisterGameTypes(engine->types); }

  SceneObject& Make(const std::string& content) {
    const std::string name = "thing-" + std::to_string(++made);
    // A number in the name gives each piece of content a file of its own.
    File(name + ".xml", "<object name='Thing' rect='center 0 0 400 100'>" + content + "</object>");
    return engine->assets.Load<engine::Template>(name)->Copy(&canvas);
  }

  SceneObject& canvas = SceneObject::Make("Canvas");
  int made = 0;
};

TEST_F(ElementsTest, AHalfEllipseFansItsChildrenOut) {
  // Gives the angle of each child as seen from the middle: 0 at the left, 90 at the top, 180 at
  // the right.
  const auto angles = [&](const std::string& layout, int children) {
    std::string content = "<" + layout + " semiMajorAxis='100' semiMinorAxis='100'/>";
    for (int i = 0; i < children; ++i) content += "<object rect='top-left 1000 0 10 10'/>";
    SceneObject& thing = Make(content);
    engine->layouts.RebuildNow(thing);
    std::vector<int> found;
    for (const auto& child : thing.Children()) {
      const Vec2 place{child->LocalPosition().x, child->LocalPosition().y};
      // The radius is 100, with 1 to spare; a child still at its starting place, far outside,
      // counts as 0.
      found.push_back(place.Length() > 101 ? 0 : int(std::lround(std::atan2(place.y, -place.x) * 57.29578f)));
    }
    return found;
  };
  EXPECT_EQ(angles("SemiEllipseLayout", 1), std::vector{90});
  // The angles are multiples of 180 / (children + 1), here 45; the manual layout instead sets two
  // children 30 degrees apart around the top.
  EXPECT_EQ(angles("SemiEllipseLayout", 3), (std::vector{45, 90, 135}));
  EXPECT_EQ(angles("ManualSemiEllipseLayout", 2), (std::vector{75, 105}));
  EXPECT_EQ(angles("ManualSemiEllipseLayout", 6), std::vector(6, 0)) << "they stay where they are";
}

TEST_F(ElementsTest, TheConfigurationOrdersSiblings) {
  File("Configs/Confs.xml",
       "<root><sibling_orders><sibling_order name='shop' order='2'/>"
       "<sibling_order name='mail' order='1'/></sibling_orders></root>");
  GameState game({{"confs", [](GameState& owner) { return std::make_shared<ConfsController>(owner); }}});
  game.Reload();
  TakeComplaints();  // The configuration is a small one.
  SceneObject& thing = Make(
      "<SiblingOrderer/><object name='Other'/>"
      "<object name='Shop'><ConfiguredSiblingOrder configName='shop'/></object>"
      "<object name='New'><ConfiguredSiblingOrder configName='new'/></object>"
      "<object name='Mail'><ConfiguredSiblingOrder configName='mail'/></object>");
  std::string order;
  for (const auto& child : thing.Children()) order += child->Name() + " ";
  // An object whose name has no configured order comes first, then orders 1 and 2, and the one
  // without the component last.
  EXPECT_EQ(order, "New Mail Shop Other ");
}

TEST_F(ElementsTest, GlintsOfAChainFollowEachOther) {
  const std::string image = "<Image/><GlintAnimation manualActivation='true' glintTime='0.5' ";
  SceneObject& first = Make(image + "starter='true' cooldown='1' cdMin='99' cdMax='99' sendingEvent='next'/>");
  SceneObject& second = Make(image + "listeningEvent='next' sendingEvent='last'/>");
  SceneObject& stranger = Make(image + "listeningEvent='other'/>");
  const auto shines = [](const SceneObject& thing) {
    return thing.Get<engine::Image>()->SharedMaterial()->Get("_ShineLocation").r > -1;
  };
  std::string seen;  // Which of them shine, whenever that changes.
  for (int frame = 0; frame < 50; ++frame) {
    Frames(1, 0.1);
    const std::string now = std::string(shines(first) ? "1" : "") + (shines(second) ? "2" : "");
    EXPECT_FALSE(shines(stranger));
    // Notes a state when it differs from the last one; a second glint starting before the first
    // has ended would give "112".
    if (!now.empty() && !seen.ends_with(now)) seen += now;
  }
  EXPECT_EQ(seen, "12");
}

TEST_F(ElementsTest, OnlyTheLastMascotIsSeen) {
  File("mascot.xml",
       "<animator><trigger name='Reappear'/><trigger name='Disappear'/><state name='Here'/><state name='Gone'/>"
       "<any><go to='Here' when='Reappear' again='true'/> <go to='Gone' when='Disappear'/></any></animator>");
  const auto mascot = [&]() -> MascotScript& {
    return *Make("<Animator machine='mascot'/><MascotScript animator='.'/>").Get<MascotScript>();
  };
  const auto seen = [&](const MascotScript& one) {
    // The animator needs frames to act on a trigger.
    Frames(2);
    return one.Get<engine::Animator>()->Current().Is("Here");
  };
  MascotScript &first = mascot(), &second = mascot();
  first.Show();
  EXPECT_TRUE(seen(first));
  EXPECT_FALSE(seen(second));
  // The second was not asked to show itself, yet it comes forward once the first hides.
  first.Hide();
  EXPECT_TRUE(seen(second));
  EXPECT_FALSE(seen(first));
  second.Hide();
  EXPECT_EQ(MascotScript::Mascot(), nullptr);
}

TEST_F(ElementsTest, AWarpedLabelFollowsItsTextAndItsCurve) {
  SceneObject& thing = Make("<Text text='Hooray' size='40'/><WarpText vertexCurve='0 0 0.5 1 1 0' curveScale='2'/>");
  auto& label = *thing.Get<engine::Text>();
  const std::pair<const char*, float> changes[] = {{"Hooray", 2}, {"Once more", 2}, {"Once more", 1}, {"", 1}};
  for (auto [text, scale] : changes) {
    label.SetText(text);
    thing.Get<WarpText>()->CurveScale = scale;
    Frames(1);
    for (const engine::TextCharacter& letter : label.Laid().Characters()) {
      const float side = letter.box.Center().x / label.Laid().Bounds().width;  // From -0.5 to 0.5.
      const float raised = letter.bend.Point({letter.box.Center().x, letter.baseline}).y - letter.baseline;
      // The expected rise is a parabola: with scale 2 a letter in the middle goes up by 20 and one
      // at either end by 0, give or take 3. Letters that are not drawn are left out.
      if (letter.visible) EXPECT_NEAR(raised, 10 * scale * (1 - 4 * side * side), 3) << text;
    }
  }
}

}  // namespace Corvane
