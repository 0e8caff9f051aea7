/*
 * Checks how places are named and found: by a waypoint's tag, by a path below it, through
 * variables, and in the spellings a ScenePosition accepts. Waypoints can be looked up while they
 * are enabled and can also put their object into variables of the same name. The tests therefore
 * switch objects and components on and off between lookups, and the order of those steps is what
 * they are about.
 */
#include "hotel/places/waypoint.h"

#include "engine/tree/behavior_tree.h"
#include "engine/tree/tree_asset.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/places/scene_position.h"
#include "level/flow/level_director.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

using engine::SceneObject;
using engine::Vec3;

class Waypoints : public engine::EngineTest {
 protected:
  static Waypoint& Make(const char* tag) {
    // Inactive until the tag is set, so the waypoint never becomes enabled without its tag.
    SceneObject& object = SceneObject::Make(tag, nullptr, false);
    Waypoint& made = object.Add<Waypoint>();
    made.tag = tag;
    object.SetActive(true);
    return made;
  }
};

TEST_F(Waypoints, AreFoundByTheirTags) {
  Waypoint &first = Make("seat"), &second = Make("seat");
  int firsts = 0;
  // One of the enabled waypoints is drawn by chance. Of 200 draws 100 are expected, and a margin
  // of 40 is more than five standard deviations of about 7.
  for (int i = 0; i < 200; ++i) firsts += Waypoint::Get("seat", true) == &first.Object();
  EXPECT_NEAR(firsts, 100, 40);
  EXPECT_EQ(Waypoint::TryGetEnabledFast("seat"), &second.Object());

  second.SetEnabled(false);
  EXPECT_EQ(Waypoint::TryGetEnabledFast("seat"), &first.Object()) << "The other one is still there.";
  EXPECT_EQ(Waypoint::Get("seat", true), &first.Object());
  first.Object().SetActive(false);
  EXPECT_EQ(Waypoint::Get("seat", true), nullptr);
  // Without the demand for an enabled one, the second is found although its component is off; its
  // object is still active, unlike the first one's.
  EXPECT_EQ(Waypoint::Get("seat", false), &second.Object());
  EXPECT_EQ(Waypoint::TryGetEnabledFast("seat"), nullptr);

  SceneObject& chair = SceneObject::Make("chair", &SceneObject::Make("row", &Make("desk").Object()));
  // The first part of a path is a tag, the rest are names of children. A missing child gives null.
  EXPECT_EQ(Waypoint::Get("desk/row/chair", false), &chair);
  EXPECT_EQ(Waypoint::TryGetEnabledFast("desk/row/chair"), &chair);
  EXPECT_EQ(Waypoint::Get("desk/row/sofa", false), nullptr);
  EXPECT_EQ(Waypoint::Get("", false), nullptr);
}

TEST_F(Waypoints, ShowThemselvesInVariablesOfTheirNames) {
  auto& globals = engine::GlobalVariables::Get().variables;
  globals.Set("exit", engine::Ref<SceneObject>());
  auto& director = SceneObject::Make("Director").Add<engine::BehaviorTree>();
  director.Object().Add<LevelDirector>();
  director.Variables().Set("exit", engine::Ref<SceneObject>());
  Waypoint& exit = Make("exit");
  exit.Object().SetActive(false);
  exit.globalVariable = exit.levelVariable = true;
  exit.Object().SetActive(true);
  auto shown = [](const engine::VariableTable& table) { return table.Read<engine::Ref<SceneObject>>("exit").Get(); };
  EXPECT_EQ(shown(globals), &exit.Object());
  // The global variable is filled on activation, the level's only when the level is prepared.
  EXPECT_EQ(shown(director.Variables()), nullptr);
  EventManager::Fire(Level_Prepare{});
  EXPECT_EQ(shown(director.Variables()), &exit.Object());
}

/// Keeps places as tasks do.
class Stay : public engine::Task {
 public:
  static void Describe(engine::Type<Stay>& type) { type.Field("at", &Stay::at); }
  ScenePosition at;
};

class Counter : public engine::Component, public IStandPoint {
 public:
  SceneObject* StandPoint() const override { return Object().Find("Before"); }
};

TEST_F(Waypoints, PlacesAreWrittenInManyWays) {
  engine->types.Add<Stay>();
  // In order: a tag, a path in the scene, a variable with an object, a variable whose text is a
  // tag, coordinates, and a variable with a position.
  File("stays.xml", R"(<tree>
    <variable name="seat" type="object"/> <variable name="key" type="text" value="spawn"/>
    <variable name="spot" type="position" value="7 8"/>
    <Stay at="spawn"/> <Stay at="/Sofa"/> <Stay at="$seat"/> <Stay at="$key"/> <Stay at="30 40"/> <Stay at="$spot"/>
  </tree>)");
  Make("spawn").Object().SetPosition({1, 2});
  SceneObject& sofa = SceneObject::Make("Sofa");
  sofa.SetPosition({3, 4});
  auto& tree = SceneObject::Make("Ann").Add<engine::BehaviorTree>();
  tree.SetTree(engine->assets.Load<engine::TreeAsset>("stays"));
  // Set after the tree is loaded, so the place has to read its variable when asked.
  tree.Variables().Set("seat", sofa);
  std::vector<Vec3> places;
  for (const Stay* stay : tree.Tasks<Stay>()) places.push_back(stay->at.WorldPosition());
  EXPECT_EQ(places, (std::vector<Vec3>{{1, 2}, {3, 4}, {3, 4}, {1, 2}, {30, 40}, {7, 8}}));

  sofa.Add<Counter>();
  EXPECT_EQ(tree.Tasks<Stay>()[2]->at.Transform(), &sofa);
  SceneObject& before = SceneObject::Make("Before", &sofa);
  // The stand point is asked for anew each time: the sofa itself serves until it has a child
  // "Before".
  EXPECT_EQ(tree.Tasks<Stay>()[2]->at.Transform(), &before);

  ScenePosition plain(ScenePosition::ValueType::UseWorldPosition, "", sofa);
  plain.position = Vec3(5, 6);
  EXPECT_EQ(plain.Transform(), nullptr);
  EXPECT_EQ(plain.WorldPosition(), Vec3(5, 6));
}

}  // namespace
}  // namespace Corvane
