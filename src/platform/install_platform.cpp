/*
 * Binds a local implementation to each interface of an outside service that the game looks up
 * through engine::Services. Each binding is a function that makes the object, and those that keep
 * something get a path in the player's data folder.
 */
#include "platform/install_platform.h"

#include "engine/base/services.h"
#include "engine/system/application.h"
#include "platform/advertisements/local_videos.h"
#include "platform/ios/ios_functions.h"
#include "platform/java/java_classes.h"
#include "platform/local_analytics.h"
#include "platform/local_firebase.h"
#include "platform/login/local_accounts.h"
#include "platform/orvis/local_sdk.h"
#include "platform/remote_settings.h"
#include "platform/store/local_store.h"

namespace Corvane {

/// The makers' values, in the player's folder.
static constexpr const char* remoteValues = "remote-values.json";

void InstallPlatform(engine::Services& services) {
  // The functions below capture this path by value, so they do not depend on this call still
  // running.
  const std::filesystem::path folder = engine::Application::Get().DataFolder();

  services.Bind<Analytics>([=] { return std::make_shared<LocalAnalytics>(folder / "analytics.txt"); });
  services.Bind<FirebaseApp>([] { return std::make_shared<LocalFirebaseApp>(); });
  services.Bind<FirebaseCrashlytics>(
      [=] { return std::make_shared<LocalFirebaseCrashlytics>(folder / "crash-report.txt"); });
  services.Bind<FirebaseRemoteConfig>(
      [=] { return std::make_shared<LocalFirebaseRemoteConfig>(folder / remoteValues); });
  services.Bind<RewardedVideos>([] { return std::make_shared<LocalVideos>(); });
  services.Bind<SocialNetwork>([] { return std::make_shared<LocalAccounts>(); });
  services.Bind<Store>([=] { return std::make_shared<LocalStore>(folder / "purse.json"); });
  // The same path as for FirebaseRemoteConfig above; whoever moves one of them must move both to
  // keep a single file of values.
  services.Bind<RemoteSettings>([=] { return std::make_shared<LocalRemoteSettings>(folder / remoteValues); });
  services.Bind<IosFunctions>([] { return std::make_shared<IosFunctions>(); });
  services.Bind<JavaClasses>([] {
    // The SDK's classes are added before the object is handed out, so nobody gets it without them.
    auto classes = std::make_shared<JavaClasses>();
    AddLocalOrvisSdk(*classes);
    return classes;
  });
}

}  // namespace Corvane
