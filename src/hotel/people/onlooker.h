#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/time/routine.h"

namespace Corvane {

/// Somebody in the hotel who turns round and is pleased when something new arrives nearby.
class Onlooker : public engine::Component {
 public:
  static void Describe(engine::Type<Onlooker>& type);
  /// Whoever stands near the place notices, and the nearest one says a word.
  static void Notice(const engine::Vec3& place);

 private:
  engine::Routine Marvel(engine::Vec3 place, float after, bool speaks);

  static constexpr float Sight = 620;         ///< How far they look.
  static constexpr float ReadingTime = 1.7f;  ///< Seconds for which their words are seen.

  engine::Ref<engine::SceneObject> mouth;
  std::vector<std::string> words;  ///< Terms, of which chance chooses one.
  double speaksUntil = 0;
};

}  // namespace Corvane
