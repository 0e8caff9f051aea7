/*
 * Checks that the local fakes of the SDK keep the behaviour callers rely on: a started state, a
 * shared current user, and consent answers that arrive a frame later.
 */
#include "services/orvis/fake/orvis_fakes.h"

#include "services/orvis/orvis_service_params.h"
#include "support/engine_test.h"

namespace Orvis::Fake {

TEST(OrvisFakes, TheServiceCountsAsStartedByEitherWay) {
  OrvisServiceEditor plain, withParams;
  EXPECT_FALSE(plain.IsInitialized());
  plain.init({}, "hotel", "hush");
  withParams.initWithParams({}, {}, {});
  EXPECT_TRUE(plain.IsInitialized() && withParams.IsInitialized());
  plain.checkIntegration({});
}

TEST(OrvisFakes, TheSamePlayerIsKnownToAllUntilLoggedOut) {
  // Each line makes a new object, so the user must be kept outside of it. Logging out also leaves
  // no user behind for other tests.
  OrvisUsersEditor().setUserId("5");
  EXPECT_EQ(OrvisUsersEditor().getCurrentUserIdentifier(), "5");
  OrvisUsersEditor().logoutCurrentUser();
  EXPECT_EQ(OrvisUsersEditor().getCurrentUser().UserId, "");
}

class OrvisFakesTest : public engine::EngineTest {};

TEST_F(OrvisFakesTest, ConsentIsNeverNeededWhichIsSaidAFrameLater) {
  std::string heard;
  const auto hear = [&](bool value) { heard += value ? "yes " : "no "; };
  OrvisGDPRFake gdpr;
  gdpr.checkIfUserGetsUnderGDPR("9", hear);
  gdpr.shouldShowGDPRForVersion("9", 5, true, hear);
  // This one has no handler, so only two of the three answers are heard.
  gdpr.shouldShowGDPR("9", true, {});
  EXPECT_EQ(heard, "");
  Frames(1);
  EXPECT_EQ(heard, "no no ");
}

}  // namespace Orvis::Fake
