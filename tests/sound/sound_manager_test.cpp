/*
 * Plays real clips through the sound manager and checks which music wins, how long loops last and
 * that there is a single manager. The fixture copies a few sounds into the test folder, writes a
 * catalogue that maps event keys to them, and loads a manager from a template. The tests then call
 * the static sound functions and look at the audio sources on the manager's object.
 */
#include "sound/sound_manager.h"

#include <filesystem>

#include "engine/scene/template.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

using engine::AudioSource;
using engine::SceneObject;

class Sounds : public engine::EngineTest {
 protected:
  Sounds() {
    engine->types.Add<AudioClipsRuntimeConfig>();
    engine->types.Add<SoundManager>();
    // Copying a file does not create the folder it goes to.
    std::filesystem::create_directories(folder + "/sounds");
    for (const char* name : {"music-menu", "music-generic", "servant-work", "common-button-tap"})
      std::filesystem::copy_file(std::string(HOTEL_CONTENT "/sounds/") + name + ".ogg",
                                 folder + "/sounds/" + name + ".ogg");
    // The catalogue names whole asset paths. The clip's own path, which Playing returns, has
    // neither "Assets/Resources/" nor the ending.
    File("clips.xml", R"(<AudioClipsRuntimeConfig errorClip="sounds/common-button-tap"><clips>
      <item key="Music_Menu" clips="Assets/Resources/sounds/music-menu.ogg"/>
      <item key="Music_Generic" clips="Assets/Resources/sounds/music-generic.ogg"/>
      <item key="ServantWork" clips="Assets/Resources/sounds/servant-work.ogg"/></clips></AudioClipsRuntimeConfig>)");
    File("manager.xml", R"(<object name="sound"><SoundManager effects="Effects" music="Music" ambience="Ambience"
      catalogue="clips"/><object name="Effects"><AudioSource/></object><object name="Music"><AudioSource/></object>
      <object name="Ambience"><AudioSource/></object></object>)");
    object = engine->assets.Load<engine::Template>("manager")->Copy();
    Frames(2);
  }
  AudioSource& Music() { return *object->Find("Music")->Get<AudioSource>(); }
  std::string Playing() { return Music().IsPlaying() ? Music().clip->Path() : ""; }

  // Turns empty once its object is destroyed, which the last test relies on for the second
  // manager.
  engine::Ref<SceneObject> object;
};

TEST_F(Sounds, TheLatestMusicWins) {
  // Both are asked for in the same frame, so the one asked for last has to win, whatever the order
  // in which the clips arrive.
  Sound::PlayMusic(AudioEvent::Music_Menu, true);
  Sound::PlayMusic(AudioEvent::Music_Generic, true);
  Frames(5);
  EXPECT_EQ(Playing(), "sounds/music-generic");
  File("scenes/Next.xml", "<scene/>");
  engine->scenes.LoadAlone("Next");
  Frames(5);
  EXPECT_EQ(Playing(), "sounds/music-generic") << "plays on while scenes change";
}

TEST_F(Sounds, LoopsLastUntilTheirKeyStopsThem) {
  int servant = 0;
  // The address of the number is the key. Its value plays no part.
  Sound::StartLoop(AudioEvent::ServantWork, &servant);
  Sound::StartLoop(AudioEvent::ServantWork, &servant);
  Frames(600);
  auto loops = object->AllInChildren<AudioSource>();
  // Three sources come from the template and one from the loop, so the second start under the same
  // key added none.
  EXPECT_EQ(loops.size(), 4u);
  EXPECT_TRUE(object->Get<AudioSource>()->IsPlaying());
  Sound::StopLoop(&servant);
  // The source of a stopped loop is removed, not kept silent, and that takes a frame.
  Frames(1);
  EXPECT_EQ(object->Get<AudioSource>(), nullptr);
  Sound::StartLoop(AudioEvent::ServantWork, &servant);
  Sound::StopLoop(&servant);
  Frames(3);
  EXPECT_EQ(object->Get<AudioSource>(), nullptr) << "stopped before its clip had come";
}

TEST_F(Sounds, ASecondManagerGivesWay) {
  SoundManager* first = SoundManager::Instance();
  engine::Ref<SceneObject> second = engine->assets.Load<engine::Template>("manager")->Copy();
  Frames(2);
  // The newcomer destroys its whole object, and the first manager stays the one that is used.
  EXPECT_FALSE(second);
  EXPECT_EQ(SoundManager::Instance(), first);
}

}  // namespace
}  // namespace Corvane
