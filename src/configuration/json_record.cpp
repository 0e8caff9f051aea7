/*
 * Turns text into a JSON object and logs what does not fit, so that a caller has only null to
 * handle.
 */
#include "configuration/json_record.h"

#include "engine/base/json.h"
#include "engine/base/log.h"

namespace Corvane {

void JsonPlace::ReportWrong(const char* expected, const nlohmann::json& found) const {
  // Cut to 40 characters, so that a large list or object does not flood the log.
  engine::Log::Error("{} should be {}, not {}", Text(), expected, found.dump().substr(0, 40));
}

nlohmann::json ParseJson(const std::string& text, const std::string& file) {
  try {
    nlohmann::json json = engine::JsonOf(text);
    if (json.is_object()) return json;
    engine::Log::Error("{} should hold an object", file);
  } catch (const std::exception& exception) {
    engine::Log::Error("{}: {}", file, exception.what());
  }
  return nullptr;
}

}  // namespace Corvane
