#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/template.h"
#include "engine/time/tween.h"
#include "engine/ui/scroll_view.h"
#include "upgrades/journal/journal_card.h"

namespace Corvane {

struct Window_Appear;
struct Window_Disappear;
struct Window_Show;

/// The journal has turned to another upgrade.
struct Journal_ItemSwitched {
  engine::Ref<JournalItem> Item;
};

/// Shows all that can be improved in the hotel, and one of it in full on a card.
class JournalWindow : public engine::Component {
 public:
  static void Describe(engine::Type<JournalWindow>& type);

  /// Opens at the upgrade of that key, else at the first one.
  void Show(const std::string& key);
  void SwitchItem(JournalItem& item, bool instantSwitchOff, bool instantSwitchOn);
  /// Scrolls the list no further than it takes to see the entry.
  void SnapTo(const engine::Rectangle& entry);

  JournalCard& Card() const { return *cardItem; }
  const std::vector<engine::Ref<JournalItem>>& Items() const { return itemViewsActive; }
  bool IgnoreDeliveries = false;  ///< While set, what has been delivered waits until the journal is closed.

  void OnActivate() override;
  void OnFrame() override { ShowDeliveries(); }

 private:
  JournalItem& TakeView(size_t index);
  /// Whoever opened it.
  void OnAppear(const Window_Appear& event);
  void ListItems(const std::string& key);
  void OnShown(const Window_Show& event);
  void OnDisappear(const Window_Disappear& event);
  void ShowDeliveries();
  /// The menu's own balances make room for those of the journal.
  void FadeMenuBalances(float alpha);

  std::string openAt;
  engine::Template* journalItem = nullptr;
  engine::Ref<JournalCard> cardItem;
  engine::Ref<engine::ScrollView> scrollRect;
  float autoScrollMaxSpeed = 0.3f;  ///< Seconds in which the list moves to an entry.
  std::vector<engine::Ref<JournalItem>> itemViewsActive, itemViewsInactive;
  engine::Ref<JournalItem> currentItem;
  engine::Tween scrolling;
};

}  // namespace Corvane
