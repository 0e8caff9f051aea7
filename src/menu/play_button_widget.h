#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace Corvane {

/// The menu's big button, with the number of the next level. After a won level it turns over from that one's.
class PlayButtonWidget : public engine::Component {
 public:
  static void Describe(engine::Type<PlayButtonWidget>& type);

  engine::Button* Btn() const { return button.Get(); }

  void OnCreate() override;
  void OnActivate() override;
  void OnFrame() override;

 private:
  void SetupLook();
  void OnClick();

  engine::Ref<engine::Button> button;
  engine::Ref<engine::Text> softText, hardText;  ///< The number, on an ordinary level and on a hard one.
  engine::Ref<engine::SceneObject> softLook, hardLook;
  bool isLevelJustCompleted = false;
};

}  // namespace Corvane
