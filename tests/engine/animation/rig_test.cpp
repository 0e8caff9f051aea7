/*
 * Builds a small doll from XML and checks how its player turns clips, skins and builds into bones
 * and sprites. The fixture registers its component, writes the rig and a template that uses it,
 * then copies the template into the scene. Most tests play clips on numbered tracks and run frames
 * of a tenth of a second; what comes out is read from the bones, the slots, an object that follows
 * the arm, or the events that were heard.
 */
#include "engine/animation/bone_follower.h"
#include "engine/animation/rig_renderer.h"
#include "engine/draw/camera.h"
#include "engine/draw/sprites.h"
#include "engine/scene/template.h"
#include "support/engine_test.h"

namespace engine {
namespace {

// Describe registers Hear under the name by which the event attribute in thing.xml asks for it.
// Each event adds its name and a space, so the string keeps both order and number.
class Ears : public Component {
 public:
  static void Describe(Type<Ears>& type) { type.Call("Hear", &Ears::Hear); }
  void Hear(const std::string& event) { heard += event + " "; }
  std::string heard;
};

/// Steps are a tenth of a second.
class RigTest : public EngineTest {
 protected:
  RigTest() {
    // Has to come before thing.xml is loaded, since that template contains an Ears.
    engine->types.Add<Ears>();
    File("doll.xml", R"x(<rig>
      <bone name="body" at="0 10"/> <bone name="arm" on="body" at="5 20" scale="-1 1"/>
      <bone name="tail" on="body" loose="5"/>
      <slot name="body" bone="body" sprite="people/torso-{torso}"/>
      <slot name="eyes" bone="body" sprite="people/eyes-{}[-{eyes}]" shows="open"/>
      <build name="tall"><bone name="body" at="0 30"/></build> <build name="portrait"/>
      <skin name="tall" eyes="sleepy" build="tall"/> <skin name="chef" torso="chef"/> <skin name="boy" torso="bellboy"/> <skin name="hat" hat="sun"/>
      <clip name="rise" length="1" mix="0"><move bone="body" y="0 0  1 10"/><event time="1" name="up"/></clip>
      <clip name="high" length="0.5" mix="0.4"><move bone="body" y="0 100"/></clip>
      <clip name="swing" length="0.4" loop="true" mix="0">
        <move bone="arm" turn="0 0  0.2 90  0.4 0"/><show slot="eyes" keys="0 open  0.2 closed"/><event time="0" name="tick"/>
      </clip>
      <clip name="nod" like="swing" length="0.4"><move bone="arm" turn="0 45"/></clip>
    </rig>)x");
    File("thing.xml", R"x(<object name="Thing">
      <RigPlayer rig="doll" skin="chef" event="Ears.Hear"/><RigRenderer/><Ears/>
      <object name="Hand"><BoneFollower bone="arm"/></object></object>)x");
    thing = &engine->assets.Load<Template>("thing")->Copy();
    player = thing->Get<RigPlayer>();
  }
  // The first step after Play shows a clip at its time 0, so n steps reach (n - 1) tenths of a
  // second. Three steps of "rise" are 0.2 seconds and lift the body from 10 to 12.
  void Steps(int count) { Frames(count, 0.1); }
  float Height() const { return player->Bone("body").origin.y; }

