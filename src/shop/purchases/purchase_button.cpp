/*
 * Fires Purchase_Started on a press, before it shows busy and hands productId to the store.
 */
#include "shop/purchases/purchase_button.h"

#include "engine/ui/button.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "platform/store/store.h"

namespace Corvane {

void PurchaseButton::Describe(engine::Type<PurchaseButton>& type) {
  type.Field("busy", &PurchaseButton::busy);
  Hears(type, &PurchaseButton::OnStarted, &PurchaseButton::OnDone);
}

void PurchaseButton::OnCreate() { Needed(Get<engine::Button>()).click.Add(this, &PurchaseButton::Buy); }

void PurchaseButton::Buy() {
  EventManager::Fire(Purchase_Started{});
  if (busy) busy->SetActive(true);
  Store::Get().Buy(productId);
}

// With false just the button is locked and busy is left alone; with true both go back to rest.
void PurchaseButton::Free(bool free) {
  Get<engine::Button>()->interactable = free;
  if (busy && free) busy->SetActive(false);
}

}  // namespace Corvane
