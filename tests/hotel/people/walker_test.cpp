/*
 * Walks a person named Ann over a bare floor and checks where she arrives, which way she faces and
 * what her sender hears. The fixture builds the floor, Ann with the least she needs, and a sender
 * that counts its calls; tests give a destination, run frames and compare. At a speed of 400 and
 * 60 frames a second, she covers 400 units in 60 frames, and the frame counts below follow from
 * that. Tests with two people copy Ann and measure the gap after each frame.
 */
#include "boosters/speed_booster.h"
#include "engine/walking/walk_shape.h"
#include "hotel/people/character.h"
#include "hotel/people/person_walker.h"
#include "hotel/places/room_base.h"
#include "hotel/places/servant_places.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

using engine::Vec2;
using engine::Vec3;
using enum CharacterFacing;

TEST(Facings, AreSectorsAroundTheCompassDirections) {
  // Sectors are 45 degrees wide and centred on their direction, so E ends at 22.5 degrees: (9, 3)
  // lies at about 18 and is E, (9, 4) at about 24 and is NE. No movement at all counts as S.
  const std::pair<Vec2, CharacterFacing> cases[] = {
      {{1, 0}, E},  {{1, 1}, NE},  {{0, 1}, N},  {{-1, 1}, NW},  {{-1, 0}, W}, {{-1, -1}, SW},
      {{0, -1}, S}, {{1, -1}, SE}, {{0, 0}, S},  {{9, 3}, E},    {{9, 4}, NE}, {{3, 9}, N},
      {{-3, 9}, N}, {{-9, 4}, NW}, {{-9, 3}, W}, {{-9, -4}, SW}, {{3, -9}, S}, {{4, -9}, SE}};
  for (const auto& [way, facing] : cases) EXPECT_EQ(FacingUtils::GetFacing(way), facing) << way.x << " " << way.y;
  // With true only left and right change places; with false NE turns into its opposite.
  EXPECT_EQ(FacingUtils::FlipFacing(NE, true), NW);
  EXPECT_EQ(FacingUtils::FlipFacing(NE, false), SW);
  EXPECT_EQ(FacingUtils::FlipFacing(S, true), S);
  EXPECT_EQ(FacingUtils::IntToName(5), "SW");
  EXPECT_EQ(FacingUtils::IntToName(8), "");
}

/// Sends the walker somewhere and counts what it is told.
class Sender : public engine::Component, public BaseWalker::IMovementSource {
 public:
  void OnDestinationReached() override { ++reached; }
  void OnDestinationChanged() override { ++changed; }
  int reached = 0, changed = 0;
};

class People : public engine::EngineTest {
 protected:
  People() {
    Floor({0, 0, 1000, 600});
    File("person.xml", R"(<animator><int name="Facing"/><float name="Speed"/><state name="Idle"/></animator>)");
    // Made inactive and switched on last, when the body's animator, the walker, the character and
    // the pin are in place.
    engine::SceneObject& person = engine::SceneObject::Make("Ann", nullptr, false);
    person.SetLocalScale({0.9f, 0.9f});
    person.SetPosition({100, 300});
    engine::SceneObject::Make("Body", &person).Add<engine::Animator>().machine =
        engine->assets.Load<engine::AnimatorMachine>("person");
    walker = &person.Add<PersonWalker>();
    character = &person.Add<Character>();
    character->bubblePin = engine::SceneObject::Make("BubblePin", &person);
    character->bubblePin->SetLocalPosition({10, 250});
    person.SetActive(true);
    sender = &engine::SceneObject::Make("Sender").Add<Sender>();
  }
  static void Floor(const engine::Rect& r) {
    engine::SceneObject& floor = engine::SceneObject::Make("Floor", nullptr, false);
    // The corners go round the rectangle, so the outline does not cross itself.
    floor.Add<engine::WalkArea>().points = {r.Min(), {r.x + r.width, r.y}, r.Max(), {r.x, r.y + r.height}};
    floor.SetActive(true);
  }
  static engine::SceneObject& Place(Vec3 where, engine::SceneObject* parent = nullptr) {
    engine::SceneObject& place = engine::SceneObject::Make("Place", parent);
    place.SetPosition(where);
    return place;
  }
  Vec3 At() const { return walker->Object().Position(); }
  int Facing() const { return character->animator->GetInt("Facing"); }

  PersonWalker* walker = nullptr;
  Character* character = nullptr;
  Sender* sender = nullptr;
};

