#include "hotel/places/room_base.h"

#include "hotel/people/base_walker.h"

namespace Corvane {

void RoomBase::OnTriggerEnter(engine::Collider& other) {
  if (auto* walker = other.Get<BaseWalker>()) walker->OnRoomEnter(*this);
}
void RoomBase::OnTriggerExit(engine::Collider& other) {
  if (auto* walker = other.Get<BaseWalker>()) walker->OnRoomExit(*this);
}

}  // namespace Corvane
