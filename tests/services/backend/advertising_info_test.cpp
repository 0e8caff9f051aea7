/*
 * Checks that the advertising id stays empty until a frame has passed after the device's answer,
 * and that it remains empty for a player who is not tracked.
 */
#include "services/backend/advertising_info.h"

#include "support/engine_test.h"

namespace Corvane {

using AdvertisingInfoTest = engine::EngineTest;

TEST_F(AdvertisingInfoTest, TheAdvertisingIdIsKnownOnceTheDeviceHasAnswered) {
  EXPECT_EQ(AdvertisingInfo::Id(), "") << "a device that has none";
  engine->application.SetAdvertisingId({{.id = "hidden", .trackingEnabled = false}});
  EXPECT_EQ(AdvertisingInfo::Id(), "");
  Frames(1);
  EXPECT_EQ(AdvertisingInfo::Id(), "") << "who is not tracked has none";
  Frames(1);
  engine->application.SetAdvertisingId({{.id = "shown"}});
  EXPECT_EQ(AdvertisingInfo::Id(), "");
  Frames(1);
  EXPECT_EQ(AdvertisingInfo::Id(), "shown");
}

}  // namespace Corvane
