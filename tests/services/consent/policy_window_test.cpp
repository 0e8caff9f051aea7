/*
 * Loads the policy window from a small template and checks its two ways out: the back key quits
 * the application, and the Ok button records the acceptance and leads to the EntryPoint scene.
 */
#include "services/consent/policy_window.h"

#include "engine/scene/template.h"
#include "services/consent/gdpr.h"
#include "services/register_types.h"
#include "support/engine_test.h"

namespace Corvane {

class PolicyWindowTest : public engine::EngineTest {};

TEST_F(PolicyWindowTest, LeadsIntoTheGameOnceAcceptedAndOutOfItByTheBackKey) {
  RegisterServicesTypes(engine->types);
  engine->clock.Simulate({});
  // The scene must exist beforehand, since the window switches to it at the end.
  File("scenes/EntryPoint.xml", "<scene/>");
  File("policy.xml", R"(<object name="policy">
    <PolicyWindow termsButton="Terms" privacyButton="Privacy" okButton="Ok"/>
    <object name="Terms"><Button/></object><object name="Privacy"><Button/></object><object name="Ok"><Button/></object>
  </object>)");
  engine::SceneObject& window = engine->assets.Load<engine::Template>("policy")->Copy();
  engine->input.Add({.kind = engine::InputEvent::Kind::KeyDown, .key = engine::Key::Escape});
  // A key press takes effect only when a frame runs.
  EXPECT_FALSE(engine->application.Quitting());
  Frames(1);
  EXPECT_TRUE(engine->application.Quitting());

  auto* ok = window.Find("Ok")->Get<engine::Button>();
  ok->Invoke();
  // Locked at once, so a second press cannot accept again while the scene changes.
  EXPECT_FALSE(ok->interactable);
  EXPECT_EQ(GDPR::PolicyState(), PolicyStateType::Accepted);
  Frames(3);
  EXPECT_EQ(engine->scenes.Active().Name(), "EntryPoint");
}

}  // namespace Corvane
