#pragma once

#include <memory>
#include <optional>
#include <string>

#include "services/orvis/orvis_completion.h"
#include "services/orvis/orvis_facade.h"

namespace Orvis {

struct OrvisExternalSDKParams;
struct OrvisServiceParams;

/// Told on the main thread what the publisher's server says, as JSON.
class IOrvisServerDataDelegate {
 public:
  virtual ~IOrvisServerDataDelegate() = default;
  virtual void loadServerDataDidFinished(const std::optional<std::string>& jsonString) = 0;
};

/// The publisher's SDK as a whole: its start, and whether the player is there.
class OrvisService : public OrvisFacade<OrvisService> {
 public:
  using Delegate = std::shared_ptr<IOrvisServerDataDelegate>;

  virtual void init(Delegate loadDelegate, const std::string& appId, const std::string& secrete) = 0;
  virtual void initWithParams(Delegate loadDelegate, const OrvisServiceParams& serviceParams,
                              const OrvisExternalSDKParams& externalSDKParams) = 0;
  virtual bool IsInitialized() const = 0;
  virtual int64_t ServerTime() = 0;
  // What comes before the start, or twice in a row, is not passed on
  virtual void onStart() = 0;
  virtual void onStop() = 0;
  virtual void confirmBonus(const std::string& bonusId) = 0;
  virtual void loadServerData() = 0;
  virtual void registerForRemoteNotifications() = 0;
  /// On Android the handler is called on a thread of the SDK.
  virtual void checkIntegration(OrvisCompletion<std::string> resultsHandler) = 0;
  virtual std::string getInstallReferer() = 0;
};

}  // namespace Orvis
