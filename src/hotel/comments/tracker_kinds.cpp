/*
 * Implements the kinds of progress trackers and creates them by alias. The event-driven kinds
 * subscribe in OnEnable through Listen; their handlers update counters, set completion and call
 * TellChange, which reaches the owner through OnChanged. Loading and saving share one Describe per
 * kind, and ProgressTrackerState decides whether an attribute is read, skipped or written. The
 * owner therefore sets loadFlags before Load, and calls OnEnable before it can expect events to
 * count. A completed tracker is made ready for another round by Reset.
 */
#include "hotel/comments/tracker_kinds.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <limits>
#include <string>
#include <vector>

#include "configuration/confs_holder.h"
#include "engine/base/text.h"
#include "engine/time/date_time.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/menu_events.h"
#include "events/window_events.h"
#include "hotel/comments/progress_tracker_state.h"
#include "values/game_answers.h"
#include "values/time_utils.h"
#include "windows/window_controller.h"

namespace Corvane {

namespace {

/// Where the player stands; after a win that is already the next level.
LevelId PlayersLevel() { return GameAnswers::Get().currentLevel(); }

// A target of 0 gives 0 instead of a division by zero. The result is not capped: 3 of 2 gives 1.5,
// so a caller that needs at most 1 must clamp it.
float Share(int count, int target) { return target ? float(count) / float(target) : 0; }

/// What all kinds have in common. `Listen` names the events that they count by, `Describe` the attributes of their
/// state.
class ProgressTracker : public IProgressTracker {
 public:
  explicit ProgressTracker(TrackerAlias alias) : alias(alias) {}
  ~ProgressTracker() override { EventManager::Drop(this); }

  TrackerAlias Alias() const override { return alias; }
  bool IsCompleted() const override { return isCompleted; }
  bool IsFailed() const override { return isFailed; }
  // All or nothing, for kinds that have no count to show; the streak and session kinds override it
  // with a share.
  float Progress() const override { return IsCompleted() ? 1 : 0; }

  void OnEnable() override { Listen(true); }
  void OnDisable() override { Listen(false); }
  void Reset() override { isCompleted = false; }

  IProgressTracker& Load(pugi::xml_node node) override {
    // The flags limit what Describe may change: with LoadProgress alone, the configuration read
    // earlier survives this call.
    ProgressTrackerState state(node, loadFlags);
    // What has no attributes of its own may do without a state.
    if (node.child("state")) DescribeBase(state);
    Describe(state);
    return *this;
  }
  void Save(pugi::xml_node element) override {
    // Writing pays no heed to loadFlags, so configuration and progress are both written, whatever
    // was loaded last.
    ProgressTrackerState state(element);
    DescribeBase(state);
    Describe(state);
  }

 protected:
  // Empty by default because ReturnToGameTracker waits for no event: it decides while loading.
  virtual void Listen(bool) {}
  virtual void Describe(ProgressTrackerState&) {}

  // Takes the pointer as the concrete kind, so that its own handler can be named. Both directions
  // go through here, which keeps what is unsubscribed the same as what was subscribed.
  template <class Kind, class Event>
  static void Hear(bool on, Kind* kind, void (Kind::*method)(const Event&)) {
    if (on)
      EventManager::Subscribe(kind, method);
    else
      EventManager::Unsubscribe(kind, method);
  }
  void TellChange() { OnChanged.Tell(*this); }

  bool isCompleted = false, isFailed = false;

 private:
  void DescribeBase(ProgressTrackerState& state) {
    state.Progress("is_completed", isCompleted);
    state.Progress("is_failed", isFailed);
  }

  const TrackerAlias alias;
};

/// Lost levels in a row.
class LoseStreakTracker final : public ProgressTracker {
 public:
  using ProgressTracker::ProgressTracker;
  // A target of 0 counts as reached, in line with the handler, where a streak of 0 already
  // satisfies it. The clamp is needed because losses go on counting past the target.
  float Progress() const override { return targetStreak ? std::clamp(Share(streak, targetStreak), 0.0f, 1.0f) : 1; }
  void Reset() override { isCompleted = false, streak = 0; }

 private:
  void Listen(bool on) override { Hear(on, this, &LoseStreakTracker::HandleLevelEnd); }
  void Describe(ProgressTrackerState& state) override {
    state.Progress("streak", streak);
    state.Config("target_streak", targetStreak);
  }
  void HandleLevelEnd(const Level_End& event) {
    // With a target of 3, the third loss in a row completes the tracker. A later win sets the
    // streak to 0 but leaves isCompleted until Reset. Every level end is told, whether or not it
    // completed anything.
    streak = event.Win ? 0 : streak + 1;
    if (streak >= targetStreak) isCompleted = true;
    TellChange();
  }

