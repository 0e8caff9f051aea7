#include "menu/activities/menu_activities.h"

#include <optional>

#include "account/cloud_saves/conflict_window.h"
#include "configuration/confs_controller.h"
#include "engine/base/services.h"
#include "engine/base/text.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/window_events.h"
#include "hotel/comments/character_comments_controller.h"
#include "level/flow/level_controller.h"
#include "menu/level_starter.h"
#include "menu/main_menu_controller.h"
#include "menu/prompts/prompt_windows.h"
#include "menu/prompts/rate_us_controller.h"
#include "menu/prompts/vote_us_controller.h"
#include "menu/quit_game_window.h"
#include "player/progress/progress_controller.h"
#include "rewards/chests/chapter_chest_controller.h"
#include "rewards/chests/chapter_chest_widget.h"
#include "rewards/daily_bonus/daily_bonus_controller.h"
#include "rewards/daily_bonus/daily_bonus_window.h"
#include "rewards/player_return/player_return_controller.h"
#include "rewards/player_return/player_return_finish_window.h"
#include "rewards/player_return/player_return_progress_window.h"
#include "rewards/player_return/player_return_start_window.h"
#include "services/network/network_controller.h"
#include "shop/offers/offer_window.h"
#include "shop/offers/offers_controller.h"
#include "streak/win_streak_controller.h"
#include "streak/windows/win_streak_end_window.h"
#include "streak/windows/win_streak_start_window.h"
#include "streak/windows/win_streak_window.h"
#include "tutor/tutors.h"
#include "upgrades/journal/delivery_window.h"
#include "upgrades/journal/journal_window.h"
#include "upgrades/recommendation_controller.h"
#include "upgrades/upgrade_animation_manager.h"
#include "upgrades/upgrade_shop.h"
#include "upgrades/upgrades_controller.h"
#include "windows/window_manager.h"

namespace Corvane {

namespace {

/// An offer that begins now, for whom the menu has nothing else to ask.
class ShowOffer final : public RequirableActivityGenerator {
 public:
  explicit ShowOffer(ShowJournal& recommendation) : recommendation(recommendation) {}

 private:
  engine::Routine Activity() override {
    const Offer* offer = IsQuiet() ? New() : nullptr;
    if (!offer) co_return;
    recommendation.Cancel();
    co_await WindowManager::ShowWindowRoutine<OfferWindow>([offer](OfferWindow& window) { window.Show(*offer); });
  }
  static bool IsQuiet() {
    const NetworkController* network = NetworkController::Instance();
    const OffersConfig* config = OffersConfig::Load();
    engine::Services& services = engine::Services::Get();
    return network && network->NetworkReachable && network->IAPStoreReady && config &&
           config->IsQuiet(ProgressController::Instance()->LevelId().level) &&
           !services.Find<RateUsController>().IsRateRequired() && !services.Find<VoteUsController>().IsVoteRequired();
  }
  /// Those that come seldom go first, since the others can wait.
  static const Offer* New() {
    OffersController& offers = *OffersController::Instance();
    if (offers.IsNewHolidayOffer()) return OffersConfig::GetById(offers.HolidayOfferId());
    if (offers.IsNewSpecialOffer()) return OffersConfig::GetById(offers.SpecialOfferId());
    return offers.IsNewOffer() ? OffersConfig::GetById(offers.OfferId()) : nullptr;
  }

  ShowJournal& recommendation;
};

/// Whoever has come into the hotel and is shown nothing reaches for "Play", and no advice gets in between. It can still
/// be had from the journal's button.
class LetArrive final : public IActivityGenerator {
 public:
  explicit LetArrive(ShowJournal& recommendation) : recommendation(recommendation) {}

 private:
  bool TryGetActivity(FocusActivity&) override {
    constexpr double fewFrames = 0.2;
    const double now = engine::Clock::Get().RealTime();
    if (!arrivedAt)
      arrivedAt = now;
    else if (!std::exchange(hasArrived, true) && now - *arrivedAt < fewFrames)
      recommendation.Cancel();
    return false;
  }

