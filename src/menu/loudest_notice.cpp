/*
 * Makes each notice behind the first active one transparent, leaving its active state alone.
 */
#include "menu/loudest_notice.h"

namespace Corvane {

void LoudestNotice::OnLateFrame() {
  bool called = false;
  for (const auto& notice : notices) {
    notice->GetOrAdd<engine::CanvasGroup>().alpha = called ? 0.f : 1.f;
    called = called || notice->Active();
  }
}

}  // namespace Corvane
