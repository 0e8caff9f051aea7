/*
 * Holds the player id in static memory, backed by a file and a preference that carry the same
 * base64 text. The first request reads the file and turns to the preference only if that fails; a
 * changed id is written to both. Reset makes the next request read them again.
 */
#include "services/consent/user_id_provider.h"

#include <cstring>
#include <filesystem>
#include <stdexcept>

#include "engine/base/base64.h"
#include "engine/base/log.h"
#include "engine/system/application.h"
#include "engine/system/atomic_file.h"
#include "engine/system/preferences.h"

namespace Corvane {

using engine::Log;
using engine::Preferences;

namespace {

std::filesystem::path UserFile() { return engine::Application::Get().DataFolder() / "user"; }

}  // namespace

int64_t UserIdProvider::UserId() {
  if (!loaded) {
    // Set before reading, so a run without a stored id settles on 0 and doesn't go back to the
    // file at each call.
    loaded = true;
    userId = 0;
    if (!TryReadUserFromFile()) TryReadUserFromPrefs();
  }
  return userId;
}

void UserIdProvider::SetUserId(int64_t id) {
  // Asking through UserId() loads the stored id first; otherwise a later first read would
  // overwrite the new one.
  if (id == UserId()) return;
  userId = id;
  WriteUserToFile();
  WriteUserToPrefs();
}

std::string UserIdProvider::CodeUserId(int64_t id) {
  std::string bytes;
  // Lowest byte first, whatever the machine's own order: 258 becomes the bytes 2, 1 and six zeros.
  for (int i = 0; i < 8; ++i) bytes += char(uint64_t(id) >> (8 * i));
  return engine::ToBase64(bytes);
}

int64_t UserIdProvider::EncodeUserId(std::string_view text) {
  const auto bytes = engine::FromBase64(text);
  if (!bytes || bytes->size() < 8) throw std::invalid_argument("the text holds no user id");
  uint64_t id = 0;
  // Goes from the highest byte down, so 2, 1 and six zeros end as 1 << 8 | 2 = 258. The cast to
  // uint8_t keeps a negative char from filling the upper bits.
  for (int i = 7; i >= 0; --i) id = id << 8 | uint8_t((*bytes)[size_t(i)]);
  return int64_t(id);
}

bool UserIdProvider::TryReadUserFromFile() {
  try {
    if (!std::filesystem::exists(UserFile())) return false;
    // A damaged text throws before the assignment, so userId stays as it was and the preference
    // gets its turn.
    userId = EncodeUserId(engine::ReadFile(UserFile()));
    return true;
  } catch (const std::exception& exception) {
    Log::Info("GDPR.TryReadUserFromFile exception: {}", exception.what());
    return false;
  }
}

bool UserIdProvider::TryReadUserFromPrefs() {
  try {
    if (!Preferences::Get().Has(USER_ID_PREFS_KEY)) return false;
    userId = EncodeUserId(Preferences::Get().Text(USER_ID_PREFS_KEY));
    return true;
  } catch (const std::exception& exception) {
    Log::Info("GDPR.TryReadUserFromPrefs exception: {}", exception.what());
    return false;
  }
}

void UserIdProvider::WriteUserToFile() {
  try {
    engine::ReplaceFile(UserFile(), CodeUserId(userId));
  } catch (const std::exception& exception) {
    Log::Error("GDPR.WriteUserToFile exception: {}", exception.what());
  }
}

void UserIdProvider::WriteUserToPrefs() { Preferences::Get().SetText(USER_ID_PREFS_KEY, CodeUserId(userId)); }

}  // namespace Corvane