TEST_F(People, FaceWithMirroredPictures) {
  struct Case {
    CharacterFacing facing;
    int shown;
    bool mirrored;
  };
  for (bool flat : {false, true}) {
    walker->isTwoDimensional = flat;
    // Directions to the right borrow the picture of their left counterpart and mirror it: E shows
    // 6, which is W, with a negative x scale. N and S have pictures of their own.
    for (Case one : {Case{E, 6, true}, {S, 4, false}, {NE, 7, true}, {N, 0, false}, {SE, 5, true}, {NW, 7, false}}) {
      // Flat people have only the picture for W. Of the directions listed here, NW alone leaves it
      // unmirrored.
      if (flat) one.shown = int(W), one.mirrored = one.facing != NW;
      walker->Face(one.facing);
      EXPECT_EQ(Facing(), one.shown) << int(one.facing);
      EXPECT_EQ(walker->Object().LocalScale().x, one.mirrored ? -0.9f : 0.9f) << int(one.facing);
      EXPECT_EQ(walker->IsFacingLeft(), !one.mirrored);
      // The pin changes sides within the mirrored person and so stays put in the world: -0.9 * -10
      // and 0.9 * 10 are both 9.
      EXPECT_EQ(character->bubblePin->LocalPosition().x, one.mirrored ? -10 : 10);
    }
  }
}

TEST_F(People, WalkToWhereTheyAreSentAndTellIt) {
  walker->SetDestination(Vec3(900, 300), *sender);
  Frames(30);
  EXPECT_EQ(walker->CurrentSpeed(), 400);
  EXPECT_EQ(character->animator->GetFloat("Speed"), 400);
  EXPECT_EQ(Facing(), int(W));
  EXPECT_FALSE(walker->IsFacingLeft());
  // A pause keeps the destination, so she walks on afterwards without being sent again.
  walker->SetPaused(true);
  Frames(30);
  EXPECT_EQ(walker->CurrentSpeed(), 0);
  EXPECT_EQ(sender->reached, 0);
  walker->SetPaused(false);
  // 800 units take 120 frames; with the 30 walked before the pause there is time to spare.
  Frames(120);
  EXPECT_EQ(At(), Vec3(900, 300));
  EXPECT_EQ(sender->reached, 1);
  EXPECT_EQ(walker->CurrentSpeed(), 0);
  EXPECT_EQ(walker->LastFacing, E);

  Sender& other = engine::SceneObject::Make("Other").Add<Sender>();
  walker->SetDestination(Vec3(100, 300), *sender);
  // A new destination replaces the old one, and the sender of the old one is told.
  walker->SetDestination(Vec3(500, 300), other);
  EXPECT_EQ(sender->changed, 1);
  walker->Stop(*sender);
  Frames(90);
  EXPECT_EQ(other.reached, 1) << "Only who sent it may stop it.";
  walker->SetDestination(Vec3(5000, 5000), other);
  Frames(3);
  EXPECT_EQ(other.changed, 1) << "There is no way.";
}

TEST_F(People, GoAroundEachOther) {
  engine::SceneObject& other = walker->Object().Copy();
  other.SetPosition({900, 300});
  other.Get<PersonWalker>()->SetDestination(Vec3(100, 300), *sender);
  walker->SetDestination(Vec3(900, 300), *sender);
  for (int i = 0; i < 150; ++i) {
    Frames(1);
    const Vec3 apart = other.Position() - At();
    // Depth counts two and a half times, so passing straight above or below needs more than 20
    // units.
    ASSERT_GT(std::hypot(apart.x, apart.y * 2.5f), 50) << "frame " << i;
  }
  EXPECT_EQ(At(), Vec3(900, 300));
  EXPECT_EQ(other.Position(), Vec3(100, 300));
}

TEST_F(People, KeepAStepBehindWhoeverGoesTheSameWay) {
  walker->keepsDistance = true;
  engine::SceneObject& other = walker->Object().Copy();
  auto& ahead = *other.Get<PersonWalker>();
  ahead.keepsDistance = true;
  other.SetPosition({130, 330});
  ahead.SetDestination(Vec3(900, 330), *sender);
  walker->SetDestination(Vec3(900, 300), *sender);
  Frames(60);
  EXPECT_GT(other.Position().x - At().x, 100) << "Side by side they would hide each other all the way.";
  EXPECT_EQ(ahead.CurrentSpeed(), 400) << "Only one of them waits.";
  Frames(120);
  EXPECT_EQ(sender->reached, 2);
}

TEST_F(People, LetWhoeverIsFirstAtACrossingPass) {
  // Copied before keepsDistance is set, so the copy does not take the setting over from Ann.
  engine::SceneObject& other = walker->Object().Copy();
  walker->keepsDistance = true;
  // The copy has 260 units to go to the crossing at (420, 300) and Ann 320, so at equal speed the
  // copy is first and Ann has to wait.
  other.SetPosition({420, 560});
  other.Get<PersonWalker>()->SetDestination(Vec3(420, 20), *sender);
  walker->SetDestination(Vec3(900, 300), *sender);
  for (int i = 0; i < 180; ++i) {
    Frames(1);
    const Vec3 apart = other.Position() - At();
    ASSERT_GT(std::max(std::abs(apart.x), std::abs(apart.y)), 55) << "One face hides the other in frame " << i;
  }
  EXPECT_EQ(sender->reached, 2);
}

