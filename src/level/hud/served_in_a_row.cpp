#include "level/hud/served_in_a_row.h"

#include <algorithm>

#include "engine/scene/scenes.h"
#include "engine/sound/audio_clip.h"
#include "engine/sound/audio_source.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/flow/level_director.h"
#include "level/guests/guest.h"
#include "level/hud/score_obj_widget.h"
#include "level/objectives/objectives_controller.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/check_in_line.h"
#include "level/staff/servant.h"

namespace Corvane {

void ServedInARow::Describe(engine::Type<ServedInARow>& type) {
  type.Field("bells", &ServedInARow::bells)
      .Field("feat", &ServedInARow::feat)
      .Field("within", &ServedInARow::within)
      .Field("tip", &ServedInARow::tip);
  Hears(type, &ServedInARow::OnPrepare, &ServedInARow::OnStateChange);
}

/// So many in a row tip, and so many more.
static constexpr int longRow = 5;

static bool IsFeat(int guests) { return guests > 0 && guests % longRow == 0; }

void ServedInARow::OnPrepare(const Level_Prepare&) {
  row = 0;
  idle = 0;
}

void ServedInARow::OnFrame() {
  const bool isAtWork = engine::AtWork<Servant>::First([](const Servant& one) { return one.IsBusy(); });
  if (!isAtWork && engine::AtWork<Guest>::First(&CheckInLine::CouldBeServed)) idle += engine::Clock::Get().Delta();
}

/// Whoever has got another room than that of their dreams.
static bool IsLetDown(const Order& order) {
  const auto* stay = dynamic_cast<const MoveInOrder*>(&order);
  return stay && !stay->IsMoveOut() && stay->guest && stay->guest->IsLetDown();
}

void ServedInARow::OnStateChange(const Order::StateChange& change) {
  if (change.state != Order::State::COMPLETE && change.state != Order::State::EXPIRED) return;
  if (change.state == Order::State::EXPIRED || IsLetDown(*change.order)) return Break();
  if (row > 0 && idle > within) Break();
  ++row;
  idle = 0;
  Ring(row);
  const LevelDirector* level = LevelDirector::Instance();
  const bool isTold = !level || level->ShowsRows();
  if (isTold && tip > 0 && IsFeat(row)) Tip(row);
}

void ServedInARow::Break() {
  if (!LevelController::Closing()) row = 0;
}

void ServedInARow::Tip(int guests) {
  const auto paid = std::make_shared<Order>();
  paid->Reward = {float(tip * guests / longRow), 0};
  ObjectivesController::ScoreObjective->Collect(*paid);
  if (auto* scoreBar = engine::Scenes::Get().First<ScoreObjWidget>())
    scoreBar->PopUp(ObjectiveType::Gold, Object(), paid);
  EventManager::Fire(Objective_Update{ObjectiveType::Gold});
}

void ServedInARow::Ring(int guests) const {
  if (guests < 2 || bells.empty()) return;
  engine::AudioClip* bell = bells[std::min<size_t>(guests - 2, bells.size() - 1)];
  Get<engine::AudioSource>()->PlayOneShot(feat && IsFeat(guests) ? feat : bell);
}

}  // namespace Corvane
