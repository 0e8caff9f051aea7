#pragma once

#include "engine/ui/button.h"

namespace Corvane {

struct Social_ConflictResolved;

/// Opens the settings. Its dot tells of the reward for the first login, which waits there.
class SettingsButton : public engine::Component {
 public:
  static void Describe(engine::Type<SettingsButton>& type);

  void OnActivate() override;
  void OnDeactivate() override;

 private:
  void OnClick();
  void OnConflictResolved(const Social_ConflictResolved&) { ShowNotice(); }
  void ShowNotice();

  engine::Ref<engine::SceneObject> notif;
  engine::Ref<engine::Button> btn;
};

}  // namespace Corvane
