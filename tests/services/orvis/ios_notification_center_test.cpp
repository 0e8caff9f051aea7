/*
 * Checks the notification center against a scripted iOS SDK: the calls it makes, the events it
 * passes to its delegates and the JSON forms in which notifications cross. The fixture scripts the
 * SDK first, then creates the center and drops the calls made on the way. Answers go to a callback
 * taken from the arguments of the last call, on a thread of its own, and the fixture runs a frame
 * to let them arrive. Completions and delegates write to one string, which must be empty before
 * the next answer is sent.
 */
#include "services/orvis/ios/ios_notification_center.h"

#include <thread>

#include "services/install_services.h"
#include "support/engine_test.h"
#include "support/scripted_ios.h"

namespace Orvis::iOS {
namespace {

using Trigger = OrvisNotificationTrigger;
using Options = OrvisNotificationAuthorizationOptionType;

// One object plays all four roles and uses different words for each event, so the text shows
// through which interface it came. It only refers to the string, which has to outlive it.
struct Delegate : IOrvisNotificationCenterDelegate,
                  IOrvisNotificationCenterLocalDelegate,
                  IOrvisNotificationCenterRemoteDelegate,
                  IOrvisNotificationCenterAuthorizationDelegate {
  explicit Delegate(std::string& heard) : heard(heard) {}
  void OnNotificationReceive(const OrvisNotification& news) override { heard += "received " + news.Title; }
  void OnNotificationClick(const OrvisNotification& news) override { heard += "clicked " + news.Title; }
  void OnLocalNotificationReceive(const OrvisNotification& news) override { heard += "local " + news.Title; }
  void OnLocalNotificationClick(const OrvisNotification& news) override { heard += "local click " + news.Title; }
  void OnRemoteNotificationReceive(const OrvisNotification& news) override { heard += "remote " + news.Title; }
  void OnRemoteNotificationClick(const OrvisNotification& news) override { heard += "remote click " + news.Title; }
  void OnRequestUserNotificationsAuthorizationWithResult(bool granted) override { heard += granted ? "yes" : "no"; }
  std::string& heard;
};

class IosNotificationCenterTest : public engine::EngineTest {
 protected:
  IosNotificationCenterTest() {
    Corvane::InstallServiceBindings(engine->services);
    sdk = std::make_unique<Corvane::ScriptedIos>();
    // Scripted before the center is created, so that a handle is there when it is asked for.
    sdk->answers["currentCenterNative"] = std::make_shared<Corvane::IosObject>();
    center = std::make_unique<OrvisNotificationCenter>();
    sdk->TakeCalls();
  }
  /// The SDK calls back on a thread of its own.
  void Tell(const IosValue& callback, const IosArguments& given) {
    std::thread([&] { IosValueAs<IosFunction>(callback)(given); }).join();
    EXPECT_EQ(heard, "");
    Frames(1);
  }

