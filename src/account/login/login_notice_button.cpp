/*
 * Decides whether a button on the way to the login shows its dot, on activation and again once a
 * save conflict is resolved. What a click does is left to derived classes.
 */
#include "account/login/login_notice_button.h"

#include "account/cloud_saves/download_controller.h"
#include "configuration/confs_controller.h"
#include "events/event_manager.h"
#include "events/system_events.h"

namespace Corvane {

void LoginNoticeButton::Describe(engine::Type<LoginNoticeButton>& type) {
  type.Field("notif", &LoginNoticeButton::notif).Field("btn", &LoginNoticeButton::btn);
  Hears(type, &LoginNoticeButton::OnConflictResolved);
}

void LoginNoticeButton::OnActivate() {
  Needed(Button()).click.Add(this, &LoginNoticeButton::OnClick);
  ShowNotice();
}

void LoginNoticeButton::OnDeactivate() {
  if (engine::Button* button = Button()) button->click.Remove(this, &LoginNoticeButton::OnClick);
}

void LoginNoticeButton::ShowNotice() {
  // One failed condition hides the dot: no news, a reward already claimed, or a lock on
  // "LoginNotif".
  notif->SetActive(IsNews() && !DownloadController::Instance()->IsLoginRewardClaimed() &&
                   !ConfsController::Instance()->IsLocked("LoginNotif"));
}

}  // namespace Corvane
