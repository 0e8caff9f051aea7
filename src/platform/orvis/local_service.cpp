/*
 * Answers the SDK's tracking, service, device and user calls on this machine, largely with fixed
 * values. Objects built by `make` are `Noted`: a call goes into one shared journal and then on to
 * the method table of `JavaTarget`. Many classes come as a pair under one name, a static side with
 * `instance` or `getInstance` and the object that this returns. Where the SDK would report back,
 * the listener is called either within the call itself or through the main thread.
 */
#include "platform/orvis/local_service.h"

#include "engine/base/json.h"
#include "engine/system/application.h"
#include "engine/system/main_thread.h"
#include "platform/analytics.h"
#include "platform/journal.h"
#include "platform/orvis/local_sdk.h"
#include "platform/orvis/local_values.h"

namespace Corvane {

namespace {

using Json = LocalMap::Json;

/// Notes each call in the journal.
class Noted : public JavaTarget {
 public:
  Noted(std::shared_ptr<Journal> journal, std::string name, Methods known)
      : JavaTarget(std::move(known)), journal(std::move(journal)), name(std::move(name)) {}

  // The note is written before the call is passed on, so a method that throws is in the journal
  // too. `flush` on the tracker gives "OrvisVantrell flush". The accessors are left out, as they
  // say nothing about what was done.
  JavaValue Call(const std::string& method, const JavaArguments& arguments) override {
    if (method != "instance" && method != "getInstance") journal->Write(name + " " + method);
    return JavaTarget::Call(method, arguments);
  }

 private:
  // Shared by all noted objects, so the journal lives as long as the last of them.
  const std::shared_ptr<Journal> journal;
  const std::string name;
};

// Expects the event's name and then its values as JSON text.
JavaValue SendEvent(const JavaArguments& given) {
  const Json values = engine::OrderedJsonOf(std::get<std::string>(given.at(1)));
  Analytics::Parameters parameters;
  // The order of the tests matters, since `is_number` holds for integers as well: 3 is sent as an
  // int and 3.5 as a float. Text goes without its quotes, and anything else as JSON, so a null
  // becomes "null" and a list "[1,2]".
  for (const auto& [key, value] : values.items())
    if (value.is_boolean())
      parameters[key] = value.get<bool>();
    else if (value.is_number_integer())
      parameters[key] = value.get<int>();
    else if (value.is_number())
      parameters[key] = value.get<float>();
    else
      parameters[key] = value.is_string() ? value.get<std::string>() : value.dump();
  Analytics::Get().Send(AnalyticsSink::AppsFlyer, std::get<std::string>(given.at(0)), parameters);
  return {};
}

// Adds methods that take any arguments and answer with an empty value. A name that is also in
// `others` loses its method there to the silent one.
JavaTarget::Methods Silent(std::initializer_list<const char*> names, JavaTarget::Methods others = {}) {
  for (const char* name : names) others[name] = Always({});
  return others;
}

}  // namespace

void AddLocalService(JavaClasses& classes) {
  const auto journal = std::make_shared<Journal>(engine::Application::Get().DataFolder() / "orvis.txt");
  // Captures the local `journal` by reference, so neither this nor `add` may be kept after the
  // function returns. The objects hold their own share of the journal.
  const auto make = [&](const std::string& name, JavaTarget::Methods methods) {
    return JavaObject(std::make_shared<Noted>(journal, name, std::move(methods)));
  };
  const auto add = [&](const std::string& name, JavaTarget::Methods methods) {
    classes.Add(OrvisPackage + name, make(name, std::move(methods)));
  };

  // `setVantrellListener` posts its answer instead of calling the listener on the spot.
  const JavaObject tracker =
      make("OrvisVantrell", Silent({"trackLaunchManually", "trackEvent", "trackRegistrationEvent", "trackLoginEvent",
                                    "setBufferingPeriod", "setForcingPeriod", "flush", "setAttributionListener"},
                                   {{"setVantrellListener", [](const JavaArguments& given) {
                                       // `tracker` itself is given back, and must not hold itself.
                                       engine::MainThread::Post([listener = std::get<JavaObject>(given.at(0))] {
                                         // Looks the tracker up by its class name when the posted
                                         // call runs, which gives the same object that is
                                         // registered below.
                                         listener.Call(
                                             "onInitComplete",
                                             JavaClass(OrvisPackage + "OrvisVantrell").Call<JavaObject>("getInstance"));
                                       });
                                       return JavaValue();
                                     }}}));
  add("OrvisVantrell", {{"getInstance", Always(tracker)}});

  // `checkIntegration` calls its listener before it returns, on the caller's thread, unlike the
  // tracker above.
  const JavaObject service = make(
      "OrvisService",
      Silent({"onStart", "onStop"},
             {{"getServerTime", Always(0)},
              {"checkIntegration", [](const JavaArguments& given) {
                 std::get<JavaObject>(given.at(0)).Call("onCheckIntegrationResult", "There is nothing to check here.");
                 return JavaValue();
               }}}));
  add("OrvisService", Silent({"service"}, {{"instance", Always(service)}}));
  add("OrvisServerData", {{"instance", Always(make("OrvisServerData", Silent({"bonusInformer", "loadData"})))}});
  add("OrvisBroadcastReceiver", {{"restoreReferer", Always("")}});

  // Built without `make`, so events and other calls on it stay out of the journal. Only fetching
  // it leaves a note, "OrvisAnalytics getAppsFlyer".
  const JavaObject appsFlyer = JavaClassOf(
      {{"sendEvent", SendEvent}, {"getAppsFlyerId", Always("local")}, {"setConversionListener", Always({})}});
  add("OrvisAnalytics", {{"getInstance", Always(make("OrvisAnalytics", {{"getAppsFlyer", Always(appsFlyer)}}))}});

  add("OrvisMetrics", Silent({"addMetric", "addPurchase"}));
  // Not noted either, so that the game's log lines do not fill the journal.
  classes.Add(OrvisPackage + "OrvisLog", JavaClassOf({{"vp", Always({})}}));
  add("OrvisDevice",
      {{"instance", Always(make("OrvisDevice", Silent({"getCountry", "getModel", "openSystemSettingsOfApplication"},
                                                      {{"getOpenUDID", [](const JavaArguments& given) {
                                                          // The listener has the id before `getOpenUDID`
                                                          // returns.
                                                          const std::string id = engine::Application::Get().DeviceId();
                                                          std::get<JavaObject>(given.at(0)).Call("result", id);
                                                          return JavaValue();
                                                        }}})))}});

  // There is one user object for the whole run. `getCurrentUser` hands out this same map, so a
  // caller that fetched it earlier sees a later change of id.
  const auto user = std::make_shared<LocalMap>(Json{{"userId", ""}, {"loginTime", "0"}, {"registerTime", "0"}});
  // Goes through the map's own "addObject", since its values are private. After `setUserId` with
  // "7", `objectForKey` for "userId" gives an object whose text is 7. The two times stay as they
  // were, also on logout.
  const auto setUser = [user](const std::string& id) { return user->Call("addObject", {std::string("userId"), id}); };
  add("OrvisUsers",
      {{"instance",
        Always(make("OrvisUsers",
                    Silent({"sendUserJsonData", "markUserAsCheater"},
                           {{"setUserId",
                             [=](const JavaArguments& given) { return setUser(std::get<std::string>(given.at(0))); }},
                            {"logoutCurrentUser", [=](const JavaArguments&) { return setUser(""); }},
                            {"generateUserIdentifier", Always("local")},
                            {"getCurrentUser", Always(user)}})))}});
}

}  // namespace Corvane
