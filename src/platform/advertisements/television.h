#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "platform/panels/panel.h"

namespace Corvane {

/// Shows one of its films, which tell of the hotel, and counts the seconds that are left.
class Television : public Panel {
 public:
  static void Describe(engine::Type<Television>& type);

  /// The choice of who watches to the end.
  static constexpr const char* Watched = "watched";

  void Show(int film);
  void ShowThanks();

  void OnFrame() override;

 private:
  std::vector<engine::Ref<engine::SceneObject>> films;
  engine::Ref<engine::Text> countdown;
  engine::Ref<engine::Image> ring;  ///< Empties with the time.
  engine::Ref<engine::SceneObject> thanks;
  float length = 10, left = 0;
};

}  // namespace Corvane
