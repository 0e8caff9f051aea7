/*
 * Forwards events and settings to the Java tracker, which is fetched anew for each call. Periods
 * first pass through Short, since Java is given 32-bit numbers.
 */
#include "services/orvis/orvis_vantrell.h"

#include <stdexcept>

#include "services/orvis/orvis_helper.h"

namespace Orvis {

static JavaObject Tracker() { return OrvisHelper::Class("OrvisVantrell").Call<JavaObject>("getInstance"); }

// Compares the number with its own narrowed copy: 2147483647 stays the same and passes, while
// 4294967296 narrows to 0 and throws. Nothing has reached the tracker by then.
static int32_t Short(int64_t number) {
  if (number != int32_t(number)) throw std::overflow_error("the tracker takes no period of that length");
  return int32_t(number);
}

void OrvisVantrellAndroid::trackEvent(const std::string& name, const std::optional<Texts>& param) {
  Tracker().Call("trackEvent", name, OrvisHelper::dictionaryToOrvisMap(param));
}

void OrvisVantrellAndroid::trackRegistrationEvent() { Tracker().Call("trackRegistrationEvent"); }

void OrvisVantrellAndroid::trackLoginEvent() { Tracker().Call("trackLoginEvent"); }

void OrvisVantrellAndroid::setBufferingPeriod(int64_t bufferingPeriod) {
  Tracker().Call("setBufferingPeriod", Short(bufferingPeriod));
}

void OrvisVantrellAndroid::setForcingPeriod(int64_t forcingPeriod) {
  Tracker().Call("setForcingPeriod", Short(forcingPeriod));
}

void OrvisVantrellAndroid::flush() { Tracker().Call("flush"); }

void OrvisVantrellAndroid::SetAttributionListener(AttributionListener listener) {
  // The proxy's function holds its own copy of the listener, so it outlives this call; each link
  // arrives wrapped in an attribution.
  const auto hear = [listener](const auto& given) { listener({JavaTextOf(given.at(0))}); };
  Tracker().Call("setAttributionListener", Proxy({{"onDeepLink", hear}}));
}

}  // namespace Orvis
