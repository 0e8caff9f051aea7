#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace Corvane {

/// The menu's button for the chooser. Beside it stands what the hotels have earned meanwhile.
class HotelChooserWidget : public engine::Component {
 public:
  static void Describe(engine::Type<HotelChooserWidget>& type);

  void OnStart() override;
  void OnFrame() override;

 private:
  void Open();

  engine::Ref<engine::Button> btn;
  engine::Ref<engine::SceneObject> notification;
  engine::Ref<engine::Text> income;
  double nextUpdate = 0;  ///< Once a second is enough.
};

}  // namespace Corvane
