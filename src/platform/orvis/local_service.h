#pragma once

#include "platform/java/java_classes.h"

namespace Corvane {

/// Adds what the SDK counts and keeps of the player. Here nothing leaves the machine: a journal says which methods were
/// called, and not with what, since that may be secret. Events for AppsFlyer go to the local `Analytics`.
void AddLocalService(JavaClasses& classes);

}  // namespace Corvane
