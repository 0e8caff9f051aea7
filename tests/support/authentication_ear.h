/*
 * Appends what a completion was given to a string of the caller. The overloads for a result or a
 * flag write that part and pass the error on to the overload for errors alone, which gives texts
 * such as "yes fine" or "none error 7".
 */
#pragma once

#include <string>

#include "services/orvis/authentication/orvis_authentication.h"

namespace Orvis {

/// Writes down what completions hear.
struct AuthenticationEar {
  template <class Result>
  void operator()(const std::optional<Result>& result, const MaybeError& error) const {
    heard += result ? TextOf(*result) : "none";
    (*this)(error);
  }
  void operator()(bool flag, const MaybeError& error) const {
    heard += flag ? "yes" : "no";
    (*this)(error);
  }
  void operator()(const MaybeError& error) const {
    heard += error ? " error " + std::to_string(error->Code) : std::string(" fine");
  }
  void operator()() const { heard += "closed"; }

  // The first branch that fits the type wins. A list is told by its first element only, in
  // brackets.
  template <class Result>
  static std::string TextOf(const Result& result) {
    if constexpr (requires { result.ToDictionary(); })
      return Json::Serialize(result.ToDictionary());
    else if constexpr (requires { result.begin(), result.front().ToDictionary(); })
      return result.empty() ? "[]" : "[" + TextOf(result.front()) + "]";
    else if constexpr (requires { Value(result); })
      return Json::Serialize(result);
    else
      return "picture";
  }

  // Must outlive the ear and its copies, which all write into this one string.
  std::string& heard;
};

}  // namespace Orvis
