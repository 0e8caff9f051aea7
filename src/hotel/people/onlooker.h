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
  static void Notice(const engine::Box& thing, float sight = 620);
  /// The whole hotel notices who or what this is.
  void ShowOff() { Notice({Object().Position(), {}}, 3000); }

 private:
  /// Everybody in the hall is glad with the staff.
  void OnClosing(const Level_Closing& event);
  void OnApplause(const Level_Applause&) { Cheer(); }
  void OnLevelEnd(const Level_End& event);
  void Cheer();
  engine::Routine Marvel(engine::Vec3 place, float after, bool speaks);

  static constexpr float LookingTime = 0.8f;  ///< Seconds before they find words,
  static constexpr float ReadingTime = 1.7f;  ///< and for which these are seen.

  engine::Ref<engine::SceneObject> mouth;
  std::vector<std::string> words;  ///< Terms, of which chance chooses one.
  double speaksUntil = 0;
};

}  // namespace Corvane
