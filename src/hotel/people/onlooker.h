#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/time/routine.h"

namespace Corvane {

struct Level_Applause;
struct Level_Closing;
struct Level_End;

/// Somebody in the hotel who turns round and is pleased when something new arrives nearby.
class Onlooker : public engine::Component {
 public:
  static void Describe(engine::Type<Onlooker>& type);
  /// Whoever stands near the thing notices, and the nearest one whose words do not hide it says some.
  static void Notice(const engine::Box& thing, float sight = 620) { Tell(thing, sight, &Onlooker::words); }
  /// The whole hotel notices who or what this is.
  void ShowOff() { Notice({Object().Position(), {}}, wholeHotel); }
  /// The whole hotel looks forward to what will stand there.
  static void Expect(engine::Vec3 place) { Tell({place, {}}, wholeHotel, &Onlooker::hopes); }

 private:
  using Words = std::vector<std::string>;  ///< Terms, of which chance chooses one.

  static void Tell(const engine::Box& thing, float sight, Words Onlooker::* say);
  /// Everybody in the hall is glad with the staff.
  void OnClosing(const Level_Closing& event);
  void OnApplause(const Level_Applause&) { Cheer(); }
  void OnLevelEnd(const Level_End& event);
  void Cheer();
  /// Says nothing without words.
  engine::Routine Marvel(engine::Vec3 place, float after, const Words* say);

  static constexpr float wholeHotel = 3000;
  static constexpr float LookingTime = 0.8f;  ///< Seconds before they find words,
  static constexpr float ReadingTime = 1.7f;  ///< and for which these are seen.

  engine::Ref<engine::SceneObject> mouth;
  Words words, hopes;
  double speaksUntil = 0;
};

}  // namespace Corvane
