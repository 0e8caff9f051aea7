#pragma once

#include "engine/ui/text.h"

namespace Corvane {

class ICrashlyticsLogger;

/// Lets testers see whether what goes wrong reaches the makers: directly, or by way of the log.
class CrashlyticsPanel : public engine::Component {
 public:
  static void Describe(engine::Type<CrashlyticsPanel>& type);
  void Init(ICrashlyticsLogger& crashes) { logger = &crashes; }

 private:
  void DirectLog();
  void EngineLog();
  void DirectException();
  void EngineLogError();
  void EngineLogException();
  void ThrowException();
  /// For a moment.
  void ShowResult(const std::string& text);

  ICrashlyticsLogger* logger = nullptr;
  engine::Ref<engine::Text> resultText;
};

}  // namespace Corvane
