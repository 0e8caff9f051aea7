#pragma once

#include <cstdint>
#include <string>

#include "engine/describe/operation.h"
#include "engine/scene/component.h"
#include "engine/system/application.h"

namespace Corvane {

enum class PolicyStateType {
  None,      ///< Never decided.
  Accepted,  //
  Rejected,  //
  Outdated,  ///< Accepted once, but the policy has changed since.
};

/// Keeps the player's decision on the terms of service and the privacy policy, sees to it that the maker's backend
/// learns of it, and learns the player's id from there. Everything is asked of the class; its one component only hosts
/// the routines and outlives all scene loads.
class GDPR : public engine::Component {
 public:
  static constexpr const char* PREFS_PREFIX = "com.nimbrel.gdpr.";  ///< All that is kept of the player's consent.
  static constexpr const char* PRIVACY_STATE_PREFS_KEY = "com.nimbrel.gdpr.state";
  static constexpr const char* BACKEND_UP_TO_DATE_PREFS_KEY = "com.nimbrel.gdpr.backend_up_to_date";
  static constexpr const char* PRIVACY_UPDATE_TIMESTAMP_PREFS_KEY = "com.nimbrel.gdpr.update_time";
  static constexpr const char* ACCEPT_METHOD = "/policy/accept";
  static constexpr const char* REJECT_METHOD = "/policy/reject";

  static GDPR& Instance();

  static std::string URL();        ///< The backend's address in the build settings, as it is now.
  static std::string TOKEN_KEY();  ///< Goes into the check value of every request.
  static std::string TERMS_URL() { return URL() + "/terms"; }
  static std::string PRIVACY_URL() { return URL() + "/privacy"; }

  static PolicyStateType PolicyState();
  static void SetPolicyState(PolicyStateType state);
  /// Whether the backend knows the decision.
  static bool BackendUpToDate();
  static void SetBackendUpToDate(bool value);
  /// When the player decided, in seconds since 1970.
  static int64_t UpdateTimestamp();
  static void SetUpdateTimestamp(int64_t seconds);

  static int64_t UserId();  ///< 0 when none is known.
  static bool IsUserIdValid() { return UserId() != 0; }
  /// Told after the user id has changed. Who listens and is no component takes itself off when it ends.
  static engine::Signal<> UserIdChangedCallback;

  static void AcceptPolicy() { UpdatePolicyState(PolicyStateType::Accepted); }
  static void RejectPolicy() { UpdatePolicyState(PolicyStateType::Rejected); }
  static void UpdatePolicyState(PolicyStateType state);
  /// Sends the decision until the backend has it.
  static void UploadToServer();
  static engine::Routine RetryUploadToServer();
  /// Asks the backend whether the policy that the player accepted is still the current one.
  static void CheckNewPolicy();
  static void OpenTerms();
  static void OpenPrivacy();

 private:
  using AdvertisingId = engine::Application::AdvertisingId;

  static void WithAdvertisingId(void (*then)(const AdvertisingId&));
  static void SendPolicyUpdate(const AdvertisingId& advertising);
  static void RequestPolicyStatus(const AdvertisingId& advertising);
  static void TakeUserId(int64_t id);

  void StartUpdate(std::string idfa, std::string idfaError);
  void StartCheck(engine::Routine routine);
  engine::Routine SendPolicyUpdateRequest(std::string idfa, std::string idfaError);
  engine::Routine AskPolicyStatus(AdvertisingId advertising);
  engine::Routine CheckLater();

  engine::RoutineHandle update, check;  ///< One of each at a time: a newer one knows better.
};

}  // namespace Corvane
