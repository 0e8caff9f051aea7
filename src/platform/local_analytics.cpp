#include "platform/local_analytics.h"

namespace Corvane {

void LocalAnalytics::Send(const std::string& event, const Parameters& parameters) {
  std::string line = event;
  for (const auto& [name, value] : parameters) line += " " + name + "=" + value;
  journal.Write(line);
}

}  // namespace Corvane
