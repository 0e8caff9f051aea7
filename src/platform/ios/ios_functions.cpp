/*
 * Stands in for native iOS functions, which are called by class name and function name. A fixed
 * table lists the known functions with a neutral result for each, and that table is the authority:
 * a name outside it throws, both when called and when a replacement is added. Add puts a real
 * function in front of the fixed result. Call prefers such a function, but holds its result to the
 * kind that the table gives.
 */
#include "platform/ios/ios_functions.h"

#include "engine/base/services.h"
#include "engine/base/text.h"

namespace Corvane {

IosFunctions& IosFunctions::Get() { return engine::Services::Get().Find<IosFunctions>(); }

// The returned reference points into the static table, so it stays valid while the program runs.
// An unknown class and an unknown function end in the same exception, which names both.
static const IosValue& FixedResult(const std::string& className, const std::string& name) {
  const IosFunctions::Results& results = IosFunctions::FixedResults();
  if (const auto functions = results.find(className); functions != results.end())
    if (const auto found = functions->second.find(name); found != functions->second.end()) return found->second;
  throw std::runtime_error(fmt::format("{} has no iOS function \"{}\"", className, name));
}

// The callback is the second argument. It gets the first argument back together with 0, and it
// runs before Call returns, not in a later frame. What it returns becomes the result of this
// function, so it must be of the kind that the table lists for this name.
IosFunctions::IosFunctions() {
  // The only one that answers without the SDK: nobody has decided yet.
  Add("OrvisDeviceiOS", "requestTrackingAuthorizationWithCompletionHandlerNative",
      [](const IosArguments& given) { return IosValueAs<IosFunction>(given.at(1))({given.at(0), 0}); });
}

void IosFunctions::Add(const std::string& className, const std::string& name, IosFunction function) {
  // Called only for its exception: a misspelt name fails here, when it is added, instead of never
  // being reached by a call. The map is still untouched at that point.
  FixedResult(className, name);
  // Adding the same pair again replaces the earlier function, also the one from the constructor.
  functions[{className, name}] = std::move(function);
}

IosValue IosFunctions::Call(const std::string& className, const std::string& name,
                            const IosArguments& arguments) const {
  // Looked up first, so an unknown name throws even before the added functions are searched.
  const IosValue& fixed = FixedResult(className, name);
  const auto found = functions.find({className, name});
  // Nothing was added for this name: the arguments are ignored and the fixed result is the answer.
  if (found == functions.end()) return fixed;
  IosValue result = found->second(arguments);
  // Compares the kinds of the values, not the values. For isDeviceJailbrokenNative the table holds
  // false, so a function may answer true, but one that answers with a text ends in the exception.
  if (result.index() != fixed.index())
    throw std::runtime_error(fmt::format("the iOS function \"{}\" gave a result of another kind", name));
  return result;
}

// The class belongs to the key because names repeat: getCurrentUserNative gives a text in
// OrvisUsersiOS and nothing in OrvisAuthenticationBaseClassiOS.
const IosFunctions::Results& IosFunctions::FixedResults() {
  // These serve as results and also as patterns for the check in Call, so changing the type of one
  // changes what added functions may return.
  static const IosValue none, flag = false, number = 0, longNumber = int64_t(0), handle = IosHandle(), text = "";
  static const struct {
    const char* className;
    IosValue result;
    // Single spaces part the names. Where a list runs over several literals, each but the last
    // must end in a space, or two names melt into one that nobody can call.
    std::string_view names;  ///< Of all that give this result.
  } all[] = {
      {"OrvisHelper", none, "orvis_set_mem_allocation_function"},
      {"OrvisServiceiOS", none,
       "initOrvisServiceNative initOrvisServiceWithParamsNative confirmBonusNative loadServerDataNative "
       "orvisRegisterForRemoteNotifications checkIntegrationNative"},
      {"OrvisServiceiOS", longNumber, "serverTimeNativeGetter"},
      {"OrvisServiceiOS", text, "orvisGetLaunchedUrlNative"},
      {"OrvisGDPRiOS", none,
       "orvisGDPRSetCallbacks orvisGDPROnlyForEU orvisGDPRWithAdvertising setLocalizationLanguageNative "
       "orvisGDPRShowDefaultAgreement orvisGDPRShowAgreementWithoutVersion checkIfUserGetsUnderGDPRNative "
       "shouldShowGDPRNative setUserHasAcceptedAgreementNative setUserChangedCCPAPreferencesNative"},
      {"OrvisGDPRiOS", number, "orvisGDPRGetAgreementTime getCurrentCCPAUserPreferencesNative"},
      {"OrvisGDPRiOS", -1, "orvisGDPRGetAgreedVersion"},
      {"OrvisGDPRiOS", text, "getSupportedLocalizationsNative"},
      {"OrvisGDPRiOS", flag, "shouldShowCCPAButtonNative"},
      {"OrvisDeviceiOS", text, "orvisDeviceGetCountryNative orvisDeviceGetModelNative orvisDeviceGetOpenUDID"},
      {"OrvisDeviceiOS", flag, "isDeviceJailbrokenNative shouldShowTrackingAuthorizationDialogNative"},
      {"OrvisDeviceiOS", none,
       "openSystemSettingsOfApplicationNative requestTrackingAuthorizationWithCompletionHandlerNative"},
      {"OrvisDeviceiOS", number, "currentTrackingAuthorizationStatusNativeGetter"},
      {"OrvisUsersiOS", none,
       "setUserIdNative logoutCurrentUserNative sendUserJsonDataNative markCheaterWithFailIntNative"},
      {"OrvisUsersiOS", text, "generateUserIdentifierNative getCurrentUserNative getCurrentUserIdentifierNative"},
      {"OrvisVantrelliOS", none,
       "orvisVantrellEventNative trackRegistrationEventNative trackLoginEventNative setBufferingPeriodNative "
       "setForcingPeriodNative flushNative attributionDelegateNativeSetter"},
      {"OrvisMetricsiOS", none, "OrvisAddMetricNative OrvisAddMetricStringNative orvisBankSendPaymentInfoNative"},
      {"OrvisLogiOS", none, "orvisWriteLogNative orvisWriteLogPaymentNative"},
      {"OrvisNotificationManageriOS", none,
       "orvisNotificationsSetDelegateNative orvisNotificationsAddNotificationNative "
       "orvisNotificationsRemoeNotificationNative orvisNotificationsAreNotificationsEnabledNative "
       "orvisNotificationsNotificationsSettingsNative orvisNotificationsSetCategoriesNative"},
      {"OrvisNotificationManageriOS", text,
       "orvisNotificationsGetAllNotificationsNative orvisNotificationsGetNotificationNative"},
      {"OrvisNotificationCenter", handle, "currentCenterNative"},
      {"OrvisNotificationCenter", none,
       "manuallyStartCenterNative excludePermissionsForNotificationsAuthorizationRequestNative "
       "delegateNativeSetter remoteDelegateNativeSetter localDelegateNativeSetter "
       "authorizationDelegateNativeSetter addNotificationNative findPendingNotificationWithIdentifierNative "
       "getPendingNotificationsWithCompletionHandlerNative removePendingNotificationsWithIdentifiersNative "
       "removeAllPendingNotificationsNative findDeliveredNotificationWithIdentifierNative "
       "getDeliveredNotificationsWithCompletionHandlerNative "
       "removeDeliveredNotificationsWithIdentifiersNative removeAllDeliveredNotificationsNative "
       "registerCategoriesNative isNotificationsEnabledWithCompletionNative "
       "getUserSettingsWithCompletionHandlerNative sendDeviceTokenToOrvisServerAsStringNative "
       "registerForNotificationsAndRequestAuthorisationNative "
       "requestNotificationsAuthorisationFromUserWithTypesNative "
       "requestDeviceTokenForRemoteNotificationsNative enableOrvisNotificationsNative "
       "disableOrvisNotificationsNative"},
      {"OrvisNotificationCenter", text, "deviceTokenNativeGetter"},
      {"OrvisNotificationCenter", flag, "isOrvisNotificationsEnabledNative"},
      {"OrvisAuthenticationBaseClassiOS", none,
       "delegateNativeSetter loginNative loginWithCompletionHandlerNative loginWithScopesNative logoutNative "
       "getCurrentUserNative"},
      {"OrvisAuthenticationBaseClassiOS", flag, "isLoggedInNative"},
      {"OrvisAuthenticationBaseClassiOS", IosText(), "getAuthInfoNative"},
      {"OrvisAuthenticationBaseClassiOS", number, "socialIdNative"},
      {"OrvisAuthenticationSocialBaseiOS", none,
       "getAvatarForPlayerWithIdNative getFriendsIdsNative getUserWithIdNative getUsersWithIdsNative "
       "showPostOnWallDialogNative sendInviteNative sendGameRequestNative getGameRequestsNative"},
      {"OrvisAuthenticationGamesBaseiOS", none,
       "getAvatarForPlayerWithIdNative getAchievementsNative "
       "showAchievementsControllerOnViewControllerNative setStepsNative getLeaderboardsNative "
       "showLeaderboardWithIdNative showAllLeaderboardsOnViewControllerNative submitScoreNative "
       "getCurrentPlayerScoreForLeaderboardWithIdNative getAllPlayersScoresForLeaderboardWithIdNative"},
  };
  // Filled on the first use and then kept, so later calls only look things up. The rows of one
  // class are gathered under one entry: OrvisServiceiOS has three rows here, and its
  // serverTimeNativeGetter comes out with the 64-bit zero.
  static const Results results = [] {
    Results filled;
    for (const auto& [className, result, names] : all)
      for (const std::string_view name : engine::Split(names, ' ')) filled[className].emplace(name, result);
    return filled;
  }();
  return results;
}

}  // namespace Corvane
