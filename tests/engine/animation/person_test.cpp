/*
 * Plays the clips of one rig on a lone scene object and checks what its slots and bones then show.
 * The fixture loads the rig and hands it to the player; the tests choose a skin, play clips with
 * no mixing and advance the player by hand, without running frames of the engine.
 */
#include "engine/animation/rig_player.h"
#include "engine/draw/sprite.h"
#include "support/engine_test.h"

namespace engine {
namespace {

struct PersonTest : EngineTest {
  const Rig* rig = engine->assets.Load<Rig>("rigs/person");
  RigPlayer& player = SceneObject::Make("person").Add<RigPlayer>();

  PersonTest() : EngineTest(HOTEL_CONTENT) { player.SetRig(rig); }
};

TEST_F(PersonTest, HasAPictureForEveryWordAndPose) {
  for (const Rig::Skin& skin : rig->skins) {
    player.SetSkin(skin.name);
    // The colour of a suitcase is seen only while somebody carries it.
    player.Play(0, "idle", true)->mix = 0;
    player.Play(1, "lug", true)->mix = 0;
    player.Advance(0);
    for (const auto& [word, meaning] : skin.words) {
      if (word == "build") continue;  // How wide and tall somebody is.
      // A word that is itself the name of a clip stands for another clip, which must exist. Other
      // words have to turn up in the name of a sprite that some slot shows.
      if (rig->FindClip(word)) {
        EXPECT_TRUE(rig->FindClip(meaning)) << skin.name << " " << word << "=" << meaning;
        continue;
      }
      bool seen = false;
      for (const Rig::Slot& slot : rig->slots) {
        const Sprite* shown = player.Shows(slot.name);
        seen |= shown && shown->Name().find(meaning) != std::string::npos;
      }
      EXPECT_TRUE(seen) << skin.name << " " << word << "=" << meaning;
    }
    // With track 1 empty, the slots show only what the skin and the clip on track 0 give them.
    player.Empty(1, 0);
    for (const Rig::Clip& clip : rig->clips) {
      player.Play(0, clip.name, false)->mix = 0;
      player.Advance(0);
      for (const Rig::Show& show : clip.shows) {
        const auto& look = show.keys[0].second;
        if (look == "-" || look == ".") continue;  // What a skin has itself may be nothing, such as a cap.
        EXPECT_TRUE(player.Shows(rig->slots[show.slot].name))
            << skin.name << " in " << clip.name << ": " << rig->slots[show.slot].name;
      }
    }
  }
}

TEST_F(PersonTest, TwirlsWithAFaceOrTheBackOfItsHeadInEachFrame) {
  player.SetSkin("astrid");
  for (const float time : {0.2f, 0.3f, 0.5f, 0.6f, 0.7f}) {
    // Played anew for each time, so that the times count from the start of the clip and do not add
    // up.
    player.Play(0, "twirl", false)->mix = 0;
    player.Advance(0);
    player.Advance(time);
    const Affine& face = player.Bone("face");
    // A face squeezed to a tenth of its width or less counts as unseen. Exactly one of face and
    // hair may be seen, hence the comparison for being unequal.
    const bool isSeen = (face.Point({10, 0}) - face.Point({0, 0})).Length() > 1;
    EXPECT_NE(isSeen, player.Shows("hair-behind") != nullptr) << time;
  }
}

TEST_F(PersonTest, HoldsTheGroundWithTheStandingFoot) {
  struct {
    const char* clip;
    float speed, standing;
  } ways[] = {{"walk_W", 145, 0.35f}, {"run_W", 400, 0.15f}};
  for (const auto& way : ways) {
    player.Play(0, way.clip, true)->mix = 0;
    player.Advance(0);
    auto foot = [&] { return player.Bone("leg-left").Point({0, -54}); };
    Vec2 start = foot();
    for (float past = 0; past < way.standing; past += 0.01f) {
      Vec2 now = foot();
      // The foot must slide as fast as the body would travel: after 0.2 seconds of "walk_W" it is
      // 145 * 0.2 = 29 from its start, give or take 3, and so stays put on the ground.
      EXPECT_NEAR(now.x - start.x, way.speed * past, 3) << way.clip << " " << past;
      EXPECT_NEAR(now.y, 0, 2) << way.clip << " " << past;
      player.Advance(0.01f);
    }
  }
}

}  // namespace
}  // namespace engine
