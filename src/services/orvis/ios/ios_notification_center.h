/*
 * Carries notifications, permission questions and delegate events between the game and the SDK's
 * notification center. Two private helpers shape the calls: Call for those that answer at once or
 * not at all, and Ask for those that answer through a completion. Notifications, categories and
 * lists of identifiers go out as JSON texts. Events come back through callbacks that Set and
 * SetAuthorizationDelegate register, after the delegate itself has been stored.
 */
#pragma once

#include "services/orvis/ios/ios_notification_forms.h"
#include "services/orvis/notifications/orvis_notification_center.h"
#include "services/orvis/orvis_log.h"

namespace Orvis::iOS {

class OrvisNotificationCenter final : public Orvis::OrvisNotificationCenter {
 public:
  void SetDelegate(std::shared_ptr<IOrvisNotificationCenterDelegate> value) override {
    using Delegate = IOrvisNotificationCenterDelegate;
    Set(delegate, std::move(value), "delegateNativeSetter", &Delegate::OnNotificationReceive,
        &Delegate::OnNotificationClick);
  }
  void SetRemoteDelegate(std::shared_ptr<IOrvisNotificationCenterRemoteDelegate> value) override {
    using Delegate = IOrvisNotificationCenterRemoteDelegate;
    Set(remoteDelegate, std::move(value), "remoteDelegateNativeSetter", &Delegate::OnRemoteNotificationReceive,
        &Delegate::OnRemoteNotificationClick);
  }
  void SetLocalDelegate(std::shared_ptr<IOrvisNotificationCenterLocalDelegate> value) override {
    using Delegate = IOrvisNotificationCenterLocalDelegate;
    Set(localDelegate, std::move(value), "localDelegateNativeSetter", &Delegate::OnLocalNotificationReceive,
        &Delegate::OnLocalNotificationClick);
  }
  void SetAuthorizationDelegate(std::shared_ptr<IOrvisNotificationCenterAuthorizationDelegate> value) override {
    using Delegate = IOrvisNotificationCenterAuthorizationDelegate;
    // Stored before the callback is made, since Event copies the listener into it.
    authorizationDelegate.Set(std::move(value));
    // This event carries no notification to be checked, so the listener's general Event can read
    // the arguments itself, from index 0 on.
    Call("authorizationDelegateNativeSetter",
         authorizationDelegate.Event(&Delegate::OnRequestUserNotificationsAuthorizationWithResult));
  }
  std::optional<std::string> DeviceToken() override { return Call<IosText>("deviceTokenNativeGetter"); }

  // The reference is not const, yet the notification is only read here and comes back unchanged.
  void addNotification(OrvisNotification& notification) override {
    Call("addNotificationNative", Json::Serialize(FormOf(notification)));
  }
  void findPendingNotificationWithIdentifier(const std::string& identifier, const Found& completion) override {
    Ask("findPendingNotificationWithIdentifierNative", completion, identifier);
  }
  void getPendingNotificationsWithCompletionHandler(const Listed& completion) override {
    Ask("getPendingNotificationsWithCompletionHandlerNative", completion);
  }
  // The identifiers cross as one JSON array: two of them as an array of two texts, none as an
  // empty array.
  void removePendingNotificationsWithIdentifiers(const std::vector<std::string>& identifiers) override {
    Call("removePendingNotificationsWithIdentifiersNative", Json::Serialize(identifiers));
  }
  void removeAllPendingNotifications() override { Call("removeAllPendingNotificationsNative"); }
  void findDeliveredNotificationWithIdentifier(const std::string& identifier, const Found& completion) override {
    Ask("findDeliveredNotificationWithIdentifierNative", completion, identifier);
  }
  void getDeliveredNotificationsWithCompletionHandler(const Listed& completion) override {
    Ask("getDeliveredNotificationsWithCompletionHandlerNative", completion);
  }
  void removeDeliveredNotificationsWithIdentifiers(const std::vector<std::string>& identifiers) override {
    Call("removeDeliveredNotificationsWithIdentifiersNative", Json::Serialize(identifiers));
  }
  void removeAllDeliveredNotifications() override { Call("removeAllDeliveredNotificationsNative"); }
  void registerCategories(const std::vector<OrvisNotificationCategory>& categories) override {
    // Begins as an array, so that no categories at all are sent as an empty array and not as null.
    Value forms = Value::array();
    for (const OrvisNotificationCategory& category : categories) forms.push_back(FormOf(category));
    Call("registerCategoriesNative", Json::Serialize(forms));
  }

