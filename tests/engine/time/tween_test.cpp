/*
 * Plays tweens and sequences on small test objects and checks positions, scales, colours and the
 * callbacks told in `said`. A tween is built first, does nothing until Play, and then ends by
 * running out, by Complete, by Kill or with its target. The tests go through these ends, the
 * timing of nested and joined sequences, the awaiting of a tween in a routine, and turns, shakes,
 * jumps, paths and curves.
 */
#include "engine/time/tween.h"

#include "engine/time/moves.h"
#include "support/engine_test.h"

namespace engine {

class Lamp : public Component {
 public:
  static void Describe(Type<Lamp>& type) { type.Field("color", &Lamp::color).Field("fillAmount", &Lamp::fill); }
  void Note() { notes += "note "; }

  Color color{1, 0.5f, 0, 1};
  float fill = 0;
  std::string notes;
};

/// Steps are a tenth of a second, so that a step's number tells the time.
class TweenTest : public EngineTest {
 protected:
  TweenTest() : thing(SceneObject::Make("Thing")), lamp(thing.Add<Lamp>()) {}

  void Steps(int count) { Frames(count, 0.1); }
  float X() const { return thing.LocalPosition().x; }
  auto Say(std::string text) {
    return [this, text] { said += text + " "; };
  }

  SceneObject& thing;
  Lamp& lamp;
  std::string said;
};

TEST_F(TweenTest, MovesOnceStartedOnRealTimeFromWhereItIsThen) {
  Tween move = MoveLocalXTo(thing, 20, 1).Ease(Easing::Linear).Delay(0.5f).OnComplete(this, Say("there"));
  thing.SetLocalPosition({10, 7, 3});
  Steps(3);
  EXPECT_FALSE(move.Playing());

  // The move goes on at scale 0, since it counts real time. Five steps use up the delay of 0.5 s
  // and five more are half of the move: 10 + 0.5 * (20 - 10) = 15.
  engine->clock.SetScale(0);
  move.Play();
  Steps(5);
  // Changed during the delay: the move writes x alone, so this y of 8 is kept to the end.
  thing.SetLocalPosition({10, 8, 3});
  Steps(5);
  EXPECT_NEAR(X(), 15, 1e-3);
  EXPECT_TRUE(move.Playing());
  Steps(5);
  EXPECT_EQ(thing.LocalPosition(), Vec3(20, 8, 3));
  EXPECT_FALSE(move.Playing());
  EXPECT_EQ(said, "there ");

  thing.SetLocalPosition({});
  // A finished tween does not start again: neither Play nor Complete moves the object or calls
  // back.
  move.Play().Complete();
  move.Kill();
  Steps(1);
  EXPECT_EQ(X(), 0);
  EXPECT_EQ(said, "there ");
}

TEST_F(TweenTest, EndsInThreeWays) {
  auto make = [this] {
    thing.SetLocalPosition({});
    thing.SetLocalScale(1);
    said.clear();
    return Sequence()
        .Append(ScaleTo(thing, 2, 0.5f))
        .AppendCallback(this, Say("middle"))
        .Append(ScaleTo(thing, 0, 0.5f))
        .Join(MoveLocalXTo(thing, 5, 0.5f))
        .AppendCallback(this, Say("end"))
        .OnComplete(this, Say("complete"));
  };
  Tween killed = make().Play();
  Steps(2);
  // Kill leaves the scale where it was and makes none of the calls, not even OnComplete.
  killed.Kill();
  Steps(20);
  EXPECT_EQ(said, "");
  EXPECT_GT(thing.LocalScale().x, 1);

  // Complete jumps to the end values and calls OnComplete, but skips the callbacks inside the
  // sequence.
  make().Play().Complete();
  EXPECT_EQ(thing.LocalScale(), (Vec2{0, 0}));
  EXPECT_EQ(X(), 5);
  EXPECT_EQ(said, "complete ");

  make().Play();
  Steps(10);
  EXPECT_EQ(thing.LocalScale(), (Vec2{0, 0}));
  EXPECT_EQ(said, "middle end complete ");
}

TEST_F(TweenTest, PutsTweensInSequence) {
  Sequence inner;
  inner.AppendInterval(0.2f).AppendCallback(this, Say("inner"));
  Sequence all;
  all.Append(MoveLocalXTo(thing, 3, 0.3f));
  all.AppendCallback(this, Say("arrived"));
  // A joined one starts with the one before it, whose own delay counts.
  all.Join(FillTo(lamp, 1, 0.3f).Delay(0.1f)).Join(Change(lamp, "color", Color{0, 0, 0, 1}, 0.3f).Delay(0.2f));
  all.InsertCallback(0, this, Say("go"));
  // Moves what is already there by the 0.2 s of `inner`, so the callback inserted at 0 now comes
  // at 0.2 s, after "inner".
  all.Prepend(inner);
  // After `inner` the move runs from 0.2 to 0.5 s. The fill is joined there and runs from 0.6 to
  // 0.9 s; the colour counts from the fill's delayed start and runs from 0.8 to 1.1 s, the whole
  // length.
  EXPECT_NEAR(all.Length(), 0.2f + 0.3f + 0.1f + 0.2f + 0.3f, 1e-5);
  all.Play();
  EXPECT_EQ(said, "");
  Steps(2);
  EXPECT_EQ(said, "inner go ");
  Steps(3);
  EXPECT_EQ(said, "inner go arrived ");
  Steps(4);
  EXPECT_EQ(lamp.fill, 1);
  EXPECT_GT(lamp.color.r, 0);
  Steps(2);
  EXPECT_EQ(lamp.color.r, 0);
  EXPECT_FALSE(all.Playing());
}

/// Each end of the dance begins the next, and first completes the one that is just ending.
TEST_F(TweenTest, MayBeCompletedFromItsOwnLastCall) {
  int dances = 0;
  Tween dance;
  std::function<void()> next = [&] {
    dance.Complete();
    ++dances;
    dance = Sequence().Append(ScaleTo(thing, float(dances), 0.2f)).AppendCallback(this, next).Play();
  };
  next();
  Steps(9);
  EXPECT_EQ(dances, 5);
  // The dances begin at 0, 0.2, 0.4, 0.6 and 0.8 s, so after 0.9 s the fifth is half way from
  // scale 4 to 5.
  EXPECT_EQ(thing.LocalScale().x, 4 + Ease(DefaultEasing, 0.5f));
  next = [] {};
  dance.Kill();

  Sequence cut;
  // Completing from the callback at 0.1 s skips the two seconds left: the move is put at its end
  // value and the last callback is not made.
  cut.AppendInterval(0.1f).AppendCallback(this, [&] { cut.Complete(); }).AppendInterval(1);
  cut.Append(MoveLocalXTo(thing, 9, 1)).AppendCallback(this, Say("never")).Play();
  Steps(1);
  EXPECT_EQ(X(), 9);
  EXPECT_EQ(said, "");
}

TEST_F(TweenTest, EndsWithItsTarget) {
  SceneObject& other = SceneObject::Make("Other");
  Lamp& light = other.Add<Lamp>();
  Tween fade = FadeTo(light, 0, 1).OnComplete(this, Say("faded")).Play();
  Sequence()
      .Append(MoveLocalXTo(other, 5, 0.5f))
      .AppendCallback(&light, &Lamp::Note)
      .AppendCallback(this, Say("on"))
      .Play();
  Steps(1);
  EXPECT_LT(light.color.a, 1);
  // The sequence outlives the destroyed object: its move and the call on `light` fall away, and
  // the call on the fixture still comes.
  other.Destroy();
  Steps(10);
  EXPECT_FALSE(fade.Playing());
  EXPECT_EQ(said, "on ");

  Tween moved = MoveLocalXTo(thing, 5, 1).Play(), filled = Sequence().Append(FillTo(lamp, 1, 1)).Play();
  Steps(1);
  // Also reaches the fill of `lamp`, a component of `thing`, inside a sequence, so both tweens
  // end.
  engine->tweens.KillAllOf(thing);
  float fill = lamp.fill;
  Steps(20);
  EXPECT_LT(X(), 5);
  EXPECT_EQ(lamp.fill, fill);
  EXPECT_EQ(engine->tweens.Count(), 0u);
}

TEST_F(TweenTest, LogsWhatACallThrowsAndGoesOn) {
  Sequence()
      .AppendCallback(&lamp, [](Lamp*) { throw std::runtime_error("no bulb"); })
      .AppendCallback(this, Say("on"))
      .Play();
  Steps(1);
  EXPECT_EQ(said, "on ");
  EXPECT_NE(TakeComplaints().find("no bulb"), std::string::npos);
}

static Routine Dim(Ref<Lamp> lamp) {
  co_await FadeTo(*lamp, 0, 0.5f).Play();
  lamp->Note();
}

TEST_F(TweenTest, IsAwaited) {
  lamp.Start(Dim(lamp));
  Steps(5);
  EXPECT_EQ(lamp.color, (Color{1, 0.5f, 0, 0}));
  // The tween is done after five steps, and the routine goes on in the frame after.
  EXPECT_EQ(lamp.notes, "");
  Steps(1);
  EXPECT_EQ(lamp.notes, "note ");
}

TEST_F(TweenTest, TurnsShakesAndJumps) {
  thing.SetLocalRotation(350);
  TurnLocalTo(thing, 10, 1).Ease(Easing::Linear).Play();
  Steps(5);
  // From 350 to 10 it takes the short way of 20 degrees, so half way is a full turn; remainder()
  // treats 0 and 360 alike.
  EXPECT_NEAR(std::remainder(thing.LocalRotation(), 360), 0, 1e-3);
  Steps(5);
  EXPECT_NEAR(std::remainder(thing.LocalRotation() - 10, 360), 0, 1e-3);
  float before = thing.LocalRotation();
  TurnLocalBy(thing, 720, 1).Play();
  Steps(10);
  EXPECT_NEAR(thing.LocalRotation(), before + 720, 1e-3);

  ShakeScale(thing, 1, {.strength = 0.3f}).Play();
  float furthest = 0;
  for (int i = 0; i < 50; ++i) {
    Frames(1, 0.02);
    furthest = std::max(furthest, (thing.LocalScale() - Vec2{1, 1}).Length());
  }
  EXPECT_GT(furthest, 0.1f);
  EXPECT_LE(furthest, 0.301f);
  EXPECT_EQ(thing.LocalScale(), (Vec2{1, 1}));

  JumpTo(thing, {10, 0}, -2, 1, 1).Play();
  Steps(5);
  EXPECT_NEAR(thing.Position().y, -2, 1e-3);
  Steps(5);
  EXPECT_EQ(thing.Position(), Vec3(10, 0));
}

TEST_F(TweenTest, GoesEvenlyAlongPaths) {
  for (PathKind kind : {PathKind::Bezier, PathKind::Smooth}) {
    thing.SetPosition({});
    // The Bezier path ends at {100, 0}, the fourth of its six points, so the list is not simply
    // the places passed in order.
    std::vector<Vec3> points{{50, 20}, {10, 20}, {30, 20}, {100, 0}, {90, 20}, {100, 5}};
    if (kind == PathKind::Smooth) points = {{50, 20}, {60, 20}, {100, 0}};
    Tween fly = MoveAlong(thing, points, kind, 2).Ease(Easing::Linear).Play();
    Vec3 last;
    float shortest = 1000, longest = 0;
    while (fly.Playing()) {
      Steps(1);
      float step = (thing.Position() - last).Length();
      last = thing.Position();
      shortest = std::min(shortest, step);
      longest = std::max(longest, step);
    }
    EXPECT_LT(longest / shortest, 1.15f);
    EXPECT_TRUE(Near(last, {100, 0}, 1e-3f));
  }
}

TEST(CurveTest, RunsThroughItsKeysAndHoldsTheEnds) {
  Curve curve = Curve::Through(std::vector<Vec2>{{0, 0}, {1, 4}, {2, 4}, {3, 1}});
  // Times outside the keys take the value of the nearer end, and between the two equal keys the
  // curve stays at 4 without swinging past them.
  for (auto [time, value] : {Vec2{-1, 0}, {0, 0}, {1, 4}, {1.5f, 4}, {2, 4}, {3, 1}, {9, 1}})
    EXPECT_FLOAT_EQ(curve.At(time), value) << time;
  EXPECT_FLOAT_EQ(Curve().At(0.3f), 0.3f);
}

}  // namespace engine