TEST_F(People, DoNotRunIntoWhoeverStillHasToMoveUp) {
  walker->keepsDistance = true;
  engine::SceneObject& other = walker->Object().Copy();
  other.SetPosition({500, 300});
  walker->SetDestination(Vec3(500, 300), *sender);
  for (int i = 0; i < 180; ++i) {
    // Ann needs 60 frames for her 400 units, so the other one starts to leave her goal only when
    // she would already be there.
    if (i == 60) other.Get<PersonWalker>()->SetDestination(Vec3(640, 300), *sender);
    Frames(1);
    ASSERT_GT(other.Position().x - At().x, 60) << "frame " << i;
  }
  EXPECT_EQ(At(), Vec3(500, 300));
}

TEST_F(People, StoppedBeforeTheWayIsKnownStayWhereTheyAre) {
  walker->SetDestination(Vec3(900, 300), *sender);
  walker->Stop(*sender);
  Frames(10);
  EXPECT_EQ(At(), Vec3(100, 300));
  EXPECT_EQ(sender->changed + sender->reached, 0);
}

TEST_F(People, TakeTheServantPointWithTheShortestWay) {
  engine::SceneObject& wall = Place({300, 200});
  wall.Add<engine::BoxCollider>().SetSize({40, 500});
  wall.Add<engine::WalkObstacle>();
  engine::SceneObject& station = Place({340, 100});
  auto& points = station.Add<PersonalSpace>().servantPoints;
  // The last two points are both 280 units away in a straight line, and the one listed first is
  // expected. The point off the floor has no way to it and must not be chosen.
  const Vec3 behindTheWall(360, 100), offTheFloor(5000, 100), far(100, 20), asFar(100, 580);
  for (const Vec3& point : {behindTheWall, offTheFloor, far, asFar}) points.push_back(Place(point, &station));
  walker->SetDestination(station, *sender);
  Frames(150);
  EXPECT_EQ(At(), far);
  EXPECT_EQ(sender->reached, 1);
}

TEST_F(People, LoiterAnywhereInARoom) {
  engine::SceneObject& room = Place({500, 300});
  room.Add<LoiterRoom>();
  room.Add<engine::BoxCollider>().SetSize({200, 100});
  Vec3 before;
  for (int i = 0; i < 3; ++i) {
    walker->SetDestination(room, *sender);
    Frames(120);
    EXPECT_EQ(sender->reached, i + 1);
    EXPECT_TRUE(room.Get<engine::Collider>()->Contains(At().Flat()));
    // The exchange hands back the last spot and stores the new one, so each visit must end
    // somewhere else than the one before.
    EXPECT_NE(At(), std::exchange(before, At()));
  }
}

TEST_F(People, KnowTheRoomsTheyAreIn) {
  struct Ear : engine::Referable {
    void Entered(engine::Ref<engine::SceneObject> room) { rooms += room->Name() + " "; }
    std::string rooms;
  } ear;
  auto& tree = walker->Object().Add<engine::BehaviorTree>();
  tree.Listen("entered-room", &ear, &Ear::Entered);
  walker->Object().Add<engine::CircleCollider>().SetRadius(5);
  RoomBase* rooms[2];
  for (int i = 0; i < 2; ++i) {
    // The rooms overlap: the hall spans x 200 to 400 and the bar 300 to 500. At 350 she is in
    // both, having entered the hall first; at 250 only the hall is left, well clear of her radius
    // of 5.
    engine::SceneObject& room = Place({300 + 100.0f * float(i), 300});
    room.SetName(i ? "bar" : "hall");
    rooms[i] = &room.Add<RoomBase>();
    room.Add<engine::BoxCollider>().SetSize({200, 100});
  }
  walker->SetDestination(Vec3(350, 300), *sender);
  Frames(80);
  EXPECT_EQ(ear.rooms, "hall bar ");
  EXPECT_TRUE(walker->IsInsideRoom(*rooms[0]));
  walker->SetDestination(Vec3(250, 300), *sender);
  Frames(60);
  EXPECT_EQ(walker->CurrentRoom(), rooms[0]);
  EXPECT_FALSE(walker->IsInsideRoom(*rooms[1]));
}

TEST_F(People, RunWhileTheyAreBoosted) {
  auto& booster = walker->Object().Add<SpeedBooster>();
  walker->SetDestination(Vec3(900, 300), *sender);
  // At 1600 the way takes 30 frames, so after 20 she is still running.
  Frames(20);
  EXPECT_EQ(walker->CurrentSpeed(), 1600);
  booster.SetEnabled(false);
  EXPECT_EQ(walker->speed, 400);
}

TEST_F(People, AreWarpedOnlyNearTheFloor) {
  walker->WarpTo({1200, 300});
  EXPECT_EQ(At(), Vec3(1200, 300));
  // The floor ends at x 1000. A target 200 beyond it is accepted as it is, one 1000 beyond is
  // refused and leaves her where she was.
  walker->WarpTo({2000, 300});
  EXPECT_EQ(At(), Vec3(1200, 300));
  EXPECT_NE(TakeComplaints().find("Failed to warp Ann to"), std::string::npos);
}

}  // namespace
}  // namespace Corvane
