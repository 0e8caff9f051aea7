#pragma once

#include <functional>

#include "engine/input/pointer.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace Corvane {

/// Asks the player, once, to accept the terms and the privacy policy. It stands in the start scene and is no window of
/// the window manager, which does not exist yet then.
class AgreementWindow : public engine::Component, public engine::PointerClickHandler {
 public:
  static void Describe(engine::Type<AgreementWindow>& type);

  /// `act` runs when the player accepts.
  void Show(std::function<void()> act);
  /// With the clip "leave", if it has one.
  void Hide();
  const engine::Button* OkButton() const { return okButton.Get(); }
  void OnTermButtonClick();
  void OnPrivacyButton();

  void OnStart() override;
  void OnFrame() override;
  void OnPointerClick(engine::PointerEvent& event) override;

 private:
  void Accept();

  engine::Ref<engine::Button> okButton;
  engine::Ref<engine::Text> text;  ///< Its links are addresses of web pages.
  std::function<void()> act;
};

/// Takes the player's consent back.
class RejectPolicyButton : public engine::Component {
 public:
  void OnCreate() override;
  void OnDestroy() override;

 private:
  void Reject();
};

}  // namespace Corvane
