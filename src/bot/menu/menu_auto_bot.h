#pragma once

#include "bot/auto_bot_handler.h"
#include "bot/menu/menu_handler.h"

namespace Corvane {

/// Leads from one level to the next: through the start menu, the menu, and all windows that come on the way.
class MenuAutoBot final : public IAutoBotHandler {
 public:
  explicit MenuAutoBot(SharedParams& sharedParams) : sharedParams(sharedParams) {}
  void Update() override;

 private:
  static constexpr double UpdateInterval = 0.5;

  SharedParams& sharedParams;
  double nextUpdateTime = 0;
  Screen screen = Screen::None;  ///< What the handler is for, or this window.
  WindowType window = WindowType::None;
  std::unique_ptr<MenuHandler> currentHandler;
};

}  // namespace Corvane
