/*
 * Forwards the game's service interfaces to native iOS functions, called by name through the
 * static IosClass that each facade keeps. A plain getter returns what the native call gives back
 * at once. A question that is answered later wraps its completion with Pending and passes the
 * shared Answer function along, through which the reply comes. Events that come later go through a
 * Listener member, which holds the delegate of the moment. Lists and records cross the border as
 * JSON text and are converted on this side.
 */
#pragma once

#include "services/orvis/ios/ios_helper.h"
#include "services/orvis/orvis_device.h"
#include "services/orvis/orvis_gdpr.h"
#include "services/orvis/orvis_log.h"
#include "services/orvis/orvis_metrics.h"
#include "services/orvis/orvis_service.h"
#include "services/orvis/orvis_users.h"
#include "services/orvis/orvis_vantrell.h"

// The facades for iOS. The game itself never runs on them. All completions are called on the main thread.
namespace Orvis::iOS {

// Starts the SDK and carries the general server calls. The two ways to start it differ in their
// parameters, and IsInitialized can be asked without a native call.
class OrvisServiceiOS final : public OrvisService {
 public:
  void init(Delegate loadDelegate, const std::string& appId, const std::string& secrete) override;
  void initWithParams(Delegate loadDelegate, const OrvisServiceParams& serviceParams,
                      const OrvisExternalSDKParams& externalSDKParams) override;
  bool IsInitialized() const override { return initialized; }
  int64_t ServerTime() override { return sdk.Call<int64_t>("serverTimeNativeGetter"); }
  // The game's start and stop need no native call here, so both overrides are empty.
  void onStart() override {}
  void onStop() override {}
  void confirmBonus(const std::string& bonusId) override { sdk.Call("confirmBonusNative", bonusId); }
  void loadServerData() override { sdk.Call("loadServerDataNative"); }
  void registerForRemoteNotifications() override { sdk.Call("orvisRegisterForRemoteNotifications"); }
  // The reply does not come back from this call: the handler is moved into Pending, and Answer is
  // the function that native code gets for replying to it.
  void checkIntegration(OrvisCompletion<std::string> resultsHandler) override {
    sdk.Call("checkIntegrationNative", Pending(std::move(resultsHandler)), Answer);
  }
  std::string getInstallReferer() override { return sdk.Call<std::string>("orvisGetLaunchedUrlNative"); }

 private:
  // Takes both arguments as IosValue, so a pair of texts and a pair of parameter records can go
  // through the same code. The native function is picked by its name.
  void Start(Delegate loadDelegate, const char* function, IosValue first, IosValue second);

  static constexpr IosClass sdk{"OrvisServiceiOS"};
  Listener<Delegate> serverDataDelegate;
  // IsInitialized returns this flag alone and does not ask the SDK, so whatever starts the SDK has
  // to keep it up to date.
  bool initialized = false;
};

// Asks for the player's consent and reports it to a delegate. Native functions here take the app
// id as a number, while much of the interface passes it as text, hence the calls of appNumber.
class OrvisGDPRiOS final : public OrvisGDPR {
 public:
  // Both events are registered once, for the life of the object. SetDelegate later only changes
  // whom the listener tells, so it needs no native call.
  OrvisGDPRiOS() {
    sdk.Call("orvisGDPRSetCallbacks", delegate.Event(&IOrvisGDPRDelegate::onUserHasAcceptedGDPR),
             delegate.Event(&IOrvisGDPRDelegate::onGDPRError));
  }
  // No native call takes the registration back, so the listener is emptied instead. Without this
  // an event that comes later could still reach a delegate that its owner has already destroyed,
  // as only a raw pointer is held.
  ~OrvisGDPRiOS() override { delegate.Set(nullptr); }