  int streak = 0, targetStreak = 0;
};

/// The player comes back after so many hours, which shows when the progress is loaded.
class ReturnToGameTracker final : public ProgressTracker {
 public:
  using ProgressTracker::ProgressTracker;

  IProgressTracker& Load(pugi::xml_node node) override {
    // A missing attribute leaves its field unchanged, so an old time has to be cleared before
    // reading. 0 then means that no visit is known, and that never counts as a return.
    lastSeen = 0;
    ProgressTracker::Load(node);
    // The hours are compared with their fraction: with a target of 24, an absence of 84600 seconds
    // is 23.5 hours and not enough, while 86400 seconds completes it. A completion that was saved
    // is told again on loading.
    if (!isCompleted)
      isCompleted = lastSeen != 0 && double(TimeUtils::SecondsNow() - lastSeen) / 3600 >= double(targetTimeHours);
    if (isCompleted) TellChange();
    return *this;
  }
  void Save(pugi::xml_node element) override {
    // Saving is what marks the player as present, so the absence is measured from the last save.
    lastSeen = TimeUtils::SecondsNow();
    ProgressTracker::Save(element);
  }

 private:
  void Describe(ProgressTrackerState& state) override {
    state.Config("target_time_hours", targetTimeHours);
    state.Progress("last_seen", lastSeen);
  }

  int64_t targetTimeHours = -1, lastSeen = 0;
};

/// The gift of one of these days was taken, at the launch or later on.
class DailyBonusReceivedTracker final : public ProgressTracker {
 public:
  using ProgressTracker::ProgressTracker;

 private:
  void Listen(bool on) override { Hear(on, this, &DailyBonusReceivedTracker::HandleBonusReceived); }
  void Describe(ProgressTrackerState& state) override {
    state.Config("tier_min", tierMin);
    state.Config("tier_max", tierMax);
    // The default matters: without the attribute, loading the configuration turns this on,
    // although the field starts as false.
    state.Config("on_launch", onLaunch, true);
  }
  void HandleBonusReceived(const DailyBonus::RewardReceived& event) {
    // The event's flag must equal onLaunch, and both tier limits are included: 2 to 4 accepts 2, 3
    // and 4. Once complete, further bonuses are ignored until Reset.
    if (isCompleted || event.OnLevelStart != onLaunch || event.Tier < tierMin || event.Tier > tierMax) return;
    isCompleted = true;
    TellChange();
  }

  int tierMin = 0, tierMax = 0;
  bool onLaunch = false;
};

/// A level won at last, after so many that were lost.
class WinAfterLossesTracker final : public ProgressTracker {
 public:
  using ProgressTracker::ProgressTracker;
  void Reset() override { isCompleted = false, lossesCount = 0; }

 private:
  void Listen(bool on) override {
    Hear(on, this, &WinAfterLossesTracker::HandleLevelEnd);
    Hear(on, this, &WinAfterLossesTracker::HandleMainMenuControllerEnabled);
  }
  void Describe(ProgressTrackerState& state) override {
    state.Config("losses_target", lossesCountTarget);
    state.Progress("losses_count", lossesCount);
    state.Config("reset_losses_in_lobby", resetInLobby);
  }
  void HandleLevelEnd(const Level_End& event) {
    // Losses are counted without telling anyone; only a win can complete this kind. A win that
    // comes too early keeps the count, so with a target of 2 the order loss, win, loss, win
    // completes at the second win.
    if (!event.Win) return void(++lossesCount);
    if (lossesCount < lossesCountTarget) return;
    isCompleted = true;
    lossesCount = 0;
    TellChange();
  }
  void HandleMainMenuControllerEnabled(const Game_MainMenuControllerEnabled&) {
    // With this set, the losses must be followed by the win without the main menu coming up in
    // between.
    if (resetInLobby) lossesCount = 0;
  }

  int lossesCountTarget = 1, lossesCount = 0;
  bool resetInLobby = false;
};

/// Won levels in a row, from a certain one on.
class WinStreakTracker final : public ProgressTracker {
 public:
  using ProgressTracker::ProgressTracker;
  float Progress() const override { return Share(streak, streakTarget); }
  void Reset() override { isCompleted = false, streak = 0; }

 private:
  void Listen(bool on) override { Hear(on, this, &WinStreakTracker::HandleLevelEnd); }
  void Describe(ProgressTrackerState& state) override {
    state.Progress("streak", streak);
    state.Config("streak_target", streakTarget);
    state.Config("min_level", minLevel);
  }
  void HandleLevelEnd(const Level_End& event) {
    // After a win the player already stands at the next level, so with minLevel 10 winning level 9
    // counts. Level ends below the limit neither add to the streak nor break it.
    if (isCompleted || PlayersLevel().level < minLevel) return;
    streak = event.Win ? streak + 1 : 0;
    isCompleted = event.Win && streak >= streakTarget;
    TellChange();
  }