  void isNotificationsEnabledWithCompletion(const OrvisCompletion<bool>& completion) override {
    Ask("isNotificationsEnabledWithCompletionNative", completion);
  }
  void getUserSettingsWithCompletionHandler(
      const OrvisCompletion<std::optional<OrvisNotificationSettings>>& completion) override {
    Ask("getUserSettingsWithCompletionHandlerNative", completion);
  }
  void sendDeviceTokenToOrvisServerAsString(const std::string& deviceToken) override {
    Call("sendDeviceTokenToOrvisServerAsStringNative", deviceToken);
  }
  void registerForNotificationsAndRequestAuthorisation() override {
    Call("registerForNotificationsAndRequestAuthorisationNative");
  }
  void requestNotificationsAuthorisationFromUserWithTypes(AuthorizationOptions options) override {
    Call("requestNotificationsAuthorisationFromUserWithTypesNative", options);
  }
  void requestDeviceTokenForRemoteNotifications() override { Call("requestDeviceTokenForRemoteNotificationsNative"); }
  // Goes to the function table directly, without the empty handle and the center that Call would
  // put first. Sending it through Call would shift the options from the first place to the third.
  // The same holds for manuallyStartCenter, which takes no arguments.
  void excludePermissionsForNotificationsAuthorizationRequest(AuthorizationOptions options) override {
    functions.Call("excludePermissionsForNotificationsAuthorizationRequestNative", options);
  }
  void manuallyStartCenter() override { functions.Call("manuallyStartCenterNative"); }
  void enableOrvisNotifications(Type type) override { Call("enableOrvisNotificationsNative", type); }
  void disableOrvisNotifications(Type type) override { Call("disableOrvisNotificationsNative", type); }
  bool isOrvisNotificationsEnabled(Type type) override { return Call<bool>("isOrvisNotificationsEnabledNative", type); }

 private:
  // Puts an empty handle and the center before the arguments, so a call has the same beginning as
  // one from Ask. The type has to be named where an answer is wanted: isOrvisNotificationsEnabled
  // sends an empty handle, the center and the type, and reads a bool.
  template <class Result = void, class... Arguments>
  Result Call(const char* function, Arguments&&... arguments) const {
    return functions.Call<Result>(function, IosHandle(), center, std::forward<Arguments>(arguments)...);
  }
  // Fills the leading handle with the pending completion and adds Answer as the last argument. A
  // search for the identifier "a" thus sends the completion's handle, the center, "a" and Answer.
  // An empty completion gives a null handle, and the question is still asked.
  template <class Completion, class... Arguments>
  void Ask(const char* function, const Completion& completion, const Arguments&... arguments) const {
    functions.Call(function, Pending(completion), center, arguments..., Answer);
  }

  template <class Delegate>
  using Hears = void (Delegate::*)(const OrvisNotification&);
  // Shared by the three delegates that hear of a notification being received and clicked. The
  // setter gets the callbacks in that order, received first.
  template <class Delegate>
  void Set(Listener<std::shared_ptr<Delegate>>& listener, std::shared_ptr<Delegate> value, const char* setter,
           Hears<Delegate> received, Hears<Delegate> clicked) const {
    // Must come before the callbacks are made, because each of them keeps a copy of the listener.
    listener.Set(std::move(value));
    Call(setter, Event(listener, received), Event(listener, clicked));
  }
  // The delegates take a notification and not an optional one, so the general Event of the
  // listener has no place for a form that cannot be read. This one reads into an optional first
  // and calls the delegate only when there is something to give.
  template <class Delegate>
  static IosFunction Event(const Listener<std::shared_ptr<Delegate>>& listener, Hears<Delegate> method) {
    return [listener, method](const IosArguments& given) {
      // The form is copied into the task, which therefore does not depend on the arguments after
      // the callback has returned.
      listener.Hear([method, form = given.at(0)](const auto& delegate) {
        std::optional<OrvisNotification> notification;
        Read(form, notification);
        if (notification)
          ((*delegate).*method)(*notification);
        else
          OrvisLog::getInstance().addLog("Failed to deserialize notification, skipping.");
      });
      return IosValue();
    };
  }

  static constexpr IosClass functions{"OrvisNotificationCenter"};
  // Asked for once, when the object is built, so constructing it already calls the SDK. All calls
  // that name a center use this one.
  const IosHandle center = functions.Call<IosHandle>("currentCenterNative");
  Listener<std::shared_ptr<IOrvisNotificationCenterDelegate>> delegate;
  Listener<std::shared_ptr<IOrvisNotificationCenterRemoteDelegate>> remoteDelegate;
  Listener<std::shared_ptr<IOrvisNotificationCenterLocalDelegate>> localDelegate;
  Listener<std::shared_ptr<IOrvisNotificationCenterAuthorizationDelegate>> authorizationDelegate;
};

}  // namespace Orvis::iOS
