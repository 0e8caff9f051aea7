#pragma once

#include <pugixml.hpp>
#include <utility>

#include "engine/base/enum_names.h"
#include "engine/describe/listeners.h"

namespace Corvane {

/// The kinds of progress trackers.
enum class TrackerAlias {
  LoseStreakTracker,
  ReturnToGameTracker,
  DailyBonusReceivedTracker,
  WinAfterLossesTracker,
  WinStreakTracker,
  ShowWindowTracker,
  UpgradeAnimShownTracker,
  SessionWinsTracker,
  HardLevelCompletedTracker,
  MenuOpenedTracker,
};

/// What a tracker reads when it loads: what it was told to look for, and how far it has come.
enum LoadFlags { LoadConfigs = 1, LoadProgress = 2, LoadAll = -1 };

/// Watches how the player does, until something has come about that people may talk of.
class IProgressTracker {
 public:
  engine::Listeners<IProgressTracker&> OnChanged;
  int loadFlags = 0;

  virtual ~IProgressTracker() = default;

  virtual TrackerAlias Alias() const = 0;
  virtual bool IsCompleted() const = 0;
  virtual bool IsFailed() const = 0;
  virtual float Progress() const = 0;

  virtual void OnEnable() = 0;
  virtual void OnDisable() = 0;
  virtual void Reset() = 0;

  virtual IProgressTracker& Load(pugi::xml_node node) = 0;
  virtual void Save(pugi::xml_node element) = 0;
};

}  // namespace Corvane
