/*
 * Flattens each event to one journal line of sink, event and name=value pairs; a user id takes the
 * same path as an event named "user".
 */
#include "platform/local_analytics.h"

#include "engine/base/enum_names.h"

namespace Corvane {

static std::string TextOf(const engine::Value& value) {
  // A flag becomes "True" or "False"; other kinds use their own text.
  const bool* flag = std::get_if<bool>(&value.Held());
  return !flag ? value.Text() : *flag ? "True" : "False";
}

std::string LocalAnalytics::Send(AnalyticsSink sink, const std::string& event, const Parameters& parameters) {
  std::string line = engine::EnumName(sink) + " " + event;
  for (const auto& [name, value] : parameters) line += " " + name + "=" + TextOf(value);
  journal.Write(line);
  return Ok;
}

void LocalAnalytics::SetUserId(AnalyticsSink sink, const std::string& id) { Send(sink, "user", {{"id", id}}); }

}  // namespace Corvane
