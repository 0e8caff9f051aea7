/*
 * Puts three people into the queue of a desk and checks whose turn it is, where they stand and
 * what is complained about. The fixture loads a desk with two seats and a room, then hangs an ear
 * on the routine of each person. The ears write what the queue announces into one shared text, so
 * a single string shows who was told what, and in which order. Reading that text empties it, so an
 * expectation covers what has happened since the last reading.
 */
#include "level/guests/character_queue.h"

#include "engine/scene/template.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

class Queues : public engine::EngineTest {
 protected:
  Queues() {
    engine->types.Add<Character>();
    engine->types.Add<CharacterQueue>();
    engine->types.Add<RoomBase>();
    File("desk.xml", R"(<object name="Desk"><CharacterQueue seats="First Second" room="Hall"/>
      <object name="First"/> <object name="Second"/> <object name="Hall"><RoomBase/></object></object>)");
    File("person.xml", R"(<object><Character/><BehaviorTree name="Routine"/></object>)");
    queue = Make("desk", "Desk").Get<CharacterQueue>();
    for (const char* name : {"ann", "ben", "cleo"}) {
      people.push_back(&Make("person", name));
      auto* routine = people.back()->Get<engine::BehaviorTree>();
      // Held by pointer, so the address given to the routine stays valid when the vector grows.
      ears.push_back(std::make_unique<Ear>(name, heard));
      routine->Listen("queue-ready", ears.back().get(), &Ear::Ready);
      routine->Listen("queue-updated", ears.back().get(), &Ear::Updated);
    }
  }
  engine::SceneObject& Make(const char* file, const char* name) {
    engine::SceneObject& made = engine->assets.Load<engine::Template>(file)->Copy();
    made.SetName(name);
    return made;
  }
  std::string Seat(size_t person) { return queue->GetSeat(*people[person])->Name(); }
  std::string Heard() { return std::exchange(heard, {}); }

  struct Ear : engine::Referable {
    Ear(std::string name, std::string& heard) : name(std::move(name)), heard(heard) {}
    void Ready() { heard += name + " is next. "; }
    void Updated() { heard += name + " moves. "; }
    std::string name;
    std::string& heard;
  };

  // Declared before the ears, which refer to it, so it is destroyed after them.
  std::string heard;
  std::vector<std::unique_ptr<Ear>> ears;
  CharacterQueue* queue = nullptr;
  std::vector<engine::SceneObject*> people;
};

TEST_F(Queues, MoveUpWhenSomeoneLeaves) {
  EXPECT_FALSE(queue->Enqueue(*people[0])) << "It is its turn at once.";
  EXPECT_TRUE(queue->Enqueue(*people[1]));
  EXPECT_TRUE(queue->Enqueue(*people[2]));
  EXPECT_EQ(Heard(), "ann is next. ");
  // Two seats for three people: the last one gets the room itself.
  EXPECT_EQ(Seat(0) + Seat(1) + Seat(2), "FirstSecondHall");

  // Ben leaves from the middle. Ann is told as well, though she is still the first.
  queue->Release(*people[1]);
  EXPECT_EQ(Heard(), "ann moves. cleo moves. ");
  EXPECT_EQ(Seat(2), "Second");
  // Whoever comes back starts at the end, so cleo is now ahead of ben.
  EXPECT_TRUE(queue->Enqueue(*people[1]));
  queue->Release(*people[0]);
  EXPECT_EQ(Heard(), "cleo is next. ben moves. ");
  EXPECT_EQ(queue->Current(), people[2]);

  people[2]->DestroyNow();
  // Ann left long ago; releasing her again still makes the queue notice that cleo is gone.
  queue->Release(*people[0]);
  EXPECT_EQ(Heard(), "ben is next. ") << "Who is gone holds up nobody.";
  queue->Release(*people[1]);
  EXPECT_TRUE(queue->IsEmpty());
  EXPECT_EQ(queue->Current(), nullptr);
}

TEST_F(Queues, TakeEveryoneOnce) {
  queue->Enqueue(*people[0]);
  queue->Enqueue(*people[1]);
  // The answer still tells whether one has to wait: true for ben, false for ann, who is first.
  EXPECT_TRUE(queue->Enqueue(*people[1]));
  EXPECT_FALSE(queue->Enqueue(*people[0]));
  EXPECT_EQ(TakeComplaints(), "ben tried to enqueue at + Desk twice!\nann tried to enqueue at + Desk twice!\n");
  // Cleo is not in the queue: she is sent to the room, and a complaint is logged.
  EXPECT_EQ(Seat(2), "Hall");
  EXPECT_EQ(TakeComplaints(), "Occupant not found in queue. occupant is null false, occupant.Name cleo\n");
}

}  // namespace
}  // namespace Corvane
