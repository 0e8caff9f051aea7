#pragma once

#include "engine/ui/button.h"

namespace Corvane {

struct Social_ConflictResolved;

/// A button on the way to the login. A dot tells of the reward for the first one.
class LoginNoticeButton : public engine::Component {
 public:
  static void Describe(engine::Type<LoginNoticeButton>& type);

  void OnActivate() override;
  void OnDeactivate() override;

 protected:
  virtual void OnClick() = 0;
  virtual bool IsNews() const { return true; }
  void ShowNotice();

 private:
  engine::Button* Button() const { return btn ? btn.Get() : Get<engine::Button>(); }
  void OnConflictResolved(const Social_ConflictResolved&) { ShowNotice(); }

  engine::Ref<engine::SceneObject> notif;
  engine::Ref<engine::Button> btn;  ///< The one on the same object, unless another is set.
};

}  // namespace Corvane
