/*
 * Listens to the store on behalf of the game. A purchase that starts locks the controls and sets
 * WaitForStore running; success, failure and time-out pass through EndWait, which unlocks them and
 * fires Purchase_Done. A success is booked, saved and confirmed in that order, then shown by
 * HandOver. Before the start menu has loaded, successes are left unconfirmed, and
 * OnStartMenuLoaded asks the store to restore.
 */
#include "shop/purchases/shop_script.h"

#include <stdexcept>

#include "events/event_manager.h"
#include "events/meta_events.h"
#include "events/system_events.h"
#include "level/flow/game_controller.h"
#include "menu/main_menu_controller.h"
#include "player/money/balance_widget.h"
#include "save/game_state.h"
#include "shop/purchases/purchase_failed_window.h"
#include "shop/purchases/purchase_success_window.h"
#include "shop/purchases/purchases_controller.h"
#include "windows/window_manager.h"

namespace Corvane {

/// How long the store may keep the controls locked, in real seconds.
static constexpr float longestStoreWait = 60;

void ShopScript::Describe(engine::Type<ShopScript>& type) {
  Hears(type, &ShopScript::OnStartMenuLoaded, &ShopScript::OnReload);
}

void ShopScript::OnActivate() { Store::Get().listener = this; }

void ShopScript::OnStartMenuLoaded(const StartMenuLoaded&) {
  isStartMenuWasLoaded = true;
  Store::Get().Restore();
}

void ShopScript::OnPurchaseStarted(const std::string&) {
  GameController* game = GameController::Instance();
  // No time-out starts here without a game, and a purchase without one counts as not awaited in
  // OnPurchasesComplete.
  if (!game) return;
  game->LockAllControls();
  // A second start begins the wait anew, so that the earlier time-out cannot cut it short.
  timeOut.Stop();
  timeOut = Start(WaitForStore());
}

void ShopScript::TellOfFailure(const std::string& what) {
  Start(WindowManager::ShowWindowRoutine<PurchaseFailedWindow>(
      [what](PurchaseFailedWindow& window) { window.Say("Windows/PurchaseFailed/" + what); }));
}

engine::Routine ShopScript::WaitForStore() {
  co_await engine::RealSeconds(longestStoreWait);
  if (GameController::Instance())
    engine::Log::Exception(std::runtime_error("Waiting too long for a response from the store"));
  // An answer that comes later still counts.
  EndWait();
  TellOfFailure("Late");
}

void ShopScript::EndWait() {
  timeOut.Stop();
  if (GameController* game = GameController::Instance()) game->UnlockAllControls();
  EventManager::Fire(Purchase_Done{});
}

/// The one that the player sees: windows have their own, over that of the menu.
static BalanceCrystalWidget* CrystalCounter() {
  const std::vector<BalanceCrystalWidget*> counters = engine::Scenes::Get().All<BalanceCrystalWidget>();
  return counters.empty() ? nullptr : counters.back();
}

void ShopScript::OnPurchasesComplete(const Product& product) {
  if (!isStartMenuWasLoaded) return;
  // Has to be read before EndWait, which stops the time-out.
  const bool isAwaited = timeOut.Running();
  EndWait();
  const bool isNew = PurchasesController::Instance()->PurchaseComplete(product);
  // A repeat is confirmed too, as it was paid out before. If saving fails, the store is not told.
  if (GameState::Instance()->SaveInstant()) Store::Get().Confirm(product.transaction);
  if (isNew) Start(HandOver(product, isAwaited));
}

/// With a window, a level, a lesson, or something that the menu shows.
static bool IsPlayerBusy() {
  const MainMenuController* menu = MainMenuController::Instance();
  return WindowManager::Instance().HasWindows() || (menu && !menu->IsIdle());
}

// The product is taken by value, since the routine can outlast the caller's reference by many
// frames.
engine::Routine ShopScript::HandOver(Product product, bool isAwaited) {
  while (!isAwaited && IsPlayerBusy()) co_await engine::NextFrame();
  const engine::Ref<BalanceCrystalWidget> counter = CrystalCounter();
  // The balance has been paid already, so the counter must hold the crystals back before the
  // window sends them flying.
  if (counter) counter->Retain(PurchasesController::GetCrystalsInProduct(product));
  co_await WindowManager::ShowWindowRoutine<PurchaseSuccessWindow>(
      [product, counter](PurchaseSuccessWindow& window) { window.Show(product, counter.Get()); });
}

void ShopScript::OnPurchasesFailed(const std::string&, PurchaseFailure reason) {
  EndWait();
  // A declined purchase ends the wait without a window.
  if (reason != PurchaseFailure::Declined) TellOfFailure("Refused");
}

}  // namespace Corvane
