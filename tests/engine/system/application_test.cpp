/*
 * Checks what Application keeps in the player's data folder, where it places the cloud folder, and
 * which addresses it agrees to open. Each test works in temporary folders of its own.
 */
#include "engine/system/application.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/time/clock.h"
#include "support/temporary_folder.h"

namespace engine {

TEST(Application, KeepsTheDeviceIdWithThePlayersData) {
  TemporaryFolder first, second;
  std::string id;
  {
    // The folder "new" does not exist yet and is made on the way. The block ends this Application,
    // so that the next one has to read the id from disk.
    Application application({}, first / "new");
    id = application.DeviceId();
    EXPECT_EQ(id.size(), 32u);
  }
  EXPECT_EQ(Application({}, first / "new").DeviceId(), id);
  EXPECT_NE(Application({}, second.Path()).DeviceId(), id);
  EXPECT_THROW(Application({}, first / "new/device"), std::runtime_error) << "there nothing could be kept";
}

TEST(Application, KeepsTheCloudOfATriedOutFolderWithinIt) {
  const TemporaryFolder player, shared;
  EXPECT_EQ(Application({}, player.Path()).CloudFolder(), player / "cloud");
  // A third argument replaces the default, which is "cloud" inside the player's folder.
  EXPECT_EQ(Application({}, player.Path(), shared.Path()).CloudFolder(), shared.Path());
}

TEST(Application, OpensWebAddressesOnly) {
  Log log;
  log.quiet = true;
  Clock clock;
  clock.Simulate({});
  TemporaryFolder folder;
  Application application({}, folder.Path());
  // These are refused for different reasons: no address, another scheme, something shaped like a
  // command's option, a space or line break within, and a scheme without the two slashes.
  for (const char* refused : {"", "file:///etc/passwd", "javascript:alert(1)", "-h", "https://a.example/ b",
                              "https://a.example/\n", "HTTPS:evil"})
    EXPECT_FALSE(application.OpenAddress(refused)) << refused;
  EXPECT_TRUE(application.OpenAddress("https://a.example/terms?x=1&y=$(id)"));
  // The query arrives unchanged, with its special characters neither escaped nor expanded.
  EXPECT_EQ(application.OpenedAddress(), "https://a.example/terms?x=1&y=$(id)");
}

}  // namespace engine
