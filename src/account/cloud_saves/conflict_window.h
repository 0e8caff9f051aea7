#pragma once

#include "account/cloud_saves/save_info_view.h"
#include "engine/time/routine.h"
#include "windows/window_controller.h"

namespace Corvane {

struct Social_AppleLogout;

/// Lets the player choose between the save on this device and the one in the cloud. It stays until that is done, or
/// until the service ends the login.
class ConflictWindow : public WindowController {
 public:
  static void Describe(engine::Type<ConflictWindow>& type);

  static bool IsDue();
  /// Ends when the player has chosen.
  static engine::Routine Ask();

  void Show(const SaveInfo& local, const SaveInfo& server);

 protected:
  void Init() override;

 private:
  void OnLogout(const Social_AppleLogout&) { Hide(true); }
  void KeepLocal();
  void TakeServer();

  engine::Ref<SaveInfoView> localView, serverView;
};

}  // namespace Corvane
