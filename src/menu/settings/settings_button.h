#pragma once

#include "account/login/login_notice_button.h"

namespace Corvane {

/// Opens the settings, where the login waits. Whoever has been there knows.
class SettingsButton : public LoginNoticeButton {
 public:
  static void Describe(engine::Type<SettingsButton>& type) { type.Base<LoginNoticeButton>(); }

 private:
  void OnClick() override;
  bool IsNews() const override;
};

}  // namespace Corvane
