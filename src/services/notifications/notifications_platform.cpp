/*
 * Turns planned notifications into the SDK's own and manages the Android channels they are shown
 * in. SendNotification translates the texts, makes sure that the channel exists, fills in the
 * layout and images and queues the result with a delay in seconds. `createdChannels` links the
 * methods: CreateChannel fills it, SendNotification reads it and Dispose deletes what it lists.
 * The dummy platform only logs channels.
 */
#include "services/notifications/notifications_platform.h"

#include <algorithm>

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/text/localization.h"
#include "engine/time/local_date.h"
#include "services/orvis/notifications/orvis_notification_center.h"
#include "services/orvis/notifications/orvis_notification_manager.h"
#include "services/orvis/orvis_device.h"

namespace Corvane {

using namespace std::chrono;
using Orvis::OrvisNotificationCenter;
using Orvis::OrvisNotificationManager;

// For a channel "Daily" the title is looked up as "Notifications/DailyChannelName".
static std::string TermOf(const std::string& channelId, const char* what) {
  return engine::Localization::Get().Translate("Notifications/" + channelId + what).value_or("");
}

std::string AndroidNotificationsPlatform::ChannelTitle(const std::string& channelId) {
  return TermOf(channelId, "ChannelName");
}
std::string AndroidNotificationsPlatform::ChannelDescription(const std::string& channelId) {
  return TermOf(channelId, "ChannelDesc");
}

void AndroidNotificationsPlatform::ResetNotifications() {
  OrvisNotificationCenter::getInstance().removeAllPendingNotifications();
}

void AndroidNotificationsPlatform::CreateChannel(const std::string& channelId, const std::string& title,
                                                 const std::string& description) {
  OrvisNotificationManager& manager = OrvisNotificationManager::getInstance();
  const Orvis::OrvisNotificationChannel channel{
      .Id = channelId, .Group = channelId, .Name = title, .Description = description};
  // The group comes first because the channel refers to it by id. Each channel has a group of its
  // own with the same id and title.
  manager.createNotificationChannelGroup({.Id = channelId, .Name = title});
  manager.createNotificationChannel(channel);
  // A second call for the same id replaces the entry, so after a change of language the new title
  // is the one that is sent.
  createdChannels[channelId] = channel;
}

int AndroidNotificationsPlatform::GetNextIdentifier() {
  // Runs from 1 to 9999 and round again: 9999 % 9999 + 1 is 1. As the counter starts at 1, the
  // first identifier given out is 2.
  lastIdentifier = lastIdentifier % LastIdentifier + 1;
  return lastIdentifier;
}

void AndroidNotificationsPlatform::SendNotification(const ScheduledNotificationData& data, bool showLogs) {
  const PushNotificationData& record = *data.pushNotificationData;
  const std::string channel = engine::EnumName(record.NotificationChannel());
  const std::string title = data.LocalizedTitle(), body = data.LocalizedBody();
  // The SDK takes a delay and not a date. It is negative for a time that has passed, which the
  // minimum of 10 below makes up for.
  const int64_t seconds = duration_cast<std::chrono::seconds>(data.scheduleTime - engine::UtcNow()).count();
  const std::string channelTitle = ChannelTitle(channel), channelDescription = ChannelDescription(channel);
  if (showLogs)
    engine::Log::Info(
        "{}", engine::Format("[AndroidNotifications] Send: notificationId={0}, UtcTime={1}, LocalTime={2}, "
                             "layoutId={3}, title={4}, text={5}, smallIcon={6}, largeIcon={7}, channelId={8}, "
                             "groupId={9}, channelName={10}, channelDesc={11}",
                             record.id, engine::DateText(data.scheduleTime),
                             engine::DateText(engine::LocalOf(data.scheduleTime)), record.layoutId, title, body,
                             record.iconSmall, record.iconLarge, channel, engine::EnumName(record.NotificationGroup()),
                             channelTitle, channelDescription));
  // Channels are otherwise created one a frame, so this one may not have had its turn yet. The
  // lookup of its name below relies on the entry made here.
  if (!createdChannels.Contains(channel)) CreateChannel(channel, channelTitle, channelDescription);

  auto notification =
      Orvis::OrvisNotification::Create(title, body, GetNextIdentifier(), std::max<int64_t>(seconds, 10));
  // NotificationReceiveDelegate reads this id back when the notification arrives or is clicked.
  notification.DeveloperPayload = {{"Id", record.id}};
  Orvis::OrvisNotificationExtraOptionsAndroid& options = notification.AndroidExtraOptions;
  options.ChannelId = channel;
  options.ChannelName = options.ChannelGroupName = createdChannels[channel].Name;
  // Layout and background together name the view: "wide" and "blue" give "wide_blue".
  options.CustomView = record.layoutId + "_" + record.backImage;
  options.SetCustomViewText("content_title", title);
  options.SetCustomViewText("content_text", body);
  options.Icon = record.iconSmall;
  options.LargeIcon = record.iconLarge;
  options.SetCustomViewImage("imageViewIcon", record.leftImage);
  options.SetCustomViewImage("imageViewIcon1", record.rightImage);
  options.SetCustomViewImage("imageFireIcon", record.emojiIcon);
  OrvisNotificationCenter::getInstance().addNotification(notification);
}

void AndroidNotificationsPlatform::PermissionsRequest(bool /*firstTime*/) {
  Orvis::OrvisDevice::getInstance().openSystemSettingsOfApplication();
}

// Covers the channels created since the start or the last Dispose, as the list is not saved.
// Emptying it makes the next SendNotification create its channel again.
void AndroidNotificationsPlatform::Dispose() {
  for (const auto& [id, channel] : createdChannels)
    OrvisNotificationManager::getInstance().deleteNotificationChannel(id);
  createdChannels.Clear();
}

void DummyNotificationsPlatform::CreateChannel(const std::string& channelId, const std::string& title,
                                               const std::string& description) {
  engine::Log::Info("CreateChannel: channelId={}, title={}, description={}", channelId, title, description);
}

}  // namespace Corvane
