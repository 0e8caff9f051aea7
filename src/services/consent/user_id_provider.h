#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Corvane {

/// Keeps the player's number, which the maker's backend gives, in a file and as a preference; the file counts first.
class UserIdProvider {
 public:
  static constexpr const char* USER_ID_PREFS_KEY = "com.nimbrel.gdpr.user";

  /// 0 when none is known.
  static int64_t UserId();
  /// Stores an id that differs from the one held.
  static void SetUserId(int64_t id);

  static std::string CodeUserId(int64_t id);
  /// Reads back what `CodeUserId` made; throws when the text is nothing of that kind.
  static int64_t EncodeUserId(std::string_view text);

  static bool TryReadUserFromFile();
  static bool TryReadUserFromPrefs();
  static void WriteUserToFile();
  static void WriteUserToPrefs();

  /// As at the start of a run: the id is read again when next asked for.
  static void Reset() { loaded = false; }

 private:
  static inline int64_t userId = 0;
  static inline bool loaded = false;
};

}  // namespace Corvane
