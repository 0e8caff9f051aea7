#pragma once

#include "services/orvis/orvis_completion.h"
#include "services/orvis/orvis_facade.h"
#include "services/orvis/orvis_json.h"

namespace Orvis {

/// How the player came to the game.
struct OrvisVantrellAttribution {
  std::string Deeplink;

  Value ToDictionary() const { return {{"deeplink", Deeplink}}; }
  std::string ToString() const { return Json::Serialize(ToDictionary()); }
};

/// The publisher's own tracker, which counts installations and what comes of them.
class OrvisVantrell : public OrvisFacade<OrvisVantrell> {
 public:
  using AttributionListener = OrvisCompletion<OrvisVantrellAttribution>;

  virtual void trackEvent(const std::string& name, const std::optional<Texts>& param) = 0;
  virtual void trackRegistrationEvent() = 0;
  virtual void trackLoginEvent() = 0;
  // On Android both throw for what has no room in 32 bits
  virtual void setBufferingPeriod(int64_t bufferingPeriod) = 0;
  virtual void setForcingPeriod(int64_t forcingPeriod) = 0;
  virtual void flush() = 0;
  /// On Android the listener is called on a thread of the SDK.
  virtual void SetAttributionListener(AttributionListener listener) = 0;
};

class OrvisVantrellAndroid final : public OrvisVantrell {
 public:
  void trackEvent(const std::string& name, const std::optional<Texts>& param) override;
  void trackRegistrationEvent() override;
  void trackLoginEvent() override;
  void setBufferingPeriod(int64_t bufferingPeriod) override;
  void setForcingPeriod(int64_t forcingPeriod) override;
  void flush() override;
  void SetAttributionListener(AttributionListener listener) override;
};

}  // namespace Orvis
