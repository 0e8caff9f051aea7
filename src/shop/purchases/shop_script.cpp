#include "shop/purchases/shop_script.h"

#include <stdexcept>

#include "events/event_manager.h"
#include "events/meta_events.h"
#include "events/system_events.h"
#include "level/flow/game_controller.h"
#include "save/game_state.h"
#include "shop/purchases/purchases_controller.h"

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
  if (!game) return;
  game->LockAllControls();
  timeOut.Stop();
  timeOut = Start(WaitForStore());
}

engine::Routine ShopScript::WaitForStore() {
  co_await engine::RealSeconds(longestStoreWait);
  if (GameController::Instance())
    engine::Log::Exception(std::runtime_error("Waiting too long for a response from the store"));
  // An answer that comes later still counts.
  EndWait();
  EventManager::Fire(Purchase_Done{});
}

void ShopScript::EndWait() {
  timeOut.Stop();
  if (GameController* game = GameController::Instance()) game->UnlockAllControls();
}

// The windows that tell the player how it went, and the counter to which the crystals fly, join these two.

void ShopScript::OnPurchasesComplete(const Product& product) {
  if (!isStartMenuWasLoaded) return;
  EndWait();
  PurchasesController::Instance()->PurchaseComplete(product);
  if (GameState::Instance()->SaveInstant()) Store::Get().Confirm(product.transaction);
}

void ShopScript::OnPurchasesFailed(const std::string&, PurchaseFailure) { EndWait(); }

}  // namespace Corvane
