/*
 * Runs the iOS classes of the game against a scripted SDK and compares the calls arriving there as
 * text. Until Install the SDK is absent and the operations have to manage without it. Afterwards a
 * test reads the recorded calls and finds the callbacks among the arguments of the last one.
 * Callbacks are invoked on another thread, and what they bring reaches the game only when a frame
 * is run, so the order is operation, answer, frame and then the check of what was heard.
 */
#include <thread>

#include "platform/store/product.h"
#include "services/install_services.h"
#include "services/orvis/ios/orvis_ios.h"
#include "services/orvis/ios/orvis_notification_manager_ios.h"
#include "services/orvis/orvis_service_params.h"
#include "support/engine_test.h"
#include "support/scripted_ios.h"

namespace Orvis::iOS {

class IosEntries : public engine::EngineTest {
 protected:
  IosEntries() { Corvane::InstallServiceBindings(engine->services); }

  /// From now on the SDK is there.
  void Install() { sdk = std::make_unique<Corvane::ScriptedIos>(); }
  /// The SDK calls back on a thread of its own.
  static void Tell(const IosValue& callback, const IosArguments& given) {
    std::thread([&] { IosValueAs<IosFunction>(callback)(given); }).join();
  }

  std::unique_ptr<Corvane::ScriptedIos> sdk;
};

TEST_F(IosEntries, EachOperationMakesItsCall) {
  OrvisServiceiOS service;
  OrvisGDPRiOS gdpr;
  OrvisDeviceiOS device;
  OrvisUsersiOS users;
  OrvisVantrelliOS vantrell;
  OrvisMetricsiOS metrics;
  OrvisLogiOS log;
  OrvisNotificationManageriOS notifications;

  auto reminder = OrvisNotificationManager::OrvisLocalNotification::create(7, "Come back", 60);
  reminder.Sound = "ding";

  std::string heard;
  const auto hear = [&](const auto& what) { heard += fmt::format("{} ", what); };
  using Status = OrvisIDFATrackingAuthorizationStatus;
  using Preference = OrvisGDPR::OrvisCCPAUserPreference;
  // Each row is run three times: without the SDK, with it, and with it failing.
  const struct {
    std::function<void()> operation;
    // The function's name and then its arguments. The part before the first space is also the key
    // under which the answer is scripted.
    const char* call;
    // Returned by the function itself. Several rows probe the conversion: 1 << 40 must arrive as
    // 1099511627776 and not shrink to 32 bits, and a login time of 2.5 becomes 2 while the
    // register time, the text 3.5, becomes 4, so halves go to the even neighbour.
    IosValue answer{};
    const char* heard = "";
    // Passed to the callback once the call has returned. The last two rows leave it out, because
    // their answers go to a delegate and not to a completion.
    IosValue answersLater{};
  } entries[] = {
      {[&] { hear(service.ServerTime()); }, "serverTimeNativeGetter", int64_t(1) << 40, "1099511627776 "},
      {[&] { service.confirmBonus("b"); }, "confirmBonusNative b"},
      {[&] { service.loadServerData(); }, "loadServerDataNative"},
      {[&] { service.registerForRemoteNotifications(); }, "orvisRegisterForRemoteNotifications"},
      {[&] { service.checkIntegration(hear); }, "checkIntegrationNative object function", {}, "fine ", "fine"},
      {[&] { service.checkIntegration({}); }, "checkIntegrationNative null function", {}, "", "fine"},
      {[&] { hear(service.getInstallReferer()); }, "orvisGetLaunchedUrlNative", "friend", "friend "},

      {[&] { gdpr.onlyForEU(true); }, "orvisGDPROnlyForEU true"},
      {[&] { gdpr.withAdvertising(false); }, "orvisGDPRWithAdvertising false"},
      {[&] { hear(gdpr.getAgreementTime()); }, "orvisGDPRGetAgreementTime", 5, "5 "},
      {[&] { hear(gdpr.getAgreedVersion()); }, "orvisGDPRGetAgreedVersion", 2, "2 "},
      {[&] { gdpr.setLocalizationLanguage("de"); }, "setLocalizationLanguageNative de"},
      {[&] {
         for (const auto& language : gdpr.getSupportedLocalizations()) hear(language);
       },
       "getSupportedLocalizationsNative", R"(["de",1])", "de 1 "},
      {[&] { gdpr.showDefaultAgreement("9"); }, "orvisGDPRShowDefaultAgreement 9"},
      {[&] { gdpr.showAgreementFromFile("", "file", 3); }, "orvisGDPRShowAgreementWithoutVersion 0 file"},
      {[&] { gdpr.checkIfUserGetsUnderGDPR("9", hear); },
       "checkIfUserGetsUnderGDPRNative 9 object function",
       {},
       "true ",
       true},
      {[&] { gdpr.shouldShowGDPRForVersion("9", 5, true, hear); },
       "shouldShowGDPRNative 9 object true function",
       {},
       "false ",
       false},
      {[&] { gdpr.setUserHasAcceptedAgreementWithVersion(5, true, false, 42); },
       "setUserHasAcceptedAgreementNative null true false 42"},
      {[&] { hear(gdpr.shouldShowCCPAButton()); }, "shouldShowCCPAButtonNative", true, "true "},
      {[&] { gdpr.setUserChangedCCPAPrefrences(Preference::OrvisCCPAUserPreferenceNotSharing); },
       "setUserChangedCCPAPreferencesNative 1"},
      {[&] { hear(int(gdpr.getCurrentCCPAUserPrefrences())); }, "getCurrentCCPAUserPreferencesNative", 1, "1 "},

      {[&] { hear(device.GetCountry()); }, "orvisDeviceGetCountryNative", "de", "de "},
      {[&] { hear(device.GetModel()); }, "orvisDeviceGetModelNative", "phone", "phone "},
      {[&] { hear(device.isDeviceJailbroken()); }, "isDeviceJailbrokenNative", true, "true "},
      {[&] { device.openSystemSettingsOfApplication(); }, "openSystemSettingsOfApplicationNative"},
      {[&] { hear(int(device.CurrentTrackingAuthorizationStatus())); },
       "currentTrackingAuthorizationStatusNativeGetter", 3, "3 "},
      {[&] { device.requestTrackingAuthorizationWithCompletionHandler([&](Status status) { hear(int(status)); }); },
       "requestTrackingAuthorizationWithCompletionHandlerNative object function",
       {},
       "2 ",
       2},
      {[&] { hear(device.shouldShowTrackingAuthorizationDialog()); }, "shouldShowTrackingAuthorizationDialogNative",
       true, "true "},

      {[&] { users.setUserId("5"); }, "setUserIdNative 5"},
      {[&] { users.logoutCurrentUser(); }, "logoutCurrentUserNative"},
      {[&] { hear(users.generateUserIdentifier()); }, "generateUserIdentifierNative", "new", "new "},
      {[&] { hear(users.getCurrentUserDictionary().dump()); }, "getCurrentUserNative",
       R"({"userId":"5","loginTime":2.5,"registerTime":"3.5"})", R"({"UserId":"5","LoginTime":2,"RegisterTime":4} )"},
      {[&] { hear(users.getCurrentUser().UserId); }, "getCurrentUserNative", "broken", " "},
      {[&] { hear(users.getCurrentUserIdentifier()); }, "getCurrentUserIdentifierNative", "5", "5 "},
      {[&] { users.sendUserJsonData({{"a", 1}}); }, "sendUserJsonDataNative \n{\n    \"a\" : 1\n}"},
      {[&] { users.markCheaterWithFailInt(1, 2, "why"); }, "markCheaterWithFailIntNative 1 2 why"},

      {[&] { vantrell.trackEvent("sold", Texts{{"a", "1"}}); }, R"(orvisVantrellEventNative sold {"a":"1"})"},
      {[&] { vantrell.trackRegistrationEvent(); }, "trackRegistrationEventNative"},
      {[&] { vantrell.trackLoginEvent(); }, "trackLoginEventNative"},
      {[&] { vantrell.setBufferingPeriod(30); }, "setBufferingPeriodNative 30"},
      {[&] { vantrell.setForcingPeriod(int64_t(1) << 40); }, "setForcingPeriodNative 1099511627776"},
      {[&] { vantrell.flush(); }, "flushNative"},

      {[&] { metrics.AddMetric(1, 2, 3, 4); }, "OrvisAddMetricNative 1 2 3 4"},
      {[&] { metrics.AddMetric("code", 2, 3, 4); }, "OrvisAddMetricStringNative code 2 3 4"},
      {[&] { metrics.AddPurchase("details", "data", {}); }, "orvisBankSendPaymentInfoNative data null"},
      {[&] {
         // A price of {200, 2} is sent as 2, that is 200 with two decimals. The id appears as
         // localizedTitle as well, and transaction and receipt travel in a second JSON text.
         metrics.AddPurchase(Corvane::Product{
             .id = "gems", .price = {200, 2}, .currency = "SHL", .transaction = "7", .receipt = "paid"});
       },
       R"(orvisBankSendPaymentInfoNative {"localizedDescription" : "","localizedTitle" : "gems","price" : "2",)"
       R"("priceLocale" : "SHL","productIdentifier" : "gems"} )"
       R"({"transactionIdentifier" : "7","transactionReceipt" : "paid"})"},
      {[&] { log.addLog("hello"); }, "orvisWriteLogNative ORV_Hotel hello"},
      {[&] { log.addPaymentLog("paid"); }, "orvisWriteLogPaymentNative paid"},

      {[&] { notifications.addLocalNotification(reminder); },
       R"(orvisNotificationsAddNotificationNative {"title" : "Come back","id" : 7,"date" : 60,"sound" : "ding"})"},
      {[&] {
         // The id is read from a text only: "7" gives 7 while the number 7 gives 0, hence a7 and
         // b0.
         for (const auto& each : notifications.getLocalNotifications()) hear(each.Text + std::to_string(each.Id));
       },
       "orvisNotificationsGetAllNotificationsNative", R"([{"title":"a","id":"7"},{"title":"b","id":7}])", "a7 b0 "},
      {[&] { hear(notifications.getLocalNotification(7)->Title); }, "orvisNotificationsGetNotificationNative 7",
       R"({"header":"Hotel"})", "Hotel "},
      {[&] { notifications.removeLocalNotification(7); }, "orvisNotificationsRemoeNotificationNative 7"},
      {[&] { notifications.setCategories({"a", "b"}); }, R"(orvisNotificationsSetCategoriesNative ["a","b"])"},
      {[&] { notifications.areNotificationsEnabled(); }, "orvisNotificationsAreNotificationsEnabledNative function"},
      {[&] { notifications.getNotificationsSettings(); }, "orvisNotificationsNotificationsSettingsNative function"},
  };
  // The row of getLocalNotification dereferences its result, so a notification has to be returned
  // in this case too.
  for (const auto& entry : entries) EXPECT_NO_THROW(entry.operation()) << entry.call;  // Where the SDK is absent.
  // Some completions are answered on the next frame even without the SDK. Running them now and
  // clearing the string keeps them out of the first row below.
  Frames(1);
  heard.clear();

  Install();
  for (const auto& entry : entries) {
    SCOPED_TRACE(entry.call);
    const std::string call = entry.call, function = call.substr(0, call.find(' '));
    // Index 0 is the empty value, so such a row scripts no answer.
    if (entry.answer.index() != 0) sdk->answers[function] = entry.answer;
    entry.operation();
    EXPECT_EQ(sdk->TakeCalls(), call);
    if (entry.answersLater.index() != 0) {
      // Finds the object by its kind, as its position differs: it comes first in
      // checkIntegrationNative but after the version in checkIfUserGetsUnderGDPRNative. A null
      // object has the same kind and is found too. A row that answers later must pass one, since
      // the iterator is dereferenced directly.
      const auto object = std::ranges::find(sdk->last, IosValue(IosHandle()).index(), &IosValue::index);
      Tell(sdk->last.back(), {*object, entry.answersLater});
    }
    Frames(1);
    EXPECT_EQ(std::exchange(heard, {}), entry.heard);

    // An exception of the SDK has to reach the caller, and neither a result nor a completion may
    // be heard from that run. Its recorded calls are dropped before the next row.
    sdk->failing = true;
    EXPECT_THROW(entry.operation(), std::runtime_error);
    sdk->failing = false;
    sdk->TakeCalls();
    EXPECT_EQ(heard, "");
  }
}

TEST_F(IosEntries, WithoutTheSdkNobodyHasDecidedAnything) {
  EXPECT_EQ(OrvisGDPRiOS().getAgreedVersion(), -1);
  // Starts at a value other than the 0 expected in the end, so that a completion not yet called
  // can be told from one that was.
  int status = -1;
  OrvisDeviceiOS().requestTrackingAuthorizationWithCompletionHandler([&](auto given) { status = int(given); });
  EXPECT_EQ(status, -1);
  Frames(1);
  EXPECT_EQ(status, 0);
}

TEST_F(IosEntries, WhatNeedsNoAnswerOrNobodyWaitsForIsNotAsked) {
  Install();
  OrvisDeviceiOS device;
  std::string id;
  sdk->answers["orvisDeviceGetOpenUDID"] = "phone-7";
  // With an empty completion nobody wants the id, so it is not asked for. The next request does
  // ask, but only when the frame runs, which is why one call is recorded after the frame and none
  // before it.
  device.getOpenUDID({});
  device.getOpenUDID([&](const std::string& given) { id = given; });
  // An event with {} in place of its values is not sent at all.
  OrvisVantrelliOS().trackEvent("sold", {});
  EXPECT_EQ(sdk->TakeCalls(), "");
  Frames(1);
  EXPECT_EQ(sdk->TakeCalls(), "orvisDeviceGetOpenUDID");
  EXPECT_EQ(id, "phone-7");
}

TEST_F(IosEntries, TheServiceStartsOnceItsMemoryIsThere) {
  struct : IOrvisServerDataDelegate {
    // Writes null for a missing text, to tell it from an empty one.
    void loadServerDataDidFinished(const std::optional<std::string>& json) override { heard += json.value_or("null"); }
    std::string heard;
  } server;
  Install();
  OrvisServiceiOS service;
  // The id hotel is refused while 42 is accepted. Nothing may be sent for the refused one, as the
  // calls compared below hold a single initialisation.
  EXPECT_THROW(service.init({}, "hotel", "hush"), std::invalid_argument);
  EXPECT_FALSE(service.IsInitialized());
  service.init({}, "42", "hush");
  EXPECT_TRUE(service.IsInitialized());
  // The order is part of the check: the memory function is handed over before the service is
  // initialised.
  EXPECT_EQ(sdk->TakeCalls(), "orvis_set_mem_allocation_function function\ninitOrvisServiceNative 42 hush function");

  // This form of shared_ptr points to server without owning it, so nothing tries to delete an
  // object on the stack. The server has to outlive every use of the pointer, and it does, being
  // declared before the service.
  service.initWithParams(std::shared_ptr<IOrvisServerDataDelegate>(std::shared_ptr<void>(), &server),
                         OrvisServiceParams::initWithAppId("42", "hush"), {});
  // Only the beginning and the end are compared, so the parameters in between are free to change.
  const std::string calls = sdk->TakeCalls();
  EXPECT_NE(calls.find(R"(initOrvisServiceWithParamsNative {"appId" : "42","appSecret" : "hush",)"), calls.npos);
  EXPECT_TRUE(calls.ends_with(" {} function"));
  Tell(sdk->last.back(), {"{}"});
  // This callback may be used more than once. Both answers wait for the same frame and keep their
  // order, and the empty IosText arrives as a missing text, which gives {} and then null.
  Tell(sdk->last.back(), {IosText()});
  EXPECT_EQ(server.heard, "");
  Frames(1);
  EXPECT_EQ(server.heard, "{}null");
}

TEST_F(IosEntries, EventsReachWhoeverListensBothThenAndOnTheMainThread) {
  std::string heard;
  Install();
  OrvisVantrelliOS vantrell;
  vantrell.SetAttributionListener([&](const auto& link) { heard += link.Deeplink + " "; });
  const IosValue attributed = sdk->last.back();
  Tell(attributed, {R"({"deeplink":"hotel"})"});
  Frames(1);
  EXPECT_EQ(heard, "hotel ");
  // Told while there is a listener, but the listener is gone when the frame runs, so this one is
  // lost.
  Tell(attributed, {R"({"deeplink":"late"})"});
  vantrell.SetAttributionListener({});
  Frames(1);
  // Told while nobody listens. A listener set before the frame does not get it either, so it is
  // needed at both moments.
  Tell(attributed, {R"({"deeplink":"early"})"});
  vantrell.SetAttributionListener([&](const auto& link) { heard += link.Deeplink + " "; });
  Frames(1);
  EXPECT_EQ(heard, "hotel ");

  struct Delegate : OrvisGDPR::IOrvisGDPRDelegate {
    explicit Delegate(std::string& heard) : heard(heard) {}
    void onUserHasAcceptedGDPR(bool withAdvertising) override { heard += withAdvertising ? "accepted+ " : "accepted "; }
    void onGDPRError() override { heard += "error "; }
    std::string& heard;
  } delegate(heard);
  heard.clear();
  // Declared after the delegate and so destroyed before it, which matters because SetDelegate is
  // given a plain pointer.
  OrvisGDPRiOS gdpr;
  gdpr.SetDelegate(&delegate);
  // The first callback reports acceptance with a flag for advertising, the second an error without
  // arguments.
  const IosArguments callbacks = sdk->last;
  Tell(callbacks.at(0), {true});
  Tell(callbacks.at(1), {});
  Frames(1);
  EXPECT_EQ(heard, "accepted+ error ");
}

TEST_F(IosEntries, TheManagerTellsItsDelegateOfNotifications) {
  struct Delegate : OrvisNotificationManager::IOrvisNotificationDelegate {
    using Notification = OrvisNotificationManager::OrvisLocalNotification;
    void onReceiveNotification(const Notification& given) override { heard += "received " + given.Text + " "; }
    void onClickNotification(const Notification& given) override { heard += "clicked " + given.Text + " "; }
    void onNotificationsStatus(bool enabled) override { heard += enabled ? "enabled " : "disabled "; }
    void onNotificationsSettings(const OrvisNotificationManager::OrvisNotificationsSettings& settings) override {
      heard += settings.BadgeSetting ? "badge" : "no badge";
    }
    std::string heard;
  };
  const auto delegate = std::make_shared<Delegate>();
  Install();
  OrvisNotificationManageriOS notifications;
  notifications.SetDelegate(delegate);
  // Copied, because the queries below make calls of their own and replace sdk->last. The first
  // callback reports a received notification, the second a clicked one.
  const IosArguments callbacks = sdk->last;
  Tell(callbacks.at(0), {R"({"title":"a"})"});
  // An id that is no number does not stop the event. The delegate gets a notification with an
  // empty text, hence the two spaces after clicked.
  Tell(callbacks.at(1), {R"({"title":"b","id":"no number"})"});
  notifications.areNotificationsEnabled();
  Tell(sdk->last.back(), {true});
  notifications.getNotificationsSettings();
  Tell(sdk->last.back(), {R"({"badgeSetting":true})"});
  EXPECT_EQ(delegate->heard, "");
  // Four events are waiting, and one frame delivers them in the order in which the SDK told them.
  Frames(1);
  EXPECT_EQ(delegate->heard, "received a clicked  enabled badge");
}

}  // namespace Orvis::iOS
