/*
 * Keeps a pooled row for each upgrade that is on its way: the first timer event creates it, later
 * ones rewrite its time, and the delivery returns it to the pool.
 */
#include "upgrades/journal/status_bar.h"

#include "engine/ui/text.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "upgrades/journal/journal_button.h"
#include "windows/elements/pretty_timer.h"

namespace Corvane {

void StatusBar::Describe(engine::Type<StatusBar>& type) {
  type.Field("content", &StatusBar::content).Field("pool", &StatusBar::pool);
  Hears(type, &StatusBar::OnTimer);
}

void StatusBar::OnCreate() { EventManager::Subscribe(this, &StatusBar::OnDelivered); }

StatusBar::Row& StatusBar::RowOf(const std::string& upgrade) {
  Row& row = statused[upgrade];
  if (row.object) return row;
  engine::SceneObject& object = pool->Get();
  object.SetParent(content.Get(), engine::Keep::Local);
  object.SetName(upgrade);
  object.SetLocalScale(1);
  // A row from the pool may still carry the id of an earlier upgrade, so it is set anew.
  object.GetOrAdd<JournalSummoner>().id = upgrade;
  object.SetActive(true);
  // This also resets the seconds to -1, so OnTimer writes the text of a new row at once.
  return row = {object};
}

void StatusBar::OnTimer(const Upgrades_TimerChange& event) {
  Row& row = RowOf(event.Name);
  const int64_t seconds = event.Timer.MsLong() / 1000;
  // 12900 and 12100 milliseconds both count as 12 seconds, and the second one changes nothing.
  if (std::exchange(row.seconds, seconds) == seconds) return;
  row.object->InChildren<engine::Text>()->SetText(PrettyTimer::TextOf(event.Timer));
}

void StatusBar::OnDelivered(const Upgrades_UpgradeDelivered& event) {
  const auto row = statused.find(event.Name);
  // A delivery whose timer never reached this bar has no row to give back.
  if (row == statused.end()) return;
  if (row->second.object) row->second.object->Get<engine::ObjectPool::PooledObject>()->ReturnToPool();
  statused.erase(row);
}

}  // namespace Corvane
