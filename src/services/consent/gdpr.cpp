/*
 * Keeps the player's decision on the privacy policy in the preferences and brings it to the
 * backend. A new decision is stored as not delivered, then sent again and again until a reply can
 * be read. A separate check asks whether the accepted policy is still the latest, and can mark it
 * outdated or start the sending anew. Both first ask for the advertising identifier, and both take
 * over the user id from the reply. The one instance outlives scene changes and runs at most one
 * update and one check.
 */
#include "services/consent/gdpr.h"

#include <charconv>

#include "configuration/build_configs_settings.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/md5.h"
#include "engine/scene/scenes.h"
#include "engine/system/http_wait.h"
#include "engine/system/preferences.h"
#include "services/backend/response_dto.h"
#include "services/consent/policy_records.h"
#include "services/consent/user_id_provider.h"
#include "values/time_utils.h"

namespace Corvane {

using engine::Application;
using engine::HttpReply;
using engine::Log;
using engine::Preferences;
using engine::RealSeconds;
using engine::Routine;

engine::Signal<> GDPR::UserIdChangedCallback;

namespace {

constexpr int Platform = 2;
// A failed update is tried again after 5 seconds, while the check for a new policy waits 60.
constexpr float UpdateRetry = 5, CheckRetry = 60;  ///< Seconds, which also pass while the game is paused.

/// Nothing, and a line in the log, when the reply is not understood.
std::optional<ResponseUserDto> ReadUser(const HttpReply& reply, std::string_view request) {
  // Parse throws on text that is not the expected reply; caught here, it becomes an ordinary
  // failed attempt and does not end the routine.
  try {
    return ResponseDto<ResponseUserDto>::Parse(reply.text).data;
  } catch (const std::exception& exception) {
    Log::Info("{} exception: {}", request, exception.what());
    return std::nullopt;
  }
}

}  // namespace

GDPR& GDPR::Instance() {
  // Made at first use, and made again should the object be gone.
  static engine::Ref<GDPR> instance;
  if (!instance) {
    engine::SceneObject& host = engine::SceneObject::Make("com.nimbrel.gdpr");
    engine::Scenes::Get().Outlive(host);
    instance = host.Add<GDPR>();
  }
  return *instance;
}

// Empty without settings, so that the addresses below would then consist of the path alone.
std::string GDPR::URL() {
  const auto* settings = BuildConfigsSettings::Instance();
  return settings ? settings->settingsData.ServerURL : "";
}

std::string GDPR::TOKEN_KEY() {
  const auto* settings = BuildConfigsSettings::Instance();
  return settings ? settings->settingsData.ServerKey : "";
}

PolicyStateType GDPR::PolicyState() { return PolicyStateType(Preferences::Get().Int(PRIVACY_STATE_PREFS_KEY)); }

// Only sets the value; writing the preferences out is a separate Save.
void GDPR::SetPolicyState(PolicyStateType state) { Preferences::Get().SetInt(PRIVACY_STATE_PREFS_KEY, int(state)); }

bool GDPR::BackendUpToDate() { return Preferences::Get().Int(BACKEND_UP_TO_DATE_PREFS_KEY) == 1; }

void GDPR::SetBackendUpToDate(bool value) { Preferences::Get().SetInt(BACKEND_UP_TO_DATE_PREFS_KEY, value ? 1 : 0); }

// Kept as text to hold all 64 bits. Text that does not begin with a number, or one too large,
// leaves 0.
int64_t GDPR::UpdateTimestamp() {
  const std::string text = Preferences::Get().Text(PRIVACY_UPDATE_TIMESTAMP_PREFS_KEY, "0");
  int64_t seconds = 0;
  std::from_chars(text.data(), text.data() + text.size(), seconds);
  return seconds;
}

void GDPR::SetUpdateTimestamp(int64_t seconds) {
  Preferences::Get().SetText(PRIVACY_UPDATE_TIMESTAMP_PREFS_KEY, std::to_string(seconds));
}

int64_t GDPR::UserId() { return UserIdProvider::UserId(); }

// The id is stored before the signal, so listeners that ask UserId() get the new one. An unchanged
// id raises no signal.
void GDPR::TakeUserId(int64_t id) {
  if (id == UserId()) return;
  UserIdProvider::SetUserId(id);
  UserIdChangedCallback.Invoke(Instance().Object());
}

// All is saved as undelivered before the upload begins. If the game ends halfway, the flag still
// tells that the backend does not know the decision.
void GDPR::UpdatePolicyState(PolicyStateType state) {
  SetUpdateTimestamp(TimeUtils::SecondsNow());
  SetPolicyState(state);
  SetBackendUpToDate(false);
  Preferences::Get().Save();
  UploadToServer();
}

// When the device cannot be asked, `then` runs at once with an error, so the caller goes on either
// way. It is a plain function pointer and can capture nothing.
void GDPR::WithAdvertisingId(void (*then)(const AdvertisingId&)) {
  if (!Application::Get().RequestAdvertisingId(then))
    then({.id = "", .trackingEnabled = true, .error = "NOT_SUPPORTED"});
}

void GDPR::UploadToServer() { WithAdvertisingId(&SendPolicyUpdate); }

Routine GDPR::RetryUploadToServer() {
  co_await RealSeconds(CheckRetry);
  UploadToServer();
}

void GDPR::SendPolicyUpdate(const AdvertisingId& advertising) {
  Log::Info("{}", engine::Format("advertisingId: {0} trackingEnabled: {1} error: {2}", advertising.id,
                                 advertising.trackingEnabled, advertising.error));
  // The error is looked at first: an unsupported device is reported as "NOT_SUPPORTED" even though
  // its answer says tracking is enabled. The identifier goes out only when there is no error and
  // tracking is allowed.
  if (!advertising.error.empty())
    Instance().StartUpdate("", advertising.error);
  else if (!advertising.trackingEnabled)
    Instance().StartUpdate("", "TRACKING_DISABLED");
  else
    Instance().StartUpdate(advertising.id, "");
}

void GDPR::StartUpdate(std::string idfa, std::string idfaError) {
  // An update still waiting for its next attempt is ended first, so two never send side by side.
  update.Stop();
  update = Start(SendPolicyUpdateRequest(std::move(idfa), std::move(idfaError)));
}

/// The decision is read anew for each attempt: it may have changed while this waited.
Routine GDPR::SendPolicyUpdateRequest(std::string idfa, std::string idfaError) {
  while (true) {
    const PolicyStateType state = PolicyState();
    // Only a plain yes or no can be sent. Outdated, for one, ends the routine without another
    // attempt.
    if (state != PolicyStateType::Accepted && state != PolicyStateType::Rejected) {
      Log::Error("Unsupported policy state to send");
      co_return;
    }
    // The time is that of the decision and not of this attempt, so it stays the same however often
    // the sending is repeated.
    const PolicyDto policy{.deviceId = Application::Get().DeviceId(),
                           .platform = Platform,
                           .time = UpdateTimestamp(),
                           .idfa = idfa,
                           .idfaError = idfaError,
                           .appVersion = Application::Get().Version()};
    // The state chooses the address, as the body does not contain it. The token is the MD5 sum of
    // the record's text followed by the key, so a changed field changes the token too.
    const HttpReply reply = co_await engine::HttpAnswer(
        {.address = URL() + (state == PolicyStateType::Accepted ? ACCEPT_METHOD : REJECT_METHOD),
         .headers = {{"token", engine::MD5::Md5Sum(policy.ToString() + TOKEN_KEY())}},
         .body = JsonText(policy)});
    if (!reply.Success()) {
      Log::Info("responseMessage.IsSuccessStatusCodeFalse");
    } else if (const auto user = ReadUser(reply, "SendPolicyUpdateRequest")) {
      // Marked as delivered only once the reply has been read: a successful status with unreadable
      // text is sent again after the wait.
      SetBackendUpToDate(true);
      TakeUserId(user->id);
      Preferences::Get().Save();
      co_return;
    }
    co_await RealSeconds(UpdateRetry);
  }
}

// Without a network nothing is asked; the whole check starts over in a minute.
void GDPR::CheckNewPolicy() {
  if (Application::Get().Reachability() == engine::Reachability::None)
    Instance().StartCheck(Instance().CheckLater());
  else
    WithAdvertisingId(&RequestPolicyStatus);
}

void GDPR::StartCheck(Routine routine) {
  // Replaces a check that is waiting or asking, so repeated calls do not pile up.
  check.Stop();
  check = Start(std::move(routine));
}

Routine GDPR::CheckLater() {
  co_await RealSeconds(CheckRetry);
  CheckNewPolicy();
}

void GDPR::RequestPolicyStatus(const AdvertisingId& advertising) {
  Instance().StartCheck(Instance().AskPolicyStatus(advertising));
}

Routine GDPR::AskPolicyStatus(AdvertisingId advertising) {
  while (true) {
    // The time is taken once, because the address and the token must hold the same one. The token
    // is made from the device id as it is, while the address has it percent-encoded.
    const std::string device = Application::Get().DeviceId(), now = std::to_string(TimeUtils::SecondsNow());
    const HttpReply reply = co_await engine::HttpAnswer(
        {.address = engine::Format("{0}/policy/status?deviceId={1}&idfa={2}&time={3}", URL(),
                                   engine::PercentEncoded(device), engine::PercentEncoded(advertising.id), now),
         .headers = {{"token", engine::MD5::Md5Sum(device + now + TOKEN_KEY())}}});
    // Here 404 is an answer and not a failure, so it is handled before the general test. If the
    // preferences say that an acceptance was delivered, it is sent again; otherwise there is
    // nothing to repeat.
    if (reply.status == 404) {
      if (!BackendUpToDate() || PolicyState() != PolicyStateType::Accepted) co_return;
      SetBackendUpToDate(false);
      StartUpdate(advertising.id, advertising.error);
      co_return;
    }
    // Other failures leave the loop for CheckLater, which looks at the network and asks for the
    // identifier afresh. An unreadable reply stays in the loop and keeps the identifier it has.
    if (!reply.Success()) break;
    if (const auto user = ReadUser(reply, "RequestPolicyStatus")) {
      // Changes the state only on this device; the delivered flag and the time of the decision
      // remain.
      if (!user->acceptedLastPolicy) SetPolicyState(PolicyStateType::Outdated);
      TakeUserId(user->id);
      co_return;
    }
    co_await RealSeconds(CheckRetry);
  }
  co_await CheckLater();
}

void GDPR::OpenTerms() { Application::Get().OpenAddress(TERMS_URL()); }

void GDPR::OpenPrivacy() { Application::Get().OpenAddress(PRIVACY_URL()); }

}  // namespace Corvane
