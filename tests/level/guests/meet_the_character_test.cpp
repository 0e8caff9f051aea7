/*
 * Runs the preview scene from the game's own content and uses its dropdowns and toggles the way a
 * person would. Choosing a guest replaces the figure on the stage and resets skin and animation,
 * while the flags stay set and are passed on to the new figure.
 */
#include "level/guests/meet_the_character.h"

#include "engine/animation/animator.h"
#include "game_types.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

struct CharacterPreview : engine::EngineTest {
  CharacterPreview() : EngineTest(HOTEL_CONTENT) {
    RegisterGameTypes(engine->types);
    engine->scenes.LoadAlone("CharacterPreview");
    Frames(2);
  }
  template <class T>
  T& At(const char* path) {
    return *engine->scenes.FindObject(path)->Get<T>();
  }
  // Looked up anew at each call: choosing another guest puts a different object on the stage, and
  // a kept reference would point to the old one.
  engine::SceneObject& Guest() { return engine->scenes.FindObject("Stage")->Child(0); }
  engine::RigPlayer& Figure() { return *Guest().InChildren<engine::RigPlayer>(); }
};

TEST_F(CharacterPreview, ShowsEachGuestAsTheListsAndFlagsSay) {
  auto& guests = At<engine::Dropdown>("Canvas/Choices/Guest/Choice");
  auto& skins = At<engine::Dropdown>("Canvas/Choices/Skin/Choice");
  auto& animations = At<engine::Dropdown>("Canvas/Choices/Animation/Choice");
  auto chosen = [](const engine::Dropdown& list) { return list.Options().at(size_t(list.Value())); };
  EXPECT_EQ(chosen(guests), "guest");
  EXPECT_EQ(chosen(animations), "idle");

  skins.SetValue(3);
  EXPECT_EQ(Figure().Skin(), chosen(skins));
  // The value of a dropdown is an index into its options, so the name has to be turned into its
  // position first.
  animations.SetValue(int(std::ranges::find(animations.Options(), "wave") - animations.Options().begin()));
  // Ten seconds at sixty frames a second, to see that the animation does not fall back to idle.
  Frames(600);
  EXPECT_EQ(Figure().Current(0)->clip->name, "wave") << "It goes on until something else is chosen.";

  At<engine::Toggle>("Canvas/Flags/Talk").SetOn(true);
  guests.SetValue(2);
  // The former guest has to be gone, or Guest() would still return it as the first child.
  EXPECT_EQ(engine->scenes.FindObject("Stage")->Children().size(), 1u);
  EXPECT_EQ(Guest().Name(), "PartyGuest");
  EXPECT_EQ(Figure().Skin(), skins.Options()[0]);
  EXPECT_EQ(chosen(skins), skins.Options()[0]);
  EXPECT_EQ(chosen(animations), "idle");
  EXPECT_TRUE(Guest().InChildren<engine::Animator>()->GetBool("Talk")) << "The flag is still seen to be set.";
}

TEST_F(CharacterPreview, WalksToAndFro) {
  At<engine::Toggle>("Canvas/Flags/Walk").SetOn(true);
  Guest().SetPosition({597, -390});
  std::vector<float> way;
  for (int i = 0; i < 4; ++i) {
    Frames(1);
    way.push_back(Guest().Position().x);
  }
  // It walks 2 a frame. From 597 it passes 599 and reaches 601, where it turns and comes back over
  // 599.
  EXPECT_EQ(way, (std::vector<float>{599, 601, 599, 597}));
}

}  // namespace
}  // namespace Corvane
