#pragma once

#include <string>

#include "platform/analytics.h"
#include "save/state_controller.h"

namespace Corvane {

struct Window_Hide;
struct Window_Show;

/// Tells the makers of windows, screens and settings. What happens in the game itself is told by
/// `AnalyticsController`.
class AnalyticsControllerOld : public StateController<AnalyticsControllerOld> {
 public:
  using StateController::StateController;

  static void CustomEvent(const std::string& name, Analytics::Parameters parameters);
  static void CustomEvent(const std::string& name);

  void Init() override;

 private:
  void OnWindowShow(const Window_Show& event);
  void OnWindowHide(const Window_Hide& event);
};

}  // namespace Corvane
