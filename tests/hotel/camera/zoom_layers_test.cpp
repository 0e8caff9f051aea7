/*
 * Moves a camera between a close view and a wide one and checks what the zoom layers do to the
 * things attached to them. Objects are written as XML, loaded as templates and copied into the
 * scene, where their layer components follow the camera. Pictures, groups and particles fade over
 * many frames, while plain behaviours switch at once, so the tests look both during a fade and
 * after it. Levels and animators act on the same things from outside.
 */
#include "hotel/camera/zoom_layers.h"

#include "engine/scene/template.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/system_events.h"
#include "hotel/camera/camera_moves.h"
#include "hotel/register_types.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

/// A room whose front covers it from 0.6 of the widest view on.
struct ZoomLayers : engine::EngineTest {
  ZoomLayers() {
    RegisterHotelTypes(engine->types);
    // The second pair of `minSizes` belongs to the facade: 0.6 of the outer half height of 1350 is
    // 810. That puts `near` at 500 below the border and `far` at 1350 above it.
    File("camera.xml", R"(<CameraConfig outerBounds="0 0 2400 1350" hotelBounds="0 0 950 534" menuBounds="0 0 980 698"
                           minHardZoom="1" minSoftZoom="1" maxSoftZoom="4" maxHardZoom="5" softBoundsOffset="25">
                           <layers minSizes="0.8 0.8 0.6 0.6 0.3 0.3 0 0"/></CameraConfig>)");
    camera = Make(R"(<BoundedCamera config="camera"/>)").Get<BoundedCamera>();
  }
  // Gives each file a name of its own, so that no load is answered with the template of an earlier
  // one.
  engine::SceneObject& Make(const std::string& parts) {
    const std::string name = "thing" + std::to_string(made++);
    File(name + ".xml", "<object>" + parts + "</object>");
    return engine->assets.Load<engine::Template>(name)->Copy();
  }
  // The frame afterwards lets the layers notice the new view, so a fade has already begun when
  // this returns.
  void Show(float height) {
    camera->SetBounds({{}, {height, height, 0}});
    Frames(1);
  }

  static constexpr float near = 500, far = 1350;
  int made = 0;
  BoundedCamera* camera = nullptr;
};

TEST_F(ZoomLayers, TheMenuNeverShowsTheFront) {
  for (auto [width, height] : {std::pair{1920, 1080}, {1024, 768}, {2560, 1080}, {700, 1080}}) {
    engine->window.Resize(width, height);
    Frames(2);
    camera->SetBounds(camera->MenuBoundsSampled());
    EXPECT_FALSE(camera->IsLayerVisible(CameraLayer::Facade)) << width;
    // The half width of the hotel is 950, so the menu shows it from side to side without reaching
    // the size at which the front appears.
    EXPECT_GE(camera->CameraBounds().extents.x, 950) << width;
    camera->SetBounds(camera->OuterBoundsSampled());
    EXPECT_TRUE(camera->IsLayerVisible(CameraLayer::Facade)) << width;
  }
  camera->SetBounds(camera->MenuBoundsSampled());
  // The view stays as it is and the border comes down to 0.2, which is 270 in half height, so the
  // menu's view now lies beyond it.
  camera->SetLayerMaxZoom(CameraLayer::Facade, 0.2f, 0.2f);
  EXPECT_TRUE(camera->IsLayerVisible(CameraLayer::Facade));
}

TEST_F(ZoomLayers, PicturesFadeWithoutAJump) {
  Show(near);
  engine::SceneObject& wall = Make(R"(<SpriteRenderer/><SpriteRendererZoomLayer layer="Facade"/>)");
  engine::SceneObject& sign =
      Make(R"(<Camera/><BehaviourZoomLayer layer="Facade" inverted="true" targetBehaviour="."/>)");
  auto& picture = *wall.Get<engine::SpriteRenderer>();
  Frames(2);
  // What starts on a hidden layer is off from the beginning instead of fading out first.
  EXPECT_FALSE(picture.Enabled());
  EXPECT_TRUE(sign.Get<engine::Camera>()->Enabled());
  Show(far);
  EXPECT_FALSE(sign.Get<engine::Camera>()->Enabled());
  Frames(15);
  const float half = picture.color.a;
  EXPECT_GT(half, 0.2f);
  EXPECT_LT(half, 0.95f);
  Show(near);
  // Turned round halfway, the fade goes on from the value it has reached. It starts neither from 1
  // nor from 0.
  EXPECT_NEAR(picture.color.a, half, 0.15f);
  Frames(40);
  // At the end of the fade the renderer is switched off, not merely transparent.
  EXPECT_FALSE(picture.Enabled());
  Show(far);
  Frames(40);
  EXPECT_TRUE(picture.Enabled());
  EXPECT_EQ(picture.color.a, 1);
}

