/*
 * Compares the save on this device with the one the cloud holds for a login, and governs when this
 * one may be uploaded. A download ends in one of three ways: this save is kept, the cloud's is
 * held in `conflicted` until the player chooses, or nothing is settled and uploads stay barred.
 * InitialSyncCompleted, UploadInProgress, `conflicted` and levelRuns together decide in MayUpload
 * whether the owner may send. The owner reaches the uploads through the functions that Init hands
 * it.
 */
#include "account/cloud_saves/download_controller.h"

#include "account/cloud_saves/saves_client.h"
#include "account/cloud_saves/success_sync_window.h"
#include "account/login/social_apple_controller.h"
#include "account/login/social_facebook_controller.h"
#include "configuration/general_configs.h"
#include "engine/base/log.h"
#include "engine/base/services.h"
#include "engine/system/application.h"
#include "engine/system/atomic_file.h"
#include "engine/system/preferences.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/system_events.h"
#include "player/money/balance_controller.h"
#include "save/game_state.h"
#include "save/state_migrator.h"
#include "services/analytics/analytics_utils.h"
#include "services/backend/advertising_info.h"
#include "services/consent/gdpr.h"
#include "services/network/network_controller.h"
#include "services/time/time_controller.h"
#include "values/time_utils.h"
#include "values/xml_utils.h"
#include "windows/window_manager.h"