  void SetDelegate(IOrvisGDPRDelegate* value) override { delegate.Set(value); }
  void onlyForEU(bool value) override { sdk.Call("orvisGDPROnlyForEU", value); }
  void withAdvertising(bool value) override { sdk.Call("orvisGDPRWithAdvertising", value); }
  int32_t getAgreementTime() override { return sdk.Call<int32_t>("orvisGDPRGetAgreementTime"); }
  int32_t getAgreedVersion() override { return sdk.Call<int32_t>("orvisGDPRGetAgreedVersion"); }
  void setLocalizationLanguage(const std::string& localizationLanguage) override {
    sdk.Call("setLocalizationLanguageNative", localizationLanguage);
  }
  // The native side gives one JSON array as text, and TextOf turns each of its elements into a
  // string.
  std::vector<std::string> getSupportedLocalizations() override {
    return OrvisHelper::iosJsonArrayToList(sdk.Call<IosText>("getSupportedLocalizationsNative"), TextOf);
  }
  void showDefaultAgreement(const std::string& appId) override {
    sdk.Call("orvisGDPRShowDefaultAgreement", OrvisHelper::appNumber(appId));
  }
  // The version in the last parameter is not passed on, which is why the native function without a
  // version is the one called.
  void showAgreementFromFile(const std::string& appId, const std::string& filePath, int32_t) override {
    sdk.Call("orvisGDPRShowAgreementWithoutVersion", OrvisHelper::appNumber(appId), filePath);
  }
  void checkIfUserGetsUnderGDPR(const std::string& appId, Completion completion) override {
    sdk.Call("checkIfUserGetsUnderGDPRNative", OrvisHelper::appNumber(appId), Pending(std::move(completion)), Answer);
  }
  // Native arguments go by position: the pending completion stands before onlyEU and Answer comes
  // last, unlike the order of this method's own parameters.
  void shouldShowGDPR(const std::string& appId, bool onlyEU, Completion completion) override {
    sdk.Call("shouldShowGDPRNative", OrvisHelper::appNumber(appId), Pending(std::move(completion)), onlyEU, Answer);
  }
  // The first native argument is a handle; nothing is to be answered here, so an empty one fills
  // the place and no Answer follows. The app id is a number already and needs no appNumber.
  void setUserHasAcceptedAgreement(bool advertising, bool status, int32_t appId) override {
    sdk.Call("setUserHasAcceptedAgreementNative", IosHandle(), advertising, status, appId);
  }
  bool shouldShowCCPAButton() override { return sdk.Call<bool>("shouldShowCCPAButtonNative"); }
  // The preference crosses as the enum itself and getCurrentCCPAUserPrefrences reads it back as
  // the same enum, so its values must agree with those of the native side.
  void setUserChangedCCPAPrefrences(OrvisCCPAUserPreference value) override {
    sdk.Call("setUserChangedCCPAPreferencesNative", value);
  }
  OrvisCCPAUserPreference getCurrentCCPAUserPrefrences() override {
    return sdk.Call<OrvisCCPAUserPreference>("getCurrentCCPAUserPreferencesNative");
  }

 private:
  static constexpr IosClass sdk{"OrvisGDPRiOS"};
  Listener<IOrvisGDPRDelegate*> delegate;
};

// Tells about the device and its tracking permission. Only the permission request waits for a
// native reply; the other questions are answered by the call itself.
class OrvisDeviceiOS final : public OrvisDevice {
 public:
  std::string GetCountry() override { return sdk.Call<std::string>("orvisDeviceGetCountryNative"); }
  std::string GetModel() override { return sdk.Call<std::string>("orvisDeviceGetModelNative"); }
  // The native call answers at once, but the interface promises a completion on the main thread,
  // so both the question and the telling are put into one main thread task. Without a completion
  // the SDK is not asked at all.
  void getOpenUDID(OrvisCompletion<std::string> onOpenUDIDReceived) override {
    if (!onOpenUDIDReceived) return;
    OrvisDoOnMainThread::Execute(
        [tell = std::move(onOpenUDIDReceived)] { tell(sdk.Call<std::string>("orvisDeviceGetOpenUDID")); });
  }
  std::string getPlatform() override { return "iOS"; }
  bool isDeviceJailbroken() override { return sdk.Call<bool>("isDeviceJailbrokenNative"); }
  void openSystemSettingsOfApplication() override { sdk.Call("openSystemSettingsOfApplicationNative"); }
  Status CurrentTrackingAuthorizationStatus() override {
    return sdk.Call<Status>("currentTrackingAuthorizationStatusNativeGetter");
  }
  void requestTrackingAuthorizationWithCompletionHandler(const OrvisCompletion<Status>& completion) override {
    sdk.Call("requestTrackingAuthorizationWithCompletionHandlerNative", Pending(completion), Answer);
  }
  bool shouldShowTrackingAuthorizationDialog() override {
    return sdk.Call<bool>("shouldShowTrackingAuthorizationDialogNative");
  }

