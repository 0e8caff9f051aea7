/*
 * Plays clips and state machines written as XML and checks what they do to an object, step by
 * step. Sign offers fields and calls for the clips to reach, and Note writes a diary of the states
 * it passes through, so that order and timing can be compared as one string. The first step after
 * a start shows time zero and the following ones advance by a tenth of a second, which the
 * expected numbers rely on. The tests go from a single clip player to transitions, triggers,
 * deactivation, mixing and faulty input.
 */
#include "engine/animation/animator.h"

#include "engine/animation/clip_player.h"
#include "engine/scene/template.h"
#include "support/engine_test.h"

namespace engine {
namespace {

class Sign : public Component {
 public:
  // The names given here are the ones that the XML uses, as in "Sign.color" or "Sign.Ring(1)".
  static void Describe(Type<Sign>& type) {
    type.Field("color", &Sign::color).Field("text", &Sign::text).Call("Ring", &Sign::Ring).Call("Close", &Sign::Close);
  }
  void Ring(float loud) { rings += fmt::format("{} ", loud); }
  // Deactivates the object from inside its own animation, which the animator has to survive.
  void Close() { Object().SetActive(false); }

  Color color;
  std::string text = "open", rings;
};

// Shared by all Notes and emptied for each test: "+" is an entry, "-" an exit, and a number the
// played part of the state at an update.
std::string diary;

class Note : public StateBehaviour {
 public:
  static void Describe(Type<Note>& type) { type.Field("tag", &Note::tag).Field("off", &Note::off); }
  void OnEnter(Animator& animator, const AnimatorState& state) override {
    diary += fmt::format("+{} ", state.name);
    // Ends the object in the middle of entering a state, before later behaviours of that state
    // have had their turn.
    if (off) animator.Object().SetActive(false);
  }
  void OnUpdate(Animator&, const AnimatorState& state) override { diary += fmt::format("{:.1f} ", state.Played()); }
  void OnExit(Animator&, const AnimatorState& state) override { diary += fmt::format("-{} ", state.name); }

  std::string tag;
  bool off = false;
};

/// Steps are a tenth of a second.
class AnimationTest : public EngineTest {
 protected:
  AnimationTest() {
    engine->types.Add<Sign>();
    engine->types.Add<Note>();
    diary.clear();
  }
  SceneObject& Load(const std::string& text) {
    File("thing.xml", text);
    return engine->assets.Load<Template>("thing")->Copy();
  }
  void Steps(int count) { Frames(count, 0.1); }
};

class AnimatorTest : public AnimationTest {
 protected:
  // The machine file has to be written before the object is loaded, as the object refers to it by
  // name.
  void Make(const std::string& machine) {
    File("machine.xml", "<animator>" + machine + "</animator>");
    thing = &Load(R"x(<object name="Thing"><Animator machine="machine"/><Sign/><object name="Glow"/></object>)x");
    animator = thing->Get<Animator>();
  }
  std::string State() const { return std::string(animator->Current().name); }

