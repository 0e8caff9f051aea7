#pragma once

#include <nlohmann/json.hpp>
#include <stdexcept>
#include <string>

#include "engine/base/json.h"

namespace Corvane {

/// What surrounds the data in every reply of the maker's backend. Only the data is of use; `T` reads itself by
/// `from_json`.
template <class T>
struct ResponseDto {
  T data;

  /// Throws when the text is no such reply, as from a network that wants a login first.
  static ResponseDto Parse(const std::string& text) {
    const auto reply = engine::JsonOf(text);
    const auto data = reply.is_object() ? reply.find("data") : reply.end();
    if (data == reply.end() || !data->is_object()) throw std::runtime_error("the reply holds no data");
    return {data->template get<T>()};
  }
};

/// Records go out with their fields in order, and broken letters replaced.
inline std::string JsonText(const nlohmann::ordered_json& record) {
  return record.dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace);
}

}  // namespace Corvane
