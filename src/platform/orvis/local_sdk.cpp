/*
 * Fills a table of Java classes, keyed by their full names, with local objects that answer the
 * game's SDK calls. `AddLocalOrvisSdk` adds the containers, consent and logins itself, then has
 * `AddNotifications` and `AddLocalService` add the rest to the same table. An entry made with
 * `Always` hands out one answer that is built on registration and shared by later calls, while one
 * made with `New` builds a fresh object for each call. Consent answers reach their listener from a
 * second thread.
 */
#include "platform/orvis/local_sdk.h"

#include <thread>

#include "engine/system/application.h"
#include "engine/system/main_thread.h"
#include "platform/orvis/local_notification_center.h"
#include "platform/orvis/local_service.h"
#include "platform/orvis/local_values.h"

namespace Corvane {

namespace {

/// Shows no agreement and reports it as accepted, on a thread of its own like the real one: the player is asked once,
/// by the game's own window.
class LocalConsent : public JavaTarget {
 public:
  // The lambdas hold `this`, so the object must stay where it was built. `delegate` is read when
  // an agreement is asked for, so `setDelegate` has to come before that.
  LocalConsent() {
    const Method nothing = Always({}),
                 accept = [this](const JavaArguments&) { return Answer(delegate, "userHasAcceptedGDPR", true); };
    // The listener is taken from the end of the arguments, so one lambda serves methods with
    // different parameters before it. There must be at least one argument.
    const Method no = [this](const JavaArguments& given) {
      return Answer(std::get<JavaObject>(given.back()), "onAsyncStatus", false);
    };
    methods = {
        {"setDelegate",
         [this](const JavaArguments& given) { return delegate = std::get<JavaObject>(given.at(0)), JavaValue(); }},
        {"onlyEU", nothing},
        {"withAdvertising", nothing},
        {"getAgreementTime", Always(0)},
        {"getAgreedVersion", Always(1)},
        {"setLocalizationLanguage", nothing},
        {"getSupportedLocalizations", Always(std::make_shared<LocalList>())},
        {"showDefaultAgreementAtActivity", accept},
        {"showAgreementAtActivity", accept},
        {"checkIfUserGetsUnderGDPR", no},
        {"shouldShowGDPR", no},
        {"setUserHasAcceptedAgreement", nothing},
        {"shouldShowCCPAButton", Always(false)},
        {"setUserChangedCCPAPreferences", nothing},
        {"getCurrentCCPAUserPreference", Always(0)},
    };
  }

 private:
  // The thread gets the listener itself and not `delegate`, so a later `setDelegate` does not
  // touch an answer under way. `method` is kept as a bare pointer and has to be a literal.
  JavaValue Answer(JavaObject listener, const char* method, bool value) {
    // Assigning to a `jthread` joins the one it held, so a second question waits until the first
    // listener has returned. `due` is taken before the thread starts and lives as long as its
    // lambda.
    answer = std::jthread([listener = std::move(listener), method, value, due = engine::MainThread::Get().Expect()] {
      listener.Call(method, value);
    });
    return {};
  }

