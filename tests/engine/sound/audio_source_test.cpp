/*
 * Checks when an AudioSource sounds, depending on its own enabled state, on whether its object is
 * active, and on whether it was told to play. The template holds two sources on one object, a
 * looping one that is set to play and one that plays once.
 */
#include "engine/sound/audio_source.h"

#include "engine/scene/template.h"
#include "engine/sound/audio_clip.h"
#include "support/engine_test.h"

namespace engine {

class AudioSourceTest : public EngineTest {
 protected:
  // The clip has to lie in the folder before a template naming "sounds/tap" is loaded.
  AudioSourceTest() {
    std::filesystem::create_directories(folder + "/sounds");
    std::filesystem::copy(HOTEL_SOURCE "/tests/engine/sound/half-second.ogg", folder + "/sounds/tap.ogg");
  }
};

TEST_F(AudioSourceTest, IsSilentWhileItIsNotAtWorkAndThenBeginsAnew) {
  File("radio.xml", R"(<object name="radio" active="false">
    <AudioSource clip="sounds/tap" loop="true" playing="true" group="Music"/><AudioSource clip="sounds/tap"/></object>)");
  SceneObject& radio = engine->assets.Load<Template>("radio")->Copy();
  auto* music = radio.Get<AudioSource>();
  // The object is still inactive, so its sources must be asked for with Inactive::Include; the
  // second in the file is at index 1.
  auto* tap = radio.AllInChildren<AudioSource>(Inactive::Include)[1];
  EXPECT_FALSE(music->IsPlaying());
  radio.SetActive(true);
  EXPECT_TRUE(music->IsPlaying());
  EXPECT_FALSE(tap->IsPlaying());

  tap->Play();
  music->SetEnabled(false);
  EXPECT_FALSE(music->IsPlaying());
  // Long enough for the half-second tap to reach its end.
  Frames(40);
  EXPECT_FALSE(tap->IsPlaying());
  radio.SetActive(false);
  // Being enabled is not enough while the object is inactive; the music starts again only with the
  // object, and the tap, which had ended, does not.
  music->SetEnabled(true);
  EXPECT_FALSE(music->IsPlaying());
  radio.SetActive(true);
  EXPECT_TRUE(music->IsPlaying());
  EXPECT_FALSE(tap->IsPlaying());

  // Stop also ends the wish to play, so switching the source off and on no longer brings the music
  // back.
  music->Stop();
  music->SetEnabled(false);
  music->SetEnabled(true);
  EXPECT_FALSE(music->IsPlaying());
}

}  // namespace engine
