#pragma once

#include <string>
#include <string_view>

#include "services/orvis/orvis_completion.h"
#include "services/orvis/orvis_facade.h"

namespace Orvis {

/// Whether the player lets advertisers follow.
enum class OrvisIDFATrackingAuthorizationStatus { NotDetermined, Restricted, Denied, Authorized };

/// What the SDK knows of the device.
class OrvisDevice : public OrvisFacade<OrvisDevice> {
 public:
  using Status = OrvisIDFATrackingAuthorizationStatus;

  virtual std::string GetCountry() = 0;
  virtual std::string GetModel() = 0;
  /// Answers on the main thread.
  virtual void getOpenUDID(OrvisCompletion<std::string> onOpenUDIDReceived) = 0;
  virtual std::string getPlatform() = 0;
  virtual bool isDeviceJailbroken() = 0;
  /// Where the player decides what the game may do.
  virtual void openSystemSettingsOfApplication() = 0;

  // Only iOS asks the player
  virtual Status CurrentTrackingAuthorizationStatus() { return Status::NotDetermined; }
  virtual void requestTrackingAuthorizationWithCompletionHandler(const OrvisCompletion<Status>& completion) {
    completion(Status::NotDetermined);
  }
  virtual bool shouldShowTrackingAuthorizationDialog() { return false; }

  /// "de" for "German"; empty for a language that is not known.
  static std::string SystemLanguageToISO(std::string_view language);
};

}  // namespace Orvis
