#include "bot/standstill.h"

#include <fmt/format.h>

#include <stdexcept>

#include "engine/time/clock.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/interactables/interactable.h"
#include "level/objectives/objectives_controller.h"
#include "menu/main_menu_controller.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"
#include "windows/window_manager.h"

namespace Corvane {

static const WindowController* TopWindow() {
  return WindowManager::Exists() ? WindowManager::Instance().CurrentWindow() : nullptr;
}

/// What lies on top: that is what a player would have to do something about.
static std::string Place() {
  if (const WindowController* window = TopWindow()) return window->Object().Name();
  if (LevelController::Playing()) return "the level";
  return MainMenuController::Instance() ? "the menu" : "the start menu";
}

static std::string WhatChanges() {
  const BalanceController& balance = *BalanceController::Instance();
  return fmt::format("{} {} {} {} {:.0f} {}", Place(), ProgressController::Instance()->LevelId().String(),
                     balance.Coins(), balance.Cryst(), ObjectivesController::TimeObjective->Time(),
                     ObjectivesController::ScoreObjective->CurrentScore());
}

static std::string Describe(const Guest& guest) {
  if (!guest.order) return guest.Object().Name();
  const Interactable* station = guest.order->Interactable();
  return fmt::format("{}, whose order at {} is {},", guest.Object().Name(),
                     station ? station->Object().Path() : "no station", engine::EnumName(guest.order->GetState()));
}

bool Standstill::Moment::Lasts(std::string now, double time, double patience) {
  if (state != now) {
    state = std::move(now);
    since = time;
  }
  return time - since > patience;
}

void Standstill::Watch() {
  const double now = engine::Clock::Get().RealTime();
  if (now < nextLook) return;
  nextLook = now + 1;
  constexpr double patience = 60;
  if (game.Lasts(WhatChanges(), now, patience))
    throw std::runtime_error(fmt::format("the game stands still: nothing goes on in {}", Place()));
  // In extra time nobody loses patience, so that the bot may leave somebody waiting for all of it.
  if (LevelController::Playing() && !ObjectivesController::TimeObjective->IsWaiting())
    WatchGuests();
  else
    guests.clear();
}

/// A level's time runs out in any case, also for guests whom nobody can help. Those with a golden order may have to
/// wait long, because the bot serves them last, and those who don't count as guests, such as a reporter, stay all day.
void Standstill::WatchGuests() {
  constexpr double patience = 100;
  for (Guest* guest : engine::AtWork<Guest>::All()) {
    if (guest->ignoresGuestCounter || (guest->order && guest->order->IsGolden())) continue;
    const engine::Vec3 place = guest->Object().Position();
    std::string state = fmt::format("{:.0f} {:.0f} {} {}", place.x, place.y, fmt::ptr(guest->order.get()),
                                    guest->order ? int(guest->order->GetState()) : -1);
    if (guests[guest].Lasts(std::move(state), engine::Clock::Get().Time(), patience))
      throw std::runtime_error(
          fmt::format("the game stands still: {} has waited for {} seconds", Describe(*guest), patience));
  }
}

}  // namespace Corvane
