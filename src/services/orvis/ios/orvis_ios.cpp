/*
 * Starts the SDK on iOS and converts users, purchases and attribution links at its border. Both
 * ways to initialize meet in Start, which needs its steps in order: allocator, delegate, then the
 * call that may use them.
 */
#include "services/orvis/ios/orvis_ios.h"

#include <fmt/format.h>

#include <cmath>

#include "engine/base/log.h"
#include "platform/store/product.h"
#include "services/orvis/orvis_service_params.h"

namespace Orvis::iOS {

// An id that is no number throws while the arguments are made, before Start has changed anything.
void OrvisServiceiOS::init(Delegate loadDelegate, const std::string& appId, const std::string& secrete) {
  Start(std::move(loadDelegate), "initOrvisServiceNative", OrvisHelper::appNumber(appId), secrete);
}

void OrvisServiceiOS::initWithParams(Delegate loadDelegate, const OrvisServiceParams& serviceParams,
                                     const OrvisExternalSDKParams& externalSDKParams) {
  Start(std::move(loadDelegate), "initOrvisServiceWithParamsNative", Json::Serialize(serviceParams.ToDictionary()),
        Json::Serialize(externalSDKParams.ToDictionary()));
}

void OrvisServiceiOS::Start(Delegate loadDelegate, const char* function, IosValue first, IosValue second) {
  OrvisHelper::setEngineAllocatorForNativeCode();
  serverDataDelegate.Set(std::move(loadDelegate));
  sdk.Call(function, std::move(first), std::move(second),
           serverDataDelegate.Event(&IOrvisServerDataDelegate::loadServerDataDidFinished));
  // Says that the starting call has returned, not that server data has arrived; the delegate tells
  // of that. If the call throws, the flag is not set.
  initialized = true;
}

OrvisUsers::OrvisUser OrvisUsersiOS::orvisUserFromJson(const IosText& json) {
  const Value user = Json::Deserialize(json);
  // An empty dictionary is treated like unreadable JSON: both give a user with default fields.
  if (!user.is_object() || user.empty()) {
    engine::Log::Info("OrvisJsonUser parsed can not parse user");
    return {};
  }
  // A half goes to the even neighbour
  const auto time = [&](const char* key) {
    // In the usual rounding mode 2.5 becomes 2 and 3.5 becomes 4. A missing time counts as 0.
    return std::llrint(OrvisJSONHelper::safeGetDoubleFromDictionary(user, key, 0));
  };
  return {.UserId = OrvisJSONHelper::safeGetTextFromDictionary(user, "userId").value_or(""),
          .LoginTime = time("loginTime"),
          .RegisterTime = time("registerTime")};
}

void OrvisMetricsiOS::AddPurchase(const Corvane::Product& product) {
  // The price crosses as a text, so 4.99 is sent as "4.99" and not as a JSON number.
  const Value goods{{"localizedDescription", product.Description()},
                    {"localizedTitle", product.Title()},
                    {"price", fmt::format("{}", product.price.ToDouble())},
                    {"priceLocale", product.currency},
                    {"productIdentifier", product.id}};
  const Value transaction{{"transactionIdentifier", product.transaction}, {"transactionReceipt", product.receipt}};
  AddPurchase("", Json::Serialize(goods), Json::Serialize(transaction));
}

void OrvisVantrelliOS::SetAttributionListener(AttributionListener listener) {
  attributionListener.Set(std::move(listener));
  // The callback keeps its own copy of the listener, taken after the new one was set.
  sdk.Call("attributionDelegateNativeSetter", [listener = attributionListener](const IosArguments& given) {
    const Value link = Json::Deserialize(IosValueAs<IosText>(given.at(0)));
    // A link that is no dictionary, or has no deeplink, gives an empty text. The listener is told
    // even then, so it has to expect one.
    const OrvisVantrellAttribution attribution{link.is_object() ? TextOf(link.value("deeplink", Value(""))) : ""};
    listener.Hear([attribution](const AttributionListener& tell) { tell(attribution); });
    return IosValue();
  });
}

}  // namespace Orvis::iOS
