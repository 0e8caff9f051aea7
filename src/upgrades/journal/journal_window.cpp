/*
 * Fills a list with an entry for each upgrade that is not hidden, and keeps one selected with its
 * details on a card. Show stores a key and opens the window; the appear event then builds the list
 * and selects an entry, and the shown event scrolls to it. Entries left over are switched off and
 * kept for a later listing. Each frame also checks whether finished upgrades call for the delivery
 * window, and the menu's balances are faded out on activation and back in on disappearing.
 */
#include "upgrades/journal/journal_window.h"

#include <algorithm>

#include "engine/time/moves.h"
#include "engine/ui/canvas_group.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "events/window_events.h"
#include "menu/main_menu_controller.h"
#include "player/money/balance_widget.h"
#include "player/progress/progress_controller.h"
#include "upgrades/journal/delivery_window.h"
#include "upgrades/upgrades_controller.h"
#include "windows/window_manager.h"

namespace Corvane {

void JournalWindow::Describe(engine::Type<JournalWindow>& type) {
  type.Field("journalItem", &JournalWindow::journalItem)
      .Field("cardItem", &JournalWindow::cardItem)
      .Field("scrollRect", &JournalWindow::scrollRect)
      .Field("autoScrollMaxSpeed", &JournalWindow::autoScrollMaxSpeed);
  Hears(type, &JournalWindow::OnAppear, &JournalWindow::OnShown, &JournalWindow::OnDisappear);
}

/// As the journal lists them: what is still locked comes last.
static std::vector<UpgradeShop::Item*> ItemsInOrder(const UpgradeShop& shop) {
  std::vector<UpgradeShop::Item*> items = shop.Items();
  std::erase_if(items, [](const UpgradeShop::Item* item) { return item->hidden; });
  // False sorts before true, so an open upgrade with order 7 stands before a locked one with order
  // 2. Equal pairs keep the order in which the shop holds them.
  std::ranges::stable_sort(items, {},
                           [](UpgradeShop::Item* item) { return std::pair(item->IsJournalLocked(), item->ShopOrder); });
  return items;
}

// Uses an active view first, then a switched-off one, and copies the template only when both run
// out. It adds at most one view per call, so indices must be asked for in rising order from 0.
JournalItem& JournalWindow::TakeView(size_t index) {
  if (index < itemViewsActive.size()) return *itemViewsActive[index];
  if (itemViewsInactive.empty()) {
    itemViewsActive.push_back(journalItem->Copy(&scrollRect->content->Object()).Get<JournalItem>());
  } else {
    itemViewsActive.push_back(itemViewsInactive.back());
    itemViewsInactive.pop_back();
  }
  return *itemViewsActive.back();
}

void JournalWindow::Show(const std::string& key) {
  // Stored before the window opens, because OnAppear picks it up from there.
  openAt = key;
  Get<WindowController>()->Show();
}

void JournalWindow::OnAppear(const Window_Appear& event) {
  // The event may be about another window. The exchange empties openAt, so a key serves for one
  // opening and the next one without a key starts at the first entry.
  if (event.Window == Get<WindowController>()) ListItems(std::exchange(openAt, {}));
}

void JournalWindow::ListItems(const std::string& key) {
  std::vector<UpgradeShop::Item*> items;
  if (const UpgradeShop* shop = UpgradeShop::OfPlayersHotel()) items = ItemsInOrder(*shop);
  JournalItem* wanted = nullptr;
  for (size_t i = 0; i < items.size(); ++i) {
    JournalItem& view = TakeView(i);
    view.Object().SetActive(true);
    view.Object().SetName(items[i]->Name);
    view.Set(*items[i], *this);
    if (items[i]->Name == key) wanted = &view;
  }
  // With five views and three items, the last two are switched off and put aside for TakeView.
  while (itemViewsActive.size() > items.size()) {
    itemViewsActive.back()->Object().SetActive(false);
    itemViewsInactive.push_back(itemViewsActive.back());
    itemViewsActive.pop_back();
  }
  if (wanted)
    SwitchItem(*wanted, true, true);
  else if (!itemViewsActive.empty())
    SwitchItem(*itemViewsActive.front(), true, false);
}

void JournalWindow::SwitchItem(JournalItem& item, bool instantSwitchOff, bool instantSwitchOn) {
  // The event goes out last, so whoever hears it finds the looks, currentItem and the card already
  // changed.
  for (const auto& one : itemViewsActive)
    if (one != &item) one->Block(false, instantSwitchOff);
  item.Block(true, instantSwitchOn);
  currentItem = item;
  cardItem->SetCard(item);
  EventManager::Fire(Journal_ItemSwitched{item});
}

// Most entries are always found in the same place.
void JournalWindow::SnapTo(const engine::Rectangle& entry) {
  engine::SceneObject& content = scrollRect->content->Object();
  // Local y falls towards the end of the list, and the position is taken as the entry's middle. An
  // entry 100 high at -550 ends at 600, so a viewport of 400 needs a scroll of 200. Entries within
  // the first 400 give 0, the top.
  const float bottom = entry.Size().y / 2 - entry.Object().LocalPosition().y;
  const float wanted = std::max(0.0f, bottom - scrollRect->viewport->Size().y);
  if (std::abs(scrollRect->content->AnchoredPosition().y - wanted) < 0.1f) return;
  // Two moves must not pull at the same list. A move stopped midway may have left vertical
  // scrolling off; the new sequence turns it on again at its end.
  scrolling.Kill();
  engine::Sequence sequence;
  sequence.AppendCallback(scrollRect.Get(), [](engine::ScrollView* view) { view->vertical = false; })
      .Append(engine::MoveAnchoredYTo(content, wanted, autoScrollMaxSpeed))
      .AppendCallback(scrollRect.Get(), [](engine::ScrollView* view) { view->vertical = true; });
  scrolling = sequence.Play();
}

void JournalWindow::OnShown(const Window_Show& event) {
  // There is no current item if nothing has been listed yet.
  if (event.Window == Get<WindowController>() && currentItem) SnapTo(*currentItem->Object().InterfaceRectangle());
}

void JournalWindow::ShowDeliveries() {
  // This is asked each frame, so returning here only puts the window off until a later one.
  ProgressController* progress = ProgressController::Instance();
  // One that is open takes what it shows when it starts; what comes later waits until it is closed.
  if (IgnoreDeliveries || !progress || progress->Upgrades()->FinishedUpgrades().empty()) return;
  if (!WindowManager::Instance().IsPrevWindow(WindowType::DeliveryWindow)) WindowManager::ShowWindow<DeliveryWindow>();
}

void JournalWindow::FadeMenuBalances(float alpha) {
  constexpr float seconds = 0.2f;
  MainMenuController* menu = MainMenuController::Instance();
  if (!menu) return;
  // A balance that has no canvas group yet gets one here, since the fade works on the group's
  // alpha.
  for (BalanceWidget* balance : menu->Object().AllInChildren<BalanceWidget>())
    engine::FadeTo(balance->Object().GetOrAdd<engine::CanvasGroup>(), alpha, seconds).Play();
}

void JournalWindow::OnDisappear(const Window_Disappear& event) {
  if (event.Window == Get<WindowController>()) FadeMenuBalances(1);
}

// Goes together with OnDisappear: without the fade back there, the menu's balances would stay
// invisible.
void JournalWindow::OnActivate() { FadeMenuBalances(0); }

}  // namespace Corvane