  JavaObject delegate;
  // Joined when this object is destroyed, so no answer outlives it.
  std::jthread answer;
};

/// A new object of that class for each call.
template <class T, class... Arguments>
JavaTarget::Method New(Arguments... arguments) {
  // The arguments are captured by value and copied into each object, so two channels made from the
  // same fields do not share what is set on them.
  return [=](const JavaArguments&) { return JavaValue(std::make_shared<T>(arguments...)); };
}

// Takes message, id and time in this order, and throws when one is absent. `LocalRecord` derives
// the accessors from the names, so "Title" gives `getTitle` and `setTitle`; a property left out of
// this list would have neither.
JavaValue MakePush(const JavaArguments& given) {
  return std::make_shared<LocalRecord>(
      JavaTarget::Fields{{"Message", given.at(0)},
                         {"Id", given.at(1)},
                         {"UnixTimeStamp", given.at(2)},
                         {"Title", {}},
                         {"GroupId", 0},
                         {"GroupMessage", {}},
                         {"GroupTitle", {}},
                         {"ChannelId", {}},
                         {"ChannelName", {}},
                         {"ChannelGroupId", {}},
                         {"ChannelGroupName", {}},
                         {"Icon", {}},
                         {"LargeIcon", {}},
                         {"Sound", {}},
                         {"Visibility", 0},
                         {"DeveloperPayload", {}}},
      std::initializer_list<const char*>{"setCustomViewByName", "setCustomViewText", "setCustomViewTextString",
                                         "setCustomViewImage", "setCustomGroupCounterName"});
}

void AddNotifications(JavaClasses& classes) {
  const std::string push = OrvisPackage + "OrvisPushNotification";
  const JavaTarget::Fields group = {{"Id", {}}, {"Name", {}}};
  // A channel starts from a copy of the group's fields, which leaves `group` itself with only "Id"
  // and "Name".
  JavaTarget::Fields channel = group;
  channel.insert({{"Group", {}},
                  {"Description", {}},
                  {"Sound", {}},
                  {"ShowLights", false},
                  {"ShouldVibrate", false},
                  {"Importance", 0}});
  classes.Add(push, JavaClassOf({{"create", MakePush}}));
  classes.Add(push + "$OrvisPushNotificationChannel", JavaClassOf({{JavaConstructor, New<LocalRecord>(channel)}}));
  classes.Add(push + "$OrvisPushNotificationChannelsGroup", JavaClassOf({{JavaConstructor, New<LocalRecord>(group)}}));
  // This suffix has no "$", as it names a class of its own and not one nested in the push class.
  classes.Add(push + "Handler", JavaClassOf({{"getToken", Always({})}}));

  // The center is made on the first call and then kept inside the lambda, which is why that is
  // mutable. A copy of the lambda taken before the first call would make a second center.
  const auto center = [made = JavaObject()](const JavaArguments&) mutable {
    if (!made) made = LocalNotificationCenter::Make(engine::Application::Get().DataFolder() / "notifications.txt");
    return JavaValue(made);
  };
  classes.Add(OrvisPackage + "OrvisNotificationCenterImpl", JavaClassOf({{"getInstance", center}}));
}

}  // namespace

void AddLocalOrvisSdk(JavaClasses& classes) {
  // A static field and not a method. The activity has no methods, and merely gives callers an
  // object to pass on.
  classes.Add(JavaPlayer, JavaClassOf({}, {{"currentActivity", std::make_shared<JavaTarget>()}}));
  classes.Add("android.os.Bundle", JavaClassOf({{JavaConstructor, New<LocalMap>()}}));
  classes.Add(OrvisPackage + "OrvisList", JavaClassOf({{JavaConstructor, New<LocalList>()}}));
  classes.Add(OrvisPackage + "OrvisMap", JavaClassOf({{JavaConstructor, New<LocalMap>()}}));
  classes.Add(OrvisPackage + "OrvisJson",
              JavaClassOf({{"mapWithString", [](const JavaArguments& given) {
                              return JavaValue(LocalMap::OfText(std::get<std::string>(given.at(0))));
                            }}}));
  // One consent object serves all calls, so a delegate set through one `getOrvisGDPR` is still
  // there for the next.
  classes.Add(OrvisPackage + "OrvisGDPR$OrvisGDPRFactory",
              JavaClassOf({{"getOrvisGDPR", Always(std::make_shared<LocalConsent>())}}));
  // Nobody logs into a network here.
  for (const char* network : {"facebook.OrvisFacebook", "vk.OrvisVK", "googlegames.OrvisGoogleGames",
                              "amazon.OrvisAmazon", "playdeck.OrvisPlaydeck"})
    classes.Add(OrvisPackage + network, JavaClassOf({{"getInstance", Always({})}}));
  AddNotifications(classes);
  AddLocalService(classes);
}

}  // namespace Corvane
