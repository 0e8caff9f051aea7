/*
 * Checks, with the game's own content and bindings, that purchases listed in a save of version 2
 * come back as compensations in the state.
 */
#include "start/project_installer.h"

#include "game_types.h"
#include "platform/store/store.h"
#include "save/game_state.h"
#include "support/engine_test.h"
#include "values/xml_utils.h"

namespace Corvane {

struct ProjectInstallerTest : engine::EngineTest {
  ProjectInstallerTest() : EngineTest(HOTEL_CONTENT) {
    RegisterGameTypes(engine->types);
    InstallBindings(engine->services);
  }
};

TEST_F(ProjectInstallerTest, AnOldStateGetsItsPurchasesAgain) {
  // Written before the state is created, since creating it is what reads the save.
  ASSERT_TRUE(XmlUtils::SaveXmlDocument(
      XmlUtils::TextToXmlDocument(
          "<root version='2'><purchases><purchase name='crystals_small' count='2'/></purchases></root>"),
      "save.xml", false, false));
  GameState::TryCreate();
  const XmlDocument state = GameState::Instance()->GenerateStateXmlDoc();
  const pugi::xml_node crystals = state->select_node("root/compensations/compensation[@name='crystals']").node();
  constexpr int owedToEverybody = 95;
  // Each of the two purchases owes the pack's first payout: were that 10, the value would be 95 +
  // 2 * 10 = 115.
  EXPECT_EQ(crystals.attribute("value").as_int(),
            owedToEverybody + 2 * int(Store::Get().Find("crystals_small")->payouts.at(0).quantity));
}

}  // namespace Corvane
