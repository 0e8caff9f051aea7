#include "shop/shop_script.h"

#include <stdexcept>

#include "events/event_manager.h"
#include "events/meta_events.h"
#include "events/system_events.h"
#include "level/flow/game_controller.h"
#include "shop/keepers.h"

namespace Corvane {

/// How long the store may keep the controls locked, in real seconds.
static constexpr float longestStoreWait = 60;

void ShopScript::Describe(engine::Type<ShopScript>& type) {
  Hears(type, &ShopScript::OnStartMenuLoaded, &ShopScript::OnReload);
}

void ShopScript::OnActivate() { Store::Get().listener = this; }

void ShopScript::OnStartMenuLoaded(const StartMenuLoaded&) {
  isStartMenuWasLoaded = true;
  while (!productsToApply.empty()) {
    std::string next = std::move(productsToApply.front());
    productsToApply.pop_front();
    DoPurchasesComplete(next);
  }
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

void ShopScript::OnPurchasesComplete(const std::string& productId) {
  if (isStartMenuWasLoaded)
    DoPurchasesComplete(productId);
  else
    productsToApply.push_back(productId);
}

// The windows that tell the player how it went, and the counter to which the crystals fly, join these two.

void ShopScript::DoPurchasesComplete(const std::string& productId) {
  EndWait();
  PurchasesController::Instance()->PurchaseComplete(productId);
}

void ShopScript::OnPurchasesFailed(const std::string&, const std::string&) { EndWait(); }

}  // namespace Corvane
