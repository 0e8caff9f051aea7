/*
 * Hashes the bytes with OpenSSL in one call and spells the digest in hexadecimal.
 */
#include "engine/base/md5.h"

#include <fmt/format.h>
#include <openssl/evp.h>

namespace engine {

std::string MD5::Md5Sum(std::string_view text) {
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  EVP_Digest(text.data(), text.size(), digest, &size, EVP_md5(), nullptr);
  std::string sum;
  // Leading zeros stay: 10 becomes "0a".
  for (unsigned i = 0; i < size; ++i) sum += fmt::format("{:02x}", digest[i]);
  return sum;
}

}  // namespace engine
