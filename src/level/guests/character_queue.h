#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/log.h"
#include "hotel/people/character.h"
#include "hotel/places/room_base.h"

namespace Corvane {

/// A line of people, first come, first served. Their "Routine" trees are told "queue-ready" when it is their turn and
/// "queue-updated" when the line has moved. Each has the seat of its place; the room is for those beyond the last one.
template <class T>
class CharacterQueueBase : public engine::Component {
 public:
  using Who = engine::Ref<T>;
  using Thing = engine::Ref<engine::SceneObject>;  ///< Of a person, a seat or a room.

  static void Describe(engine::Type<CharacterQueueBase>& type) {
    type.Field("seats", &CharacterQueueBase::seats)
        .Field("room", &CharacterQueueBase::room)
        .Field("roomSecondDoor", &CharacterQueueBase::roomSecondDoor)
        .Call("Current", &CharacterQueueBase::Current)
        .Call("IsEmpty", &CharacterQueueBase::IsEmpty)
        .Call("Enqueue", &CharacterQueueBase::Enqueue)
        .Call("Release", &CharacterQueueBase::Release)
        .Call("Reset", &CharacterQueueBase::Reset)
        .Call("GetSeat", &CharacterQueueBase::GetSeat)
        .Call("GetSeatAt", &CharacterQueueBase::GetSeatAt)
        .Call("SendToCurrent", &CharacterQueueBase::SendToCurrent)
        .Call("SendToAll", &CharacterQueueBase::SendToAll);
  }

  /// Whose turn it is.
  engine::SceneObject* Current() const { return current ? &current->Object() : nullptr; }
  engine::SceneObject* RoomGo() const { return room ? &room->Object() : nullptr; }

  virtual bool IsEmpty() const { return queue.empty(); }
  /// True when it has to wait.
  virtual bool Enqueue(Thing person);
  virtual void Release(Thing person);
  virtual void Reset() {
    queue.clear();
    current = nullptr;
  }

  Thing GetSeatAt(int place) const;
  virtual Thing GetSeat(Thing occupant) const;

  /// The first one in the line that the condition holds for, or null.
  template <class Condition>
  T* FindFirst(const Condition& condition) const {
    for (const Who& one : queue)
      if (one && std::invoke(condition, *one)) return one.Get();
    return nullptr;
  }
  void SendToCurrent(const std::string& event) { Tell(current, event); }
  void SendToAll(const std::string& event) { TellAllBut(nullptr, event); }

  /// Those who ceased to be while they stood here are in nobody's way.
  void ForgetTheLost() {
    std::erase_if(queue, [](const Who& one) { return !one; });
    if (current.WasSet() && !current) MakeCurrent(queue.empty() ? nullptr : queue.front());
  }

 protected:
  static T* Find(Thing person) { return person ? person->Get<T>() : nullptr; }
  static void Tell(Who who, const std::string& event) {
    if (who && who->RoutineBehavior()) who->RoutineBehavior()->SendEvent(event);
  }
  void TellAllBut(Who except, const std::string& event) const {
    for (const Who& one : std::vector<Who>(queue))
      if (!(one == except)) Tell(one, event);
  }
  void MakeCurrent(Who who) {
    current = who;
    Tell(who, "queue-ready");
  }
  Who current;
  std::vector<Who> queue;
  std::vector<Thing> seats;  ///< By place in the line.
  engine::Ref<RoomBase> room;
  Thing roomSecondDoor;
};

template <class T>
bool CharacterQueueBase<T>::Enqueue(Thing person) {
  const Who who = Find(person);
  if (!who) return false;
  ForgetTheLost();
  if (std::ranges::find(queue, who) != queue.end()) {
    engine::Log::Warning("{} tried to enqueue at + {} twice!", who->Name(), Object().Name());
    return !(queue.front() == who);
  }
  queue.push_back(who);
  if (queue.size() == 1) MakeCurrent(who);
  return queue.size() > 1;
}

template <class T>
void CharacterQueueBase<T>::Release(Thing person) {
  ForgetTheLost();
  const auto found = std::ranges::find(queue, Find(person));
  if (found == queue.end()) return;
  const bool itsTurn = found == queue.begin() || current == *found;
  const auto next = queue.erase(found);
  if (!itsTurn) return SendToAll("queue-updated");
  const Who heir = next == queue.end() ? nullptr : *next;
  MakeCurrent(heir);
  TellAllBut(heir, "queue-updated");
}

template <class T>
typename CharacterQueueBase<T>::Thing CharacterQueueBase<T>::GetSeatAt(int place) const {
  if (place < 0 || place >= int(seats.size())) return RoomGo();
  if (!seats[size_t(place)]) engine::Log::Error("Seat {} of {} is gone", place, Object().Name());
  return seats[size_t(place)] ? seats[size_t(place)] : RoomGo();
}

template <class T>
typename CharacterQueueBase<T>::Thing CharacterQueueBase<T>::GetSeat(Thing occupant) const {
  const auto found = std::ranges::find(queue, Find(occupant));
  if (found != queue.end()) return GetSeatAt(int(found - queue.begin()));
  engine::Log::Error("Occupant not found in queue. occupant is null {}, occupant.Name {}", !occupant,
                     occupant ? occupant->Name() : "");
  return RoomGo();
}

class CharacterQueue : public CharacterQueueBase<Character> {};

}  // namespace Corvane
