/*
 * Declares the iOS notification manager, which sends each request to the SDK as a native call and
 * hears the replies and events through one shared listener.
 */
#pragma once

#include "services/orvis/ios/ios_helper.h"
#include "services/orvis/notifications/orvis_notification_manager.h"

namespace Orvis::iOS {

class OrvisNotificationManageriOS final : public OrvisNotificationManager {
 public:
  void SetDelegate(std::shared_ptr<IOrvisNotificationDelegate> value) override;
  void addLocalNotification(const OrvisLocalNotification& notification) override;
  std::vector<OrvisLocalNotification> getLocalNotifications() override;
  void removeLocalNotification(int32_t id) override { sdk.Call("orvisNotificationsRemoeNotificationNative", id); }
  /// An empty one when there is none.
  std::optional<OrvisLocalNotification> getLocalNotification(int32_t id) override;
  void areNotificationsEnabled() override;
  void getNotificationsSettings() override;
  // The native function takes one text, so the names go as a JSON array.
  void setCategories(const std::vector<std::string>& categories) override {
    sdk.Call("orvisNotificationsSetCategoriesNative", Json::Serialize(categories));
  }

 private:
  static constexpr IosClass sdk{"OrvisNotificationManageriOS"};
  // Shares ownership of the delegate, so it stays alive while it is set here.
  Listener<std::shared_ptr<IOrvisNotificationDelegate>> delegate;
};

}  // namespace Orvis::iOS
