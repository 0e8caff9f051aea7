#pragma once

#include "engine/time/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"

namespace Corvane {

/// Adds an up and a down button to a list. Each is there while there is something to scroll to on its side.
class VerticalScrollRectWithButtons : public engine::Component {
 public:
  static void Describe(engine::Type<VerticalScrollRectWithButtons>& type);

  void OnActivate() override;
  void OnDeactivate() override;

 protected:
  virtual int ActiveItemsCount() const;

 private:
  void UpdateButtons();
  void OnMoved(engine::Vec2) { UpdateButtons(); }
  void ScrollUp() { ScrollBy(0.1f); }
  void ScrollDown() { ScrollBy(-0.1f); }
  void ScrollBy(float part);

  engine::Ref<engine::ScrollView> scroll;
  engine::Ref<engine::Button> upBtn, downBtn;
  engine::Ref<engine::SceneObject> content;
  int desiredVisibleItemsCount = 3;  ///< So many fit without scrolling.
  engine::Tween scrolling;
};

}  // namespace Corvane