  SceneObject* thing;
  RigPlayer* player;
};

// The skin "tall" brings a build that puts the body at 30. The player without a build of its own
// takes it; the picture names "portrait", which moves no bone, and so stays at 10.
TEST_F(RigTest, KeepsItsOwnBuildInAnySkin) {
  File("picture.xml", R"(<object name="Picture"><RigPlayer rig="doll" skin="chef" build="portrait"/></object>)");
  auto* picture = engine->assets.Load<Template>("picture")->Copy().Get<RigPlayer>();
  for (RigPlayer* one : {player, picture}) one->SetSkin("tall");
  Steps(1);
  EXPECT_EQ(Height(), 30);
  EXPECT_EQ(picture->Bone("body").origin.y, 10);
}

TEST_F(RigTest, PlaysClipsOnTracks) {
  player->Play(0, "rise", false);
  player->Play(1, "swing", true);
  Steps(3);
  EXPECT_NEAR(Height(), 12, 1e-3);
  EXPECT_NEAR(thing->Find("Hand")->Rotation(), 90, 1e-3);
  // The arm hangs 20 above the body and 5 beside it: the body is at 12 by now, which puts the hand
  // at 32.
  EXPECT_EQ(thing->Find("Hand")->Position().Flat(), (Vec2{5, 32}));
  Steps(10);
  EXPECT_EQ(Height(), 20);
  EXPECT_TRUE(player->Current(0)->Over());
  // Thirteen steps reach 1.2 seconds. The loop of 0.4 ticks at 0, 0.4, 0.8 and 1.2, and "up" comes
  // at 1.0, before the last tick.
  EXPECT_EQ(thing->Get<Ears>()->heard, "tick tick tick up tick ");

  player->Play(1, "nod", true);
  player->Empty(0, 0);
  Steps(2);
  EXPECT_EQ(Height(), 10);
  EXPECT_FALSE(player->Current(0));
  EXPECT_NEAR(thing->Find("Hand")->Rotation(), 45, 1e-3);
}

TEST_F(RigTest, PassesSmoothlyFromClipToClip) {
  player->Play(0, "rise", false);
  Steps(6);
  player->Play(0, "high", false);
  Steps(1);
  EXPECT_NEAR(Height(), 15, 1e-3);
  Steps(2);
  // Two steps are 0.2 of the 0.4 seconds of mixing, so both clips count half. The old one stands
  // still at 15 meanwhile; had it gone on rising, the middle would lie higher than 62.5.
  EXPECT_NEAR(Height(), (15 + 110) / 2.0f, 1e-2);
  Steps(2);
  EXPECT_EQ(Height(), 110);
}

TEST_F(RigTest, QueuesAndDelaysClips) {
  RigPlayer::Entry rise = player->Play(0, "rise", false);
  rise->timeScale = 2;
  player->Queue(0, "high", false)->mix = 0;
  // Five tenths of a second at double speed are the whole second of "rise", so the queued clip
  // takes over in the sixth step.
  Steps(6);
  EXPECT_EQ(Height(), 110) << "after the end of the first, which went twice as fast";

  RigPlayer::Entry late = player->Play(0, "rise", true);
  late->delay = 0.25f;
  // A longer end makes the round last 1.5 seconds, though the movement is still over after 1.
  late->end += 0.5f;
  Steps(2);
  EXPECT_EQ(Height(), 110);
  // The delay of 0.25 runs out in the third step, which shows time 0. Twelve more reach 1.2,
  // between the last key and the end of the round.
  Steps(1 + 12);
  EXPECT_EQ(Height(), 20) << "rests on its last moment before it begins anew";
  // Now at 1.6, which is 0.1 into the second round: 10 + 1.
  Steps(4);
  EXPECT_NEAR(Height(), 11, 1e-3);
}

TEST_F(RigTest, KnowsItsClipsWithoutBeingDrawn) {
  EXPECT_EQ(player->Data()->Duration("high"), 0.5f);
  EXPECT_THROW(player->Play(0, "fly", true), std::runtime_error);
  EXPECT_FALSE(player->Current(0));
  player->SetEnabled(false);
  player->Play(0, "rise", false);
  Steps(5);
  EXPECT_EQ(Height(), 10);
  // A disabled player ignores the frames but can still be advanced by hand. The call with 0 takes
  // the place of the first step, which shows time 0.
  player->Advance(0);
  player->Advance(0.5f);
  EXPECT_NEAR(Height(), 15, 1e-3);
}

TEST_F(RigTest, WearsSkinsAndWhatIsPutOn) {
  auto wears = [&](const char* sprite) { return player->Shows("body") == engine->sprites.Find(sprite); };
  EXPECT_TRUE(wears("people/torso-chef"));
  // "hat" says nothing about the torso, so that of "boy" is worn.
  std::string_view both[] = {"hat", "boy"};
  player->SetSkins(both);
  EXPECT_TRUE(wears("people/torso-bellboy"));
  EXPECT_EQ(thing->Copy().Get<RigPlayer>()->Shows("body"), player->Shows("body"));
  int slot = player->FindSlot("body");
  player->SetSlotSprite(slot, engine->sprites.Find("people/tray"));
  EXPECT_TRUE(wears("people/tray"));
  player->ResetSlots();
  EXPECT_TRUE(wears("people/torso-bellboy"));
  player->Play(0, "swing", true);
  Steps(4);
  EXPECT_EQ(player->Shows("eyes"), engine->sprites.Find("people/eyes-closed"));
  EXPECT_EQ(player->FindSlot("wings"), -1);
}

TEST_F(RigTest, GivesSomeAFaceAndABuildOfTheirOwn) {
  player->SetSkin("tall");
  player->Play(0, "rise", false);
  Steps(6);
  // The clip adds to the build and does not replace it: 30 from "tall" and 5 from half of "rise".
  EXPECT_NEAR(Height(), 35, 1e-3);
  EXPECT_EQ(player->Shows("eyes"), engine->sprites.Find("people/eyes-open-sleepy"));
  player->Play(0, "swing", true);
  Steps(4);
  EXPECT_EQ(player->Shows("eyes"), engine->sprites.Find("people/eyes-closed")) << "which all have in common";
  player->SetSkin("chef");
  Steps(1);
  EXPECT_EQ(Height(), 10);
}

TEST_F(RigTest, LetsWhatHangsLooselyFollowLate) {
  auto hangsBack = [&] { return Degrees(std::asin(player->Bone("tail").x.y)); };
  for (const float mirrored : {1.0f, -1.0f}) {
    thing->SetLocalScale({mirrored, 1});
    Steps(30);
    EXPECT_NEAR(hangsBack(), 0, 0.1f);
    // Ten units in each tenth of a second make the 100 a second at which the tail hangs back by
    // its looseness of 5 degrees. Mirrored, the thing moves the other way, so that the pull is the
    // same to its own eyes.
    for (int i = 0; i < 20; ++i) {
      thing->SetPosition(thing->Position() + Vec3(-10 * mirrored, 0, 0));
      Steps(1);
    }
    EXPECT_NEAR(hangsBack(), 5, 0.5f) << "100 a second to its own left";
    Steps(2);
    EXPECT_LT(hangsBack(), 2) << "swings on";
  }
}

TEST_F(RigTest, FadesAsOnePicture) {
  engine->window.Resize(200, 200);
  Camera& camera = SceneObject::Make("Camera").Add<Camera>();
  camera.orthographicSize = 100;
  camera.background = {0, 0, 0, 1};
  // A second torso in the slot of the eyes makes two sprites overlap. Faded one by one they would
  // let only a quarter of the black through; faded as one picture they let through half, so the
  // brightness is halved.
  player->SetSlotSprite(player->FindSlot("eyes"), engine->sprites.Find("people/torso-maid"));
  SceneObject& other = thing->Copy();
  other.SetPosition({60, 0});
  auto brightness = [&](int x) { return int(engine->renderer.Shot().At(x, 50)[0]); };
  // The view is 200 units high on 200 pixels, so column 100 is the middle of the first thing and
  // column 160 that of its copy at 60.
  int solid = brightness(100);
  for (SceneObject* one : {thing, &other}) one->Get<RigRenderer>()->color.a = 0.5f;
  EXPECT_GT(solid, 50);
  EXPECT_NEAR(brightness(100), solid / 2, 2);
  EXPECT_GT(brightness(160), 20);
}

}  // namespace
}  // namespace engine
