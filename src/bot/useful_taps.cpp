#include "bot/useful_taps.h"

#include "bot/stations/reception_desk_handler.h"
#include "level/rooms/suite.h"
#include "level/stations/item_consumer.h"

namespace Corvane {

std::vector<HandlerPtr> UsefulTaps::Errands() {
  std::vector<HandlerPtr> errands;
  const auto add = [&](Interactable* station, Guest* guest) {
    HandlerPtr handler = station ? creator.Create(*station) : HandlerPtr();
    if (!handler) return;
    handler->SetCustomer(guest);
    errands.push_back(InteractableHandler::FirstStep(std::move(handler)));
  };
  for (Guest* guest : engine::AtWork<Guest>::All())
    if (guest->IsServable()) add(guest->order->Interactable(), guest);
  for (const Suite* suite : engine::AtWork<Suite>::All())
    if (!suite->Owner() && !suite->IsClean()) add(suite->CleanStation(), nullptr);
  return errands;
}

bool UsefulTaps::Any() {
  if (ReceptionDeskHandler::CanChooseSuite()) return true;
  std::vector<const Interactable*> sentTo;  // Whoever is sent there does one errand.
  for (const HandlerPtr& errand : Errands()) {
    const Interactable* station = errand->GetInteractable();
    if (station->isQueued && !std::ranges::count(sentTo, station))
      sentTo.push_back(station);
    else if (errand->StationCanStart())
      return true;
  }
  return false;
}

}  // namespace Corvane
