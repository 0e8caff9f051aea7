/*
 * Announces a purchase before asking the store for it, so that the buttons that hear
 * Purchase_Started are locked until Purchase_Done.
 */
#include "shop/purchases/purchase_blocker_button.h"

#include "engine/ui/button.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "platform/store/store.h"

namespace Corvane {

void PurchaseBlockerButton::Describe(engine::Type<PurchaseBlockerButton>& type) {
  type.Field("busy", &PurchaseBlockerButton::busy);
  Hears(type, &PurchaseBlockerButton::OnStarted, &PurchaseBlockerButton::OnDone);
}

void PurchaseBlockerButton::OnCreate() { Needed(Get<engine::Button>()).click.Add(this, &PurchaseBlockerButton::Buy); }

void PurchaseBlockerButton::Buy() {
  EventManager::Fire(Purchase_Started{});
  if (busy) busy->SetActive(true);
  Store::Get().Buy(productId);
}

void PurchaseBlockerButton::Free(bool free) {
  Get<engine::Button>()->interactable = free;
  // Never shows busy: the other buttons are locked as well, and just the pressed one may show it.
  if (busy && free) busy->SetActive(false);
}

}  // namespace Corvane
