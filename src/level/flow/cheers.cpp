#include "level/flow/cheers.h"

#include <algorithm>

#include "engine/scene/at_work.h"
#include "engine/scene/scenes.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/last_orders.h"
#include "level/guests/guest.h"
#include "level/guests/guest_queue.h"
#include "level/interactables/interactable.h"
#include "level/orders/move_in_order.h"
#include "level/staff/servant.h"
#include "level/stations/company.h"
#include "level/stations/routine_station.h"

namespace Corvane {

/// The hostess has asked which room it is to be.
static bool AwaitsChoice(const Guest& guest) {
  const auto* stay = dynamic_cast<const MoveInOrder*>(guest.order.get());
  return stay && !stay->IsMoveOut() && guest.IsServable();
}

bool IsAnyoneServed() {
  return engine::AtWork<Guest>::First([](const Guest& one) { return one.IsServed() && !AwaitsChoice(one); });
}

/// Null for those who want no picture together.
static ScratchStation* CameraFor(const Guest& guest) {
  auto* station = guest.order && !guest.order->IsOver() ? guest.order->Interactable() : nullptr;
  const auto* queue = station ? station->Get<GuestQueue>() : nullptr;
  return queue && queue->IsServedTogether() ? dynamic_cast<ScratchStation*>(station) : nullptr;
}

/// Somebody is on the way to the camera, or waits there for others.
static bool IsAnyoneMissing() {
  return engine::AtWork<Guest>::First([](const Guest& one) {
    return CameraFor(one) && (one.order->GetState() == Order::State::NON_SERVABLE || one.order->lacksCompany);
  });
}

/// The camera has a self-timer, so that no family goes home without its picture.
static void TakePictures() {
  for (const Guest* guest : engine::AtWork<Guest>::All()) {
    ScratchStation* camera = guest->IsReady() ? CameraFor(*guest) : nullptr;
    if (!camera) continue;
    if (auto* company = camera->Get<Company>()) company->Begin();
    camera->ServeAll();
  }
}

static bool IsPictureShown() { return std::ranges::any_of(engine::Scenes::Get().All<Company>(), &Company::IsShowing); }

engine::Routine FinishErrands() {
  constexpr float longestWay = 7, looksAgain = 0.2f;
  co_await GrantWhatIsUnderWay();
  EventManager::Fire(Level_Applause{});
  for (Guest* guest : engine::AtWork<Guest>::All())
    if (!guest->IsEvicted()) guest->Cheer();
  for (float left = longestWay; IsAnyoneMissing() && left > 0; left -= looksAgain) {
    TakePictures();  // The next family comes when this one has its picture.
    co_await engine::Seconds(looksAgain);
  }
  for (const Guest* guest : engine::AtWork<Guest>::All())
    if (CameraFor(*guest)) guest->order->lacksCompany = false;  // Nobody else will come.
  TakePictures();
  co_await engine::Seconds(looksAgain);  // Whoever is on them still pays.
}

engine::Routine Cheer() {
  constexpr float applause = 1;
  for (Servant* servant : engine::AtWork<Servant>::All()) servant->Cheer();
  co_await engine::Seconds(applause);
  while (IsPictureShown()) co_await engine::NextFrame();
}

}  // namespace Corvane
