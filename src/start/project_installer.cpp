/*
 * Tells the service container how to make the game's services, and the game state which
 * controllers it consists of. Bindings store factories and make nothing themselves, so a factory
 * may ask for a service that is bound further down. Controllers of the state are either
 * constructed for it or taken from the container, and some of the latter look up the state in
 * their turn. A new controller needs an entry in the registry, and also a binding if it belongs to
 * the container.
 */
#include "start/project_installer.h"

#include "account/cloud_saves/download_controller.h"
#include "account/cloud_saves/saves_client.h"
#include "account/login/social_facebook_controller.h"
#include "boosters/boosters_controller.h"
#include "boosters/buffs/buff_controller.h"
#include "bot/journal/bot_event_handler.h"
#include "configuration/application_config.h"
#include "configuration/confs_controller.h"
#include "configuration/data_sets.h"
#include "engine/base/services.h"
#include "engine/text/localization.h"
#include "hotel/comments/character_comments_controller.h"
#include "hotel/comments/progress_tracker_controller.h"
#include "level/objectives/objectives_controller.h"
#include "level/second_chance/second_chance_controller.h"
#include "menu/prompts/rate_us_controller.h"
#include "menu/prompts/vote_us_controller.h"
#include "menu/settings/settings_controller.h"
#include "player/lives/lives_controller.h"
#include "player/money/balance_controller.h"
#include "player/progress/cutscenes_state_controller.h"
#include "player/progress/progress_controller.h"
#include "rewards/chests/chapter_chest_controller.h"
#include "rewards/compensation/compensation_controller.h"
#include "rewards/daily_bonus/daily_bonus_controller.h"
#include "rewards/player_return/player_return_controller.h"
#include "save/game_state.h"
#include "services/analytics/analytics_controller.h"
#include "services/analytics/analytics_controller_old.h"
#include "services/backend/provide_backend.h"
#include "services/install_services.h"
#include "services/network/network_controller.h"
#include "services/notifications/notification_controller.h"
#include "services/orvis/orvis_controller.h"
#include "services/time/time_controller.h"
#include "shop/adverts/ads_controller.h"
#include "shop/holidays/holidays_manager.h"
#include "shop/offers/offers_controller.h"
#include "shop/purchases/purchases_controller.h"
#include "start/back_button_controller.h"
#include "streak/win_streak_controller.h"
#include "upgrades/recommendation_controller.h"
#include "values/game_answers.h"
#include "windows/loading/scenes_loading_controller.h"
#include "windows/pause_controller.h"

