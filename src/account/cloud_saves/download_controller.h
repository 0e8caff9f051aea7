#pragma once

#include <cstdint>
#include <pugixml.hpp>
#include <string>

#include "engine/system/http.h"
#include "save/keeper.h"

namespace Corvane {

/// What the player is shown of a save that they may choose.
struct SaveInfo {
  int OpenHotelsCount = 0;
  int LastHotelLevelCompletedCount = 0;
  int LastRegionCoinsCount = 0;
  std::string LastLocationName{};
  int LastRegion = 0;
  int CrystalsCount = 0;
  int64_t Time = 0;  ///< Seconds since 1970.
};

/// Will keep the player's save in step with the cloud. So far nothing is fetched or sent.
class DownloadController : public Keeping<StateController<DownloadController>> {
 public:
  using Keeping::Keeping;

  /// A download has succeeded or found no save; until then nothing may be sent.
  static inline bool InitialSyncCompleted = false;
  bool UploadInProgress = false;

  /// The cloud has another save, and the player has yet to choose.
  bool HasConflict() const { return false; }
  /// The cloud knows of this login.
  bool IsLoggedState() const { return false; }
  void SetLoggedState(bool /*value*/) {}
  bool IsLoginRewardClaimed() const { return true; }

  void SaveDownloadByFbId() {}
  void OnSaveDownloaded(const engine::HttpReply& /*reply*/) {}
  bool CheckConflict(pugi::xml_node /*root*/) const { return false; }
  static SaveInfo GetSaveInfo(pugi::xml_node /*root*/) { return {}; }
  SaveInfo GetSaveInfoFromState() const { return {}; }
  void ResolveConflictOurs() {}
  void ResolveConflictTheirs() {}
  /// Whether anything was sent.
  bool SaveUpload() { return false; }
  /// Pays for the first login; true when it has.
  bool TryClaimLoginReward() { return false; }
};

}  // namespace Corvane
