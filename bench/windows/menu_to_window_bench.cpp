/*
 * Measures how long each window takes to come when it is opened from the menu of a game that has
 * just started. A table pairs the name of the expected object with a function that opens it, and
 * the benchmark's argument is an index into that table. Each run plays a new game towards the main
 * menu, lets loading settle, opens one entry and then times sixty frames one by one. The name is
 * both the label of the result and what the scenes are searched for, so it has to match the object
 * exactly.
 */
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <ctime>
#include <thread>

#include "account/cloud_saves/confirm_conflict_window.h"
#include "account/cloud_saves/conflict_window.h"
#include "account/cloud_saves/success_sync_window.h"
#include "account/login/connection_window.h"
#include "account/login/save_progress_window.h"
#include "boosters/tokens_info_window.h"
#include "level/windows/enter_name_window.h"
#include "menu/prompts/prompt_windows.h"
#include "platform/advertisements/rewarded_videos.h"
#include "platform/login/social_network.h"
#include "platform/store/store.h"
#include "rewards/compensation/compensation_window.h"
#include "shop/additional_window.h"
#include "shop/adverts/ad_error_window.h"
#include "shop/adverts/televisor_window.h"
#include "shop/offers/offer_reject_window.h"
#include "shop/offers/offer_window.h"
#include "shop/open_shop.h"
#include "shop/purchases/purchase_failed_window.h"
#include "shop/purchases/purchase_success_window.h"
#include "support/played_game.h"
#include "windows/notices/last_level_window.h"
#include "windows/notices/new_update_window.h"
#include "windows/notices/no_internet_window.h"
#include "windows/window_manager.h"

namespace Corvane {

namespace {

struct Opening {
  const char* name;  ///< Of the object that comes.
  void (*open)();
};

// The lambda captures nothing, which is what lets it become a plain function pointer and the whole
// table stay constexpr. A window that needs data before it is shown can't use this and gets an
// entry of its own.
template <class Window>
constexpr Opening Plain(const char* name) {
  return {name, [] { WindowManager::ShowWindow<Window>(); }};
}

/// All that is shown by shop, offers, films, accounts and requests.
constexpr Opening openings[] = {
    {"ShopWindow", [] { OpenShop(); }},
    {"OfferWindow",
     [] {
       // The result of GetById is dereferenced unchecked, so the offer has to be in the
       // configuration of the measured content.
       WindowManager::ShowWindow<OfferWindow>(
           [](OfferWindow& window) { window.Show(*OffersConfig::GetById("rescue_pack")); });
     }},
    {"PurchaseSuccessWindow",
     [] {
       WindowManager::ShowWindow<PurchaseSuccessWindow>(
           [](PurchaseSuccessWindow& window) { window.Show(*Store::Get().Find("season_pack"), nullptr); });
     }},
    {"AdditionalWindow",
     [] { WindowManager::ShowWindow<AdditionalWindow>([](AdditionalWindow& window) { window.Show("Live"); }); }},
    {"ConflictWindow",
     [] {
       WindowManager::ShowWindow<ConflictWindow>([](ConflictWindow& window) {
         const SaveInfo info{.LastLocationName = "Seaside", .Time = 1780315200};
         window.Show(info, info);
       });
     }},
    {"ConfirmConflictWindow",
     [] {
       WindowManager::ShowWindow<ConfirmConflictWindow>([](ConfirmConflictWindow& window) { window.Show([] {}); });
     }},
    Plain<OfferRejectWindow>("OfferRejectWindow"),
    Plain<PurchaseFailedWindow>("PurchaseFailedWindow"),
    Plain<TelevisorWindow>("TelevisorWindow"),
    Plain<AdErrorWindow>("AdErrorWindow"),
    Plain<SaveProgressWindow>("SaveProgressWindow"),
    Plain<ConnectionWindow>("ConnectionWindow"),
    Plain<SuccessSyncWindow>("SuccessSyncWindow"),
    Plain<CompensationWindow>("CompensationWindow"),
    Plain<TokensInfoWindow>("TokensInfoWindow"),
    Plain<EnterNameWindow>("EnterNameWindow"),
    Plain<RateUsWindow>("RateUsWindow"),
    Plain<VoteUsWindow>("VoteUsWindow"),
    Plain<LastLevelWindow>("LastLevelWindow"),
    Plain<NewUpdateWindow>("NewUpdateWindow"),
    Plain<NoInternetWindow>("NoInternetWindow"),
    {"BankSheet", [] { Store::Get().Buy("season_pack"); }},
    {"GuestBook", [] { SocialNetwork::Get().LogIn({}, [] {}); }},
    {"Television", [] { RewardedVideos::Get().Show(); }},
};

}  // namespace

/// The processor's time on this thread, which other programs do not lengthen.
static double Worked() {
  // Seconds and nanoseconds are joined into one number: 2 s and 500,000,000 ns give 2.5. Work
  // handed to other threads is not in it.
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

/// The second after something is opened in the menu for the first time, with all that is drawn: its longest frame, the
/// most that the game works for one, and in which frame the window is there.
static void MenuToWindow(benchmark::State& state) {
  const Opening& opening = openings[state.range(0)];
  constexpr int frames = 60;
  double longest = 0, most = 0;
  int without = 0;
  for (auto _ : state) {
    // A new game for each iteration keeps the opening a first one. Building it costs nothing in
    // the result, since only the time given to SetIterationTime counts.
    PlayedGame game("");
    game.engine->renderer.Shot();  // From now on there is something to draw with.
    // 500 frames of 1/60 s are a little over eight seconds of game time; drawing one in twenty
    // makes 25 pictures.
    for (int i = 0; i < 500; ++i) {
      game.engine->Frame(1.0 / 60);
      if (i % 20 == 0) game.engine->Draw();
    }
    // What the menu asked for ahead of time is there by now.
    while (game.engine->sprites.Loading()) std::this_thread::sleep_for(std::chrono::milliseconds(10));
    for (int i = 0; i < 20; ++i) game.engine->Draw();
    opening.open();
    double sum = 0;
    for (int i = 0; i < frames; ++i) {
      const auto start = std::chrono::steady_clock::now();
      const double before = Worked();
      game.engine->Frame(1.0 / 60);
      game.engine->Draw();
      // Taken before Finish, so that waiting for the painter counts in the frame's length but not
      // in the game's own work.
      most = std::max(most, Worked() - before);
      game.engine->renderer.Painter().Finish();
      const double seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
      sum += seconds;
      longest = std::max(longest, seconds);
      // Adds one for each frame in which the object is missing. If it is first found in the third
      // frame and stays, this ends at 2 and the counter below says 3.
      without += !game.engine->scenes.FindObject(opening.name);
    }
    // Missing in all 60 frames means that it was never there, and a time for it would say nothing.
    if (without == frames) return state.SkipWithError("it does not come");
    state.SetIterationTime(sum);
  }
  state.SetLabel(opening.name);
  state.counters["longest frame in ms"] = 1000 * longest;
  state.counters["most work in ms"] = 1000 * most;
  state.counters["there in frame"] = without + 1;
}
// The range covers each index of the table, so a new entry is measured without a change here.
BENCHMARK(MenuToWindow)
    ->DenseRange(0, std::size(openings) - 1)
    ->UseManualTime()
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);

}  // namespace Corvane
