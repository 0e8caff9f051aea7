/*
 * Keeps the player's notification choices in the save, decides when the permission question is
 * due, and hands planned notifications to the platform. Load fills `state` and PostLoad then
 * passes it to the scheduler, queues channels if the language changed and works out whether to
 * ask. Update later empties that queue. Losing focus sends whatever plan the scheduler returns;
 * regaining it takes back what is still pending. Wins and the shown permission window both lead to
 * CheckPermissionRequired, which sets the flags that IsPermissionRequired and IsPermissionUpdated
 * read.
 */
#include "services/notifications/notification_controller.h"

#include <algorithm>

#include "engine/collections/pick.h"
#include "engine/text/localization.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/system_events.h"
#include "save/game_state.h"
#include "services/analytics/analytics_controller.h"
#include "services/analytics/analytics_utils.h"
#include "services/orvis/notifications/orvis_notification_center.h"
#include "values/xml_utils.h"

namespace Corvane {

using Event = AnalyticsUtils::Event;
using Orvis::OrvisNotification;
using Orvis::OrvisNotificationCenter;

/// Tells the makers which notifications reached the player.
class NotificationReceiveDelegate : public Orvis::IOrvisNotificationCenterDelegate {
 public:
  void OnNotificationReceive(const OrvisNotification& notification) override {
    Tell(Event::NotificationRecieved, notification);
  }
  void OnNotificationClick(const OrvisNotification& notification) override {
    Tell(Event::NotificationAppLuanched, notification);
  }

