/*
 * Checks Audio at three levels: how long voices last by the clock, how loud the device is told to
 * make them, and what is really mixed. The first uses a plain SoundDevice, the second a
 * ListeningDevice that records loudness in a map, and the third lets SDL write its output to a
 * file whose energy is measured. A last test covers the case that no loudspeakers can be opened.
 */
#include "engine/sound/audio.h"

#include <gtest/gtest.h>

#include <cmath>
#include <fstream>
#include <thread>

#include "engine/base/log.h"
#include "engine/sound/audio_clip.h"
#include "engine/system/main_thread.h"
#include "engine/time/clock.h"
#include "support/temporary_folder.h"

namespace engine {

namespace {

std::string SoundFile(const char* name) { return HOTEL_SOURCE "/tests/engine/sound/" + std::string(name) + ".ogg"; }

/// Remembers how loud everything was meant to be.
class ListeningDevice : public SoundDevice {
 public:
  explicit ListeningDevice(std::map<Playing, float>& heard) : heard(heard) {}
  // The comma returns the new number after its loudness is stored. Numbers start at 1, so heard[1]
  // and heard[2] are the first and second sound played.
  Playing Play(const AudioClip&, bool, float loudness) override { return heard[++last] = loudness, last; }
  void SetLoudness(Playing playing, float loudness) override { heard[playing] = loudness; }
  void Stop(Playing playing) override { heard.erase(playing); }

 private:
  // The map belongs to the test, which can go on reading it after the device has been given away
  // to Audio.
  std::map<Playing, float>& heard;
  Playing last = 0;
};

}  // namespace

class AudioTest : public testing::Test {
 protected:
  Log log;
  Clock clock;
  std::unique_ptr<AudioClip> half = AudioClip::Read(SoundFile("half-second")),
                             note = AudioClip::Read(SoundFile("long-note"));

