/*
 * Checks that the C++ facades of the Orvis SDK turn operations into the right Java calls and that
 * answers find their way back. One scripted Java object plays the SDK's classes: it logs the calls
 * it gets, returns the answers set for it and keeps the last listener, through which a test
 * answers as the SDK would. The largest test is a table, whose loop runs an entry, compares the
 * log, sends any later answer from another thread, runs frames, and then repeats the operation
 * with Java failing. The smaller tests cover bad receipts, empty handlers, late answers and
 * conversion limits.
 */
#include <functional>
#include <thread>

#include "platform/store/product.h"
#include "services/install_services.h"
#include "services/orvis/notifications/orvis_notification_center.h"
#include "services/orvis/notifications/orvis_notification_manager.h"
#include "services/orvis/orvis_apps_flyer.h"
#include "services/orvis/orvis_device.h"
#include "services/orvis/orvis_gdpr.h"
#include "services/orvis/orvis_log.h"
#include "services/orvis/orvis_metrics.h"
#include "services/orvis/orvis_service.h"
#include "services/orvis/orvis_users.h"
#include "services/orvis/orvis_vantrell.h"
#include "support/engine_test.h"
#include "support/scripted_java.h"

namespace Corvane {
namespace {

using namespace Orvis;

/// Every class of the SDK is the same object here, and so is whatever it gives away.
class JavaEntries : public engine::EngineTest {
 protected:
  JavaEntries() {
    InstallServiceBindings(engine->services);
    // With one object under all these names, calls to different classes land in a single log, in
    // the order they were made.
    for (const char* name : {"OrvisAnalytics", "OrvisBroadcastReceiver", "OrvisDevice", "OrvisGDPR$OrvisGDPRFactory",
                             "OrvisLog", "OrvisMetrics", "OrvisNotificationCenterImpl", "OrvisPushNotificationHandler",
                             "OrvisServerData", "OrvisService", "OrvisUsers", "OrvisVantrell"})
      JavaClasses::Get().Add(OrvisPackage + name, java);
    // These methods return the object itself, so a call chained on what they give is logged too.
    // Facades that ask for their instance at each operation show it in the table, as in
    // "getInstance\nsetBufferingPeriod 30".
    for (const char* giver : {"getInstance", "instance", "getOrvisGDPR", "getAppsFlyer"})
      java->answers[giver] = JavaObject(java);
  }
  ~JavaEntries() override { java->answers.clear(), java->last = {}; }  // It holds itself.

