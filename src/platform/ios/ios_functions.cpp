#include "platform/ios/ios_functions.h"

#include "engine/base/services.h"

namespace Corvane {

IosFunctions& IosFunctions::Get() { return engine::Services::Get().Find<IosFunctions>(); }

static const IosValue& FixedResult(const std::string& className, const std::string& name) {
  const IosFunctions::Results& results = IosFunctions::FixedResults();
  if (const auto functions = results.find(className); functions != results.end())
    if (const auto found = functions->second.find(name); found != functions->second.end()) return found->second;
  throw std::runtime_error(fmt::format("{} has no iOS function \"{}\"", className, name));
}

IosFunctions::IosFunctions() {
  // The only one that answers without the SDK: nobody has decided yet.
  Add("OrvisDeviceiOS", "requestTrackingAuthorizationWithCompletionHandlerNative",
      [](const IosArguments& given) { return IosValueAs<IosFunction>(given.at(1))({given.at(0), 0}); });
}

void IosFunctions::Add(const std::string& className, const std::string& name, IosFunction function) {
  FixedResult(className, name);
  functions[{className, name}] = std::move(function);
}

IosValue IosFunctions::Call(const std::string& className, const std::string& name,
                            const IosArguments& arguments) const {
  const IosValue& fixed = FixedResult(className, name);
  const auto found = functions.find({className, name});
  if (found == functions.end()) return fixed;
  IosValue result = found->second(arguments);
  if (result.index() != fixed.index())
    throw std::runtime_error(fmt::format("the iOS function \"{}\" gave a result of another kind", name));
  return result;
}

const IosFunctions::Results& IosFunctions::FixedResults() {
  static const IosValue none, flag = false, number = 0, longNumber = int64_t(0), handle = IosHandle(), text = "";
  static const Results results = {
      {"OrvisHelper", {{"orvis_set_mem_allocation_function", none}}},
      {"OrvisServiceiOS",
       {{"initOrvisServiceNative", none},
        {"initOrvisServiceWithParamsNative", none},
        {"serverTimeNativeGetter", longNumber},
        {"confirmBonusNative", none},
        {"loadServerDataNative", none},
        {"orvisRegisterForRemoteNotifications", none},
        {"checkIntegrationNative", none},
        {"orvisGetLaunchedUrlNative", text}}},
      {"OrvisGDPRiOS",
       {{"orvisGDPRSetCallbacks", none},
        {"orvisGDPROnlyForEU", none},
        {"orvisGDPRWithAdvertising", none},
        {"orvisGDPRGetAgreementTime", number},
        {"orvisGDPRGetAgreedVersion", -1},
        {"setLocalizationLanguageNative", none},
        {"getSupportedLocalizationsNative", text},
        {"orvisGDPRShowDefaultAgreement", none},
        {"orvisGDPRShowAgreementWithoutVersion", none},
        {"checkIfUserGetsUnderGDPRNative", none},
        {"shouldShowGDPRNative", none},
        {"setUserHasAcceptedAgreementNative", none},
        {"shouldShowCCPAButtonNative", flag},
        {"setUserChangedCCPAPreferencesNative", none},
        {"getCurrentCCPAUserPreferencesNative", number}}},
      {"OrvisDeviceiOS",
       {{"orvisDeviceGetCountryNative", text},
        {"orvisDeviceGetModelNative", text},
        {"orvisDeviceGetOpenUDID", text},
        {"isDeviceJailbrokenNative", flag},
        {"openSystemSettingsOfApplicationNative", none},
        {"currentTrackingAuthorizationStatusNativeGetter", number},
        {"requestTrackingAuthorizationWithCompletionHandlerNative", none},
        {"shouldShowTrackingAuthorizationDialogNative", flag}}},
      {"OrvisUsersiOS",
       {{"setUserIdNative", none},
        {"logoutCurrentUserNative", none},
        {"generateUserIdentifierNative", text},
        {"getCurrentUserNative", text},
        {"getCurrentUserIdentifierNative", text},
        {"sendUserJsonDataNative", none},
        {"markCheaterWithFailIntNative", none}}},
      {"OrvisVantrelliOS",
       {{"orvisVantrellEventNative", none},
        {"trackRegistrationEventNative", none},
        {"trackLoginEventNative", none},
        {"setBufferingPeriodNative", none},
        {"setForcingPeriodNative", none},
        {"flushNative", none},
        {"attributionDelegateNativeSetter", none}}},
      {"OrvisMetricsiOS",
       {{"OrvisAddMetricNative", none},
        {"OrvisAddMetricStringNative", none},
        {"orvisBankSendPaymentInfoNative", none}}},
      {"OrvisLogiOS", {{"orvisWriteLogNative", none}, {"orvisWriteLogPaymentNative", none}}},
      {"OrvisNotificationManageriOS",
       {{"orvisNotificationsSetDelegateNative", none},
        {"orvisNotificationsAddNotificationNative", none},
        {"orvisNotificationsGetAllNotificationsNative", text},
        {"orvisNotificationsRemoeNotificationNative", none},
        {"orvisNotificationsGetNotificationNative", text},
        {"orvisNotificationsAreNotificationsEnabledNative", none},
        {"orvisNotificationsNotificationsSettingsNative", none},
        {"orvisNotificationsSetCategoriesNative", none}}},
      {"OrvisNotificationCenter",
       {{"currentCenterNative", handle},
        {"manuallyStartCenterNative", none},
        {"excludePermissionsForNotificationsAuthorizationRequestNative", none},
        {"delegateNativeSetter", none},
        {"remoteDelegateNativeSetter", none},
        {"localDelegateNativeSetter", none},
        {"authorizationDelegateNativeSetter", none},
        {"deviceTokenNativeGetter", text},
        {"addNotificationNative", none},
        {"findPendingNotificationWithIdentifierNative", none},
        {"getPendingNotificationsWithCompletionHandlerNative", none},
        {"removePendingNotificationsWithIdentifiersNative", none},
        {"removeAllPendingNotificationsNative", none},
        {"findDeliveredNotificationWithIdentifierNative", none},
        {"getDeliveredNotificationsWithCompletionHandlerNative", none},
        {"removeDeliveredNotificationsWithIdentifiersNative", none},
        {"removeAllDeliveredNotificationsNative", none},
        {"registerCategoriesNative", none},
        {"isNotificationsEnabledWithCompletionNative", none},
        {"getUserSettingsWithCompletionHandlerNative", none},
        {"sendDeviceTokenToOrvisServerAsStringNative", none},
        {"registerForNotificationsAndRequestAuthorisationNative", none},
        {"requestNotificationsAuthorisationFromUserWithTypesNative", none},
        {"requestDeviceTokenForRemoteNotificationsNative", none},
        {"enableOrvisNotificationsNative", none},
        {"disableOrvisNotificationsNative", none},
        {"isOrvisNotificationsEnabledNative", flag}}},
      {"OrvisAuthenticationBaseClassiOS",
       {{"delegateNativeSetter", none},
        {"loginNative", none},
        {"loginWithCompletionHandlerNative", none},
        {"loginWithScopesNative", none},
        {"logoutNative", none},
        {"isLoggedInNative", flag},
        {"getCurrentUserNative", none},
        {"getAuthInfoNative", IosText()},
        {"socialIdNative", number}}},
      {"OrvisAuthenticationSocialBaseiOS",
       {{"getAvatarForPlayerWithIdNative", none},
        {"getFriendsIdsNative", none},
        {"getUserWithIdNative", none},
        {"getUsersWithIdsNative", none},
        {"showPostOnWallDialogNative", none},
        {"sendInviteNative", none},
        {"sendGameRequestNative", none},
        {"getGameRequestsNative", none}}},
      {"OrvisAuthenticationGamesBaseiOS",
       {{"getAvatarForPlayerWithIdNative", none},
        {"getAchievementsNative", none},
        {"showAchievementsControllerOnViewControllerNative", none},
        {"setStepsNative", none},
        {"getLeaderboardsNative", none},
        {"showLeaderboardWithIdNative", none},
        {"showAllLeaderboardsOnViewControllerNative", none},
        {"submitScoreNative", none},
        {"getCurrentPlayerScoreForLeaderboardWithIdNative", none},
        {"getAllPlayersScoresForLeaderboardWithIdNative", none}}},
  };
  return results;
}

}  // namespace Corvane
