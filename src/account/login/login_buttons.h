#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace Corvane {

class ISocialController;

/// Logs the player in or out, and shows what the first login brings. Where one can't log in it isn't there.
class LoginButton : public engine::Component {
 public:
  static void Describe(engine::Type<LoginButton>& type);

  void OnActivate() override;
  void OnDeactivate() override;

 protected:
  virtual ISocialController* Login() const = 0;

  template <class Event>
  void On(const Event&) {
    SetText();
  }

 private:
  void OnClick();
  void SetText();

  engine::Ref<engine::SceneObject> rewardPlace;
  engine::Ref<engine::Text> label;
  double restsUntil = 0;
};

class FacebookButton final : public LoginButton {
 public:
  static void Describe(engine::Type<FacebookButton>& type);

 private:
  ISocialController* Login() const override;
};

class AppleButton final : public LoginButton {
 public:
  static void Describe(engine::Type<AppleButton>& type);

 private:
  ISocialController* Login() const override;
};

}  // namespace Corvane