  std::shared_ptr<ScriptedJava> java = std::make_shared<ScriptedJava>();
};

// Returns a reference, so a test works on the shared facade itself and not on a copy.
template <class T>
T& Of() {
  return T::getInstance();
}

TEST_F(JavaEntries, EachOperationMakesItsCall) {
  std::string heard;
  // The space after each answer keeps two of them apart: a result delivered twice would show as
  // "fine fine ".
  const auto hear = [&](const std::string& what) { heard += what + " "; };
  const auto hearFlag = [&](bool value) { heard += value ? "yes " : "no "; };
  using Preference = OrvisGDPR::OrvisCCPAUserPreference;
  // Traced through the AddPurchase entry below: 199 with 2 decimals gives the price 1.99, which is
  // 1990000.00 in micros. The receipt is JSON whose Payload is again JSON, held in a string, and
  // the "json" text inside that, here data, is what reaches Java. No title is set, and the id gems
  // is sent as the title.
  const Product sold{.id = "gems",
                     .type = ProductType::Subscription,
                     .price = {199, 2},
                     .currency = "SHL",
                     .receipt = R"({"Payload":"{\"json\":\"data\"}"})"};
  // Entries are filled in by position, so one that expects something heard but needs no answer has
  // to write {} in between.
  const struct {
    std::function<void()> operation;
    // The expected log with one line for each call: the method, then its arguments. Java objects,
    // such as listeners, appear as "object".
    const char* call;
    // What the last method named in call returns. An empty one shows how a facade treats a missing
    // result: after getToken there is no token, so "none" is heard.
    JavaValue answer{};
    const char* heard = "";
    const char* callsBack = nullptr;  ///< The method by which the SDK answers later.
    // Only the first argument is passed on, so an entry that sets callsBack must give at least
    // one.
    JavaArguments with{};
  } entries[] = {
      {[] { Of<OrvisGDPR>().onlyForEU(true); }, "onlyEU true"},
      {[] { Of<OrvisGDPR>().withAdvertising(false); }, "withAdvertising false"},
      {[&] { hear(std::to_string(Of<OrvisGDPR>().getAgreementTime())); }, "getAgreementTime object", 5, "5 "},
      {[&] { hear(std::to_string(Of<OrvisGDPR>().getAgreedVersion())); }, "getAgreedVersion object", 2, "2 "},
      {[] { Of<OrvisGDPR>().setLocalizationLanguage("de"); }, "setLocalizationLanguage de"},
      {[] { Of<OrvisGDPR>().showDefaultAgreement("9"); }, "showDefaultAgreementAtActivity object 9"},
      {[] { Of<OrvisGDPR>().showAgreementFromFile("9", "file"); }, "showAgreementAtActivity object 9 file 1"},
      {[&] { Of<OrvisGDPR>().checkIfUserGetsUnderGDPR("9", hearFlag); },
       "checkIfUserGetsUnderGDPR object 9 object",
       {},
       "yes ",
       "onAsyncStatus",
       {true}},
      {[&] { Of<OrvisGDPR>().shouldShowGDPRForVersion("9", 5, true, hearFlag); },
       "shouldShowGDPR object 9 true object",
       {},
       "no ",
       "onAsyncStatus",
       {false}},
      {[] { Of<OrvisGDPR>().shouldShowGDPR("9", true, {}); },
       "shouldShowGDPR object 9 true object",
       {},
       "",
       "onAsyncStatus",
       {false}},
      {[] { Of<OrvisGDPR>().setUserHasAcceptedAgreementWithVersion(5, true, false, 42); },
       "setUserHasAcceptedAgreement object true false 42"},
      {[&] { hearFlag(Of<OrvisGDPR>().shouldShowCCPAButton()); }, "shouldShowCCPAButton object", true, "yes "},
      {[] { Of<OrvisGDPR>().setUserChangedCCPAPrefrences(Preference::OrvisCCPAUserPreferenceNotSharing); },
       "setUserChangedCCPAPreferences object 1"},
      {[&] { hear(std::to_string(int(Of<OrvisGDPR>().getCurrentCCPAUserPrefrences()))); },
       "getCurrentCCPAUserPreference object", 1, "1 "},

      {[&] { Of<OrvisNotificationCenter>().isNotificationsEnabledWithCompletion(hearFlag); },
       "areNotificationsEnabled object", true, "yes "},
      {[&] { hear(Of<OrvisNotificationCenter>().DeviceToken().value_or("none")); }, "getToken", {}, "none "},
      {[] { Of<OrvisNotificationCenter>().removePendingNotificationsWithIdentifiers({"7", "x"}); },
       "removeLocalPush 7\nremoveLocalPush 0"},
      {[] { Of<OrvisNotificationCenter>().disableOrvisNotifications(OrvisNotificationsType::Remote); },
       "disableNotifications 3"},
      {[] { Of<OrvisNotificationCenter>().enableOrvisNotifications(); }, "enableNotifications 1"},
      {[&] { hearFlag(Of<OrvisNotificationCenter>().isOrvisNotificationsEnabled(OrvisNotificationsType::Local)); },
       "isNotificationsEnabled 2", false, "no "},
      {[] { Of<OrvisNotificationManager>().deleteNotificationChannel("Lives"); },
       "deleteNotificationChannel object Lives"},
      {[] { Of<OrvisNotificationManager>().deleteNotificationChannelGroup("Lives"); },
       "deleteNotificationChannelGroup object Lives"},
      {[&] { hearFlag(Of<OrvisNotificationManager>().getLocalNotification(3).has_value()); },
       "getLocalPush 3",
       {},
       "no "},

      {[] { Of<OrvisAppsFlyer>().trackEvent("sold", {{"a", 1}}); }, "sendEvent sold {\"a\" : 1}"},
      {[] { Of<OrvisAppsFlyer>().trackEvent("sold", nullptr); }, "sendEvent sold null"},
      {[&] { hear(Of<OrvisAppsFlyer>().getAppsFlyerId()); }, "getAppsFlyerId", "flyer", "flyer "},
      {[] { Of<OrvisVantrell>().trackEvent("sold", {}); }, "getInstance\ntrackEvent sold null"},
      {[] { Of<OrvisVantrell>().setBufferingPeriod(30); }, "getInstance\nsetBufferingPeriod 30"},
      {[&] { Of<OrvisVantrell>().SetAttributionListener([&](const auto& link) { hear(link.ToString()); }); },
       "getInstance\nsetAttributionListener object",
       {},
       "{\"deeplink\" : \"hotel\"} {\"deeplink\" : \"hotel\"} ",  // These may come again.
       "onDeepLink",
       {"hotel"}},
      {[] { Of<OrvisMetrics>().AddMetric(1, 2, 3, 4); }, "addMetric 1 2 3 4"},
      {[] { Of<OrvisMetrics>().AddMetric("code", 2, 3, 4); }, "addMetric code 2 3 4"},
      {[] { Of<OrvisMetrics>().AddPurchase("details", "data", {}); }, "addPurchase details data null"},
      {[&] { Of<OrvisMetrics>().AddPurchase(sold); },
       R"(addPurchase {"productId" : "gems","type" : "subs","title" : "gems","description" : "","price" : "1.99 SHL",)"
       R"("price_amount_micros" : "1990000.00","price_currency_code" : "SHL"} data null)"},
      {[] { Of<OrvisLog>().addLog("hello"); }, "vp ORV_Hotel hello"},
      {[&] { Of<OrvisDevice>().getOpenUDID(hear); }, "instance\ngetOpenUDID object", {}, "id ", "result", {"id"}},
      {[&] { hear(Of<OrvisDevice>().GetCountry() + "."); }, "instance\ngetCountry", {}, ". "},
      {[] { Of<OrvisUsers>().setUserId("5"); }, "instance\nsetUserId 5"},
      {[] { Of<OrvisUsers>().markCheaterWithFailInt(1, 2, "why"); }, "instance\nmarkUserAsCheater 1 2 why"},
      {[&] { Of<OrvisService>().checkIntegration(hear); },
       "instance\ncheckIntegration object",
       {},
       "fine ",
       "onCheckIntegrationResult",
       {"fine"}},
      {[&] { hear(std::to_string(Of<OrvisService>().ServerTime())); }, "instance\ngetServerTime", -1, "-1 "},
      {[&] { hear(Of<OrvisService>().getInstallReferer()); }, "restoreReferer", "friend", "friend "},
  };
  // The facades are made beforehand, which takes calls of its own.
  Of<OrvisGDPR>(), Of<OrvisNotificationCenter>(), Of<OrvisNotificationManager>(), Of<OrvisAppsFlyer>();
  for (const auto& entry : entries) {
    SCOPED_TRACE(entry.call);
    // Only the last line names the method whose answer is scripted, since getInstance and instance
    // must go on returning the object. Without a newline rfind gives npos, and npos + 1 wraps to
    // 0, so the whole text is taken. "getInstance\nsetBufferingPeriod 30" yields the method
    // setBufferingPeriod.
    const std::string calls = entry.call, last = calls.substr(calls.rfind('\n') + 1);
    const std::string method = last.substr(0, last.find(' '));
    // Drops whatever the making of the facades or the failing run of the previous entry left in
    // the log.
    java->TakeCalls();
    java->answers[method] = entry.answer;
    entry.operation();
    EXPECT_EQ(java->TakeCalls(), calls);
    // The answer comes from another thread, and the join makes sure it has been given before the
    // frames run.
    if (entry.callsBack)
      std::thread([&] {
        // Answering twice tells the two kinds of handler apart. A request such as getOpenUDID is
        // heard once, "id ", while the attribution listener stays in place and hears both.
        for (int time = 0; time < 2; ++time) java->last.Call(entry.callsBack, entry.with.front());
      }).join();
    Frames(2);
    // The exchange empties heard, so that the check after the failing run starts from nothing.
    EXPECT_EQ(std::exchange(heard, {}), entry.heard);

    // A Java failure has to surface as an exception from the operation itself, and no handler may
    // be told anything.
    java->failing = true;
    EXPECT_THROW(entry.operation(), std::runtime_error);
    java->failing = false;
    EXPECT_EQ(heard, "");
  }
}

TEST_F(JavaEntries, AnUnreadableReceiptIsNotSent) {
  // In turn: no text, text that is not JSON, JSON without a Payload, and a Payload that is a list
  // and so has no "json" in it. Each one is dropped without an exception and without a single Java
  // call.
  for (const char* receipt : {"", "Thank you!", "{}", R"({"Payload":"[]"})"}) {
    Of<OrvisMetrics>().AddPurchase(Product{.id = "gems", .receipt = receipt});
    EXPECT_EQ(java->TakeCalls(), "") << receipt;
  }
}

// Calling an empty std::function throws, so each facade has to check its handler before passing an
// answer on. The test passes if nothing throws.
TEST_F(JavaEntries, NobodyNeedsToListen) {
  Of<OrvisService>().checkIntegration({});
  java->last.Call("onCheckIntegrationResult", "fine");
  Of<OrvisVantrell>().SetAttributionListener({});
  java->last.Call("onDeepLink", "hotel");
  Of<OrvisDevice>().requestTrackingAuthorizationWithCompletionHandler({});
  Of<OrvisDevice>().getOpenUDID({});
  java->last.Call("result", JavaValue());
  // This answer is the return value of the call and does not come through a listener, so it must
  // be set beforehand.
  java->answers["areNotificationsEnabled"] = true;
  Of<OrvisNotificationCenter>().isNotificationsEnabledWithCompletion({});
  // Gives answers that wait for a frame the chance to run while the test is still watching.
  Frames(1);
}

TEST_F(JavaEntries, AnAnswerMayComeWhenTheGameIsOver) {
  std::string heard;
  Of<OrvisService>().checkIntegration([&](const std::string& result) { heard = result; });
  // With the engine gone there are no more frames to wait for, so the handler has to run within
  // the call itself.
  engine.reset();
  java->last.Call("onCheckIntegrationResult", "fine");
  EXPECT_EQ(heard, "fine");
}

TEST(OrvisDeviceTest, KnowsTheCodesOfLanguages) {
  EXPECT_EQ(OrvisDevice::SystemLanguageToISO("German"), "de");
  EXPECT_EQ(OrvisDevice::SystemLanguageToISO("ChineseTraditional"), "zh-TW");
  // Joining the two results checks both at once: an unknown language and an empty name each give
  // an empty code.
  EXPECT_EQ(OrvisDevice::SystemLanguageToISO("Latin") + OrvisDevice::SystemLanguageToISO(""), "");
}

TEST_F(JavaEntries, ABundleTakesWhatHasRoomInIt) {
  // 1 << 40 is beyond a 32-bit integer and is left out, as is the list. The other values keep
  // their types and their order.
  const Value given = {{"whole", 7}, {"long", int64_t(1) << 40}, {"half", 2.5}, {"flag", true}, {"text", "a"},
                       {"list", {1}}};
  EXPECT_EQ(OrvisHelper::dictionaryToBundle(given).getNativeObject().Call<std::string>("asJsonString"),
            R"({"whole":7,"half":2.5,"flag":true,"text":"a"})");
}

TEST_F(JavaEntries, AMissingClassOrMemberIsAFailure) {
  EXPECT_THROW(JavaClass("NoSuchClass"), std::runtime_error);
  EXPECT_THROW(NewJavaObject("android.os.Bundle").Call("putNothing"), std::runtime_error);
  EXPECT_THROW(JavaClass(JavaPlayer).Get<JavaObject>("noField"), std::runtime_error);
  // The field is asked for as text here, and a field of another type fails just like an absent
  // one.
  EXPECT_THROW(JavaClass(JavaPlayer).Get<std::string>("currentActivity"), std::runtime_error);
  // Cut to 32 bits, 1 << 40 would silently become 0, so the facade has to refuse it.
  EXPECT_THROW(Of<OrvisVantrell>().setForcingPeriod(int64_t(1) << 40), std::overflow_error);
}

}  // namespace
}  // namespace Corvane
