/*
 * Builds the panel of remote values from its template, outside the game, and works its controls
 * directly. A value set in the panel has to arrive in the provider with the right type, and a path
 * picked from a list has to switch the data set that depends on it. Both take effect in the mode
 * OverrideValues, so the tests set that mode through the panel's own list.
 */
#include "debug/remote_configs_panel.h"

#include "configuration/remote/config_override_decorator.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "game_types.h"
#include "start/project_installer.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

struct RemoteConfigsPanelTest : engine::EngineTest {
  RemoteConfigsPanelTest() : EngineTest(HOTEL_CONTENT) {
    RegisterGameTypes(engine->types);
    // One value of each kind. The large one does not fit into 32 bits, and the text looks like a
    // number but has to stay a text.
    File("player/remote-values.json", R"({"flag": true, "number": 7, "large": 5000000000, "part": 0.5, "text": "5"})");
    InstallBindings(engine->services);
    engine::SceneObject& canvas = engine::SceneObject::Make("Canvas");
    canvas.Add<engine::Canvas>();
    panel = &engine->assets.Load<engine::Template>("debug/remote-values")->Copy(&canvas);
    Frames(2);
  }
  template <class T>
  T& Control(const std::string& path) {
    return *panel->Find("List/View/Content/" + path)->Get<T>();
  }

  engine::SceneObject* panel = nullptr;
};

TEST_F(RemoteConfigsPanelTest, EachControlPutsAValueOfItsKindInPlace) {
  // The cast throws if the bound provider is of another type, which ends the test at once.
  auto& provider = dynamic_cast<ConfigOverrideDecorator&>(engine->services.Find<IRemoteConfigProvider>());
  panel->Find("Mode")->Get<engine::Dropdown>()->SetValue(int(OverrideMode::OverrideValues));
  const struct {
    const char *key, *written;
    RemoteValue value;
  } cases[] = {
      {"number", "12", 12},   {"number", "", 12}, {"part", "2.5", 2.5f}, {"large", "6000000000", int64_t(6000000000)},
      {"text", "two", "two"},
  };
  // The order matters: the empty entry for "number" expects the 12 from the case before it, so an
  // empty field leaves the value as it was.
  for (const auto& [key, written, value] : cases) {
    auto& field = Control<engine::InputField>(key + std::string("/Field"));
    field.BeginWriting();
    field.SetValue(written);
    field.EndWriting();
    EXPECT_EQ(provider.GetDictionary().At(key), value) << key << ": " << written;
  }
  Control<engine::Toggle>("flag/Toggle").SetOn(false);
  EXPECT_FALSE(provider.GetBool("flag", true));
  // A text that is no path to a data set offers no list of paths.
  EXPECT_FALSE(Control<engine::Dropdown>("text/Paths").Object().Active());
}

TEST_F(RemoteConfigsPanelTest, APickedPathSwitchesTheDataSetWhileOwnValuesCount) {
  auto& upgrades = engine->services.Find<ApplicationConfig<UpgradesDataSet>>();
  auto& paths = Control<engine::Dropdown>("upgrades_config/Paths");
  auto& mode = *panel->Find("Mode")->Get<engine::Dropdown>();
  ASSERT_EQ(paths.Options().size(), 3u) << "nothing, and the two lists";
  paths.SetValue(2);
  // Outside the mode OverrideValues the list goes back to its first entry and the data set stays
  // the default. The pick is still remembered: once the mode changes below, the second list is in
  // use without being picked again.
  EXPECT_EQ(paths.Value(), 0);
  EXPECT_TRUE(upgrades.IsDefaultConfig());
  mode.SetValue(int(OverrideMode::OverrideValues));
  EXPECT_EQ(upgrades.ConfigPath(), "Configs/UpgradesPatient");
  paths.SetValue(1);
  EXPECT_TRUE(upgrades.IsDefaultConfig());
}

}  // namespace
}  // namespace Corvane