 private:
  static void Tell(const char* event, const OrvisNotification& notification) {
    const Orvis::Value& payload = notification.DeveloperPayload;
    // "Id" is the key under which AndroidNotificationsPlatform::SendNotification stores the
    // record's id. A notification without it is not reported.
    if (const auto id = payload.find("Id"); id != payload.end())
      AnalyticsController::NotificationEvent(event, Orvis::TextOf(*id), {}, false);
  }
};

// `scheduler` is built from the member `configs`, so `configs` must stay declared before it in the
// class; the parameter has been moved from by then.
NotificationController::NotificationController(GameState& owner, std::shared_ptr<Configs> dataSet,
                                               std::shared_ptr<INotificationsPlatform> device)
    : StateController(owner), configs(std::move(dataSet)), platform(std::move(device)), scheduler(configs) {}

void NotificationController::Init() {
  OrvisNotificationCenter::getInstance().SetDelegate(std::make_shared<NotificationReceiveDelegate>());
  ResetNotifications();
  EventManager::Subscribe(this, &NotificationController::SendNotifications);
  EventManager::Subscribe(this, &NotificationController::HandleLevelEnd);
  EventManager::Subscribe(this, &NotificationController::LangChanged);
}

void NotificationController::Load(pugi::xml_node node) {
  using XmlUtils::GetAttrValue;
  // The defaults serve a save without these attributes. Version 0 is the one that matters:
  // PostLoad takes it for a save from before notifications.
  state = {.enablePush = GetAttrValue(node, "enable_push", true),
           .pushRequested = GetAttrValue(node, "push_requested", false),
           .channelsLanguage = GetAttrValue(node, "channels_language", ""),
           .requested = {GetAttrValue(node, "region_requested", 0), GetAttrValue(node, "hotel_requested", 0),
                         GetAttrValue(node, "level_requested", 0)},
           .version = GetAttrValue(node, "version", 0),
           .scheduleLogs = GetAttrValue(node, "schedule_logs", false),
           .sendLogs = GetAttrValue(node, "send_logs", false)};
}

void NotificationController::Save(pugi::xml_node element) {
  using XmlUtils::AddAttrValue;
  AddAttrValue(element, "enable_push", state.enablePush);
  AddAttrValue(element, "push_requested", state.pushRequested);
  AddAttrValue(element, "channels_language", state.channelsLanguage);
  AddAttrValue(element, "region_requested", state.requested.region);
  AddAttrValue(element, "hotel_requested", state.requested.location);
  AddAttrValue(element, "level_requested", state.requested.level);
  AddAttrValue(element, "version", state.version);
  AddAttrValue(element, "schedule_logs", state.scheduleLogs);
  AddAttrValue(element, "send_logs", state.sendLogs);
}

void NotificationController::PostLoad() {
  // The old version is kept before the current one replaces it, since IsUpdatePermissionRequired
  // needs both facts. A save without a version gives lastVersion 0 and versionUpdated true, so the
  // question is due; a save with version 1 gives false.
  lastVersion = std::exchange(state.version, Version);
  versionUpdated = lastVersion != Version;
  scheduler.EnableLogs = state.scheduleLogs;
  scheduler.PushEnabled = state.enablePush;
  StartUpdateChannels();
  CheckPermissionRequired();
}

void NotificationController::Reset() {
  ResetNotifications();
  platform->Dispose();
}

void NotificationController::StartUpdateChannels() {
  const std::string& language = engine::Localization::Get().Current().name;
  // The exchange stores the new language and compares the old one, so a call without a change
  // leaves the queue alone. On a change the queue is rebuilt with one entry per channel, however
  // many notifications share it.
  if (std::exchange(state.channelsLanguage, language) == language) return;
  channelsToCreate.clear();
  if (PushNotificationsDataSet* dataSet = configs->DataSet())
    for (const auto& [id, notification] : dataSet->NotificationsDictionary())
      if (const std::string name = engine::EnumName(notification->NotificationChannel());
          !std::ranges::count(channelsToCreate, name))
        channelsToCreate.push_back(name);
}

void NotificationController::Update() {
  if (channelsToCreate.empty()) return;
  // A copy, because pop_front destroys the element.
  const std::string name = channelsToCreate.front();
  channelsToCreate.pop_front();
  platform->CreateChannel(name, AndroidNotificationsPlatform::ChannelTitle(name),
                          AndroidNotificationsPlatform::ChannelDescription(name));
  // Saving waits for the last channel, so a rebuilt queue costs one save here and not one per
  // channel.
  if (channelsToCreate.empty()) Owner.Save();
}

void NotificationController::SendNotifications(const State_AppFocus& event) {
  if (event.Focus) return ResetNotifications();
  for (const ScheduledNotificationData& data : scheduler.ScheduleNotifications()) SendConfiguredNotification(data);
}

// `data` is a copy, so swapping its record for one of the variants leaves the plan as it was. The
// time and the text arguments stay those of the planned notification.
void NotificationController::SendConfiguredNotification(ScheduledNotificationData data) {
  const auto& variants = data.pushNotificationData->Variants;
  data.pushNotificationData = engine::PickAny(variants);
  platform->SendNotification(data, state.sendLogs);
}

void NotificationController::SendDebugNotifications(const std::vector<std::string>& ids) {
  for (const ScheduledNotificationData& data : scheduler.ScheduleDebugNotifications(ids))
    SendConfiguredNotification(data);
}

void NotificationController::SetPushEnabled(bool enabled) {
  if (enabled == state.enablePush) return;
  // The scheduler has its own copy of the flag, which must change together with the saved one.
  state.enablePush = scheduler.PushEnabled = enabled;
  if (enabled)
    IsDeviceNotificationsEnabled([this](bool allowed) {
      // With notifications blocked on the device, this ends the question that follows an update,
      // as an answer in the window would.
      if (!allowed) SetDeviceNotificationsEnabled(false);
    });
  Owner.Save();
  EventManager::Fire(Notification_Switch{enabled});
  if (!enabled) AnalyticsController::NotificationEvent(Event::NotificationDisabled, "", {}, true);
}

void NotificationController::SetEnableScheduleLogs(bool value) {
  state.scheduleLogs = scheduler.EnableLogs = value;
  Owner.Save();
}

void NotificationController::SetEnableSendLogs(bool value) {
  state.sendLogs = value;
  Owner.Save();
}

void NotificationController::IsDeviceNotificationsEnabled(const Answer& answer) {
  OrvisNotificationCenter::getInstance().isNotificationsEnabledWithCompletion(answer);
}

void NotificationController::SetDeviceNotificationsEnabled(bool /*enabled*/) {
  // Either answer counts, so the argument is unused. Clearing versionUpdated ends the question for
  // this run; the save holds the current version, so the next run finds lastVersion 1 and does not
  // ask either.
  if (!IsUpdatePermissionRequired()) return;
  versionUpdated = false;
  Owner.Save();
}

void NotificationController::CheckPermissionRequired() {
  const LevelId next = NotificationScheduler::PlayersLevel(1), &asked = state.requested;
  // One larger part is enough. With {0, 1, 5} asked, {0, 1, 6} is further and {0, 1, 5} is not.
  const bool isFurther = next.region > asked.region || next.location > asked.location || next.level > asked.level;
  PushNotificationsDataSet* dataSet = configs->DataSet();
  // Being further is not enough: the next level must equal one of the triggers exactly. Without a
  // data set nothing is required.
  isPermissionRequired = isFurther && dataSet &&
                         std::ranges::any_of(dataSet->permissionsTriggersList,
                                             [&](const auto& trigger) { return trigger.LevelId() == next; });
  // When the level is further but no trigger matches, the flag keeps its earlier value.
  if (isPermissionRequired || !isFurther) checkPermissionUpdated = true;
}

void NotificationController::IsPermissionRequired(const Answer& answer) {
  if (!answer) return;
  // Even when the question is due, the answer is true only if the device blocks notifications. The
  // callback holds its own copy of `answer`, so it does not depend on the caller's object living
  // on.
  if (isPermissionRequired || IsUpdatePermissionRequired())
    IsDeviceNotificationsEnabled([answer](bool allowed) { answer(!allowed); });
  else
    answer(false);
}

void NotificationController::SetLevelPermissionRequested() {
  // The next level becomes the asked one, so the check that follows finds nothing further and
  // clears isPermissionRequired. The order matters: checking first would leave the old result
  // standing.
  state.requested = NotificationScheduler::PlayersLevel(1);
  CheckPermissionRequired();
  Owner.Save();
}

void NotificationController::HandleLevelEnd(const Level_End& event) {
  if (event.Win) CheckPermissionRequired();
}

}  // namespace Corvane