  int minLevel = 0, streakTarget = 1, streak = 0;
};

/// A window of one kind. It is forgotten when the game ends.
class ShowWindowTracker final : public ProgressTracker {
 public:
  using ProgressTracker::ProgressTracker;
  // Completion lives in wasShown, not in isCompleted, which the base writes to the save. That is
  // why a shown window does not survive a restart.
  bool IsCompleted() const override { return wasShown; }
  void Reset() override { wasShown = false; }

 private:
  void Listen(bool on) override { Hear(on, this, &ShowWindowTracker::HandleWindowShown); }
  void Describe(ProgressTrackerState& state) override {
    // The type travels as text. When the flags skip configuration, the name stays as it was and is
    // read back into the same type; a text that names no window type gives None.
    std::string name = engine::EnumName(windowType);
    state.Config("window_type", name, std::string());
    if (!engine::ReadEnum(name, windowType, engine::Letters::AnyCase)) windowType = WindowType::None;
  }
  void HandleWindowShown(const Window_Show& event) {
    if (event.Window->Type != windowType) return;
    wasShown = true;
    TellChange();
  }

  WindowType windowType = WindowType::None;
  bool wasShown = false;
};

/// Something new appeared in the hotel: so many things at once, and among them enough whose names contain a tracked key
/// and no excluded one.
class UpgradeAnimShownTracker final : public ProgressTracker {
 public:
  using ProgressTracker::ProgressTracker;
  // Unlike the Reset of the other kinds, this one tells a change if the tracker was complete, so
  // listeners must check IsCompleted.
  void Reset() override { SetCompleted(false); }

 private:
  using Keys = std::vector<std::string>;

  void Listen(bool on) override { Hear(on, this, &UpgradeAnimShownTracker::HandleUpgradeAnimShown); }
  void Describe(ProgressTrackerState& state) override {
    state.Config("min_matches", minMatches);
    state.Config("min_items", minItems);
    state.Config("max_items", maxItems);
    DescribeKeys(state, "tracked_keys", trackedKeys);
    DescribeKeys(state, "exclude_keys", excludeKeys);
  }
  static void DescribeKeys(ProgressTrackerState& state, const char* name, Keys& keys) {
    // Joining the present keys first lets one path serve reading and writing: if nothing is read,
    // the same keys are split out again. Read keys lose their case and their spaces, so "Sofa, Red
    // Lamp" becomes "sofa" and "redlamp".
    std::string list = fmt::format("{}", fmt::join(keys, ", "));
    state.Config(name, list, std::string());
    list = engine::LowerCase(engine::Without(list, ' '));
    keys.clear();
    if (list.empty()) return;
    for (std::string_view key : engine::Split(list, ',')) keys.emplace_back(key);
  }
  static bool ContainsOne(const std::string& shown, const Keys& keys) {
    return std::ranges::any_of(keys, [&](const std::string& key) { return shown.find(key) != shown.npos; });
  }
  bool Matches(const std::string& key) const {
    const std::string shown = engine::LowerCase(key);
    // An excluded key outweighs a tracked one: with "sofa" tracked and "old" excluded, "Sofa_Old"
    // does not match.
    return !ContainsOne(shown, excludeKeys) && ContainsOne(shown, trackedKeys);
  }
  void HandleUpgradeAnimShown(const UpgradeAnimShown& event) {
    // Cheap tests come before names are compared. With min_matches 2, min_items 1 and max_items 5,
    // the count must be 2 to 5 and at least two keys must be tracked. With min_matches 0 no name
    // has to match.
    if (event.Count < std::max(minMatches, minItems) || event.Count > maxItems || int(trackedKeys.size()) < minMatches)
      return;
    const auto matches = std::ranges::count_if(event.UpgradeKeys, [&](const auto& key) { return Matches(key); });
    if (matches < minMatches) return;
    Reset();  // It is news again, even while the last one has not been spoken of.
    SetCompleted(true);
  }
  void SetCompleted(bool value) {
    // Tells only when the value really changes. A tracker that is already complete must therefore
    // pass through false to be heard again, which tells twice: first incomplete, then complete.
    if (std::exchange(isCompleted, value) != value) TellChange();
  }

  Keys trackedKeys, excludeKeys;
  int minMatches = 0, minItems = 1, maxItems = std::numeric_limits<int>::max();
};

/// Won levels since the game was started, from a certain one on.
class SessionWinsTracker final : public ProgressTracker {
 public:
  using ProgressTracker::ProgressTracker;
  float Progress() const override { return Share(winsCount, winsTarget); }
  void Reset() override {
    isCompleted = false;
    // With reset_wins off the count is kept: at a target of 3, a Reset after the third win lets
    // the fourth complete the tracker at once.
    if (resetWins) winsCount = 0;
  }