  ShowJournal& recommendation;
  std::optional<double> arrivedAt;
  bool hasArrived = false;
};

class ShowQuitWindow final : public RequirableActivityGenerator {
  /// Whoever has opened something else by now goes on playing.
  bool TryGetActivity(FocusActivity& activity) override {
    if (WindowManager::Exists() && WindowManager::Instance().HasWindows()) Cancel();
    return RequirableActivityGenerator::TryGetActivity(activity);
  }
  engine::Routine Activity() override { return WindowManager::ShowWindowRoutine<QuitGameWindow>(); }
};

/// Asks for a favour, but only on a quiet visit to the menu: whoever has seen another window there is left in peace.
template <class Controller, bool (Controller::*due)() const, class Window>
class AskFavour final : public RequirableActivityGenerator {
 public:
  AskFavour() { EventManager::Subscribe(this, &AskFavour::OnWindowAppear); }
  ~AskFavour() override { EventManager::Drop(this); }

 private:
  void OnWindowAppear(const Window_Appear&) { Cancel(); }
  engine::Routine Activity() override {
    if (!(engine::Services::Get().Find<Controller>().*due)()) co_return;
    MainMenuController::Instance()->RecommendationActivityGenerator().Cancel();
    co_await WindowManager::ShowWindowRoutine<Window>();
  }
};
using AskForRating = AskFavour<RateUsController, &RateUsController::IsRateRequired, RateUsWindow>;
using AskForVote = AskFavour<VoteUsController, &VoteUsController::IsVoteRequired, VoteUsWindow>;

/// Shows something whenever there is a reason to.
class ShowWhen final : public IActivityGenerator {
 public:
  ShowWhen(bool (*due)(), engine::Routine (*show)()) : due(due), show(show) {}

 private:
  bool TryGetActivity(FocusActivity& activity) override {
    if (!due()) return false;
    activity = show;
    return true;
  }

  bool (*due)();
  engine::Routine (*show)();
};

template <class Window>
engine::Routine Open() {
  return WindowManager::ShowWindowRoutine<Window>();
}

bool IsBonusDue() {
  const DailyBonusController* bonus = DailyBonusController::Instance();
  return bonus && bonus->IsBonusAvailable() && !ConfsController::Instance()->IsLocked("DailyBonusWindow") &&
         !ProgressController::Instance()->NewLocation();
}

bool HasDeliveries() {
  return UpgradeShop::OfPlayersHotel() && !ProgressController::Instance()->Upgrades()->FinishedUpgrades().empty();
}

bool HasStreakEnded() {
  const WinStreakController* streak = WinStreakController::Instance();
  return streak && streak->IsRewardAvailable();
}

/// Whether somebody who came back is to be welcomed, or has earned the chest.
template <bool inProgress>
bool IsReturnRewardDue() {
  const PlayerReturnController* controller = PlayerReturnController::Instance();
  return controller && !PlayerReturnController::IsLocked() && controller->InProgress() == inProgress &&
         controller->IsRewardAwailable();
}

/// One window hands over all that waits for somebody who comes back, so that the next tap can be "Play".
engine::Routine WelcomeBack() {
  co_await WindowManager::ShowWindowRoutine<PlayerReturnStartWindow>([](PlayerReturnStartWindow& window) {
    if (IsBonusDue()) {
      const int tier = DailyBonusController::Instance()->RewardTier();
      window.Add(ConfsController::Instance()->dailyBonus.rewards[size_t(tier)].content,
                 [tier] { DailyBonusController::Instance()->GainBonus(tier); });
    }
    // Nobody is met with what has come to nothing. A bell that was won is still celebrated.
    const WinStreakController* streak = WinStreakController::Instance();
    if (HasStreakEnded() && streak->CurrentState() != StreakState::Win)
      window.Add(*streak->EndedStreakReward(), [] { WinStreakController::Instance()->ApplyEndedStreakReward(); });
    window.Show();
  });
  // What was delivered is simply there, and the hotel shows it.
  if (HasDeliveries()) ProgressController::Instance()->Upgrades()->CleanFinishedUpgrades();
  MainMenuController::Instance()->RecommendationActivityGenerator().Cancel();
}

/// The window leads to the chest.
engine::Routine FinishPlayerReturn() {
  co_await WindowManager::ShowWindowRoutine<PlayerReturnFinishWindow>();
  co_await engine::Until([] { return !WindowManager::Instance().IsPrevWindow(WindowType::ChestWindow); });
}

/// What the player's level has to teach in the menu: once, right after the level before was won, or each time.
class ShowTutor final : public IActivityGenerator {
  bool TryGetActivity(FocusActivity& activity) override {
    ProgressController* progress = ProgressController::Instance();
    const LevelInfo* level = progress ? ConfsController::Instance()->FindLevelInfo(progress->LevelId()) : nullptr;
    if (!level) return false;
    const bool once = !level->menuTutorOnce.empty();
    if (once ? !progress->levelJustCompleted.MenuTutorOnce.Take() : level->menuTutor.empty()) return false;
    activity = [name = once ? level->menuTutorOnce : level->menuTutor] { return Teach(name); };
    return true;
  }