  SceneObject* thing = nullptr;
  Animator* animator = nullptr;
};

TEST_F(AnimationTest, ClipsChangeFieldsAndCallOperations) {
  SceneObject& thing = Load(R"x(<object name="Thing"><Sign/><object name="Glow" active="false"/>
    <ClipPlayer><clips>
      <Clip name="shine" length="0.4">
        <track of="y" keys="0: 0; 0.4 linear: 8"/>
        <track of="Glow:active" keys="0: true; 0.3: false"/>
        <track of="Sign.color" keys="0: #000000; 0.2 linear: #ffffff"/>
        <track of="Sign.text" keys="0: soon; 0.2: now"/>
        <event time="0" call="Sign.Ring(1)"/> <event time="0.4" call="Sign.Ring(2)"/>
      </Clip>
      <Clip name="pulse" loop="true">
        <track of="scale" keys="0: 1; 0.1: 2; 0.2: 1"/> <event time="0.1" call="Sign.Ring(3)"/>
      </Clip>
    </clips></ClipPlayer></object>)x");
  ClipPlayer& player = *thing.Get<ClipPlayer>();
  Sign& sign = *thing.Get<Sign>();
  player.Play();
  Steps(1);
  EXPECT_EQ(sign.text, "soon");
  EXPECT_TRUE(thing.Find("Glow")->Active());
  // Now at 0.1 seconds: y is 8 * 0.1 / 0.4 = 2, and the colour is half way to white, as its key
  // lies at 0.2.
  Steps(1);
  EXPECT_NEAR(thing.LocalPosition().y, 2, 1e-3);
  EXPECT_NEAR(sign.color.g, 0.5, 0.01);
  player.speed = 2;
  // At double speed two steps add 0.4 seconds, which goes past the end. The last keys and the
  // event at 0.4 still have to be applied.
  Steps(2);
  EXPECT_FALSE(player.Playing());
  EXPECT_EQ(thing.LocalPosition().y, 8);
  EXPECT_EQ(sign.text, "now");
  EXPECT_FALSE(thing.Find("Glow")->Active());
  EXPECT_EQ(sign.rings, "1 2 ");

  player.speed = 1;
  sign.rings.clear();
  player.Play("pulse");
  // The clip has no length of its own and takes 0.2 from its last key. Six steps reach 0.5
  // seconds, so the event at 0.1 is passed three times, and the loop stands at 0.1, where the
  // scale is 2.
  Steps(6);
  EXPECT_TRUE(player.Playing("pulse"));
  EXPECT_EQ(thing.LocalScale().x, 2);
  EXPECT_EQ(sign.rings, "3 3 3 ");
  EXPECT_EQ(player.Find("pulse")->length, 0.2f);
  // Sets the object to one moment of a clip: 8 * 0.2 / 0.4 = 4.
  player.Sample("shine", 0.2f);
  EXPECT_NEAR(thing.LocalPosition().y, 4, 1e-3);
  player.Stop();
  player.Play("none");
  EXPECT_FALSE(player.Playing());
}

TEST_F(AnimatorTest, GoesThroughItsStates) {
  Make(R"x(
    <trigger name="Hide"/> <int name="Wins" value="1"/> <bool name="Locked"/>
    <state name="Appear" then="Idle"><Note/><clip length="0.2"><track of="scale" keys="0: 0; 0.2: 1"/></clip></state>
    <state name="Idle" loop="true"><go to="Party" when="Wins above 2 and not Locked" after="0"/></state>
    <state name="Party" speed="0"/>
    <state name="Hide" length="0.1" then="Idle"><Note/></state>
    <any><go to="Hide" when="Hide"/></any>)x");
  // The first state already shows before any step, so the object does not appear at full size for
  // a frame.
  EXPECT_EQ(thing->LocalScale().x, 0);
  Steps(1);
  EXPECT_EQ(diary, "+Appear ");
  // Two steps of 0.1 in a clip of 0.2 give 0.5 and 1.0, and then the state named by "then"
  // follows.
  Steps(2);
  EXPECT_EQ(diary, "+Appear 0.5 1.0 -Appear ");
  EXPECT_EQ(thing->LocalScale().x, 1);
  EXPECT_TRUE(animator->Current().Is("Idle"));
  EXPECT_TRUE(animator->Current().loops);

  animator->SetBool("Locked", true);
  animator->SetInt("Wins", 3);
  // Enough wins, but the lock still holds the transition back.
  Steps(3);
  EXPECT_EQ(State(), "Idle");
  animator->SetBool(AnimatorName::Hash("Locked"), false);
  Steps(1);
  EXPECT_EQ(State(), "Party");
  EXPECT_EQ(animator->Current().speed, 0);

  // A trigger stays set until it is used, and is used up once.
  animator->SetTrigger("Hide");
  animator->ResetTrigger("Hide");
  Steps(1);
  EXPECT_EQ(State(), "Party");
  // With 3 wins left, Idle would go straight on to Party after Hide, and the check for Idle below
  // would fail.
  animator->SetInt("Wins", 0);
  animator->SetTrigger("Hide");
  Steps(1);
  EXPECT_EQ(State(), "Hide");
  Steps(3);
  EXPECT_EQ(State(), "Idle");

  animator->Play("Party");
  Steps(1);
  EXPECT_EQ(State(), "Party");
  // Setting an unknown trigger must not create it.
  animator->SetTrigger("Unknown");
  EXPECT_FALSE(animator->Has("Unknown"));
}

TEST_F(AnimatorTest, ATriggerSetInEveryFrameLetsItsStateEnd) {
  Make(R"x(<trigger name="Hide"/> <trigger name="Bounce"/>
    <state name="Shown"/>
    <state name="Hide"><clip length="0.3"><event time="0.3" call="Sign.Close"/></clip></state>
    <state name="Bounce" length="1"><Note/></state>
    <any><go to="Hide" when="Hide"/><go to="Bounce" when="Bounce" again="true"/></any>)x");
  // In each round the first step enters the state and the second plays 0.1 of its one second. The
  // transition is marked "again", so the second trigger leaves the state and enters it anew.
  for (int i = 0; i < 2; ++i) {
    animator->SetTrigger("Bounce");
    Steps(2);
  }
  EXPECT_EQ(diary, "+Bounce 0.1 -Bounce +Bounce 0.1 ");
  // This transition is not marked "again", so the repeated trigger does not restart the state.
  // Otherwise the clip would stay at its beginning and never reach the event at 0.3.
  for (int i = 0; i < 5; ++i) {
    animator->SetTrigger("Hide");
    Steps(1);
  }
  EXPECT_FALSE(thing->Active());
}

TEST_F(AnimatorTest, BeginsAnewWhenItsObjectWasDeactivated) {
  Make(R"x(
    <bool name="Hide"/> <int name="Coins" value="5"/>
    <state name="Shown"><Note/><go to="Hidden" when="Hide"/></state>
    <state name="Hidden"><Note tag="end"/>
      <clip length="0.2"><track of="scale" keys="0: 1; 0.2: 0"/><track of="Glow:active" keys="0: false"/>
        <event time="0.2" call="Sign.Close"/></clip>
    </state>)x");
  // The tag is changed to show later that the same behaviour is still there after the object was
  // switched off and on.
  animator->Tagged<Note>("end")->tag = "changed";
  animator->SetBool("Hide", true);
  animator->SetInt("Coins", 7);
  Steps(4);
  EXPECT_FALSE(thing->Active());
  // The event closes the object at the end of the clip, so Hidden is left without an update at
  // 1.0.
  EXPECT_EQ(diary, "+Shown 1.0 -Shown +Hidden 0.5 -Hidden ");
  // What the clip changed, the scale and the activity of Glow, is put back on deactivation.
  EXPECT_EQ(thing->LocalScale().x, 1);
  EXPECT_TRUE(thing->Find("Glow")->ActiveSelf());

  // Set while the object is off, and lost when it comes back: the parameters begin again with the
  // values from the file, so Hide is false and Coins is 5.
  animator->SetBool("Hide", true);
  thing->SetActive(true);
  EXPECT_FALSE(animator->GetBool("Hide"));
  EXPECT_EQ(animator->GetInt("Coins"), 5);
  Steps(3);
  EXPECT_EQ(State(), "Shown");
  EXPECT_TRUE(animator->Tagged<Note>("changed"));
}

TEST_F(AnimatorTest, FreezesWhileDisabledAndKeepsItsOwnTime) {
  Make(R"x(<trigger name="Go"/>
    <state name="A"><go to="B" when="Go"/></state>
    <state name="B"><clip length="1"><track of="x" keys="0: 0; 1 linear: 10"/></clip></state>)x");
  Steps(1);
  animator->SetEnabled(false);
  // A trigger set while the animator is disabled is kept, and used once it is enabled.
  animator->SetTrigger("Go");
  Steps(2);
  EXPECT_EQ(State(), "A");
  animator->SetEnabled(true);
  // One step enters B at time zero and two more reach 0.2 seconds, which makes x = 10 * 0.2 = 2.
  Steps(3);
  EXPECT_NEAR(thing->LocalPosition().x, 2, 1e-3);
  engine->clock.SetScale(0);
  Steps(3);
  EXPECT_NEAR(thing->LocalPosition().x, 2, 1e-3);
  // With the clock stopped, the animator now goes by unscaled time: three steps more give 0.5
  // seconds and x = 5.
  animator->unscaled = true;
  Steps(3);
  EXPECT_NEAR(thing->LocalPosition().x, 5, 1e-3);
  animator->JumpToEnd();
  Steps(1);
  EXPECT_EQ(thing->LocalPosition().x, 10);
}

TEST_F(AnimatorTest, MixesClipsAndLayers) {
  Make(R"x(<trigger name="Up"/>
    <state name="Low"><clip><track of="y" keys="0: 0"/></clip><go to="High" when="Up" mix="0.4"/></state>
    <state name="High"><clip><track of="y" keys="0: 100"/></clip></state>
    <layer name="side"><state name="S"><clip><track of="x" keys="0: 3"/></clip></state></layer>)x");
  Steps(1);
  animator->SetTrigger("Up");
  // The first step starts the mix and two more bring it to 0.2 of 0.4 seconds, so y is half way
  // between 0 and 100. The second layer sets x meanwhile without disturbing this.
  Steps(3);
  EXPECT_TRUE(animator->Mixing());
  EXPECT_EQ(animator->Current(1).name, "S");
  EXPECT_EQ(thing->LocalPosition().x, 3);
  EXPECT_NEAR(thing->LocalPosition().y, 50, 1e-3);
  Steps(3);
  EXPECT_FALSE(animator->Mixing());
  EXPECT_EQ(thing->LocalPosition().y, 100);
}

TEST_F(AnimatorTest, SurvivesAStateThatEndsItsObject) {
  Make(R"x(<state name="A" then="End"/><state name="End"><Note off="true"/><Note/></state>)x");
  Steps(4);
  EXPECT_FALSE(thing->Active());
  // The first Note switches the object off while End is being entered, so the second never enters.
  // Both still hear the exit, hence one "+" and two "-".
  EXPECT_EQ(diary, "+End -End -End ");
  // Switched on and destroyed without a step between, and the steps after that must not touch the
  // dead object.
  thing->SetActive(true);
  thing->Destroy();
  Steps(2);
}

TEST_F(AnimatorTest, ReportsMistakes) {
  Make(R"x(
    <state name="A" then="Nowhere"><go to="A" when="Wish"/></state>
    <state name="B" colour="red"><clip><track of="Sign.size" keys="0: 1"/><track of="weight" keys="0: 1"/></clip></state>
    <state name="C"><clip><track of="x" keys="0: wide"/><track of="Gone:x" keys="0: 1"/></clip></state>)x");
  // Goes into the state with the faulty keys and the missing child before the complaints are
  // taken.
  animator->Play("C");
  Steps(1);
  std::string complaints = TakeComplaints();
  // Each part is searched for on its own, so neither the order of the complaints nor the words
  // around them matter.
  for (const char* expected : {"no state \"Nowhere\"", "no parameter \"Wish\"", "no field \"colour\"",
                               "Sign has color, text", "an object has position", "found \"wide\"", "has no Gone:x"})
    EXPECT_NE(complaints.find(expected), std::string::npos) << expected << " in\n" << complaints;
}

}  // namespace
}  // namespace engine