 private:
  void Listen(bool on) override { Hear(on, this, &SessionWinsTracker::HandleLevelEnd); }
  void Describe(ProgressTrackerState& state) override {
    // The wins themselves are left out of the state on purpose of the count: it covers one session
    // and starts at 0 with a new tracker.
    state.Config("wins_target", winsTarget);
    state.Config("min_level", minLevel);
    state.Config("reset_wins", resetWins);
  }
  void HandleLevelEnd(const Level_End& event) {
    // A lost level is passed over and does not lower the count, unlike in a streak.
    if (!event.Win || isCompleted || PlayersLevel().level < minLevel - 1) return;
    isCompleted = ++winsCount >= winsTarget;
    TellChange();
  }

  int winsCount = 0, winsTarget = 1, minLevel = 0;
  bool resetWins = true;
};

/// The level that was won last is a hard one.
class HardLevelCompletedTracker final : public ProgressTracker {
 public:
  using ProgressTracker::ProgressTracker;

 private:
  void Listen(bool on) override { Hear(on, this, &HardLevelCompletedTracker::HandleLevelEnd); }
  void HandleLevelEnd(const Level_End& event) {
    if (!event.Win) return;
    LevelId won = PlayersLevel();
    // The player already stands at the next level, so the won one is a step back. If no
    // information is found for it, the win counts as not hard.
    --won.level;
    const LevelInfo* level = ConfsHolder::Current()->FindLevelInfo(won);
    // Set anew by each win, so an easy level after a hard one takes the completion back.
    isCompleted = level && level->isHard;
    TellChange();
  }
};

/// The menu opens while the player stands at one of these levels.
class MenuOpenedTracker final : public ProgressTracker {
 public:
  using ProgressTracker::ProgressTracker;

 private:
  void Listen(bool on) override { Hear(on, this, &MenuOpenedTracker::HandleMenuOpened); }
  void Describe(ProgressTrackerState& state) override {
    DescribeLevel(state, "level_min", minLevelId, "0-0-0");
    DescribeLevel(state, "level_max", maxLevelId, "999-999-999");
  }
  /// Not `LevelId::String`, in which levels past the list go round the last chapter.
  static void DescribeLevel(ProgressTrackerState& state, const char* name, LevelId& id, std::string def) {
    // As with window types, the present value is the text to start from, so a load that skips
    // configuration reads the same level back. A missing attribute gives the wide limits passed by
    // Describe.
    std::string text = fmt::format("{}-{}-{}", id.region, id.location, id.level);
    state.Config(name, text, def);
    id.LoadFromString(text);
  }
  void HandleMenuOpened(const Game_MainMenuControllerEnabled&) {
    const LevelId now = PlayersLevel();
    // Both limits are included, and once complete the tracker ignores further openings until
    // Reset.
    if (isCompleted || now < minLevelId || now > maxLevelId) return;
    isCompleted = true;
    TellChange();
  }

  static constexpr int Any = std::numeric_limits<int>::max();
  // Until a configuration is loaded, the upper limit is as high as an int allows.
  LevelId minLevelId, maxLevelId{Any, Any, Any};
};

}  // namespace

std::shared_ptr<IProgressTracker> MakeTracker(TrackerAlias alias) {
  // A new kind needs its case here as well as its enumerator; a value without a case falls through
  // to null, which the serializer passes on to its caller.
  switch (alias) {
    case TrackerAlias::LoseStreakTracker:
      return std::make_shared<LoseStreakTracker>(alias);
    case TrackerAlias::ReturnToGameTracker:
      return std::make_shared<ReturnToGameTracker>(alias);
    case TrackerAlias::DailyBonusReceivedTracker:
      return std::make_shared<DailyBonusReceivedTracker>(alias);
    case TrackerAlias::WinAfterLossesTracker:
      return std::make_shared<WinAfterLossesTracker>(alias);
    case TrackerAlias::WinStreakTracker:
      return std::make_shared<WinStreakTracker>(alias);
    case TrackerAlias::ShowWindowTracker:
      return std::make_shared<ShowWindowTracker>(alias);
    case TrackerAlias::UpgradeAnimShownTracker:
      return std::make_shared<UpgradeAnimShownTracker>(alias);
    case TrackerAlias::SessionWinsTracker:
      return std::make_shared<SessionWinsTracker>(alias);
    case TrackerAlias::HardLevelCompletedTracker:
      return std::make_shared<HardLevelCompletedTracker>(alias);
    case TrackerAlias::MenuOpenedTracker:
      return std::make_shared<MenuOpenedTracker>(alias);
  }
  return nullptr;
}

}  // namespace Corvane
