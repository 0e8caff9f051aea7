#pragma once

#include <memory>

#include "bot/shared_params.h"
#include "windows/window_type.h"

namespace Corvane {

/// Works one screen or window, as long as that lies on top.
class MenuHandler {
 public:
  virtual ~MenuHandler() = default;
  /// One step, every half second.
  virtual void Update() = 0;
};

/// The screens that are there while no window is open.
enum class Screen { None, StartMenu, MainMenu };

std::unique_ptr<MenuHandler> CreateMenuHandler(Screen screen, SharedParams& sharedParams);
/// Null for windows that close by themselves, and for those that no player has met yet.
std::unique_ptr<MenuHandler> CreateMenuHandler(WindowType window, SharedParams& sharedParams);

}  // namespace Corvane
