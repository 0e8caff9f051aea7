/*
 * Declares the Android form of the service, whose whole state is two flags. Until one of the init
 * methods has run, onStart, onStop, confirmBonus and loadServerData do nothing.
 */
#pragma once

#include "platform/java/java_object.h"
#include "services/orvis/orvis_service.h"

namespace Orvis {

class OrvisServiceAndroid final : public OrvisService {
 public:
  void init(Delegate loadDelegate, const std::string& appId, const std::string& secrete) override;
  void initWithParams(Delegate loadDelegate, const OrvisServiceParams& serviceParams,
                      const OrvisExternalSDKParams& externalSDKParams) override;
  bool IsInitialized() const override { return initialized; }
  int64_t ServerTime() override;
  void onStart() override;
  void onStop() override;
  void confirmBonus(const std::string& bonusId) override;
  void loadServerData() override;
  void registerForRemoteNotifications() override {}
  void checkIntegration(OrvisCompletion<std::string> resultsHandler) override;
  std::string getInstallReferer() override;

 private:
  void BeginListening();

  // `initialized` is never taken back once set; `onStartCalled` is true while the last call passed
  // on was a start.
  bool onStartCalled = false, initialized = false;
};

}  // namespace Orvis