namespace Corvane {

using engine::Log;

/// Nobody who quits waits longer for the cloud.
static constexpr std::chrono::seconds longestFarewell{2};

static const std::string& ThisDevice() { return engine::Application::Get().DeviceId(); }

DownloadController::DownloadController(GameState& owner) : StateController(owner) { state.LastDevice = ThisDevice(); }

// Of the three functions, saveUpload takes the instance unchecked, so mayUpload has to be asked
// before it; finishUpload checks for itself.
void DownloadController::Init() {
  EventManager::Subscribe(this, &DownloadController::OnLevelPrepare);
  EventManager::Subscribe(this, &DownloadController::OnLevelEnd);
  // These ask for the controller of the moment, since the registry may replace it.
  Owner.cloud = {.mayUpload = [] { return Instance() && Instance()->MayUpload(); },
                 .saveUpload = [] { return Instance()->SaveUpload(); },
                 .finishUpload =
                     [] {
                       if (Instance()) Instance()->FinishUpload();
                     }};
}

void DownloadController::Load(pugi::xml_node node) {
  state.LastDevice = XmlUtils::GetAttrValue(node, "last_device", ThisDevice().c_str());
  state.LoginRewardClaimed = XmlUtils::GetAttrValue(node, "login_reward_claimed", false);
  state.IsLoggedState = XmlUtils::GetAttrValue(node, "is_logged_state", false);
}

// Writes this device, not state.LastDevice. The loaded value stays in memory for CheckConflict,
// while the next file already names the device that wrote it.
void DownloadController::Save(pugi::xml_node element) {
  XmlUtils::AddAttrValue(element, "last_device", ThisDevice());
  XmlUtils::AddAttrValue(element, "user_id", GDPR::UserId());
  XmlUtils::AddAttrValue(element, "login_reward_claimed", state.LoginRewardClaimed);
  XmlUtils::AddAttrValue(element, "is_logged_state", state.IsLoggedState);
}

void DownloadController::OnLevelEnd(const Level_End&) {
  levelRuns = false;
  lastPlayed = TimeUtils::SecondsNow();
}

// Zero stands for unknown: first the end of a level in this run, then the time in the save, and
// the present only when both are missing.
SaveInfo DownloadController::GetSaveInfoFromState() const {
  const int64_t saved = TimeController::Instance()->SavedTimestamp();
  return SaveInfo::OfGame(lastPlayed ? lastPlayed : saved ? saved : TimeUtils::SecondsNow());
}

// Dropping the token makes an answer still on its way expire, so it can't bring back a conflict
// for the old login.
void DownloadController::ForgetLogin() {
  state.IsLoggedState = false;
  InitialSyncCompleted = false;
  conflicted = nullptr;
  download.reset();
  Owner.Save();
}

/// Empty for somebody who is not logged in there.
static std::string IdAt(ISocialController* social) { return social && social->IsLogged() ? social->AccountId() : ""; }

/// Where the player is logged in, if anywhere.
static ISocialController* CurrentLogin() {
  for (ISocialController* social : ISocialController::All())
    if (social->IsLogged()) return social;
  return nullptr;
}

// Download

void DownloadController::SaveDownloadByFbId() {
  SaveDownload(SocialFacebookController::Instance(), &SavesClient::GetByFbId);
}
void DownloadController::SaveDownloadByAppleId() {
  SaveDownload(SocialAppleController::Instance(), &SavesClient::GetByAppleId);
}

// Each request replaces the token, and its answer holds only a weak reference to it. An answer to
// an earlier request, or one that comes after the controller is gone, therefore returns before it
// touches `this`.
void DownloadController::SaveDownload(ISocialController* social, Request request) {
  const std::string id = IdAt(social);
  if (id.empty()) return;
  download = std::make_shared<char>();
  (engine::Services::Get().Find<SavesClient>().*request)(
      id, [this, social, asked = std::weak_ptr(download)](const engine::HttpReply& reply) {
        if (asked.expired()) return;
        OnSaveDownloaded(reply);
        social->EndWaiting();
      });
}

void DownloadController::OnSaveDownloaded(const engine::HttpReply& reply) {
  if (reply.Success()) return TakeSave(reply);
  if (reply.status == 404) {
    // Read before ResolveConflictOurs, which sets the flag. With 404 the cloud has no save, so
    // there is nothing to choose and this one may be sent.
    const bool isFirst = !IsLoggedState();
    InitialSyncCompleted = true;
    ResolveConflictOurs();
    if (isFirst && !levelRuns) WindowManager::ShowWindow<SuccessSyncWindow>();
    return;
  }
  // Other failures are only logged. InitialSyncCompleted is not set here, so a first download that
  // fails leaves uploads barred.
  const NetworkController* network = NetworkController::Instance();
  const auto told = [&](bool NetworkController::* flag) { return network ? ValueToText(network->*flag) : "unknown"; };
  Log::Warning("Save download failed. StatusCode:{0}; NetworkReachable: {1}; ConnectionTestSuccess: {2}; {3}: {4}",
               reply.StatusName(), told(&NetworkController::NetworkReachable),
               told(&NetworkController::ConnectionTestSuccess), reply.exception.empty() ? "Error" : "Exception",
               reply.exception.empty() ? reply.text : reply.exception);
}

void DownloadController::TakeSave(const engine::HttpReply& reply) {
  XmlDocument save;
  try {
    save = XmlUtils::LoadXmlDocumentFromText(SavesClient::SaveIn(reply), true);
  } catch (const std::exception& exception) {
    return Log::Warning("The cloud's answer is not understood: {}", exception.what());
  }
  // The version is compared before migration, so a newer save never reaches the migrator. A save
  // without a version counts as 0.
  const bool isNewer = save && XmlUtils::VersionOf(*save).value_or(0) > GeneralConfigs::StateVersion;
  if (save && !isNewer) save = StateMigrator::Migrate(std::move(save));
  if (!save || isNewer) {
    // Without the initial synchronisation nothing is ever sent in its place.
    Log::Warning("The save in the cloud is {}, and stays as it is.", isNewer ? "from a newer version" : "damaged");
    // The login itself succeeded, so its reward is paid even though the saves can't be compared.
    TryClaimLoginReward();
    return;
  }
  InitialSyncCompleted = true;
  const pugi::xml_node root = save->child("root");
  if (!CheckConflict(root)) return ResolveConflictOurs();
  serverInfo = SaveInfo::Of(root);
  conflicted = std::move(save);
}

// Before the first comparison any cloud save is a conflict. After it the user decides if both ids
// are known: 7 there and 7 here is none, even from another device, while 7 and 9 is one. With an
// id missing on either side, the devices are compared instead.
bool DownloadController::CheckConflict(pugi::xml_node root) const {
  if (!state.IsLoggedState) return true;
  const pugi::xml_node other = root.child("download");
  const int64_t user = XmlUtils::GetAttrValue(other, "user_id", int64_t(0));
  if (user != 0 && GDPR::IsUserIdValid()) return user != GDPR::UserId();
  return XmlUtils::GetAttrValue(other, "last_device", "") != state.LastDevice;
}

// The player's choice

void DownloadController::ResolveConflictOurs() {
  state.IsLoggedState = true;
  conflicted = nullptr;
  // The reward comes before Save, so that the crystals and the claimed flag are in the file
  // written below.
  TryClaimLoginReward();
  EventManager::Fire(Social_ConflictResolved{});
  Owner.Save();
}

void DownloadController::ResolveConflictTheirs() {
  if (!conflicted) return;
  // The save may be from before its first login.
  const std::string account = IdAt(CurrentLogin());
  if (!Owner.TakeState(conflicted)) return Log::Error("The save of the cloud cannot be written.");
  conflicted = nullptr;
  if (ISocialController* social = CurrentLogin()) social->AccountId() = account;
  // Taking the state may have put another controller into the registry. The flags, the reward and
  // the saving therefore go through the one that is there now.
  DownloadController& next = *Instance();
  next.download = nullptr;
  next.state.IsLoggedState = true;
  next.InitialSyncCompleted = true;
  next.TryClaimLoginReward();
  next.Owner.Save();
  // Written out before the reload is fired, since the next start menu reads it.
  engine::Preferences::Get().SetInt(ConflictResolved, 1);
  engine::Preferences::Get().Save();
  EventManager::Fire(System_Reload{});
}

bool DownloadController::TryClaimLoginReward() {
  // The flag is set as it is read: the first call finds false and pays, later ones find true and
  // return false.
  if (std::exchange(state.LoginRewardClaimed, true)) return false;
  BalanceController::Instance()->AddCryst(GeneralConfigs::RewardForLoginCryst,
                                          {.Source = AnalyticsUtils::Source::Login, .PurchaseSource = ""});
  return true;
}

// Upload

bool DownloadController::MayUpload() const {
  return InitialSyncCompleted && !UploadInProgress && !HasConflict() && !levelRuns;
}

// False means that nothing was sent and UploadInProgress is unchanged. That is so with an open
// conflict, no network, no identity at all, or a file that is empty or can't be read.
bool DownloadController::SaveUpload() {
  const NetworkController* network = NetworkController::Instance();
  if (HasConflict() || !network || !network->NetworkReachable) return false;
  RequestSaveDataDto save{.stateVersion = GeneralConfigs::StateVersion,
                          .appVersion = engine::Application::Get().Version(),
                          .deviceId = ThisDevice(),
                          .idfa = AdvertisingInfo::Id(),
                          .time = TimeUtils::SecondsNow(),
                          .fbId = IdAt(SocialFacebookController::Instance()),
                          .appleId = IdAt(SocialAppleController::Instance()),
                          .data = ""};
  if (save.fbId.empty() && save.appleId.empty() && !GDPR::IsUserIdValid()) return false;
  try {
    // The file is sent as it lies on disk, so changes that were not saved yet don't go along.
    save.data = engine::ReadFile(XmlUtils::XmlDocumentPathFromName(GameState::GetStateName()));
  } catch (const std::exception& exception) {
    Log::Error("{}", exception.what());
  }
  if (save.data.empty()) return false;
  // Raised before the request, so that even an immediate answer finds it set and clears it. The
  // answer lowers it on failure, too, which lets a later upload try again.
  UploadInProgress = true;
  engine::Services::Get().Find<SavesClient>().Set(save, [](const engine::HttpReply&) {
    if (Instance()) Instance()->UploadInProgress = false;
  });
  return true;
}

void DownloadController::FinishUpload() {
  // The flag falls only if Settle reports success within the two seconds.
  if (UploadInProgress) UploadInProgress = !engine::Http::Get().Settle(longestFarewell);
}

}  // namespace Corvane
