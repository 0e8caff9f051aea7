/*
 * Builds the SDK's Java notifications, reads their options back and manages the device's channels.
 * Make creates the object and fills in the plain options, AddCustomView then adds the layout to
 * the same object, and ReadOptions goes the other way. One table of names and members serves both
 * directions, so a text option is added in one place. Listener turns the SDK's two callbacks into
 * a single function that gets a News.
 */
#include "services/orvis/notifications/android_push.h"

namespace Orvis {

using Options = OrvisNotificationExtraOptionsAndroid;

/// In the order in which the SDK is told them.
static constexpr struct {
  // Put after "set" or "get" to form the Java method, so "Icon" calls setIcon and getIcon and the
  // spelling must match both. ReadOptions also goes by the prefix "Channel" to know what to skip.
  std::string_view name;
  std::string Options::* member;
} TextOptions[] = {{"GroupMessage", &Options::GroupMessage},
                   {"GroupTitle", &Options::GroupTitle},
                   {"ChannelId", &Options::ChannelId},
                   {"ChannelName", &Options::ChannelName},
                   {"ChannelGroupId", &Options::ChannelGroupId},
                   {"ChannelGroupName", &Options::ChannelGroupName},
                   {"Icon", &Options::Icon},
                   {"LargeIcon", &Options::LargeIcon}};

JavaObject AndroidPush::Make(const std::string& text, int32_t id, int64_t unixTime, const std::string& title,
                             const Options& options, const std::string& sound) {
  const auto push = OrvisHelper::Class("OrvisPushNotification").Call<JavaObject>("create", text, id, unixTime);
  // An empty value makes no call, so the Java object keeps what create gave it.
  const auto set = [&](std::string_view name, const std::string& value) {
    if (!value.empty()) push.Call("set" + std::string(name), value);
  };
  set("Title", title);
  if (options.GroupId != 0) push.Call("setGroupId", options.GroupId);
  for (const auto& [name, member] : TextOptions) set(name, options.*member);
  set("Sound", sound);
  return push;
}

// Expects a push that Make has returned. The layout is named first and its parts are filled
// afterwards, each call getting the current activity.
void AndroidPush::AddCustomView(const JavaObject& push, const Options& options) {
  const JavaObject activity = OrvisHelper::getCurrentActivity();
  if (!options.CustomView.empty()) push.Call("setCustomViewByName", options.CustomView, activity);
  // These texts are names of resources, stored by SetCustomViewTextFromRes. The literal ones from
  // SetCustomViewText are in GetCustomViewTextStrings and need the other Java method.
  for (const auto& [view, text] : options.GetCustomViewText()) push.Call("setCustomViewText", view, text, activity);
  for (const auto& [view, text] : options.GetCustomViewTextStrings())
    push.Call("setCustomViewTextString", view, text, activity);
  for (const auto& [view, image] : options.GetCustomViewImages())
    push.Call("setCustomViewImage", view, image, activity);
  if (const std::string& counter = options.GetCustomViewGroupCounter(); !counter.empty())
    push.Call("setCustomGroupCounterName", counter, activity);
}

std::string AndroidPush::Text(const JavaObject& push, const std::string& getter) {
  // Reading an optional lets a Java null arrive as nullopt instead of as a string.
  return push.Call<std::optional<std::string>>(getter).value_or("");
}

// With Channels::Skip the channel's and the channel group's id and name keep what `options` held
// before. The visibility and the custom view are not read in either case.
void AndroidPush::ReadOptions(const JavaObject& push, Options& options, Channels channels) {
  options.GroupId = push.Call<int32_t>("getGroupId");
  for (const auto& [name, member] : TextOptions)
    if (channels == Channels::Read || !name.starts_with("Channel"))
      options.*member = Text(push, "get" + std::string(name));
}

JavaObject AndroidPush::Listener(std::function<void(const News&)> heard) {
  // Makes one handler for each callback, differing only in the `clicked` they report. Each keeps
  // its own copy of `heard`, since both outlive this call.
  const auto hear = [heard = std::move(heard)](bool clicked) {
    return [heard, clicked](const JavaArguments& given) {
      heard({.clicked = clicked,
             .id = std::get<int32_t>(given.at(0)),
             .title = JavaTextOf(given.at(1)),
             .text = JavaTextOf(given.at(2)),
             .payload = JavaValueAs<JavaObject>(given.at(3), "payload"),
             .isLocal = std::get<bool>(given.at(4))});
    };
  };
  return Proxy({{"receivedNotification", hear(false)}, {"clickOnNotification", hear(true)}});
}

// Fills the fields of a Java object by name and hands it over whole. On Android the group that a
// channel names has to exist already, so groups are created first.
void AndroidChannels::Create(const OrvisNotificationChannel& channel) const {
  const JavaObject made = OrvisHelper::New("OrvisPushNotification$OrvisPushNotificationChannel");
  made.Set("Id", channel.Id);
  made.Set("Group", channel.Group);
  made.Set("Name", channel.Name);
  // An empty sound leaves the field as the new Java object has it.
  if (!channel.Sound.empty()) made.Set("Sound", channel.Sound);
  made.Set("Description", channel.Description);
  made.Set("ShowLights", channel.ShowLights);
  made.Set("ShouldVibrate", channel.ShouldVibrate);
  made.Set("Importance", int32_t(channel.Importance));
  center.Call("createNotificationChannel", OrvisHelper::getCurrentActivity(), made);
}

void AndroidChannels::Create(const OrvisNotificationChannelGroup& group) const {
  const JavaObject made = OrvisHelper::New("OrvisPushNotification$OrvisPushNotificationChannelsGroup");
  made.Set("Id", group.Id);
  made.Set("Name", group.Name);
  center.Call("createNotificationChannelGroup", OrvisHelper::getCurrentActivity(), made);
}

// The sound is not read back and stays empty, so a channel from this list does not equal the one
// it was created from if that had a sound.
std::vector<OrvisNotificationChannel> AndroidChannels::Channels() const {
  return OrvisHelper::androidObjectListToEngine(
      center.Call<JavaObject>("getNotificationChannels", OrvisHelper::getCurrentActivity()),
      [](const JavaObject& channel) {
        return OrvisNotificationChannel{
            .Id = channel.Get<std::string>("Id"),
            .Group = channel.Get<std::string>("Group"),
            .Name = channel.Get<std::string>("Name"),
            .Description = channel.Get<std::string>("Description"),
            .ShowLights = channel.Get<bool>("ShowLights"),
            .ShouldVibrate = channel.Get<bool>("ShouldVibrate"),
            .Importance = OrvisNotificationChannel::ChannelImportance(channel.Get<int32_t>("Importance"))};
      });
}

// Gives only the id and name of each group; which channels belong to it is found by comparing
// their Group in Channels().
std::vector<OrvisNotificationChannelGroup> AndroidChannels::Groups() const {
  return OrvisHelper::androidObjectListToEngine(
      center.Call<JavaObject>("getNotificationChannelGroups", OrvisHelper::getCurrentActivity()),
      [](const JavaObject& group) {
        return OrvisNotificationChannelGroup{group.Get<std::string>("Id"), group.Get<std::string>("Name")};
      });
}

void AndroidChannels::DeleteChannel(const std::string& id) const {
  center.Call("deleteNotificationChannel", OrvisHelper::getCurrentActivity(), id);
}

// On Android the channels of a group are deleted together with it.
void AndroidChannels::DeleteGroup(const std::string& id) const {
  center.Call("deleteNotificationChannelGroup", OrvisHelper::getCurrentActivity(), id);
}

}  // namespace Orvis
