#pragma once

#include "engine/ui/button.h"

namespace Corvane {

/// The consent client's own small window, for a start without any of the game around it.
class PolicyWindow : public engine::Component {
 public:
  static void Describe(engine::Type<PolicyWindow>& type);

  void OnStart() override;
  void OnFrame() override;  ///< The back key leaves the game.

 private:
  void OpenTerms();
  void OpenPrivacy();
  void Accept();

  engine::Ref<engine::Button> TermsButton, PrivacyButton, OkButton;
};

}  // namespace Corvane