TEST_F(ZoomLayers, WordsBehindTheFrontComeAsItGoes) {
  Show(far);
  auto& words = *Make(R"(<CanvasGroup/><GroupZoomLayer layer="Facade" inverted="true"/>)").Get<engine::CanvasGroup>();
  Frames(2);
  EXPECT_EQ(words.alpha, 0);
  Show(near);
  EXPECT_LT(words.alpha, 0.2f);
  Frames(40);
  EXPECT_EQ(words.alpha, 1);
}

TEST_F(ZoomLayers, ALevelMayHideThemWhateverTheZoom) {
  Show(far);
  auto& picture = *Make(R"(<SpriteRenderer/><SpriteRendererZoomLayer layer="Facade"/><LevelVisibilityLayerDecorator/>)")
                       .Get<engine::SpriteRenderer>();
  Frames(40);
  EXPECT_TRUE(picture.Enabled());
  // The camera does not move in this test; the events alone hide the picture and bring it back.
  EventManager::Fire(Level_Prepare{});
  Frames(40);
  EXPECT_FALSE(picture.Enabled());
  EventManager::Fire(Game_MainMenuControllerEnabled{});
  Frames(40);
  EXPECT_TRUE(picture.Enabled());
}

TEST_F(ZoomLayers, ParticlesComeAgainOnceTheyHaveFadedIn) {
  Show(near);
  auto& sparks = *Make(R"(<ParticleSystem playOnActivate="false"/><ParticleSystemZoomLayer layer="Facade"/>)")
                      .Get<engine::ParticleSystem>();
  Frames(2);
  EXPECT_EQ(sparks.startColor.a, 0);
  Show(far);
  Frames(15);
  // Halfway through the fade nothing is emitted yet. New particles wait until the colour is back
  // at full strength.
  EXPECT_FALSE(sparks.Emitting());
  EXPECT_NEAR(sparks.startColor.a, 0.5f, 0.1f);
  Frames(20);
  EXPECT_TRUE(sparks.Emitting());
  EXPECT_EQ(sparks.startColor.a, 1);
}

TEST_F(ZoomLayers, AnAnimatorLeadsTheCameraInUnlessAnotherMoveBegins) {
  File("way.xml", R"(<animator><trigger name="Go"/><state name="Rest"><go to="Way" when="Go"/></state>
                     <state name="Way" length="1" then="Rest"><CameraTo curve="0 0  0.5 1.2  1 1"/></state></animator>)");
  auto& moves = *Make(R"(<Animator machine="way"/>)").Get<engine::Animator>();
  Show(far);
  moves.SetTrigger("Go");
  // Lands near the middle of the state, where the curve stands at about 1.2: the camera has gone
  // past the menu's view and is closer than it.
  Frames(32);
  EXPECT_LT(camera->CameraBounds().extents.y, camera->MenuBoundsSampled().extents.y) << "it overshoots";
  Frames(40);
  EXPECT_NEAR(camera->CameraBounds().extents.y, camera->MenuBoundsSampled().extents.y, 0.1f);

  moves.SetTrigger("Go");
  Frames(10);
  camera->AutoZoom({{}, {1600, 900, 0}}, 0.2f, true);
  // Runs beyond the end of the animator's state, which must not pull the camera back from the move
  // that replaced it.
  Frames(80);
  EXPECT_NEAR(camera->CameraBounds().extents.y, 900, 0.1f);
}

TEST_F(ZoomLayers, AGroundedCameraKeepsItsLowerEdge) {
  engine::SceneObject& grounded = Make(R"(<Camera/><GroundedZoomer offset="2.5"/>)");
  Frames(1);
  // One frame is enough for the offset to become the camera's height.
  EXPECT_EQ(grounded.Get<engine::Camera>()->orthographicSize, 10);
  EXPECT_EQ(grounded.Position().y, 2.5f);
}

}  // namespace
}  // namespace Corvane
