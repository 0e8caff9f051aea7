/*
 * Both functions parse through one template, which differs only in the JSON type and watches the
 * depth while the parser runs.
 */
#include "engine/base/json.h"

#include <nlohmann/json.hpp>
#include <stdexcept>

namespace engine {

static constexpr int DeepestValue = 100;

template <class Json>
static Json Parsed(std::string_view text) {
  // Returning true keeps the value; throwing stops the parser before it goes any deeper.
  return Json::parse(text, [](int depth, typename Json::parse_event_t, const Json&) {
    return depth < DeepestValue ? true : throw std::runtime_error("it is nested too deeply");
  });
}

nlohmann::json JsonOf(std::string_view text) { return Parsed<nlohmann::json>(text); }
nlohmann::ordered_json OrderedJsonOf(std::string_view text) { return Parsed<nlohmann::ordered_json>(text); }

}  // namespace engine
