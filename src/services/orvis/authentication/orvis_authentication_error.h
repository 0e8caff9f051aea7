#pragma once

#include "services/orvis/orvis_json.h"

namespace Orvis {

/// A request that was refused without asking a network.
inline OrvisError AuthenticationRefusal(const char* description) {
  return {.Code = 1000, .Description = description, .Domain = "com.orvis.sdk.authentication"};
}
inline OrvisError NotSupported() { return AuthenticationRefusal("This feature is not supported"); }

}  // namespace Orvis