  void Pass(double seconds) {
    // Steps of 0.05 do not add up exactly, so a remainder below 0.001 counts as nothing. Pass(0.4)
    // makes eight steps, and no ninth for a rounding error.
    for (; seconds > 0.001; seconds -= 0.05) clock.Step(0.05);
  }
};

TEST_F(AudioTest, ClipsPlayForTheirLengthByTheClockWithoutADevice) {
  ASSERT_TRUE(half && note);
  EXPECT_NEAR(half->Length(), 0.5, 0.001);
  EXPECT_NEAR(note->Length(), 31, 0.001);
  EXPECT_FALSE(AudioClip::Read(__FILE__));
  EXPECT_FALSE(AudioClip::Read(SoundFile("missing")));

  Audio audio(std::make_unique<SoundDevice>());
  // With the scale at 0 the game stands still, but the sounds below still run out.
  clock.SetScale(0);
  const auto once = audio.Play(*half, "Sound"), paused = audio.Play(*half, "Sound"),
             loop = audio.Play(*half, "Music", 1, true);
  Pass(0.4);
  EXPECT_TRUE(audio.IsPlaying(once));
  // At this point 0.4 of its 0.5 seconds are over. The pause keeps the remaining 0.1, which runs
  // out within the 0.2 seconds after it is resumed.
  audio.SetPaused(paused, true);
  EXPECT_FALSE(audio.IsPlaying(paused));
  Pass(0.2);
  EXPECT_FALSE(audio.IsPlaying(once));
  audio.SetPaused(paused, false);
  EXPECT_TRUE(audio.IsPlaying(paused));
  Pass(0.2);
  EXPECT_FALSE(audio.IsPlaying(paused));
  Pass(5);
  // By now 5.8 seconds have gone by, many times the clip's length.
  EXPECT_TRUE(audio.IsPlaying(loop));
  audio.Stop(loop);
  EXPECT_FALSE(audio.IsPlaying(loop));
}

TEST_F(AudioTest, LoudnessIsThatOfTheVoiceTimesItsGroup) {
  std::map<SoundDevice::Playing, float> heard;
  Audio audio(std::make_unique<ListeningDevice>(heard));
  audio.SetGroupVolume("Music", "MusicVolume", -20);
  audio.Play(*half, "Music", 0.5f);
  const auto effect = audio.Play(*half, "Sound");
  // -20 decibels are a factor of 0.1, and 0.1 * 0.5 = 0.05. The group "Sound" was never set and
  // leaves its voice at 1.
  EXPECT_NEAR(heard[1], 0.05f, 1e-4f);
  EXPECT_EQ(heard[2], 1);
  // A change of the group reaches voices that are already playing, and returning to FullVolume
  // restores the voice's own 0.5.
  audio.SetGroupVolume("Music", "MusicVolume", Audio::Mute);
  EXPECT_EQ(heard[1], 0);
  audio.SetGroupVolume("Music", "MusicVolume", Audio::FullVolume);
  audio.SetVolume(effect, 0.25f);
  EXPECT_EQ(heard[1], 0.5f);
  EXPECT_EQ(heard[2], 0.25f);
}

TEST_F(AudioTest, HundredsOfTapsNeitherCutTheMusicNorALoop) {
  TemporaryFolder folder;
  // SDL reads these when the device is opened, so they are set before OpenLoudspeakers. The disk
  // driver writes the mixed sound to a file instead of playing it.
  setenv("SDL_AUDIODRIVER", "disk", 1);
  setenv("SDL_DISKAUDIOFILE", (folder / "heard").c_str(), 1);
  setenv("SDL_DISKAUDIODELAY", "1", 1);
  const auto loudness = [&] {
    // Bytes: what is on its way already, and a second, in which all tones go round whole times, wherever it begins.
    constexpr size_t settled = 100'000, listened = 352'800;
    // A pair of float samples takes 8 bytes, so the size is rounded down to a whole pair: 1003
    // becomes 1000. The 100,000 bytes added are a multiple of 8 too, and the reading starts at the
    // beginning of a sample.
    const size_t begin = std::filesystem::file_size(folder / "heard") / 8 * 8 + settled;
    while (std::filesystem::file_size(folder / "heard") < begin + listened) std::this_thread::yield();
    // Only that second: the file may grow faster than it can be read to its end.
    std::vector<float> samples(listened / sizeof(float));
    std::ifstream(folder / "heard", std::ios::binary)
        .seekg(begin)
        .read(reinterpret_cast<char*>(samples.data()), listened);
    // The mean energy, which does not depend on how the tones meet.
    double sum = 0;
    for (const double sample : samples) {
      EXPECT_LE(std::abs(sample), 0.901) << "louder than loudspeakers can be";
      sum += sample * sample;
    }
    // The root of the mean square: a constant 0.5 gives 0.5, and silence exactly 0.
    return std::sqrt(sum / double(samples.size()));
  };
  {
    // The inner block ends Audio, and with it the writing, before the variables are unset and the
    // folder goes. MainThread is declared first so that it outlives Audio.
    MainThread mainThread;
    Audio audio(OpenLoudspeakers());
    EXPECT_EQ(loudness(), 0);
    const auto music = audio.Play(*note, "Music", 1, true), loop = audio.Play(*half, "Sound", 0.25f, true);
    const double before = loudness();
    // The taps have volume 0, so they add nothing themselves; a drop in loudness could only come
    // from a voice that was cut off for them.
    for (int i = 0; i < 300; ++i) audio.Play(*half, "Taps", 0);
    EXPECT_NEAR(loudness(), before, before / 10);
    std::vector<Audio::Voice> crowd;
    for (int i = 0; i < 6; ++i) crowd.push_back(audio.Play(*half, "Sound", 1, true));
    EXPECT_GT(loudness(), before);
    for (const Audio::Voice voice : crowd) audio.Stop(voice);
    audio.Stop(music);
    audio.ForgetSilent();
    const double loopAlone = loudness();
    // The quiet loop, started before the 300 taps and the crowd, must still be heard, and the
    // upper bound shows that the music is really gone.
    EXPECT_GT(loopAlone, 0.03);
    EXPECT_LT(loopAlone, before * 0.9);
    audio.Stop(loop);
    EXPECT_EQ(loudness(), 0);

    // Long sounds beside the music are decoded aside, and begin when they are ready.
    audio.Play(*note, "Music", 0, true);
    audio.Play(*note, "Sound", 1, true);
    double heard = 0;
    // Each round delivers what the decoding has finished and then listens to another second. The
    // looping music has volume 0, so the first sound heard is the second note.
    for (int i = 0; i < 200 && heard == 0; ++i) mainThread.Deliver(), heard = loudness();
    EXPECT_GT(heard, 0);
  }
  for (const char* name : {"SDL_AUDIODRIVER", "SDL_DISKAUDIOFILE", "SDL_DISKAUDIODELAY"}) unsetenv(name);
}

TEST_F(AudioTest, WithoutLoudspeakersOneSentenceIsAllThatIsSaid) {
  int words = 0;
  log.quiet = true;
  // An Info message counts 1 and any other kind 100, so a total of 1 means exactly one Info
  // message and no warning or error.
  log.AddReceiver([&](const LogMessage& message) { words += message.kind == LogKind::Info ? 1 : 100; });
  setenv("SDL_AUDIODRIVER", "none there", 1);
  Audio audio(OpenLoudspeakers());
  unsetenv("SDL_AUDIODRIVER");
  // Without loudspeakers a voice still counts as playing, so code that waits for a sound to end
  // needs no special case.
  EXPECT_TRUE(audio.IsPlaying(audio.Play(*half, "Sound")));
  EXPECT_EQ(words, 1);
}

}  // namespace engine
