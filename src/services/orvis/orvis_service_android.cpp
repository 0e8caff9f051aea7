/*
 * Starts the SDK on Android and brings its answers back. Both init methods give Java a proxy for
 * the server data and then call BeginListening, which registers the tracker's listener, marks the
 * service as initialized and passes on the first start. From then on two flags decide which calls
 * of onStart and onStop reach Java. Server data crosses to the main thread before the delegate
 * hears of it.
 */
#include "services/orvis/orvis_service_android.h"

#include "services/orvis/orvis_helper.h"
#include "services/orvis/orvis_log.h"
#include "services/orvis/orvis_service_params.h"

namespace Orvis {

static JavaObject InstanceOf(const char* className) {
  return OrvisHelper::Class(className).Call<JavaObject>("instance");
}

// The proxy shares ownership of the delegate, so the caller may let go of its own pointer after
// init. Without a delegate the proxy is still handed over, and the answer is dropped.
static JavaObject ServerDataProxy(const OrvisService::Delegate& delegate) {
  const auto loaded = [delegate](const JavaArguments& given) {
    if (!delegate) return;
    const auto data = JavaValueAs<JavaObject>(given.at(0), "server data");
    // The text is read from the Java object here, on the calling thread, so only the delegate and
    // a finished text wait for the main thread.
    OrvisDoOnMainThread::Execute([delegate, text = data.Call<std::optional<std::string>>("asJsonString")] {
      delegate->loadServerDataDidFinished(text);
    });
  };
  return Proxy({{"loadServerDataDidFinished", loaded}, {"loadPromoBannersDidFinished", [](const auto&) {}}});
}

void OrvisServiceAndroid::init(Delegate loadDelegate, const std::string& appId, const std::string& secrete) {
  OrvisHelper::Class("OrvisService")
      .Call("service", OrvisHelper::getCurrentActivity(), ServerDataProxy(loadDelegate), appId, secrete);
  BeginListening();
}

void OrvisServiceAndroid::initWithParams(Delegate loadDelegate, const OrvisServiceParams& serviceParams,
                                         const OrvisExternalSDKParams& externalSDKParams) {
  OrvisHelper::Class("OrvisService")
      .Call("service", OrvisHelper::getCurrentActivity(), ServerDataProxy(loadDelegate), serviceParams.AppId,
            serviceParams.ToBundle().getNativeObject(), externalSDKParams.ToBundle().getNativeObject());
  BeginListening();
}

void OrvisServiceAndroid::BeginListening() {
  // The activity is the one current at registration, not the one current when the tracker reports
  // that it is ready.
  const auto ready = [log = OrvisLog::Share(), activity = OrvisHelper::getCurrentActivity()](const auto& given) {
    log->addLog("OrvisVantrellListenerProxy onInitComplete");
    JavaValueAs<JavaObject>(given.at(0), "tracker").Call("trackLaunchManually", activity);
  };
  OrvisHelper::Class("OrvisVantrell")
      .Call<JavaObject>("getInstance")
      .Call("setVantrellListener", Proxy({{"onInitComplete", ready}}));
  // Both flags must be set before onStart: a start left over from an earlier init would make it
  // return at once, and so would a service not yet marked as initialized.
  onStartCalled = false;
  initialized = true;
  onStart();
}

int64_t OrvisServiceAndroid::ServerTime() { return InstanceOf("OrvisService").Call<int32_t>("getServerTime"); }

void OrvisServiceAndroid::onStart() {
  // Before init the test stops at the first half and leaves onStartCalled as it was. Of start,
  // start, stop, stop only the first start and the first stop are passed on.
  if (!initialized || std::exchange(onStartCalled, true)) return;
  InstanceOf("OrvisService").Call("onStart", OrvisHelper::getCurrentActivity());
}

void OrvisServiceAndroid::onStop() {
  if (!initialized || !std::exchange(onStartCalled, false)) return;
  InstanceOf("OrvisService").Call("onStop", OrvisHelper::getCurrentActivity());
}

void OrvisServiceAndroid::confirmBonus(const std::string& bonusId) {
  if (initialized) InstanceOf("OrvisServerData").Call("bonusInformer", bonusId);
}

void OrvisServiceAndroid::loadServerData() {
  if (initialized) InstanceOf("OrvisServerData").Call("loadData");
}

void OrvisServiceAndroid::checkIntegration(OrvisCompletion<std::string> resultsHandler) {
  const auto answer = [resultsHandler, log = OrvisLog::Share()](const auto& given) {
    log->addLog("OrvisIntegrationCheckListenerProxy onCheckIntegrationResult");
    resultsHandler(JavaTextOf(given.at(0)));
  };
  InstanceOf("OrvisService").Call("checkIntegration", OnceProxy({{"onCheckIntegrationResult", answer}}));
}

// Asks the class itself, not an instance of the service, and does not look at `initialized`.
std::string OrvisServiceAndroid::getInstallReferer() {
  return OrvisHelper::Class("OrvisBroadcastReceiver").Call<std::string>("restoreReferer");
}

}  // namespace Orvis
