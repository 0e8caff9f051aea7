/*
 * Keeps named checks that answer with an empty text when they hold, and otherwise with what is the
 * case. The constructor adds the built-in ones and listens to the log, gathering the messages that
 * are not Info for `quiet`.
 */
#include "engine/program/checks.h"

#include "engine/base/log.h"
#include "engine/scene/scenes.h"

namespace engine {

static std::string Joined(const Checks::Words& words) { return fmt::format("{}", fmt::join(words, " ")); }

Checks::Checks() {
  logReceiver = Log::Get().AddReceiver([this](const LogMessage& message) {
    if (message.kind != LogKind::Info) complaints += (complaints.empty() ? "" : "; ") + message.text;
  });
  Add("active", [](const Words& words) -> std::string {
    return Scenes::Get().FindObject(Joined(words)) ? "" : "no such object is active";
  });
  Add("inactive",
      [](const Words& words) -> std::string { return Scenes::Get().FindObject(Joined(words)) ? "it is active" : ""; });
  // Asking also empties the text, so the next `quiet` answers only for what was logged since.
  Add("quiet", [this](const Words&) { return std::exchange(complaints, {}); });
}

// The receiver holds `this`, so it must not outlive the object.
Checks::~Checks() { Log::Get().RemoveReceiver(logReceiver); }

void Checks::AddValue(const std::string& name, std::function<std::string()> value) {
  // `value` is called anew at each asking, not when it is added.
  Add(name, [value = std::move(value)](const Words& words) {
    const std::string now = value();
    return now == Joined(words) ? "" : fmt::format("it is \"{}\"", now);
  });
}

std::string Checks::Ask(const std::string& name, const Words& words) const {
  auto found = checks.find(name);
  if (found != checks.end()) return found->second(words);
  std::string names;
  for (const auto& [one, check] : checks) names += " " + one;
  return "there is no such check; known are" + names;
}

}  // namespace engine