  static engine::Routine Teach(std::string name) {
    const LevelController* hotel = LevelController::Instance();
    engine::SceneObject* tutorial = hotel && hotel->levelContainer ? hotel->levelContainer->Find(name) : nullptr;
    if (tutorial) {
      tutorial->SetActive(true);
      co_await engine::NextFrame();
    }
    if (const FocusActivity* coded = Tutors::tutors.Find(name)) co_await (*coded)();
  }
};

/// The bar of the chapter moves on, and what it has reached is handed out. No offer or advice covers it meanwhile, and
/// whoever has opened a chest or does something else by then is spared them.
class ShowChestReward final : public IActivityGenerator {
 public:
  ShowChestReward(MainMenuController& menu, MenuActivities& activities) : menu(menu), activities(activities) {}

 private:
  bool TryGetActivity(FocusActivity& activity) override {
    const ChapterChestController* chests = ChapterChestController::Instance();
    hasOpenedChest = chests && chests->IsRewardTime();
    auto* widget = menu.InChildren<ChapterChestWidget>();
    if (widget) activity = [this, widget] { return Play(*widget); };
    return widget;
  }
  engine::Routine Play(ChapterChestWidget& widget) {
    co_await widget.Play();
    co_await engine::Until([&] { return !widget.IsMoving() || IsPlayerBusy(); });
    if (hasOpenedChest || widget.IsMoving()) activities.LeaveInPeace();
  }
  bool IsPlayerBusy() const {
    const LevelStarter* starter = LevelStarter::Instance();
    return (starter && starter->StartFromMenu) || activities.journal.IsRequired() ||
           activities.QuitWindow().IsRequired() || WindowManager::Instance().HasWindows();
  }

  MainMenuController& menu;
  MenuActivities& activities;
  bool hasOpenedChest = false;
};

/// A win streak begins with one window. What lies on its way shows after a win that has reached a milestone, and to
/// those who ask.
class ShowWinStreak final : public IActivityGenerator {
  bool TryGetActivity(FocusActivity& activity) override {
    const WinStreakController* streak = WinStreakController::Instance();
    if (!streak) return false;
    const bool isNew = streak->IsStreakStartAvailable();
    const bool isFurther = streak->CurrentState() == StreakState::InProgress && streak->IsMilestoneLevel();
    if (!isNew && !(isFurther && WinStreakWindow::HasNews())) return false;
    activity = [isNew] { return Show(isNew); };
    return true;
  }
  static engine::Routine Show(bool isNew) {
    if (isNew)
      co_await WindowManager::ShowWindowRoutine<WinStreakStartWindow>();
    else
      co_await WindowManager::ShowWindowRoutine<WinStreakWindow>();
  }
};

bool IsAboutToPlay() {
  const LevelStarter* starter = LevelStarter::Instance();
  return starter && starter->StartFromMenu;
}

/// What is new in the hotel that is loaded just now. Whoever wants to play meanwhile sees it at the level's beginning.
class ShowUpgrades final : public IActivityGenerator {
  bool TryGetActivity(FocusActivity& activity) override {
    UpgradeAnimationManager* hotel = UpgradeAnimationManager::Instance();
    if (!hotel || !hotel->TryGetActivity(activity)) return false;
    if (!IsAboutToPlay()) return true;
    hotel->Start(hotel->PlayUpgradeAnimation());
    return false;
  }
  void Interrupt() override {
    if (UpgradeAnimationManager* hotel = UpgradeAnimationManager::Instance()) hotel->Interrupt();
  }
};

/// Somebody in the hotel has something to say, but not to a player who is about to do something else.
class ShowComments final : public IActivityGenerator {
 public:
  explicit ShowComments(const ShowJournal& journal) : journal(journal) {}

 private:
  bool TryGetActivity(FocusActivity& activity) override {
    if (IsAboutToPlay() || journal.IsRequired()) return false;
    CharacterCommentsController* comments = CharacterCommentsController::Instance();
    return comments && comments->TryGetActivity(activity);
  }

  const ShowJournal& journal;
};

/// One thing after the other.
class StartActivities final : public RequirableActivityGenerator {
 public:
  StartActivities(MainMenuController& menu, MenuActivities& activities) : menu(menu), chestReward(menu, activities) {
    // What has been earned comes before what is still to be won.
    steps = {&activities.returnProgress, &tutor, &returnFinish, &winStreakEnd, &chestReward, &winStreak};
  }

