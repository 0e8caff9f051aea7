#pragma once

#include "engine/ui/button.h"

namespace Corvane {

struct Social_ConflictResolved;

/// Leads to the login. Its dot tells of the reward for the first one.
class SaveProgressButton : public engine::Component {
 public:
  static void Describe(engine::Type<SaveProgressButton>& type);
  /// Whether players are to be told of that reward.
  static bool HasNotice();

  void OnActivate() override;
  void OnDeactivate() override;

 private:
  void OnClick();
  void OnConflictResolved(const Social_ConflictResolved&) { ShowNotice(); }
  void ShowNotice();

  engine::Ref<engine::SceneObject> notif;
};

}  // namespace Corvane
