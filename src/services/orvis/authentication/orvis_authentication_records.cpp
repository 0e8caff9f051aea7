#include "services/orvis/authentication/orvis_authentication_records.h"

#include <cmath>

#include "values/time_utils.h"

namespace Orvis {

using Scope = OrvisAuthenticationScope;
using Token = OrvisAuthenticationAccessToken;

/// The texts of all scopes, in their order.
static constexpr std::string_view ScopeTexts[] = {"orvis_auth_full_name",
                                                  "orvis_auth_email",
                                                  "email",
                                                  "user_friends",
                                                  "user_about_me",
                                                  "user_birthday",
                                                  "user_gender",
                                                  "user_hometown",
                                                  "user_location",
                                                  "amazon_profile",
                                                  "amazon_postal_code",
                                                  "friends",
                                                  "email",
                                                  "wall",
                                                  "groups",
                                                  "photos",
                                                  "status",
                                                  "messages",
                                                  "notifications"};

static bool Says(const std::optional<std::string>& text) { return text && !text->empty(); }

Value OrvisAuthenticationDate::ToDictionary() const {
  Value dictionary = OrvisRecord::ToDictionary();
  for (Value& number : dictionary) number = number.dump();
  return dictionary;
}

std::optional<std::string> OrvisAuthenticationUser::displayName() const {
  if (Says(FullName)) return FullName;
  if (Says(FirstName)) return Says(LastName) ? *FirstName + " " + *LastName : FirstName;
  return Says(NickName) ? NickName : std::nullopt;
}

bool Token::isExpired() const {
  const auto now = Corvane::TimeUtils::ConvertToUnixTimestamp(engine::UtcNow());
  return std::abs(ExpirationDate) >= 0.01 && ExpirationDate < double(now);
}

Scope Token::getScopeFromString(std::string_view text) {
  const auto found = std::ranges::find(ScopeTexts, text);
  return found == std::end(ScopeTexts) ? Scope(-1) : Scope(found - ScopeTexts);
}

std::string Token::getStringScopeFromEnum(Scope scope) {
  return size_t(scope) < std::size(ScopeTexts) ? std::string(ScopeTexts[size_t(scope)]) : "";
}

Value RecordField<OrvisAuthenticationScopes>::Write(const OrvisAuthenticationScopes& scopes) {
  Value texts = Value::array();
  for (const Scope scope : scopes) texts.push_back(Token::getStringScopeFromEnum(scope));
  return Json::Serialize(texts);
}

OrvisAuthenticationScopes RecordField<OrvisAuthenticationScopes>::Read(const Value& dictionary, const char* key,
                                                                       int32_t) {
  OrvisAuthenticationScopes scopes;
  const Value found = dictionary.value(key, Value());
  if (found.is_array())
    for (const Value& text : found) scopes.push_back(Token::getScopeFromString(TextOf(text)));
  return scopes;
}

}  // namespace Orvis
