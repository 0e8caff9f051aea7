/*
 * Drives the controls as a player would: events go into the input queue, a frame handles them, and
 * the test reads the control's state and what it told its listeners. The fixture's Ear turns
 * callbacks into words of one shared string, so that a single comparison covers which events
 * fired, with what values, in what order and how often. Heard() empties that string, which splits
 * a test into steps.
 */
#include "engine/ui/canvas_group.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/input_field.h"
#include "engine/ui/interface_test.h"
#include "engine/ui/scroll_bar.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"

namespace engine {
namespace {

struct ControlsTest : InterfaceTest {
  using Kind = InputEvent::Kind;

  /// What the listeners heard.
  std::string heard;
  struct Ear : Component {
    static void Describe(Type<Ear>&) {}
    std::string* heard = nullptr;
    void Click() { *heard += "click "; }
    void Bool(bool value) { *heard += value ? "on " : "off "; }
    void Int(int value) { *heard += fmt::format("{} ", value); }
    void Words(std::string value) { *heard += value + " "; }
    void Place(Vec2 value) { *heard += fmt::format("{:.2f} ", value.y); }
  };
  Ear& ear = SceneObject::Make("Ear").Add<Ear>();
  ControlsTest() { ear.heard = &heard; }

  std::string Heard() { return std::exchange(heard, ""); }
  void Do(Kind kind, Vec2 point) {
    engine->input.Add({.kind = kind, .position = point});
    Frames(1);
  }
  void Tap(Vec2 point) {
    Do(Kind::Press, point);
    Do(Kind::Release, point);
  }
  void Tap(const SceneObject& object) { Tap(Place(object).Center()); }
  // Down and up go into the same frame, so a key that has to stay down, such as Control, is added
  // by hand instead.
  void Press(Key key) {
    engine->input.Add({.kind = Kind::KeyDown, .key = key});
    engine->input.Add({.kind = Kind::KeyUp, .key = key});
    Frames(1);
  }
  void Write(const std::string& text) {
    engine->input.Add({.kind = Kind::Text, .text = text});
    Frames(1);
  }
};

TEST_F(ControlsTest, ButtonsClickWhenTheyMay) {
  SceneObject& group = Show(R"(<object name="Group" rect="fill"><CanvasGroup/>
      <object name="Button" rect="center 0 0 200 100"><HitArea/><Button/>
        <object name="Label" rect="center 0 80 50 50"><HitArea/></object></object></object>)");
  Button& button = *group.Find("Button")->Get<Button>();
  button.click.Add(&ear, &Ear::Click);
  Tap(button.Object());
  // The label lies above the button's own rectangle (it starts at y = 595, the button ends at
  // 590), so the tap can reach the button only through its child.
  Tap(*group.Find("Button/Label"));
  EXPECT_EQ(Heard(), "click click ");

  Do(Kind::Press, {960, 540});
  EXPECT_TRUE(button.Pressed());
  Do(Kind::Move, {960, 100});
  EXPECT_FALSE(button.Pressed());
  Do(Kind::Move, {960, 540});
  EXPECT_TRUE(button.Pressed());
  Do(Kind::Move, {960, 100});
  // A release outside does not click. The silence checked further down covers this, the disabled
  // button and the disabled group.
  Do(Kind::Release, {960, 100});
  EXPECT_FALSE(button.Pressed());
  button.interactable = false;
  Tap(button.Object());
  button.interactable = true;
  group.Get<CanvasGroup>()->interactable = false;
  Tap(button.Object());
  EXPECT_EQ(Heard(), "");
  // Invoke() clicks although the group is still not interactable: only input is held back.
  button.Invoke();
  EXPECT_EQ(Heard(), "click ");
}

TEST_F(ControlsTest, TogglesTellOfEveryChangeButTheSilentOnes) {
  SceneObject& object = Show(R"(<object name="Toggle" rect="center 0 0 200 100"><HitArea/><Toggle on="On" off="Off"/>
      <object name="On"/><object name="Off"/></object>)");
  Toggle& toggle = *object.Get<Toggle>();
  toggle.changed.Add(&ear, &Ear::Bool);
  EXPECT_FALSE(object.Find("On")->Active());
  Tap(object);
  EXPECT_TRUE(object.Find("On")->Active());
  EXPECT_FALSE(object.Find("Off")->Active());
  // It is on already, so this tells nothing. The next call does, and Notify::No changes the state
  // silently.
  toggle.SetOn(true);
  toggle.SetOn(false);
  toggle.SetOn(true, Notify::No);
  EXPECT_TRUE(toggle.IsOn());
  EXPECT_EQ(Heard(), "on off ");
}

TEST_F(ControlsTest, DropdownsOfferTheirOptions) {
  File("dropdown.xml", R"(<object name="Dropdown"><HitArea/>
      <Dropdown caption="Caption" list="List" options="red green blue" value="1"/>
      <object name="Caption" rect="fill"><Text/></object>
      <object name="List" rect="bottom 0 -300 200 300" active="false"><VerticalLayout/>
        <object name="Item" rect="center 0 0 200 50"><HitArea/><DropdownItem label="Label" mark="Mark"/>
          <object name="Label" rect="fill"><Text/></object><object name="Mark"/></object></object></object>)");
  SceneObject& object = Show(R"(<object template="dropdown" rect="center 0 0 200 50"/>)");
  Dropdown& dropdown = *object.Get<Dropdown>();
  dropdown.changed.Add(&ear, &Ear::Int);
  // Child 0 of the list is the item that the options are made from, so option 0 is child 1. The
  // others are there only while the list is open.
  auto option = [&](size_t index) -> SceneObject& { return object.Find("List")->Child(index + 1); };
  EXPECT_EQ(object.Find("Caption")->Get<Text>()->Shown(), "green");

  Tap(object);
  EXPECT_TRUE(option(1).Find("Mark")->Active());
  EXPECT_FALSE(option(2).Find("Mark")->Active());
  Tap(option(2));
  EXPECT_EQ(Heard(), "2 ");
  EXPECT_EQ(object.Find("Caption")->Get<Text>()->Shown(), "blue");
  EXPECT_FALSE(dropdown.IsOpen());

  Tap(object);
  Tap({5, 5});
  EXPECT_FALSE(object.Find("List")->Active());
  EXPECT_EQ(object.Find("List")->Children().size(), 1u);
  dropdown.SetValue(Dropdown::Nothing, Notify::No);
  EXPECT_EQ(object.Find("Caption")->Get<Text>()->Shown(), "");
  dropdown.SetOptions({"one"});
  dropdown.AddOptions({"two"});
  // A value past the end is held to the last option: with two options 7 becomes 1. Changing the
  // options told nothing.
  dropdown.SetValue(7);
  EXPECT_EQ(Heard(), "1 ");
  // Here 3 is past the last of three options, and a value from the file is then shown as an empty
  // caption, not as the last option.
  SceneObject& beyond = Show(R"(<object template="dropdown"><Dropdown value="3"/></object>)");
  EXPECT_EQ(beyond.Find("Caption")->Get<Text>()->Shown(), "");
}

TEST_F(ControlsTest, ListsFollowTheFingerAndSpringBack) {
  SceneObject& object = Show(R"(<object name="List" rect="center 0 0 300 200"><HitArea/><RectMask/>
      <ScrollView content="Content" verticalBar="Bar"/>
      <object name="Content" rect="wide-top 0 0 0 600"><object name="Item" rect="top 0 -80 300 50"><HitArea/><Button/>
      </object></object></object><object name="Bar" rect="center 300 0 20 200"><HitArea/>
      <ScrollBar vertical="true" handle="Handle"/><object name="Handle" rect="fill"/></object>)");
  ScrollView& list = *object.Get<ScrollView>();
  ScrollBar& bar = *object.Parent()->Find("Bar")->Get<ScrollBar>();
  Frames(1);
  object.Find("Content/Item")->Get<Button>()->click.Add(&ear, &Ear::Click);
  list.moved.Add(&ear, &Ear::Place);
  EXPECT_FLOAT_EQ(list.VerticalPosition(), 1);
  EXPECT_FLOAT_EQ(bar.Value(), 1);
  // The handle takes the visible share of the bar: 200 of 600, so a third of its 200.
  EXPECT_NEAR(Place(*object.Parent()->Find("Bar/Handle")).height, 200 / 3.0f, 0.01);

  // A drag that begins on a button moves the list, and does not click.
  Do(Kind::Press, {960, 540});
  Do(Kind::Move, {960, 640});
  // 600 of content in a view of 200 leaves 400 to scroll, so a drag of 100 takes 0.25 off the 1
  // that stands for the top.
  EXPECT_NEAR(list.VerticalPosition(), 0.75, 0.01);
  EXPECT_EQ(Heard(), "0.75 ");
  Do(Kind::Release, {960, 640});
  Frames(5);
  EXPECT_LT(list.VerticalPosition(), 0.74) << "it goes on by itself";
  Frames(600);
  Heard();
  Frames(5);
  EXPECT_EQ(Heard(), "");

  list.SetVerticalPosition(1);
  Frames(1);
  EXPECT_EQ(Heard(), "1.00 ");
  Do(Kind::Press, {960, 540});
  Do(Kind::Move, {960, 440});
  float beyond = list.VerticalPosition();
  // Without resistance, 100 past the top would be 1.25.
  EXPECT_GT(beyond, 1.05);
  EXPECT_LT(beyond, 1.2) << "it follows less and less";
  Do(Kind::Release, {960, 440});
  Frames(120);
  EXPECT_FLOAT_EQ(list.VerticalPosition(), 1);

  // The bar reaches from y = 440 to 640, so this is close to its lower end, which stands for 0.
  Tap({1260, 445});
  EXPECT_NEAR(list.VerticalPosition(), 0, 0.001);
  // The scroll event carries no position, so the pointer is first moved back over the list. One
  // step of scrolling is 0.3 * 400 = 120 units.
  engine->input.Add({.kind = Kind::Move, .position = {960, 540}});
  engine->input.Add({.kind = Kind::Scroll, .scroll = {0, 1}});
  Frames(1);
  EXPECT_NEAR(list.VerticalPosition(), 0.3, 0.001);

  object.Find("Content")->InterfaceRectangle()->SetSizeDelta({0, 100});
  Frames(60);
  EXPECT_FALSE(bar.Object().Active());
}

TEST_F(ControlsTest, InputFieldsTakeTheKeys) {
  SceneObject& object = Show(R"(<object name="Field" rect="center 0 0 400 60"><HitArea/>
      <InputField label="Label" characterLimit="8"/><object name="Label" rect="fill">
      <Text size="30" across="left" wrap="false"/></object></object>)");
  InputField& field = *object.Get<InputField>();
  field.changed.Add(&ear, &Ear::Words);
  Write("lost");
  Tap(object);
  Write("Zoë");
  Write("7");
  EXPECT_EQ(Heard(), "Zoë Zoë7 ");
  Press(Key::Left);
  // Backspace removes the whole ë, although it takes two bytes in UTF-8.
  Press(Key::Backspace);
  EXPECT_EQ(field.Value(), "Zo7");
  Press(Key::Home);
  Press(Key::Delete);
  // Two characters are left and the limit is 8, so six more are taken. They go in front because
  // Home put the caret there.
  Write("long enough");
  EXPECT_EQ(field.Value(), "long eo7");
  field.ended.Add(&ear, &Ear::Words);
  Heard();
  Press(Key::Enter);
  Write("x");
  EXPECT_EQ(Heard(), "long eo7 ");

  Tap(object);
  engine->input.Add({.kind = Kind::KeyDown, .key = Key::Escape});
  Frames(2);
  EXPECT_FALSE(field.Writing());
  // The field used up Escape to end the writing, so the release must not reach others that ask for
  // the key.
  engine->input.Add({.kind = Kind::KeyUp, .key = Key::Escape});
  Frames(1);
  EXPECT_FALSE(engine->input.Released(Key::Escape)) << "it has done its work";

  field.contentType = InputField::ContentType::Decimal;
  field.SetValue("", Notify::No);
  Tap(object);
  // The letter and the second point are refused; the rest stays as typed, with its last zero.
  Write("-1a.5.0");
  Tap({5, 5});
  EXPECT_FALSE(field.Writing());
  EXPECT_EQ(field.Value(), "-1.50");
}

TEST_F(ControlsTest, InputFieldsCutCopyAndPaste) {
  engine->clock.Simulate({});
  SceneObject& object = Show(R"(<object name="Field" rect="center 0 0 400 60"><HitArea/>
      <InputField text="room" label="Label"/><object name="Label" rect="fill"><Text/></object></object>)");
  const InputField& field = *object.Get<InputField>();
  Tap(object);
  engine->input.Add({.kind = Kind::KeyDown, .key = Key::Control});
  for (Key key : {Key::A, Key::X}) Press(key);
  EXPECT_EQ(field.Value(), "");
  // Two pastes give two words, which are then selected and copied together. End drops the
  // selection, so the last paste adds to them instead of replacing them: 2 + 2.
  for (Key key : {Key::V, Key::V, Key::A, Key::C, Key::End, Key::V}) Press(key);
  EXPECT_EQ(field.Value(), "roomroomroomroom");
}

}  // namespace
}  // namespace engine