namespace Corvane {

using engine::Services;

// Makes an entry whose factory builds a new T each time and gives it the state as its owner. The
// key is a literal independent of the class name, so a class can be renamed without touching its
// key.
template <class T>
static GameState::Entry Constructed(const char* key) {
  return {key, [](GameState& owner) { return std::make_shared<T>(owner); }};
}

/// The same object after every rebuild.
template <class T>
static GameState::Entry OfContainer(const char* key) {
  // The owner goes unused, since the container makes the object by its own binding. T must
  // therefore be bound in InstallBindings.
  return {key, [](GameState&) { return Services::Get().Share<T>(); }, true};
}

/// In this order the controllers are made, started, ticked and saved.
static std::vector<GameState::Entry> Registry() {
  // Entries from the container stand after all the constructed ones, so a controller that these
  // rely on belongs above them.
  return {
      Constructed<BalanceController>("balance"),
      Constructed<BoostersController>("boosters"),
      Constructed<ConfsController>("confs"),
      Constructed<CutscenesStateController>("cut_scenes"),
      Constructed<LivesController>("lives"),
      Constructed<ProgressController>("progress"),
      Constructed<ChapterChestController>("chapter_chest"),
      Constructed<PurchasesController>("purchases"),
      Constructed<TimeController>("time"),
      Constructed<CompensationController>("compensations"),
      Constructed<RecommendationController>("recommendations"),
      Constructed<ObjectivesController>("objectives"),
      Constructed<BuffController>("buffs"),
      Constructed<DailyBonusController>("daily_bonus"),
      Constructed<DownloadController>("download"),
      Constructed<PauseController>("pause"),
      Constructed<OffersController>("offer"),
      Constructed<NetworkController>("network"),
      Constructed<SecondChanceController>("second_chance"),
      Constructed<ProgressTrackerController>("progress_tracker_controller"),
      Constructed<WinStreakController>("win_streak"),
      Constructed<CharacterCommentsController>("character_comments"),
      Constructed<BackButtonController>("back_button"),
      Constructed<PlayerReturnController>("player_return"),
      Constructed<OrvisController>("ovris"),
      Constructed<AnalyticsControllerOld>("analytics_old"),
      Constructed<SocialFacebookController>("social"),
      Constructed<ScenesLoadingController>("scenes"),
      OfContainer<SettingsController>("settings"),
      OfContainer<AdsController>("advt"),
      OfContainer<NotificationController>("notification"),
      OfContainer<HolidaysManager>("holidays"),
      OfContainer<AnalyticsController>("analytics"),
      OfContainer<RateUsController>("rate_us"),
      OfContainer<VoteUsController>("vote_us"),
  };
}

// Binds the configuration of one data set. Each one shares the same ConfigJsonProvider, which is
// made when the first of them is asked for.
template <class T>
static void BindDataSet(Services& services) {
  services.Bind<ApplicationConfig<T>>(
      [&services] { return std::make_shared<ApplicationConfig<T>>(services.Share<ConfigJsonProvider>()); });
}

// Many factories capture the container by reference, so it must stay in place for as long as they
// can run.
void InstallBindings(Services& services) {
  // Localization is looked up at each call and not now, so the hook can be set before any terms
  // are loaded.
  GameAnswers::Get().termsOfCategory = [](const std::string& category) {
    return engine::Localization::Get().Terms(category);
  };
  // Factories further down also ask for IRemoteConfigProvider and FirebaseInitializer, which this
  // function does not bind by itself.
  ProvideBackend(services);
  InstallServiceBindings(services);
  services.Bind<SavesClient>([] { return std::make_shared<SavesClient>(); });
  // Registry() runs when the state is made, not at this binding, so the container's controllers
  // need not be bound yet.
  services.Bind<GameState>([] { return std::make_shared<GameState>(Registry()); });
  // The settings are loaded inside the factory too, so nothing is read while the bindings are
  // installed.
  services.Bind<ConfigJsonProvider>([&services] {
    return std::make_shared<ConfigJsonProvider>(services.Share<IRemoteConfigProvider>(), RemoteConfigsSettings::Load());
  });
  BindDataSet<UpgradesDataSet>(services);
  BindDataSet<AdInfoDataSet>(services);
  BindDataSet<PushNotificationsDataSet>(services);
  services.Bind<SettingsController>([] { return std::make_shared<SettingsController>(); });
  services.Bind<HolidaysManager>([] { return std::make_shared<HolidaysManager>(); });
  // The state's entries share this controller, so a shared pointer back to the state would close a
  // ring of owners; Find hands over the object itself instead. The configurations are shared,
  // because they have no such way back. As this factory looks up the state, the state must be
  // reachable in the container before its entry for this controller is run.
  services.Bind<AdsController>([&services] {
    return std::make_shared<AdsController>(services.Find<GameState>(), services.Share<AdsController::UpgradesConfigs>(),
                                           services.Share<AdsController::AdConfigs>());
  });
  services.Bind<BotEventHandler>([] { return std::make_shared<BotEventHandler>(20); });
  // Asking for this controller also makes the HolidaysManager if nobody has asked for it before,
  // and the next binding uses the same one.
  services.Bind<RateUsController>(
      [&services] { return std::make_shared<RateUsController>(services.Find<HolidaysManager>()); });
  services.Bind<VoteUsController>(
      [&services] { return std::make_shared<VoteUsController>(services.Find<HolidaysManager>()); });
  // The controller below asks for the interface, so another platform needs a change in this line
  // alone.
  services.Bind<INotificationsPlatform>([] { return std::make_shared<AndroidNotificationsPlatform>(); });
  services.Bind<NotificationController>([&services] {
    return std::make_shared<NotificationController>(services.Find<GameState>(),
                                                    services.Share<NotificationController::Configs>(),
                                                    services.Share<INotificationsPlatform>());
  });
  // The state is again passed without shared ownership, for the same reason as with the adverts.
  services.Bind<AnalyticsController>([&services] {
    return std::make_shared<AnalyticsController>(services.Find<GameState>(), services.Share<FirebaseInitializer>());
  });
}

}  // namespace Corvane
