#pragma once

#include "engine/ui/button.h"

namespace Corvane {

/// The menu's button for the chooser. Its dot tells that a hotel has earned something.
class HotelChooserWidget : public engine::Component {
 public:
  static void Describe(engine::Type<HotelChooserWidget>& type);

  void OnStart() override;
  void OnFrame() override;

 private:
  void Open();

  engine::Ref<engine::Button> btn;
  engine::Ref<engine::SceneObject> notification;
  double nextUpdate = 0;  ///< Once a second is enough.
};

}  // namespace Corvane
