/*
 * Plays short text scripts against a small scene and compares the complaint they end with, where
 * an empty one means success. Play writes the text to a file, runs frames until the script has
 * ended and cuts the folder from the message. Bell counts taps and calls, and that count is what
 * the scripts ask about. The last test leaves the scene aside and reads command line options.
 */
#include "engine/program/script.h"

#include "engine/collision/collider.h"
#include "engine/draw/camera.h"
#include "engine/program/checks.h"
#include "engine/program/options.h"
#include "engine/program/script_lines.h"
#include "support/engine_test.h"

namespace engine {

class Bell : public Component, public PointerClickHandler {
 public:
  // The names given here are those a script uses: "call Bell Bell.Ring(3)" adds 3 to rung.
  static void Describe(Type<Bell>& type) { type.Field("rung", &Bell::rung).Call("Ring", &Bell::Ring); }
  void Ring(int times) { rung += times; }
  void OnPointerClick(PointerEvent&) override { ++rung; }
  int rung = 0;
};

class ScriptTest : public EngineTest {
 protected:
  ScriptTest() {
    engine->types.Add<Bell>();
    SceneObject& eye = SceneObject::Make("Eye");
    eye.SetPosition({960, 540});
    eye.Add<Camera>();
    bell = &Thing("Bell", 500);
  }
  Bell& Thing(const char* name, float y) {
    SceneObject& thing = SceneObject::Make(name);
    thing.SetPosition({500, y});
    thing.Add<BoxCollider>();
    return thing.Add<Bell>();
  }
  /// What the script complains of, without the file's path.
  std::string Play(const std::string& text) {
    File("script.txt", text);
    Script script(folder + "/script.txt");
    script.Start();
    // The limit turns a script that would wait forever into a failed check instead of a test that
    // hangs.
    for (int i = 0; i < 4000 && !script.Ended(); ++i) Frames(1);
    EXPECT_TRUE(script.Ended());
    const std::string& failure = script.Failure();
    // The path is the folder and a slash, hence the + 1. With an empty failure the smaller size is
    // taken, since substr throws for a start beyond the end.
    return failure.substr(std::min(failure.size(), folder.size() + 1));
  }

  Checks checks;
  ScriptLines lines;
  Bell* bell;
};

TEST_F(ScriptTest, ALineIsPlayedLikeAPlayer) {
  // Reads the count anew when asked, so later lines see later taps.
  checks.AddValue("rung", [&] { return std::to_string(bell->rung); });
  EXPECT_EQ(Play("# Rings the bell\nwait Bell\ntap Bell\nexpect rung 1\ntap 500 500\nsleep 0.5\nexpect rung 2"), "");
  // The bell keeps its count between scripts: 2 from the taps and 3 from the call.
  EXPECT_EQ(Play("call Bell Bell.Ring(3)\nexpect rung 5"), "");
  EXPECT_EQ(Play("\nexpect rung 3"), "script.txt:2: expect rung 3: it is \"5\"");
}

TEST_F(ScriptTest, WhatDoesNotComeIsNamed) {
  // With y at 490 it stands before the bell at 500 and overlaps it, which matters once it is
  // active.
  Bell& hidden = Thing("Hidden", 490);
  hidden.Object().SetActive(false);
  EXPECT_EQ(Play("wait Lobby"), "script.txt:1: wait Lobby: there is no object of that name");
  EXPECT_EQ(Play("wait Hidden"), "script.txt:1: wait Hidden: it is there, but not active");
  hidden.Object().SetActive(true);
  EXPECT_EQ(Play("tap Bell"), "script.txt:1: tap Bell: Bell is covered by Hidden");
  EXPECT_EQ(Play("tap Eye"), "script.txt:1: tap Eye: nothing at Eye can be touched");
  EXPECT_NE(Play("jump"), "");
}

TEST(OptionsTest, WrongOnesAreNamedInOneSentence) {
  // Gives back either the options in short or the text of the exception, so that one string
  // comparison serves both. The program's name goes first, as in a real argument list.
  auto read = [](std::vector<const char*> words) -> std::string {
    words.insert(words.begin(), "hotel");
    try {
      const Options options = Options::Read(int(words.size()), words.data());
      return fmt::format("{}x{} {}", options.width, options.height, options.seed.value_or(0));
    } catch (const std::exception& exception) {
      return exception.what();
    }
  };
  EXPECT_EQ(read({"--size", "1024x600", "--seed", "7"}), "1024x600 7");
  EXPECT_EQ(read({"--headless", "--now", "2026-12-24T12:00"}), "1920x1080 0");
  // The time that is refused here without --headless is accepted with it above. February 30 has
  // the right form but is no day.
  for (std::vector<const char*> wrong :
       std::vector<std::vector<const char*>>{{"--siez", "1"},
                                             {"--size", "1024"},
                                             {"--size", "0x0"},
                                             {"--seed", "-1"},
                                             {"--seed"},
                                             {"--now", "2026-12-24T12:00"},
                                             {"--headless", "--now", "2026-02-30T12:00"},
                                             {"--headless", "--now", "soon"}}) {
    const std::string said = read(wrong);
    // A message must name an option and end as a sentence.
    EXPECT_TRUE(said.find("--") != std::string::npos && said.ends_with(".")) << said;
  }
}

}  // namespace engine
