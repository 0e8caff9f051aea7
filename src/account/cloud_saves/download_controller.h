#pragma once

#include <cstdint>
#include <memory>
#include <pugixml.hpp>
#include <string>

#include "account/cloud_saves/save_info.h"
#include "engine/system/http.h"
#include "save/save_file.h"
#include "save/state_controller.h"

namespace Corvane {

class ISocialController;
class SavesClient;
struct Level_End;
struct Level_Prepare;

/// Keeps the save of a player who has logged in in step with the cloud. Where the cloud has another one, the player
/// chooses. A save that this game does not understand is never written over.
class DownloadController : public StateController<DownloadController> {
 public:
  /// The preference by which the next start menu knows that the cloud's save was taken.
  static constexpr const char* ConflictResolved = "ConflictResolved";

  explicit DownloadController(GameState& owner);

  /// What the cloud has for this login is known; until then nothing is sent.
  bool InitialSyncCompleted = false;
  bool UploadInProgress = false;

  /// The cloud has another save, and the player has yet to choose.
  bool HasConflict() const { return conflicted != nullptr; }
  const SaveInfo& ServerInfo() const { return serverInfo; }
  SaveInfo GetSaveInfoFromState() const;

  /// This save and the cloud's were compared since the login.
  bool IsLoggedState() const { return state.IsLoggedState; }
  bool IsLoginRewardClaimed() const { return state.LoginRewardClaimed; }
  /// Whatever is still to come for the one who was logged in no longer counts.
  void ForgetLogin();

  void SaveDownloadByFbId();
  void SaveDownloadByAppleId();
  void OnSaveDownloaded(const engine::HttpReply& reply);
  /// Whether the player has to choose between this save and the one with that root.
  bool CheckConflict(pugi::xml_node root) const;

  /// Keeps this device's save; it goes to the cloud in place of the other one.
  void ResolveConflictOurs();
  /// Takes the cloud's save, and the game begins anew with it. Where it can't be written, nothing changes.
  void ResolveConflictTheirs();

  /// Not while a level runs: who takes such a save has lost the win streak.
  bool MayUpload() const;
  /// Whether anything was sent.
  bool SaveUpload();
  /// Waits for an upload that is under way, though not for long.
  void FinishUpload();

  /// Pays for the first login; true when it has.
  bool TryClaimLoginReward();

  void Init() override;
  void Load(pugi::xml_node node) override;
  void Save(pugi::xml_node element) override;

 private:
  void OnLevelPrepare(const Level_Prepare&) { levelRuns = true; }
  void OnLevelEnd(const Level_End&);
  using Request = void (SavesClient::*)(const std::string& id, engine::Http::Completion completion) const;
  void SaveDownload(ISocialController* social, Request request);
  void TakeSave(const engine::HttpReply& reply);

  struct {
    std::string LastDevice;  ///< That wrote the save which was loaded.
    bool LoginRewardClaimed = false;
    bool IsLoggedState = false;
  } state;

  XmlDocument conflicted;
  SaveInfo serverInfo;
  bool levelRuns = false;
  int64_t lastPlayed = 0;          ///< When the last level of this run ended.
  std::shared_ptr<char> download;  ///< Alive as long as the answer to the latest one counts.
};

}  // namespace Corvane
