/*
 * Holds references to the tapped guests, who may pay or vanish while listed. Has and FirstThere
 * therefore check the guest's present state, and ForgetSettled drops the entries that are over.
 */
#include "level/rooms/bills.h"

#include <algorithm>

#include "level/guests/guest_queue.h"
#include "level/rooms/check_in_line.h"

namespace Corvane {

void Bills::Add(Guest& guest, const GuestQueue* line) {
  billed.emplace_back(guest);
  // Ends by itself: whoever was added passes Has and is not found again. Since servable guests
  // come first, the first one who is not there means that no more are.
  while (Guest* other = NextToAdd(line)) {
    if (!other->IsServable()) break;
    billed.emplace_back(other);
  }
}

bool Bills::Has(const Guest& guest) const {
  return CheckInLine::IsStillToPay(guest) && std::ranges::count(billed, &guest, &engine::Ref<Guest>::Get) > 0;
}

void Bills::ForgetSettled() {
  std::erase_if(billed, [](const auto& one) { return !one || !CheckInLine::IsStillToPay(*one); });
}

Guest* Bills::FirstThere() const {
  const auto there = std::ranges::find_if(billed, [](const auto& one) { return one && one->IsServable(); });
  return there == billed.end() ? nullptr : there->Get();
}

Guest* Bills::NextToAdd(const GuestQueue* line) const {
  if (!line) return nullptr;
  const auto isNew = [this](const Guest& one) { return CheckInLine::IsStillToPay(one) && !Has(one); };
  Guest* there = line->FindFirst([&](const Guest& one) { return one.IsServable() && isNew(one); });
  return there ? there : line->FindFirst(isNew);
}

}  // namespace Corvane
