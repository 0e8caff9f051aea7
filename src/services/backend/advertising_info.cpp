#include "services/backend/advertising_info.h"

namespace Corvane {

const std::string& AdvertisingInfo::Id() {
  RequestAdvertisingId();
  return answer.id;
}

void AdvertisingInfo::RequestAdvertisingId() {
  if (!answer.id.empty() || requestRunning) return;
  requestRunning = engine::Application::Get().RequestAdvertisingId([](const engine::Application::AdvertisingId& given) {
    answer = given;
    // Who does not want to be tracked has no identifier.
    if (!answer.trackingEnabled || !answer.error.empty()) answer.id.clear();
    requestRunning = false;
  });
}

}  // namespace Corvane
