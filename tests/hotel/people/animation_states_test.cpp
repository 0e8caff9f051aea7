/*
 * Drives one person made from the game's own template and reads back which clip plays on which
 * track. Tests push the animator's parameters, start emotes or run small behaviour trees, let a
 * few frames pass so that the state machine can answer, and then compare clip names. Track 0
 * carries the body, 1 and 2 the hands, 3 the swaying to music. Ends of emotes arrive as events on
 * the person's behaviour tree, where a listener collects their names.
 */
#include "engine/animation/rig_renderer.h"
#include "engine/scene/template.h"
#include "engine/tree/tree_asset.h"
#include "game_types.h"
#include "hotel/people/character_rig_state.h"
#include "hotel/people/dance_music.h"
#include "level/guests/guest.h"
#include "level/rooms/suite.h"
#include "support/engine_test.h"
#include "upgrades/upgradeable_objects.h"

namespace Corvane {
namespace {

/// With the game's own body and machine.
class BodyTest : public engine::EngineTest {
 protected:
  BodyTest() {
    // The real rigs and people are linked into the test's folder, so the template loads from the
    // same place as the small files that single tests write.
    for (std::string shared : {"/rigs", "/people"})
      std::filesystem::create_directory_symlink(HOTEL_CONTENT + shared, folder + shared);
    RegisterGameTypes(engine->types);
    // The copy stays inactive until Character has been added, so the person starts with its parts
    // complete.
    engine::SceneObject& person = engine->assets.Load<engine::Template>("people/person")->CopyInactive();
    character = &person.Add<Character>();
    person.SetActive(true);
    rig = person.InChildren<engine::RigPlayer>();
    logic = character->LogicBehavior();
    logic->Listen("emote-end", &ear, &Ear::OnEmoteEnd);
    Frames(2);
  }
  // Name of the clip on a track, or empty text when the track has no entry or the entry has no
  // clip.
  std::string Clip(size_t track = 0) const {
    const auto entry = rig->Current(track);
    return entry && entry->clip ? entry->clip->name : "";
  }
  engine::Animator& Moves() { return *character->animator; }

