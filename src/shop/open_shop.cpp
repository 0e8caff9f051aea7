/*
 * Keeps a plus on screen in step with whether the shop can be opened. A connection change, or a
 * window that comes or goes, leads to ShowPlus, which works the answer out afresh. Activation
 * resets that state and asks for the sprite sheets early; a tap goes to OpenShop.
 */
#include "shop/open_shop.h"

#include "engine/draw/sprites.h"
#include "engine/draw/window.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "events/window_events.h"
#include "services/network/network_controller.h"
#include "shop/shop_window.h"
#include "windows/window_manager.h"

namespace Corvane {

void OpenShop() { WindowManager::TryShowWindow<ShopWindow>(); }

void ShopSummoner::Describe(engine::Type<ShopSummoner>& type) {
  type.Field("plus", &ShopSummoner::plus);
  Hears(type, &ShopSummoner::OnConnection, &ShopSummoner::OnWindowAppear, &ShopSummoner::OnWindowHide);
}

void ShopSummoner::OnActivate() {
  shopIsOpen = false;
  ShowPlus();
  // The shop and the offers are to be there at once.
  if (!engine::Window::Get().HasGraphics()) return;
  for (const char* sheet : {"shop", "chests", "boosters", "outside", "offers"}) engine::Sprites::Get().Request(sheet);
  engine::Sprites::Get().Request("people", 2);  // As windows show them.
}

void ShopSummoner::OnPointerClick(engine::PointerEvent&) {
  if (!shopIsOpen) OpenShop();
}

void ShopSummoner::ShowPlus() {
  const NetworkController* network = NetworkController::Instance();
  // A missing controller counts as no connection, so the plus is hidden.
  plus->SetActive(network && network->NetworkReachable && network->IAPStoreReady && !shopIsOpen);
}

void ShopSummoner::OnWindowAppear(const Window_Appear& event) {
  // The flag has to change before ShowPlus, which reads it; windows of other types leave it alone.
  if (event.Window->Type == WindowType::ShopWindow) shopIsOpen = true;
  ShowPlus();
}

void ShopSummoner::OnWindowHide(const Window_Hide& event) {
  if (event.Window->Type == WindowType::ShopWindow) shopIsOpen = false;
  ShowPlus();
}

}  // namespace Corvane