  // Declared before the center and so destroyed after it, which keeps the SDK there while the
  // center goes.
  std::unique_ptr<Corvane::ScriptedIos> sdk;
  std::unique_ptr<OrvisNotificationCenter> center;
  std::string heard;
};

TEST_F(IosNotificationCenterTest, EachOperationMakesItsCall) {
  const auto found = [&](const std::optional<OrvisNotification>& one) { heard = one ? one->Title : "none"; };
  const auto listed = [&](const std::vector<OrvisNotification>& all) { heard = std::to_string(all.size()); };
  const auto flag = [&](bool value) { heard = value ? "yes" : "no"; };
  const auto settings = [&](const std::optional<OrvisNotificationSettings>& given) {
    heard = given ? Json::Serialize(given->ToDictionary()) : "none";
  };
  // After the first two rows, a call with a completion begins with two objects and ends with the
  // callback, and a call without one has null in the first place.
  const struct {
    std::function<void()> operation;
    // Options are written as one number, Badge | CarPlay as 9. In the categories an action with an
    // empty title is written as {}.
    const char* call;
    // Sent through the callback, not returned by the function. Of the list [{},null,{}] two
    // entries are counted, as the null is dropped, and {} counts as an empty list. Settings that
    // the answer does not name read as false.
    IosValue answer{};
    const char* heard = "";
  } entries[] = {
      {[&] { center->manuallyStartCenter(); }, "manuallyStartCenterNative"},
      {[&] { center->excludePermissionsForNotificationsAuthorizationRequest(Options::Badge | Options::CarPlay); },
       "excludePermissionsForNotificationsAuthorizationRequestNative 9"},
      {[&] { EXPECT_EQ(center->DeviceToken(), ""); }, "deviceTokenNativeGetter null object"},
      {[&] { center->findPendingNotificationWithIdentifier("7", found); },
       "findPendingNotificationWithIdentifierNative object object 7 function", R"({"title":"tea"})", "tea"},
      {[&] { center->findDeliveredNotificationWithIdentifier("7", found); },
       "findDeliveredNotificationWithIdentifierNative object object 7 function", "", "none"},
      {[&] { center->getPendingNotificationsWithCompletionHandler(listed); },
       "getPendingNotificationsWithCompletionHandlerNative object object function", "[{},null,{}]", "2"},
      {[&] { center->getDeliveredNotificationsWithCompletionHandler(listed); },
       "getDeliveredNotificationsWithCompletionHandlerNative object object function", "{}", "0"},
      {[&] { center->removePendingNotificationsWithIdentifiers({"7", "x"}); },
       R"(removePendingNotificationsWithIdentifiersNative null object ["7","x"])"},
      {[&] { center->removeAllPendingNotifications(); }, "removeAllPendingNotificationsNative null object"},
      {[&] { center->removeDeliveredNotificationsWithIdentifiers({}); },
       "removeDeliveredNotificationsWithIdentifiersNative null object []"},
      {[&] { center->removeAllDeliveredNotifications(); }, "removeAllDeliveredNotificationsNative null object"},
      {[&] { center->registerCategories({}); }, "registerCategoriesNative null object []"},
      {[&] { center->registerCategories({{"tea", {{"yes", "Pour"}, {"no", ""}}, "more"}}); },
       R"(registerCategoriesNative null object [{"identifier" : "tea","categorySummaryFormat" : "more",)"
       R"("actionsArray" : [{"identifier" : "yes","title" : "Pour"},{}]}])"},
      {[&] { center->isNotificationsEnabledWithCompletion(flag); },
       "isNotificationsEnabledWithCompletionNative object object function", true, "yes"},
      {[&] { center->getUserSettingsWithCompletionHandler(settings); },
       "getUserSettingsWithCompletionHandlerNative object object function",
       R"({"isEnabled":true,"alertStyle":2,"carPlaySetting":true})",
       R"({"IsEnabled" : true,"AlertSetting" : false,"SoundSetting" : false,"BadgeSetting" : false,"AlertStyle" : 2,)"
       R"("LockScreenSetting" : false,"NotificationCenterSetting" : false,"CarPlaySetting" : true,)"
       R"("CriticalAlertSetting" : false})"},
      {[&] { center->sendDeviceTokenToOrvisServerAsString("me"); },
       "sendDeviceTokenToOrvisServerAsStringNative null object me"},
      {[&] { center->registerForNotificationsAndRequestAuthorisation(); },
       "registerForNotificationsAndRequestAuthorisationNative null object"},
      {[&] { center->requestNotificationsAuthorisationFromUserWithTypes(Options::Alert); },
       "requestNotificationsAuthorisationFromUserWithTypesNative null object 4"},
      {[&] { center->requestDeviceTokenForRemoteNotifications(); },
       "requestDeviceTokenForRemoteNotificationsNative null object"},
      {[&] { center->enableOrvisNotifications(OrvisNotificationsType::All); },
       "enableOrvisNotificationsNative null object 1"},
      {[&] { center->disableOrvisNotifications(OrvisNotificationsType::Remote); },
       "disableOrvisNotificationsNative null object 3"},
      {[&] { EXPECT_FALSE(center->isOrvisNotificationsEnabled(OrvisNotificationsType::Local)); },
       "isOrvisNotificationsEnabledNative null object 2"},
  };
  for (const auto& [operation, call, answer, expected] : entries) {
    SCOPED_TRACE(call);
    operation();
    EXPECT_EQ(sdk->TakeCalls(), call);
    // The object passed first goes back along with the answer. Only a row with a completion can
    // script one, since the last argument has to be a callback.
    if (answer.index() != 0) Tell(sdk->last.back(), {sdk->last.front(), answer});
    EXPECT_EQ(std::exchange(heard, {}), expected);
  }
}

TEST_F(IosNotificationCenterTest, EachDelegateHearsItsEventsOnTheMainThread) {
  const auto delegate = std::make_shared<Delegate>(heard);
  const struct {
    // Takes the concrete type and leaves it to each setter to convert it to its own interface. An
    // empty pointer removes the delegate.
    std::function<void(std::shared_ptr<Delegate>)> set;
    const char *received, *clicked;
  } cases[] = {
      {[&](auto to) { center->SetDelegate(to); }, "received tea", "clicked tea"},
      {[&](auto to) { center->SetLocalDelegate(to); }, "local tea", "local click tea"},
      {[&](auto to) { center->SetRemoteDelegate(to); }, "remote tea", "remote click tea"},
  };
  const IosArguments tea = {R"({"title":"tea"})"};
  for (const auto& [set, received, clicked] : cases) {
    set(delegate);
    // Copied, so that the same callbacks can be used again after the delegate is removed. The
    // third reports a received notification and the fourth a click.
    const IosArguments callbacks = sdk->last;
    Tell(callbacks.at(2), tea);
    EXPECT_EQ(std::exchange(heard, {}), received);
    Tell(callbacks.at(3), tea);
    EXPECT_EQ(std::exchange(heard, {}), clicked);
    // A list is not a notification, so the delegate must not be told. The next Tell checks this,
    // as it expects the string to be empty before its frame.
    Tell(callbacks.at(2), {"[]"});
    set(nullptr);
    // The SDK may still use its old callbacks after the delegate has gone, and then nobody must
    // hear of it.
    Tell(callbacks.at(2), tea);
    EXPECT_EQ(heard, "");
  }
  center->SetAuthorizationDelegate(delegate);
  Tell(sdk->last.back(), {true});
  EXPECT_EQ(heard, "yes");
}

TEST_F(IosNotificationCenterTest, NotificationsCrossInTheirOwnForm) {
  // The id 7 crosses as a text, and so does 600 as the interval of the trigger. Sound and badge
  // are not set here and show their defaults, default and 1.
  OrvisNotification notification = OrvisNotification::Create("Tea", "It is hot", 7, 600);
  notification.DeveloperPayload = {{"Id", "tea"}};
  notification.IosExtraOptions.ThreadIdentifier = "drinks";
  notification.IosExtraOptions.Attachments = {"cup.png"};
  center->addNotification(notification);
  EXPECT_EQ(sdk->TakeCalls(),
            R"(addNotificationNative null object {"identifier" : "7","title" : "Tea","body" : "It is hot",)"
            R"("sound" : "default","userInfo" : "{\"Id\" : \"tea\"}","badge" : 1,"threadIdentifier" : "drinks",)"
            R"("summaryArgumentCount" : 0,"attachments" : ["cup.png"],"trigger" : {"triggerType" : )"
            R"("TimeIntervalTrigger","triggerTimeInterval" : "600","triggerRepeatable" : "NO"}})");
  // Reading the form back does not restore the payload, so writing and reading do not mirror each
  // other.
  EXPECT_TRUE(RecordOf<OrvisNotification>(FormOf(notification))->DeveloperPayload.is_null());

  // Each form is read and written again. Absent and unusable values differ: without a badge 1 is
  // written, but for the text x it is 0; without a sound default is written, but for null nothing.
  // A number as identifier is dropped, while a number among the attachments becomes a text. A
  // trigger of unknown kind, or a LocationTrigger without its location, is left out altogether.
  const struct {
    const char *read, *written;
  } cases[] = {
      {R"({"identifier":5,"userInfo":{"a":1},"attachments":[1,"b"],"badge":"x"})",
       R"({"sound":"default","userInfo":"{\"a\" : 1}","badge":0,"summaryArgumentCount":0,"attachments":["1","b"]})"},
      {R"({"sound":null,"trigger":{"triggerType":"RemoteTrigger"}})",
       R"({"badge":1,"summaryArgumentCount":0,"trigger":{"triggerType":"RemoteTrigger"}})"},
      {R"({"trigger":{"triggerType":"DateComponentsTrigger","triggerDateComponents":{"hour":"9"},)"
       R"("triggerRepeatable":"YES"}})",
       R"({"sound":"default","badge":1,"summaryArgumentCount":0,"trigger":{"triggerType":"DateComponentsTrigger",)"
       R"("triggerDateComponents":{"hour":"9"},"triggerRepeatable":"YES"}})"},
      {R"({"trigger":{"triggerType":"LocationTrigger","triggerLocation":{"X":2.5,"Y":"1"},)"
       R"("triggerNotifyOnEntry":"YES"}})",
       R"({"sound":"default","badge":1,"summaryArgumentCount":0,"trigger":{"triggerType":"LocationTrigger",)"
       R"("triggerLocation":{"X":2.5,"Y":1.0,"radius":0.0},"triggerNotifyOnEntry":"YES","triggerNotifyOnExit":"NO",)"
       R"("triggerRepeatable":"NO"}})"},
      {R"({"trigger":{"triggerType":"LocationTrigger"}})", R"({"sound":"default","badge":1,"summaryArgumentCount":0})"},
      {R"({"trigger":{"triggerType":"Soon"}})", R"({"sound":"default","badge":1,"summaryArgumentCount":0})"},
  };
  for (const auto& [read, written] : cases)
    EXPECT_EQ(FormOf(*RecordOf<OrvisNotification>(Json::Deserialize(read))).dump(), written);
}

TEST_F(IosNotificationCenterTest, WhatWasDeliveredSaysWhenAndHowItWasAnswered) {
  // The delivery date is given as a text and the fire date as a number, and both are understood.
  const auto read = [](const char* trigger) {
    return RecordOf<OrvisNotification>({{"deliveryDate", "60.5"},
                                        {"deliveryChosenActionIdentifier", "pour"},
                                        {"trigger", {{"triggerType", trigger}, {"fireDate", 30}}}});
  };
  const auto delivered = read("TimeIntervalTrigger");
  EXPECT_EQ(delivered->Trigger->getUnixTime(), 30);
  // The date is in seconds and keeps its fraction: 60.5 gives 60500 milliseconds.
  EXPECT_EQ(delivered->IosExtraOptions.DeliveryDate, engine::UtcTime(std::chrono::milliseconds(60500)));
  EXPECT_EQ(delivered->IosExtraOptions.DeliveryChosenActionIdentifier, "pour");
  // This form differs from the first in the kind of its trigger alone. With an unknown kind the
  // delivery date and the chosen action are not read either.
  const auto untriggered = read("Soon");
  EXPECT_EQ(untriggered->IosExtraOptions.DeliveryDate, std::nullopt);
  EXPECT_EQ(untriggered->IosExtraOptions.DeliveryChosenActionIdentifier, std::nullopt);
}

}  // namespace
}  // namespace Orvis::iOS
