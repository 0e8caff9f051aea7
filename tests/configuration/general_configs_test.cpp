/*
 * Checks that a device counts as a cheater when its id follows the category in one of that
 * category's terms, and that another id does not.
 */
#include "configuration/general_configs.h"

#include "engine/system/application.h"
#include "support/quiet_test.h"
#include "support/temporary_folder.h"

namespace Corvane {

TEST_F(QuietTest, TestersAreKnownByTheirTerm) {
  const TemporaryFolder folder;
  engine::Application application({}, folder.Path());
  application.SetDeviceId("1234");
  EXPECT_FALSE(GeneralConfigs::IsCheater());
  // Echoes the category it is asked for, so the test need not know its name.
  GameAnswers::Get().termsOfCategory = [](const std::string& category) { return std::vector{category + "/1234"}; };
  EXPECT_TRUE(GeneralConfigs::IsCheater());
  application.SetDeviceId("5678");
  EXPECT_FALSE(GeneralConfigs::IsCheater());
}

}  // namespace Corvane