 private:
  static constexpr IosClass sdk{"OrvisDeviceiOS"};
};

// Sets and reads the current user. The user comes as JSON text, which orvisUserFromJson turns into
// a record.
class OrvisUsersiOS final : public OrvisUsers {
 public:
  void setUserId(const std::string& userId) override { sdk.Call("setUserIdNative", userId); }
  void logoutCurrentUser() override { sdk.Call("logoutCurrentUserNative"); }
  std::string generateUserIdentifier() override { return sdk.Call<std::string>("generateUserIdentifierNative"); }
  OrvisUser getCurrentUser() override { return orvisUserFromJson(sdk.Call<IosText>("getCurrentUserNative")); }
  std::string getCurrentUserIdentifier() override { return sdk.Call<std::string>("getCurrentUserIdentifierNative"); }
  // The native function takes a single text, so the whole value is serialized first.
  void sendUserJsonData(const Value& jsonData) override {
    sdk.Call("sendUserJsonDataNative", Json::Serialize(jsonData, true));
  }
  void markCheaterWithFailInt(int32_t failInt, int32_t trueInt, const std::string& comment) override {
    sdk.Call("markCheaterWithFailIntNative", failInt, trueInt, comment);
  }

 private:
  static OrvisUser orvisUserFromJson(const IosText& json);

  static constexpr IosClass sdk{"OrvisUsersiOS"};
};

// Sends events to the tracker and hears of the attribution through a listener.
class OrvisVantrelliOS final : public OrvisVantrell {
 public:
  // With nullopt nothing reaches the SDK, whereas a dictionary that is present but empty is still
  // sent.
  void trackEvent(const std::string& name, const std::optional<Texts>& param) override {
    if (param) sdk.Call("orvisVantrellEventNative", name, OrvisHelper::stringDictionaryToJSON(param));
  }
  void trackRegistrationEvent() override { sdk.Call("trackRegistrationEventNative"); }
  void trackLoginEvent() override { sdk.Call("trackLoginEventNative"); }
  // Both periods are passed as a double, which holds whole numbers exactly up to 2 to the power of
  // 53.
  void setBufferingPeriod(int64_t period) override { sdk.Call("setBufferingPeriodNative", double(period)); }
  void setForcingPeriod(int64_t period) override { sdk.Call("setForcingPeriodNative", double(period)); }
  void flush() override { sdk.Call("flushNative"); }
  void SetAttributionListener(AttributionListener listener) override;

 private:
  static constexpr IosClass sdk{"OrvisVantrelliOS"};
  Listener<AttributionListener> attributionListener;
};

// Reports metrics and purchases. A metric is named by a number or by a text, and each kind has its
// own native function because the function is chosen by name, not by argument types.
class OrvisMetricsiOS final : public OrvisMetrics {
 public:
  void AddMetric(int32_t id, int32_t value, int32_t level, int32_t objectId) override {
    sdk.Call("OrvisAddMetricNative", id, value, level, objectId);
  }
  void AddMetric(const std::string& code, int32_t value, int32_t level, int32_t objectId) override {
    sdk.Call("OrvisAddMetricStringNative", code, value, level, objectId);
  }
  // Of a purchase given as texts only the data and the signature are sent. Both may be absent and
  // are passed on as optionals, not replaced by empty texts.
  void AddPurchase(const std::string& /*skuDetails*/, const std::optional<std::string>& purchaseData,
                   const std::optional<std::string>& dataSignature) override {
    sdk.Call("orvisBankSendPaymentInfoNative", purchaseData, dataSignature);
  }
  void AddPurchase(const Corvane::Product& product) override;

 private:
  static constexpr IosClass sdk{"OrvisMetricsiOS"};
};

class OrvisLogiOS final : public OrvisLog {
 public:
  void addLog(const std::string& msg) override { sdk.Call("orvisWriteLogNative", Tag + msg); }
  // Unlike addLog, this sends the message without the Tag in front.
  void addPaymentLog(const std::string& msg) override { sdk.Call("orvisWriteLogPaymentNative", msg); }

 private:
  static constexpr IosClass sdk{"OrvisLogiOS"};
};

}  // namespace Orvis::iOS
