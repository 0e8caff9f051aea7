#pragma once

#include <string>
#include <string_view>

namespace engine {

/// The check value that goes as "token" with every request to the maker's backend.
class MD5 {
 public:
  /// The digest of the text's UTF-8 bytes: 32 digits, in lower case.
  static std::string Md5Sum(std::string_view text);
};

}  // namespace engine
