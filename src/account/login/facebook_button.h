#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace Corvane {

struct Social_FacebookInitialized;
struct Social_FacebookLogin;
struct Social_FacebookLogout;

/// Logs the player in or out, and shows what the first login brings.
class FacebookButton : public engine::Component {
 public:
  static void Describe(engine::Type<FacebookButton>& type);

  void OnActivate() override;
  void OnDeactivate() override;

 private:
  void OnClick();
  void OnLogin(const Social_FacebookLogin&) { SetText(); }
  void OnLogout(const Social_FacebookLogout&) { SetText(); }
  void OnInitialized(const Social_FacebookInitialized&) { SetText(); }
  void SetText();

  engine::Ref<engine::SceneObject> rewardPlace;
  engine::Ref<engine::Text> label;
  double restsUntil = 0;
};

}  // namespace Corvane
