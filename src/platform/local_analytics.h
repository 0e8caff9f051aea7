#pragma once

#include "platform/analytics.h"
#include "platform/journal.h"

namespace Corvane {

/// Writes what each service receives as a line of one journal: "AppsFlyer Custom_ScreenShown screen=MainMenu".
class LocalAnalytics : public Analytics {
 public:
  explicit LocalAnalytics(std::filesystem::path file) : journal(std::move(file)) {}

  bool IsReady(AnalyticsSink) const override { return true; }
  std::string Send(AnalyticsSink sink, const std::string& event, const Parameters& parameters) override;
  void SetUserId(AnalyticsSink sink, const std::string& id) override;

 private:
  Journal journal;
};

}  // namespace Corvane
