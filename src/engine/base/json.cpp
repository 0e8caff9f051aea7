#include "engine/base/json.h"

#include <nlohmann/json.hpp>
#include <stdexcept>

namespace engine {

using Json = nlohmann::json;

static constexpr int DeepestValue = 100;

Json JsonOf(std::string_view text) {
  return Json::parse(text, [](int depth, Json::parse_event_t, const Json&) {
    return depth < DeepestValue ? true : throw std::runtime_error("it is nested too deeply");
  });
}

}  // namespace engine
