#pragma once

#include "account/login/login_notice_button.h"

namespace Corvane {

/// Leads to the login.
class SaveProgressButton : public LoginNoticeButton {
 public:
  static void Describe(engine::Type<SaveProgressButton>& type) { type.Base<LoginNoticeButton>(); }

 private:
  void OnClick() override;
};

}  // namespace Corvane
