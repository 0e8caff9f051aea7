/*
 * Checks the texts of two countdown displays for the same lengths, and that a timer shows its time
 * again after a term took its place. The digits are spread over three labels, and Shown joins the
 * active ones from left to right.
 */
#include "windows/elements/pretty_timer.h"

#include "engine/scene/template.h"
#include "game_types.h"
#include "support/engine_test.h"
#include "windows/elements/pretty_timer_with_letters.h"

namespace Corvane {
namespace {

class PrettyTimerTest : public engine::EngineTest {
 protected:
  PrettyTimerTest() : EngineTest(HOTEL_CONTENT) {
    RegisterGameTypes(engine->types);
    engine->localization.SetLanguage("en");
    object = &engine->assets.Load<engine::Template>("ui/pretty-timer")->Copy();
  }

  /// What is to be read from left to right.
  std::string Shown() const {
    std::string all;
    for (const char* path : {"Minutes", "", "Seconds"}) {
      const engine::SceneObject& part = *path ? *object->Find(path) : *object;
      if (part.ActiveSelf()) all += part.Get<engine::Text>()->Shown();
    }
    return all;
  }

  engine::SceneObject* object;
};

TEST_F(PrettyTimerTest, ShowsEachLengthInItsForm) {
  auto& letters = object->Add<PrettyTimerWithLetters>();
  // The letters go to the object's own label, which is also a part of Shown, so the digits must be
  // read first.
  const auto inLetters = [&](TimeDelta time) { return letters.Set(time), object->Get<engine::Text>()->Shown(); };
  auto& timer = *object->Get<PrettyTimer>();

  // From an hour on the letters drop the seconds, from a day on the minutes, and a day without
  // further hours drops the hours too.
  const struct {
    int seconds;
    const char *digits, *letters;
  } cases[] = {
      {0, "00:00", "0m 00s"},       {7 * 60 + 5, "07:05", "7m 05s"},    {3599, "59:59", "59m 59s"},
      {3600, "01:00:00", "1h 00m"}, {25 * 3600, "1:01:00:00", "1d 1h"}, {24 * 3600, "1:00:00:00", "1d"},
      {-1, "00:-01", "0m -01s"},    {-300, "-05:00", "-5m 00s"},
  };
  for (const auto& [seconds, digits, withLetters] : cases) {
    const TimeDelta time = TimeDelta::FromMsLong(seconds * 1000LL);
    timer.Set(time);
    EXPECT_EQ(Shown(), digits);
    EXPECT_EQ(inLetters(time), withLetters);
  }
}

TEST_F(PrettyTimerTest, ShowsTheSameTimeAgainAfterATerm) {
  auto& timer = *object->Get<PrettyTimer>();
  const TimeDelta time = TimeDelta::FromMin(2);
  timer.Set(time);
  timer.Set("Lives/All");
  EXPECT_EQ(Shown(), *engine->localization.Translate("Lives/All"));
  // The time equals the last one set, so a timer that skipped equal times would keep the term.
  timer.Set(time);
  EXPECT_EQ(Shown(), "02:00");
}

}  // namespace
}  // namespace Corvane
