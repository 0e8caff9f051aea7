/*
 * Text helpers that work byte by byte and know only ASCII letters and blanks, independent of the
 * locale; bytes of longer UTF-8 characters pass unchanged.
 */
#include "engine/base/text.h"

#include <algorithm>

namespace engine {

namespace {

constexpr std::string_view Blanks = " \t\n\v\f\r";

char Lower(char letter) { return letter >= 'A' && letter <= 'Z' ? char(letter - 'A' + 'a') : letter; }

}  // namespace

std::string LowerCase(std::string_view text) {
  std::string result(text);
  std::ranges::transform(result, result.begin(), Lower);
  return result;
}

// Compares without copying; texts of different length are never the same.
bool SameIgnoringCase(std::string_view a, std::string_view b) { return std::ranges::equal(a, b, {}, Lower, Lower); }

// The result is a view into `text`, and empty when there are only blanks.
std::string_view Trimmed(std::string_view text) {
  size_t first = text.find_first_not_of(Blanks);
  if (first == text.npos) return {};
  return text.substr(first, text.find_last_not_of(Blanks) - first + 1);
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
  std::vector<std::string_view> parts;
  for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1))
    parts.push_back(text.substr(0, end));
  // The rest is a part even when empty: "a," gives "a" and "".
  parts.push_back(text);
  return parts;
}

std::string Without(std::string_view text, char left) {
  std::string result(text);
  std::erase(result, left);
  return result;
}

}  // namespace engine
