/*
 * Checks how new upgrades are revealed in the hotel: the camera moves to an object, a baker covers
 * the change from its old look to the new one, and the record then notes which tier was shown. The
 * fixture writes a small hotel with short animations, so that the state can be checked at known
 * moments. Tests set the records first, then call Enter, which loads the scene and wakes the
 * manager. The last three tests need no hotel and call a baker directly on a single object.
 */
#include "engine/collections/object_pool.h"
#include "engine/draw/renderer.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/scene/template.h"
#include "events/event_manager.h"
#include "events/menu_events.h"
#include "hotel/camera/bounded_camera.h"
#include "upgrades/upgrade_animation_manager.h"
#include "upgrades/upgrade_baker.h"
#include "upgrades/upgradeable_objects.h"
#include "upgrades/upgrades_test.h"
#include "windows/window_manager.h"

namespace Corvane {
namespace {

using engine::SceneObject;

/// A hotel with a desk, a sofa, and a corner in which the desk's upgrade brings a bell, and the sofa's makes it better.
/// Each reveal takes half a second; the sofa unfolds before and after it.
class UpgradeReveal : public UpgradesTest {
 protected:
  UpgradeReveal() {
    // The look is swapped at 0.3, while the clip of 0.5 is still running. The last state disables
    // the baker's object, which is how a used baker drops out of sight.
    File("fade.xml", R"(<animator><trigger name="fade"/>
      <state name="Idle"><go to="Fade" when="fade"/></state>
      <state name="Fade" then="Gone"><clip length="0.5"><event time="0.3" call="UpgradeBaker.SwapTiers"/></clip></state>
      <state name="Gone"><DisableSelf/></state></animator>)");
    File("baker.xml", R"(<object><Camera enabled="false"/><UpgradeBaker/><Animator machine="fade"/></object>)");
    // The frame opens on prepare, holds for as long as the reveal needs, and closes on finalize;
    // opening and closing take 0.2 each.
    File("frame.xml", R"(<animator><int name="startTier"/><bool name="prepare"/><bool name="finalize"/>
      <state name="Idle"><go to="Open" when="prepare"/></state>
      <state name="Open" length="0.2" then="Waiting"/>
      <state name="Waiting"><go to="Close" when="finalize"/></state>
      <state name="Close" length="0.2" then="Idle"/></animator>)");
    File("view.xml", R"(<CameraConfig outerBounds="0 0 2600 1480" softBoundsOffset="25"/>)");
    // Reveal starts inactive, so that its manager wakes when Enter switches it on and finds the
    // other objects loaded. The key sign leads to Corner, where one pair joins the bell, which
    // sign unlocks, to its ribbon, which follows the sofa.
    File("scenes/Hotel.xml", R"(<scene>
      <object name="Camera"><Camera/><BoundedCamera config="view"/></object>
      <object name="Desk">
        <UpgradeableSceneObject upgradeId="desk" tiers="a b"/><object name="a"><SpriteRenderer/></object><object name="b"><SpriteRenderer/></object></object>
      <object name="Sofa" position="1100 0"><BakerBehaviourDecorator/><Animator machine="frame"/>
        <UpgradeableSceneObject upgradeId="sofa" tiers="a b" unavailable="none"/>
        <object name="none"><SpriteRenderer/></object><object name="a"><SpriteRenderer/></object><object name="b"><SpriteRenderer/></object></object>
      <object name="Corner"><ObjectPool sample="baker"/>
        <MultiKeyUpgrader><objects><pair Unlock="Bell" Upgrade="Bell/Ribbon"/></objects></MultiKeyUpgrader>
        <object name="Bell"><UpgradeableSceneObject upgradeId="sign" tiers="on" unavailable="off"/>
          <object name="off"><SpriteRenderer/></object><object name="on"><SpriteRenderer/></object>
          <object name="Ribbon"><UpgradeableObjectBase upgradeId="sofa"/></object></object>
      </object>
      <object name="Reveal" active="false">
        <ObjectPool sample="baker"/>
        <UpgradeAnimationManager><upgrades>
          <entry key="desk" value="../Desk"/><entry key="sofa" value="../Sofa"/><entry key="sign" value="../Corner"/>
        </upgrades></UpgradeAnimationManager>
      </object></scene>)");
    EventManager::Subscribe(this, &UpgradeReveal::OnShown);
  }
  // The subscription holds a pointer to this fixture, so it must end before the fixture does.
  ~UpgradeReveal() override { EventManager::Drop(this); }
  // Joins the keys in the order they arrive, so that one string shows order, repetition and
  // whether the event has come at all.
  void OnShown(const UpgradeAnimShown& event) {
    for (const std::string& key : event.UpgradeKeys) shown += key + ";";
  }

