/*
 * Fills its slots from CompensationController whenever the window is shown; it pays nothing and
 * leaves the debt as it is.
 */
#include "rewards/compensation/compensation_window.h"

#include "rewards/compensation/compensation_controller.h"

namespace Corvane {

void CompensationWindow::Describe(engine::Type<CompensationWindow>& type) {
  type.Base<WindowController>().Field("rewards", &CompensationWindow::rewards);
}

void CompensationWindow::HandleWindowShown() {
  rewards->Fill(CompensationController::Instance()->Owed());
  rewards->Unpack();
}

}  // namespace Corvane
