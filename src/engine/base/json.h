#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string_view>

namespace engine {

/// Throws when the text is no JSON, or nested so deeply that nobody can have meant it: whoever goes through such a
/// value later would run out of stack.
nlohmann::json JsonOf(std::string_view text);
/// The same with all keys in the order of the text.
nlohmann::ordered_json OrderedJsonOf(std::string_view text);

}  // namespace engine
