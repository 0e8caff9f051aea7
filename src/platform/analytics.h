#pragma once

#include <string>

#include "engine/base/ordered_map.h"
#include "engine/base/services.h"
#include "engine/describe/value.h"

namespace Corvane {

enum class AnalyticsSink { Firebase, Engine, Facebook, DeltaDNA, AppsFlyer };

/// The services that count for the makers what players do.
class Analytics {
 public:
  using Parameters = engine::OrderedMap<std::string, engine::Value>;
  static constexpr const char* Ok = "Ok";

  static Analytics& Get() { return engine::Services::Get().Find<Analytics>(); }
  virtual ~Analytics() = default;

  /// Whether the service has started. `FirebaseInitializer` knows it of Firebase.
  virtual bool IsReady(AnalyticsSink sink) const = 0;
  /// `Ok`, or why the service refuses the event.
  virtual std::string Send(AnalyticsSink sink, const std::string& event, const Parameters& parameters) = 0;
  /// Who the player is, from now on.
  virtual void SetUserId(AnalyticsSink sink, const std::string& id) = 0;
};

}  // namespace Corvane
