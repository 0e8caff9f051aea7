#pragma once

#include "platform/analytics.h"
#include "platform/journal.h"

namespace Corvane {

/// Writes each event as a line of a journal: "ScreenShown screen=MainMenu".
class LocalAnalytics : public Analytics {
 public:
  explicit LocalAnalytics(std::filesystem::path file) : journal(std::move(file)) {}
  void Send(const std::string& event, const Parameters& parameters) override;

 private:
  Journal journal;
};

}  // namespace Corvane
