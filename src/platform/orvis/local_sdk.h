#pragma once

#include "platform/java/java_classes.h"

namespace Corvane {

/// The package of the publisher's SDK.
inline const std::string OrvisPackage = "com.orvis.sdk.";

/// Adds this machine's form of the publisher's SDK, as far as the game calls it.
void AddLocalOrvisSdk(JavaClasses& classes);

}  // namespace Corvane