 private:
  engine::Routine Activity() override {
    for (IActivityGenerator* step : steps) {
      while (menu.PauseActivities) co_await engine::NextFrame();
      if (FocusActivity activity; step->TryGetActivity(activity)) co_await PlayActivity(activity);
    }
  }

  MainMenuController& menu;
  ShowTutor tutor;
  ShowWhen returnFinish{&IsReturnRewardDue<true>, &FinishPlayerReturn};
  ShowWhen winStreakEnd{&HasStreakEnded, &WinStreakEndWindow::PlayStreakEnd};
  ShowChestReward chestReward;
  ShowWinStreak winStreak;
  std::vector<IActivityGenerator*> steps;
};

/// Whoever has bought what was advised sees it drop in at once, unless there are coins for more.
engine::Routine CloseOnceBought(engine::Ref<JournalWindow> journal, std::string id) {
  const int before = UpgradeShop::TierNow(id);
  while (UpgradeShop::TierNow(id) == before) co_await engine::NextFrame();
  co_await engine::RealSeconds(0.45f);
  // What was delivered is unpacked first.
  while (!WindowManager::Instance().IsPrevWindow(WindowType::JournalWindow)) co_await engine::NextFrame();
  if (!RecommendationController::Instance()->IsRecommendedAvailable())
    journal->Get<WindowController>()->HideWhenShown();
}

}  // namespace

engine::Routine ShowJournal::Activity() {
  return WindowManager::ShowWindowRoutine<JournalWindow>(
      [id = std::exchange(RecommendedId, {})](JournalWindow& journal) {
        journal.Show(id);
        if (!id.empty()) journal.Start(CloseOnceBought(journal, id));
      });
}

engine::Routine ShowPlayerReturnProgress::Activity() {
  const PlayerReturnController& controller = *PlayerReturnController::Instance();
  if (PlayerReturnController::IsLocked() || !controller.InProgress() || controller.IsRewardAwailable()) co_return;
  co_await WindowManager::ShowWindowRoutine<PlayerReturnProgressWindow>();
}

MenuActivities::MenuActivities(MainMenuController& menu) {
  start = Add<StartActivities>(menu, *this);
  offer = Add<ShowOffer>(recommendation);
  quitWindow = Add<ShowQuitWindow>();
  rating = Add<AskForRating>();
  vote = Add<AskForVote>();
  dailyBonus = Add<ShowWhen>(&IsBonusDue, &Open<DailyBonusWindow>);
  order = {Add<LetArrive>(recommendation),
           Add<ShowWhen>(&ConflictWindow::IsDue, &ConflictWindow::Ask),  // Before anything is given to a save.
           Add<ShowWhen>(&IsReturnRewardDue<false>, &WelcomeBack),       // With the day's gift, if there is one.
           dailyBonus,
           start,
           offer,
           Add<ShowWhen>(&HasDeliveries, &Open<DeliveryWindow>),
           Add<ShowUpgrades>(),
           rating,
           &recommendation,
           Add<ShowComments>(journal),
           Add<ShowWhen>(&HasStreakEnded, &WinStreakEndWindow::PlayStreakEnd),
           LevelStarter::Instance(),
           &journal,
           quitWindow,
           vote};
  std::erase(order, nullptr);
}

void MenuActivities::LeaveInPeace() {
  recommendation.Cancel();
  for (RequirableActivityGenerator* asking : {offer, rating, vote}) asking->Cancel();
}

void MenuActivities::Require() {
  LeaveInPeace();  // What was advised last may be bought by now.
  start->Require(true);
  if (!journal.IsRequired())
    for (RequirableActivityGenerator* asking : {offer, rating, vote}) asking->Require(true);
  // Nobody is kept from the next level after a win.
  ProgressController* progress = ProgressController::Instance();
  if (progress && progress->levelJustCompleted.Offer.Take()) offer->Cancel();
  RecommendationController* recommendations = RecommendationController::Instance();
  if (!recommendations || !recommendations->IsRecommendedAvailable()) return;
  // Who has asked for the journal already sees the advice there, and not a second journal after it.
  ShowJournal& shown = journal.IsRequired() ? journal : recommendation;
  shown.RecommendedId = recommendations->RecommendedUpgrade();
  shown.Require(false);
}

}  // namespace Corvane