  Character* character = nullptr;
  engine::RigPlayer* rig = nullptr;
  engine::BehaviorTree* logic = nullptr;
  // Appends each name with a space, so one comparison checks which emotes ended, how often and in
  // what order.
  struct Ear : engine::Referable {
    void OnEmoteEnd(Character::Emote emote) { ended += engine::EnumName(emote) + " "; }
    std::string ended;
  } ear;
  std::string& ended = ear.ended;
};

TEST_F(BodyTest, WhoeverComesToTheMusicSwaysUntilItEnds) {
  // The person is away while the music starts and comes back afterwards, so the swaying has to
  // begin on arrival and not only when music appears.
  character->Object().SetActive(false);
  engine::SceneObject& music = engine::SceneObject::Make("Music");
  music.Add<DanceMusic>();
  Frames(2);
  character->Object().SetActive(true);
  Frames(90);
  EXPECT_EQ(Clip(3), "sway");
  EXPECT_EQ(Clip(), "idle_W") << "it goes over what they do";
  music.SetActive(false);
  Frames(2);
  EXPECT_EQ(Clip(3), "");
}

TEST_F(BodyTest, LegsFollowTheSpeedAndTheWay) {
  EXPECT_EQ(Clip(), "idle_W");
  // A working walker writes speed and facing into the animator itself and would overwrite the
  // values set below.
  character->personWalker->SetEnabled(false);
  // The cases run on one machine without a reset, so they also test the changes between states:
  // walking turns, speeds up, turns while running and stops in the last direction.
  const std::tuple<float, CharacterFacing, const char*> cases[] = {{200, CharacterFacing::W, "walk_W"},
                                                                   {200, CharacterFacing::N, "walk_N"},
                                                                   {400, CharacterFacing::N, "run_N"},
                                                                   {400, CharacterFacing::NW, "run_NW"},
                                                                   {0, CharacterFacing::NW, "idle_NW"}};
  for (const auto& [speed, facing, clip] : cases) {
    Moves().SetFloat("Speed", speed);
    Moves().SetInt("Facing", int(facing));
    Frames(3);
    EXPECT_EQ(Clip(), clip);
  }
  Moves().SetFloat("Speed", 250);
  Frames(2);
  // The clip runs at its own rate when the speed is 145 times the body's scale. At scale 1, a
  // speed of 250 needs 250 / 145, about 1.72 times that rate.
  EXPECT_NEAR(rig->Current(0)->timeScale, 250 / 145.f / rig->Object().LocalScale().x, 0.01f)
      << "The feet hold the ground.";
}

TEST_F(BodyTest, ShortAndLongLegsHoldTheGroundToo) {
  character->personWalker->SetEnabled(false);
  Moves().SetFloat("Speed", 200);
  for (const char* skin : {"emma", "felix"}) {
    rig->SetSkin(skin);
    Frames(30);
    auto foot = [&] { return rig->Object().World().Point(rig->Bone("leg-left").Point({0, -54})).x; };
    // Advancing by 0 poses the bones at 0.05 seconds without letting time pass. At a speed of 200
    // the ground moves 20 units in the next 0.1 seconds, and a foot that does not slide has to
    // cover the same distance, within 2.
    rig->Current(0)->BeginAt(0.05f);
    rig->Advance(0);
    const float start = foot();
    rig->Advance(0.1f);
    EXPECT_NEAR(std::abs(foot() - start), 20, 2) << skin;
  }
}

TEST_F(BodyTest, WhatWasNotDrawnFromASideLooksLikeTheNextOne) {
  File("rig.xml", R"(<rig><bone name="body"/><clip name="wave" length="1"/><clip name="wave_W" length="1"/></rig>)");
  const auto& drawn = *engine->assets.Load<engine::Rig>("rig");
  // Only "wave" and "wave_W" exist. Directions without a clip of their own take the one for W, but
  // S takes the name without a direction.
  const std::pair<CharacterFacing, const char*> cases[] = {{CharacterFacing::W, "wave_W"},
                                                           {CharacterFacing::N, "wave_W"},
                                                           {CharacterFacing::SW, "wave_W"},
                                                           {CharacterFacing::S, "wave"}};
  for (const auto& [facing, clip] : cases) EXPECT_EQ(ClipFacing(drawn, "wave_{0}", int(facing)), clip);
  // With no clip for any direction there is still a name as the answer, not empty text.
  EXPECT_EQ(ClipFacing(drawn, "bow_{0}", 6), "bow_W");
}

TEST_F(BodyTest, EmotesPauseThePersonAndTellTheirEnd) {
  character->PlayEmote(Character::Emote::Happy);
  Frames(2);
  EXPECT_EQ(Clip(), "happy_W");
  EXPECT_TRUE(character->personWalker->IsPaused());
  // Durations are in seconds and frames come 60 to a second: a clip of 1.5 seconds gives 90
  // frames, and three more let the end be noticed.
  Frames(int(rig->Data()->Duration("happy_W") * 60) + 3);
  EXPECT_EQ(ended, "Happy ");
  EXPECT_FALSE(character->personWalker->IsPaused());
  EXPECT_EQ(Clip(), "idle_W");

  character->PlayEmote(Character::Emote::Operating);
  Frames(200);
  EXPECT_EQ(Clip(), "job_W") << "Work lasts until it is done.";
  Moves().SetTrigger("OperatingOff");
  Frames(2);
  EXPECT_EQ(ended, "Happy Operating ");

  character->PlayEmote(Character::Emote::Angry);
  Frames(2);
  // Switching the person off cuts the emote short. Its end must be told and the pause lifted at
  // once, as no frame runs before the checks.
  character->Object().SetActive(false);
  EXPECT_EQ(ended, "Happy Operating Angry ");
  EXPECT_FALSE(character->personWalker->IsPaused());
}

TEST_F(BodyTest, SomeAreGladInAWayOfTheirOwn) {
  rig->SetSkin("carla");
  // The same emote plays "happy_W" with the skin the person starts with, so the skin decides here.
  character->PlayEmote(Character::Emote::Happy);
  Frames(2);
  EXPECT_EQ(Clip(), "clap_W");
}

TEST_F(BodyTest, NobodyIsBaldForLackOfADrawing) {
  for (const engine::Rig::Skin& skin : rig->Data()->skins) {
    if (!skin.words.contains("hair")) continue;
    rig->SetSkin(skin.name);
    for (const auto& [clip, slot] : {std::pair("idle_S", "hair-front"), std::pair("idle_N", "hair-behind")}) {
      // Advancing by 0 applies the pose at once, so the slot is checked for this clip and not for
      // the one before.
      rig->Play(0, clip, true);
      rig->Advance(0);
      EXPECT_TRUE(rig->Shows(slot)) << skin.name << ": " << slot;
    }
  }
}

TEST_F(BodyTest, BehavioursWaitForTheEndOfTheirEmotes) {
  File("bow.xml", "<tree><PlayEmote emote='Bow'/></tree>");
  File("nod.xml", "<tree><PlayEmote emote='Bow' instantAction='true'/></tree>");
  logic->SetTree(engine->assets.Load<engine::TreeAsset>("bow"));
  Frames(10);
  // The task waits for the end of a Bow, so the end of a Happy must leave it running.
  logic->SendEvent("emote-end", Character::Emote::Happy);
  Frames(1);
  EXPECT_TRUE(logic->Running()) << "That was another one.";
  logic->Stop();
  Frames(2);
  EXPECT_EQ(Clip(), "idle_W") << "Who is called away does not finish the bow.";

  logic->Run();
  Frames(int(rig->Data()->Duration("bow") * 60) + 5);
  EXPECT_EQ(logic->Status(), engine::TaskStatus::Success);
  // With instantAction the task succeeds after two frames, while the bow it started is still
  // playing.
  logic->SetTree(engine->assets.Load<engine::TreeAsset>("nod"));
  Frames(2);
  EXPECT_EQ(logic->Status(), engine::TaskStatus::Success);
  EXPECT_EQ(Clip(), "bow");
}

TEST_F(BodyTest, GuestsDoWhatTheFurnitureIsFor) {
  engine->types.Add<UpgradeableObjectBase>();
  File("bicycle.xml", R"(<rig><bone name="wheel"/><clip name="turn" length="2.5" loop="true"/></rig>)");
  File("gym.xml", R"(<animator><bool name="Operating"/><float name="LoopDelay"/>
    <state name="Operating"><RigAnimation tag="operating" animationClip="turn" loop="true"/></state></animator>)");
  File("suite.xml", R"(<object name="Suite"><Suite trainerGraphics="Bicycle" guestAnimations="sleep"/>
    <object name="Bicycle"><UpgradeableObjectBase/><RigPlayer rig="bicycle"/><Animator machine="gym"/></object></object>)");
  File("ride.xml", "<tree><PlayTrainerEmote emote='Newspaper' animationSource='/Suite'/></tree>");
  Suite& suite = *engine->assets.Load<engine::Template>("suite")->Copy().Get<Suite>();
  logic->SetTree(engine->assets.Load<engine::TreeAsset>("ride"));
  Frames(3);
  // The suite's guestAnimations wins over the emote named in the tree.
  EXPECT_EQ(Clip(), "sleep");

  suite.SetOwner(&character->Object().Add<Guest>());
  suite.SetSleeping(true);
  // The turning wheel lasts 2.5 seconds, as written in bicycle.xml, which leaves a delay of 0.7.
  EXPECT_NEAR(suite.InChildren<engine::Animator>()->GetFloat("LoopDelay"), 3.2f - 2.5f, 0.001f);
}

TEST_F(BodyTest, GuestsAreOnTheirFeetAgainHoweverShortTheySleep) {
  File("suite.xml", R"(<object name="Suite"><Suite sleeper="Sleeper"/>
    <object name="Sleeper" position="-200 50" scale="0.6" active="false"><RigPlayer rig="rigs/person" skin="anna" clip="sleep"/></object></object>)");
  Suite& suite = *engine->assets.Load<engine::Template>("suite")->Copy().Get<Suite>();
  suite.SetOwner(&character->Object().Add<Guest>());
  engine::SceneObject &body = rig->Object(), &sleeper = *suite.Object().Find("Sleeper");
  // After 5 frames the person is still on the way to bed and the sleeper is not shown yet; after
  // 60 it is. Both rounds use the same suite, so the second also finds out whether the first left
  // anything behind.
  for (const int frames : {5, 60}) {
    suite.SetSleeping(true);
    Frames(frames);
    EXPECT_EQ(sleeper.Active(), frames == 60) << "in bed once it has got there";
    EXPECT_GT(body.LocalPosition().Length(), 1);
    suite.SetSleeping(false);
    Frames(60);
    EXPECT_FALSE(sleeper.Active());
    EXPECT_TRUE(rig->Get<engine::RigRenderer>()->Enabled());
    EXPECT_NEAR(body.LocalPosition().Length(), 0, 0.01f);
  }
}

TEST_F(BodyTest, WhoIsNotTiredInBedHasNoNight) {
  File("suite.xml",
       R"(<object name="Suite"><Suite sleeper="Sleeper" sleepFX="Night"/><object name="Night" active="false"/>
    <object name="Sleeper" active="false"><RigPlayer rig="rigs/person" skin="anna" clip="sleep"/></object></object>)");
  Suite& suite = *engine->assets.Load<engine::Template>("suite")->Copy().Get<Suite>();
  suite.SetOwner(&character->Object().Add<Guest>());
  // The sleeper is written with anna's skin and clip, so "romp" can only come from the guest who
  // lies down. The night shows for "sleep" alone.
  for (const auto& [skin, clip] : {std::pair{"ole", "romp"}, {"anna", "sleep"}}) {
    rig->SetSkin(skin);
    suite.SetSleeping(true);
    Frames(90);
    EXPECT_EQ(suite.Object().Find("Sleeper")->Get<engine::RigPlayer>()->Current(0)->clip->name, clip);
    // One side is made a std::string so that the texts are compared and not their addresses.
    EXPECT_EQ(suite.Object().Find("Night")->Active(), clip == std::string("sleep"));
    suite.SetSleeping(false);
    Frames(60);
  }
}

TEST_F(BodyTest, HandsShowHowMuchIsCarried) {
  // One item goes to the left hand, or to the right one when switched; two fill both. The last
  // case repeats the first to show that the left hand comes back after the switch.
  const std::tuple<int, bool, const char*, const char*> cases[] = {{1, false, "carry_left", ""},
                                                                   {2, false, "carry_left", "carry_right"},
                                                                   {0, true, "", ""},
                                                                   {1, true, "", "carry_right"},
                                                                   {1, false, "carry_left", ""}};
  for (const auto& [items, switched, left, right] : cases) {
    Moves().SetBool("SwitchHands", switched);
    Moves().SetInt("Items", items);
    Frames(2);
    EXPECT_EQ(Clip(1), left);
    EXPECT_EQ(Clip(2), right);
  }
}

TEST_F(BodyTest, AMissingClipStopsNobody) {
  auto* work = Moves().Tagged<CharacterRigState>("Operation");
  // Changed before the emote starts, so the state meets the unknown name on entering. It has to
  // complain and still end the emote when triggered.
  work->animationClip = "somersault";
  character->PlayEmote(Character::Emote::Operating);
  Frames(2);
  EXPECT_NE(TakeComplaints().find("somersault"), std::string::npos);
  Moves().SetTrigger("OperatingOff");
  Frames(2);
  EXPECT_EQ(ended, "Operating ");
}

}  // namespace
}  // namespace Corvane