  /// The player comes into the hotel.
  void Enter() {
    engine->scenes.LoadBeside("Hotel");
    Frames(5);
    Find("Reveal").SetActive(true);
  }
  // Inactive objects are included because Reveal is still switched off when Enter looks for it.
  // The path must exist, since the result is dereferenced unchecked.
  SceneObject& Find(const char* path) { return *engine->scenes.FindObject(path, engine::Inactive::Include); }
  // Gives the name of the first child that is switched on itself, whatever its parents are, or an
  // empty string if there is none.
  std::string Looks(const char* object) {
    for (const auto& child : Find(object).Children())
      if (child->ActiveSelf()) return child->Name();
    return "";
  }
  static UpgradeAnimationManager& Manager() { return *UpgradeAnimationManager::Instance(); }
  // Turns seconds into frames at 60 a second, so 3.4 becomes 204. Rounding keeps a product that
  // falls just short of a whole number from losing a frame.
  void Play(float seconds) { Frames(int(std::lround(seconds * 60))); }

  std::string shown;
};

TEST_F(UpgradeReveal, ShowsOneAfterTheOtherWhatIsNew) {
  GoToLevel(3);
  Record("desk").SetTier(1);
  Record("sofa").SetTier(0);
  Record("sign").SetTier(0);
  Enter();
  // The records are already ahead, but the objects keep the look of the tier last shown: the desk
  // its first, the sofa its empty place.
  EXPECT_EQ(Looks("Desk") + Looks("Sofa"), "anone") << "as the player last saw it";

  FocusActivity activity;
  ASSERT_TRUE(Manager().TryGetActivity(activity));
  engine->routines.Start(activity());
  EXPECT_TRUE(Manager().IsPlaying());
  Play(0.5f);
  EXPECT_EQ(Looks("Desk"), "a") << "first the camera moves";
  Play(0.5f);
  EXPECT_EQ(Looks("Desk") + Looks("Sofa"), "bnone");
  // The reveal in progress keeps to the tier it started with, which is why the desk's shown tier
  // is 1 at the end of it and not 2. Tier 2 gets a round of its own afterwards.
  Record("desk").SetTier(2);  // Somebody unpacks another one meanwhile.
  Play(3.4f);
  EXPECT_EQ(Looks("Sofa"), "a");
  EXPECT_GT(BoundedCamera::Instance()->CameraBounds().Max().x, 1200) << "the sofa stands at the edge of the room";
  // About 4.4 seconds in, two objects have changed and still no event has come; it follows when
  // the whole round is over and names the three keys together.
  EXPECT_EQ(shown, "");
  Play(4.7f);
  EXPECT_EQ(shown, "desk;sofa;sign;");
  EXPECT_EQ(Record("desk").ShownTier, 1);
  EXPECT_EQ(Record("sign").ShownTier, 0);
  EXPECT_TRUE(Manager().IsPlaying()) << "what came meanwhile follows at once";
  Play(4);
  EXPECT_EQ(Record("desk").ShownTier, 2);
  EXPECT_FALSE(Manager().IsPlaying());
  EXPECT_EQ(Find("Sofa").Position(), engine::Vec3(1100, 0, 0)) << "it has landed where it stood";
  EXPECT_FALSE(Manager().TryGetActivity(activity));
  // Corner also holds the bell, which is rightly active, so just the children that came from a
  // pool are looked at.
  for (const char* pool : {"Reveal", "Corner"})
    for (const auto& child : Find(pool).Children())
      EXPECT_FALSE(child->Get<engine::ObjectPool::PooledObject>() && child->ActiveSelf())
          << "bakers go back to their pool";
}

TEST_F(UpgradeReveal, WaitsUntilNoWindowHidesTheHotel) {
  File("windows/LastLevelWindow.xml", R"(<object rect="center 0 0 400 300">
    <LastLevelWindow type="LastLevelWindow"/></object>)");
  File("windows/BlackScreen.xml", R"(<object rect="fill"><WindowBackground/></object>)");
  // The hotel written above has no canvas, and the windows of this test need one.
  SceneObject::Make("UICanvas").Add<engine::Rectangle>();
  GoToLevel(3);
  Record("desk").SetTier(1);
  Enter();
  engine->routines.Start(Manager().PlayUpgradeAnimation());
  // No frame has run since the reveal was started, so the window is there before the desk can
  // change. Without it the desk would have its new look after one second, as the first test shows;
  // here it must still be old after three.
  WindowManager::ShowWindow(WindowType::LastLevelWindow);  // The camera is still on its way.
  Play(3);
  EXPECT_EQ(Looks("Desk"), "a");
  WindowManager::Instance().CurrentWindow()->Hide();
  Play(1.5f);
  EXPECT_EQ(Looks("Desk"), "b");
}

TEST_F(UpgradeReveal, HasNothingToShowWhenAllWasSeen) {
  Enter();
  FocusActivity activity;
  EXPECT_FALSE(Manager().TryGetActivity(activity));
  // The routine has to end within Start itself, because no frame passes before the check. Whoever
  // waits for it is thus not held up when there is nothing to reveal.
  const engine::RoutineHandle waiting = engine->routines.Start(Manager().PlayUpgradeAnimation());
  EXPECT_FALSE(waiting.Running());
}

TEST_F(UpgradeReveal, BakesTheGlowOfWhatWasNotThereBefore) {
  File("cart.xml", R"(<object><UpgradeableSceneObject upgradeId="sign" tiers="on"/>
    <object name="on"><SpriteRenderer order="7"/></object></object>)");
  File("glow.xml", R"(<object><Camera enabled="false"/><UpgradeBaker display="Glow"/>
    <object name="Glow"><SpriteRenderer/></object></object>)");
  engine->renderer.Shot();  // Now there are graphics.
  SceneObject& cart = engine->assets.Load<engine::Template>("cart")->Copy();
  cart.SetPosition({900, 500, 0});
  SceneObject& baker = engine->assets.Load<engine::Template>("glow")->Copy();
  // Going from -1, where nothing is shown, to tier 0. The glow must take over the drawing order of
  // the new look and the place of the cart, while the real object stays hidden until the reveal.
  baker.Get<UpgradeBaker>()->PreBake(cart, "sign", -1, 0);
  EXPECT_EQ(baker.Find("Glow")->Get<engine::SpriteRenderer>()->order, 7);
  EXPECT_EQ(baker.Position(), engine::Vec3(900, 500, 0)) << "where it will stand";
  EXPECT_FALSE(cart.Find("on")->Active());
}

TEST_F(UpgradeReveal, LetsOnlyOldLooksFlyAway) {
  // Wood serves both as the first tier and as the look before it, so the step from -1 to 0 changes
  // nothing that can be seen.
  File("bar.xml", R"(<object><UpgradeableSceneObject upgradeId="sign" tiers="wood gold" unavailable="wood"/>
    <object name="wood"><SpriteRenderer/></object><object name="gold"><SpriteRenderer/></object></object>)");
  File("old.xml", R"(<object><Camera enabled="false"/><UpgradeBaker display="Glow" old="Old"/>
    <object name="Glow"><SpriteRenderer/></object><object name="Old"><SpriteRenderer/></object></object>)");
  engine->renderer.Shot();
  SceneObject& bar = engine->assets.Load<engine::Template>("bar")->Copy();
  SceneObject& baker = engine->assets.Load<engine::Template>("old")->Copy();
  // Tells whether the baker was given an old look to send away. Both calls share one baker, so the
  // second also proves that the sprite left by the first is cleared.
  const auto flies = [&](int from, int to) {
    baker.Get<UpgradeBaker>()->PreBake(bar, "sign", from, to);
    return baker.Find("Old")->Get<engine::SpriteRenderer>()->Sprite() != nullptr;
  };
  EXPECT_TRUE(flies(0, 1));
  EXPECT_FALSE(flies(-1, 0)) << "it stood there before anybody could use it";
}

TEST_F(UpgradeReveal, DoesWithoutAShowForWhatIsPutAway) {
  File("shelf.xml", R"(<object><UpgradeableSceneObject upgradeId="sign" tiers="wood gold"/>
    <object name="wood"/><object name="gold"/></object>)");
  SceneObject& shelf = engine->assets.Load<engine::Template>("shelf")->Copy();
  SceneObject& baker = engine->assets.Load<engine::Template>("baker")->Copy();
  // The shelf's two looks have nothing to draw, so there is nothing to bake. Play must then be
  // finished at once, with no frame run, instead of going through the fade of half a second.
  baker.Get<UpgradeBaker>()->PreBake(shelf, "sign", 0, 1);
  baker.Get<UpgradeBaker>()->Play();
  EXPECT_TRUE(baker.Get<UpgradeBaker>()->HasFinished());
}

}  // namespace
}  // namespace Corvane
