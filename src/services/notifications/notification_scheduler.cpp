/*
 * Collects notifications in `scheduledNotifications` and turns them into a plan. The rule methods
 * look up the records of one mechanic, work out a time from the player's progress, timers or the
 * record itself, and append to that list. PrepareScheduledNotifications then sorts the list into
 * time slots, thins them and empties it. ScheduleDebugNotifications goes round the slots and
 * returns its list directly. Entries point at records of the data set, so the data set must
 * outlive the plan.
 */
#include "services/notifications/notification_scheduler.h"

#include <algorithm>

#include "configuration/confs_controller.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/text/localization.h"
#include "engine/time/local_date.h"
#include "hotel/hotel_config.h"
#include "player/lives/lives_controller.h"
#include "player/progress/progress_controller.h"
#include "rewards/player_return/player_return_controller.h"
#include "streak/win_streak_controller.h"
#include "upgrades/upgrade_shop.h"
#include "upgrades/upgrades_controller.h"
#include "values/time_delta.h"

namespace Corvane {

using namespace std::chrono;
using engine::LocalTime;
using engine::UtcNow;
using engine::UtcTime;
using Plan = NotificationScheduler::Plan;

namespace {

// Arguments are put into the term before it is looked up, so they help choose the translation.
// "{0}Ready" with the argument "Pool" looks up "PoolReady". Without a translation, the filled term
// itself is returned and an error is logged.
std::string Translated(std::string term, const std::vector<std::string>& arguments) {
  for (size_t i = 0; i < arguments.size(); ++i) {
    // Doubled braces are literal ones for fmt, so index 0 gives "{0}".
    const std::string placeholder = fmt::format("{{{}}}", i);
    // The search goes on behind the inserted text, so an argument that contains its own
    // placeholder cannot loop forever.
    for (size_t at = 0; (at = term.find(placeholder, at)) != term.npos; at += arguments[i].size())
      term.replace(at, placeholder.size(), arguments[i]);
  }
  if (const auto text = engine::Localization::Get().Translate(term)) return *text;
  engine::Log::Error("Missing translation for {}", term);
  return term;
}

bool Runs(const OffTimer& timer) { return timer.isActive && !timer.IsComplete(); }

}  // namespace

std::string ScheduledNotificationData::LocalizedTitle() const {
  return Translated(pushNotificationData->title, titleArguments);
}
std::string ScheduledNotificationData::LocalizedBody() const {
  return Translated(pushNotificationData->text, bodyArguments);
}

// With 1 this is the level to be played next, as the permission check needs it; with 0 it is the
// last completed one, which the level limits of the records are compared with.
LevelId NotificationScheduler::PlayersLevel(int ahead) {
  const ProgressController& progress = *ProgressController::Instance();
  // The count of open hotels becomes an index: two open hotels give 1. RegionLocation() reads that
  // value before its result replaces it.
  LevelId level{progress.MaxRegionIndex(), progress.OpenHotelsCount() - 1,
                progress.LastHotelLevelCompletedCount() + ahead};
  level.location = level.RegionLocation();
  return level;
}

std::vector<const PushNotificationData*> NotificationScheduler::Find(NotificationMechanic mechanic) const {
  PushNotificationsDataSet* dataSet = pushNotificationsConfigs->DataSet();
  // Without a data set the list is empty, so the rules that loop over it add nothing.
  return dataSet ? dataSet->FindNotificationsFromKind(mechanic) : std::vector<const PushNotificationData*>();
}

Plan NotificationScheduler::ScheduleDebugNotifications(const std::vector<std::string>& ids) {
  PushNotificationsDataSet* dataSet = pushNotificationsConfigs->DataSet();
  if (!dataSet) return {};
  scheduledNotifications.clear();
  UtcTime time = UtcNow();
  for (const std::string& id : ids) {
    const auto* found = dataSet->NotificationsDictionary().Find(id);
    if (!found) continue;
    // Unknown ids take no time, but a delivery that is skipped for want of a shop does. For a
    // known id, such a delivery and another known id, the plan has entries at 10 and 30 seconds.
    time += 10s;
    // The text of a delivery takes the shop's name as {0} and an upgrade's name as {1}. The first
    // item on sale stands for a real delivery here.
    if ((*found)->NotificationMechanic() != NotificationMechanic::Delivery) {
      ScheduleConfiguredNotification(**found, time);
      continue;
    }
    const HotelConfig* hotel = HotelConfig::Instance();
    if (hotel && hotel->upgradeShop && !hotel->upgradeShop->Items().empty())
      ScheduleConfiguredNotification(**found, time, {},
                                     {hotel->upgradeShop->Name(), hotel->upgradeShop->Items().front()->Name});
  }
  // The list is handed over and left empty, so the next plan does not begin with these entries.
  return std::exchange(scheduledNotifications, {});
}

void NotificationScheduler::ScheduleConfiguredNotification(const PushNotificationData& notification, UtcTime time,
                                                           std::vector<std::string> titleArguments,
                                                           std::vector<std::string> bodyArguments) {
  scheduledNotifications.push_back({&notification, time, std::move(titleArguments), std::move(bodyArguments)});
}

void NotificationScheduler::ScheduleLivesNotification() {
  // Each missing life counts as one whole restore time: with 5 at most and 2 left, the
  // notification comes after three of them. With full lives there is nothing to tell.
  const int missing = LivesController::MaxLives() - LivesController::Instance()->Lives();
  if (missing <= 0) return;
  for (const PushNotificationData* notification : Find(NotificationMechanic::LivesRestore))
    ScheduleConfiguredNotification(*notification, UtcNow() + missing * seconds(LivesController::LiveRestoreTime));
}

void NotificationScheduler::ScheduleWinStreakNotifications() {
  const WinStreakController& streak = *WinStreakController::Instance();
  if (streak.CurrentState() != StreakState::InProgress) return;
  for (const PushNotificationData* notification : Find(NotificationMechanic::WinStreak)) {
    // Here timeDelay counts minutes back from the end of the streak. With a delay of 60 and three
    // hours left, it comes in two hours; with 30 minutes left, the time has passed and it is
    // skipped.
    const UtcTime time = streak.StreakEndDate() - minutes(notification->timeDelay);
    if (time > UtcNow()) ScheduleConfiguredNotification(*notification, time);
  }
}

void NotificationScheduler::ScheduleHotelIncomeNotifications() {
  const auto notifications = Find(NotificationMechanic::HotelIncome);
  for (const RegionInfo& region : ConfsController::Instance()->regions)
    for (int location = 0; location < int(region.locations.size()); ++location) {
      const OffTimer* timer = ProgressController::Instance()->Incomes().FindIncomeTimer(region.region, location);
      // A location may have no timer, and a stopped or finished one has no coming moment to
      // announce.
      if (!timer || !Runs(*timer)) continue;
      for (const PushNotificationData* notification : notifications)
        ScheduleConfiguredNotification(*notification, UtcNow() + timer->TimeLeft());
    }
}

void NotificationScheduler::ScheduleUpgradesNotifications() {
  const HotelConfig* hotel = HotelConfig::Instance();
  if (!hotel || !hotel->upgradeShop) return;
  const auto notifications = Find(NotificationMechanic::Delivery);
  for (const auto& [key, upgrade] : ProgressController::Instance()->Upgrades()->All())
    if (Runs(upgrade->Timer))
      for (const PushNotificationData* notification : notifications)
        ScheduleConfiguredNotification(*notification, UtcNow() + upgrade->Timer.TimeLeft(), {},
                                       {hotel->upgradeShop->Name(), upgrade->Name});
}

// Both limits are inclusive, and an unknown one leaves its side open.
static bool IsMeantFor(const LevelId& level, const PushNotificationData& notification) {
  const LevelId least = notification.MinLevelId(), most = notification.MaxLevelId();
  return (least.IsUnknown() || level >= least) && (most.IsUnknown() || level <= most);
}

void NotificationScheduler::ScheduleRegularNotification() {
  const LevelId level = PlayersLevel(0);
  for (const PushNotificationData* notification : Find(NotificationMechanic::GameRemind))
    if (IsMeantFor(level, *notification)) ScheduleNotificationFromTime(*notification);
}

void NotificationScheduler::SchedulePlayerReturnNotification() {
  using enum ReturnedPlayerType;
  const PlayerReturnController& returned = *PlayerReturnController::Instance();
  const LevelId level = PlayersLevel(0);
  const ReturnedPlayerType type = returned.PlayerType();
  for (const PushNotificationData* notification : Find(NotificationMechanic::PlayerReturn)) {
    const ReturnedPlayerType meant = notification->PlayerReturnType();
    // A record meant for Ghost is for players of type Unstable or Mysterio; any other record needs
    // exactly its own type.
    const bool matches = meant == Ghost ? type == Unstable || type == Mysterio : type == meant;
    if (matches && notification->isFirstReturn == returned.IsFirstTime() && IsMeantFor(level, *notification))
      ScheduleNotificationFromTime(*notification);
  }
}

void NotificationScheduler::ScheduleDailyBonusNotifications() {
  if (ConfsController::Instance()->IsLocked("DailyBonusWindow")) return;
  for (const PushNotificationData* notification : Find(NotificationMechanic::DailyBonus))
    ScheduleNotificationFromTime(*notification);
}

// A fixed time wins over a delay, and a record with neither is not planned. The fixed time is
// minutes after local midnight, at least one day ahead: fixedTime 1200 with fixedDay 0 means
// tomorrow at 20:00. A fixedTime of 0 counts as none.
void NotificationScheduler::ScheduleNotificationFromTime(const PushNotificationData& notification) {
  if (notification.fixedTime > 0)
    ScheduleConfiguredNotification(
        notification, engine::UtcOf(floor<days>(engine::LocalNow()) + days(std::max(notification.fixedDay, 1)) +
                                    minutes(notification.fixedTime)));
  else if (notification.timeDelay > 0)
    ScheduleConfiguredNotification(notification, UtcNow() + minutes(notification.timeDelay));
}

// Only the hours from local midnight count: 08:59 is silent, while 09:00 and 23:00 are not.
bool NotificationScheduler::IsSilenceTime(UtcTime time) {
  const LocalTime local = engine::LocalOf(time);
  return local - floor<days>(local) < hours(Morning);
}

Plan NotificationScheduler::PrepareScheduledNotifications() {
  const UtcTime now = UtcNow();
  const LocalTime localNow = engine::LocalNow(), today = floor<days>(localNow);
  const LocalTime nine = today + hours(Morning);
  // The next nine o'clock: today's at 08:00, tomorrow's at 10:00.
  const UtcTime morning = engine::UtcOf(nine < localNow ? nine + days(1) : nine);

  PushNotificationsDataSet* dataSet = pushNotificationsConfigs->DataSet();
  // The first slot is not from the data set. It gathers what is moved out of the night, so it must
  // stay at the front.
  std::vector<Slot> slots{{.end = morning}};
  if (dataSet)
    for (const PushNotificationTimeSlotData& data : dataSet->timeSlotsList) {
      const UtcTime start = now + TimeDelta::FromMin(data.startTime).Span();
      Slot slot{.end = now + TimeDelta::FromMin(data.endTime).Span()};
      // The predicate also files the entry: true means it was copied into a slot and leaves the
      // list. Where slots overlap, the earlier one in the data set therefore gets it, and nothing
      // is planned twice. Both ends of a slot are inclusive.
      std::erase_if(scheduledNotifications, [&](const ScheduledNotificationData& planned) {
        // With notifications switched off, an entry that can be disabled stays in the list and is
        // dropped by the clear() after the loop, as are those outside every slot.
        if (!PushEnabled && planned.pushNotificationData->canBeDisabled) return false;
        if (planned.scheduleTime < start || planned.scheduleTime > slot.end) return false;
        const bool atNight = IsSilenceTime(planned.scheduleTime);
        Plan& plan = atNight ? slots.front().plan : slot.plan;
        plan.push_back(planned);
        if (atNight) plan.back().scheduleTime = morning;
        return true;
      });
      slots.push_back(std::move(slot));
    }
  scheduledNotifications.clear();

  Plan result;
  for (size_t i = 0; i < slots.size(); ++i) {
    // The last slot of the data set is kept whole and the others are thinned. With two such slots
    // there are three in all: 0 and 1 are thinned, 2 is not. The morning slot is thinned even when
    // it is alone.
    const bool isLast = i > 0 && i + 1 == slots.size();
    for (ScheduledNotificationData& kept : isLast ? slots[i].plan : Thinned(slots[i]))
      result.push_back(std::move(kept));
  }
  // Stable, so entries moved to the same morning keep their order.
  std::ranges::stable_sort(result, {}, &ScheduledNotificationData::scheduleTime);
  return result;
}

// Required entries all stay. One delivery stays as it is, while several give way to the group
// records at the end of the slot. An optional one is shown only if nothing else is, and then just
// the first: three deliveries and two optional entries leave only the group records, if there are
// any.
Plan NotificationScheduler::Thinned(const Slot& slot) const {
  const auto ofType = [&](NotificationType type) {
    Plan found;
    std::ranges::copy_if(slot.plan, std::back_inserter(found), [&](const ScheduledNotificationData& planned) {
      return planned.pushNotificationData->NotificationType() == type;
    });
    return found;
  };
  Plan kept = ofType(NotificationType::Required);
  const Plan deliveries = ofType(NotificationType::Delivery), optional = ofType(NotificationType::Optional);
  if (deliveries.size() == 1) kept.push_back(deliveries.front());
  if (deliveries.size() > 1)
    for (const PushNotificationData* all : Find(NotificationMechanic::DeliveryGroup))
      kept.push_back({.pushNotificationData = all, .scheduleTime = slot.end});
  if (kept.empty() && !optional.empty()) kept.push_back(optional.front());
  return kept;
}

}  // namespace Corvane
