/*
 * Builds the user from the Java object by asking for each field by its key and taking it as text.
 */
#include "services/orvis/orvis_users.h"

#include <stdexcept>

#include "engine/base/read_text.h"

namespace Orvis {

OrvisUsers::OrvisUser OrvisUsersAndroid::getCurrentUser() {
  const auto user = Users().Call<JavaObject>("getCurrentUser");
  const auto text = [&](const char* key) {
    return OrvisHelper::androidToStringMethod(user.Call<JavaObject>("objectForKey", key)).value_or("");
  };
  const auto number = [&](const char* key) {
    int64_t value = 0;
    // One time that cannot be read makes the whole call throw, so a caller never gets a 0 in its
    // place.
    if (!engine::ReadNumber(text(key), value)) throw std::runtime_error("the SDK's user has no valid times");
    return value;
  };
  return {.UserId = text("userId"), .LoginTime = number("loginTime"), .RegisterTime = number("registerTime")};
}

}  // namespace Orvis
