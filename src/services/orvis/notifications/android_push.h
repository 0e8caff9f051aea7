#pragma once

#include "services/orvis/notifications/orvis_notification.h"
#include "services/orvis/orvis_helper.h"

namespace Orvis {

/// The SDK's Java notifications, which both notification interfaces here are made of.
namespace AndroidPush {

/// With all that is asked for but its payload and its own layout.
JavaObject Make(const std::string& text, int32_t id, int64_t unixTime, const std::string& title,
                const OrvisNotificationExtraOptionsAndroid& options, const std::string& sound);
void AddCustomView(const JavaObject& push, const OrvisNotificationExtraOptionsAndroid& options);

std::string Text(const JavaObject& push, const std::string& getter);  ///< Empty for null.
enum class Channels { Read, Skip };
void ReadOptions(const JavaObject& push, OrvisNotificationExtraOptionsAndroid& options, Channels channels);

/// What the SDK calls when a notification is shown or clicked on: `heard` gets which of these it was, the id, title,
/// text and payload, and whether the device itself had planned it.
struct News {
  bool clicked = false;
  int32_t id = 0;
  std::string title, text;
  JavaObject payload;
  bool isLocal = false;
};
JavaObject Listener(std::function<void(const News&)> heard);

}  // namespace AndroidPush

/// The device's notification channels.
class AndroidChannels {
 public:
  explicit AndroidChannels(JavaObject center) : center(std::move(center)) {}

  void Create(const OrvisNotificationChannel& channel) const;
  void Create(const OrvisNotificationChannelGroup& group) const;
  std::vector<OrvisNotificationChannel> Channels() const;
  std::vector<OrvisNotificationChannelGroup> Groups() const;
  void DeleteChannel(const std::string& id) const;
  void DeleteGroup(const std::string& id) const;

 private:
  JavaObject center;
};

}  // namespace Orvis
