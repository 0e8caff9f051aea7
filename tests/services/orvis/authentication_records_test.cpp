/*
 * Checks the plain records of authentication: how they are read from JSON and written back, what
 * they print, and the small rules for names, scopes and expiry. Most cases read a dictionary and
 * compare the exact text written from it, so the order of keys and the defaults count as well. The
 * expiry test alone needs a simulated clock and has a fixture for that.
 */
#include "services/orvis/authentication/orvis_authentication.h"
#include "support/quiet_test.h"

namespace Orvis {
namespace {

using enum OrvisAuthenticationNetwork;
using Scope = OrvisAuthenticationScope;
using Token = OrvisAuthenticationAccessToken;

// Gives records of different types one signature, so that a single table can hold them. The value
// must not be null, for which objectFromDictionary() returns nothing to write from.
template <class Record>
std::string WrittenAgain(const Value& given) {
  return Json::Serialize(Record::objectFromDictionary(given)->ToDictionary());
}

TEST(OrvisAuthenticationRecords, ReadAndWriteTheirKeysInOrder) {
  // Shows the defaults and what is dropped. A date without a year gets "1"; an email that is the
  // number 5 disappears, and so does the id list ["1",2] for its number. Null and unknown scopes
  // stay as empty texts, so ["wall","email",null,"x"] keeps its four places. Records inside others
  // are written as JSON within a text, hence the escaped quotes.
  const struct {
    std::string (*again)(const Value&);
    const char *given, *written;
  } cases[] = {
      {WrittenAgain<OrvisAuthenticationDate>, R"({"day":7,"month":"3"})",
       R"({"day" : "7","month" : "3","year" : "1"})"},
      {WrittenAgain<OrvisAuthenticationUser>,
       R"({"bigAvatarUrl":"b","userId":"u","email":5,"socialId":"5","birthDate":{"year":2000},"optionalParams":{"a":1}})",
       R"({"userId" : "u","birthDate" : "{\"day\" : \"1\",\"month\" : \"1\",\"year\" : \"2000\"}",)"
       R"("optionalParams" : "{\"a\" : 1}","socialId" : "VKontakte","bigAvatarUrl" : "b"})"},
      {WrittenAgain<Token>, R"({"tokenSecret":"s","authorizedScopes":["wall","email",null,"x"],"socialId":"x"})",
       R"({"tokenSecret" : "s","expirationDate" : -1,"authorizedScopes" : "[\"wall\",\"email\",\"\",\"\"]",)"
       R"("socialId" : "Unknown"})"},
      {WrittenAgain<OrvisAuthenticationCredential>, R"({"userIdentifier":"u","user":"no record","accessToken":{}})",
       R"({"userIdentifier" : "u","accessToken" : "{\"expirationDate\" : -1,\"authorizedScopes\" : \"[]\",)"
       R"(\"socialId\" : \"-1\"}","socialId" : "-1"})"},
      {WrittenAgain<OrvisAuthenticationAchievement>, R"({"state":2,"unlockedIconUrl":"i","isIncremental":"TRUE"})",
       R"({"unlockedIconUrl" : "i","state" : "Hidden","isIncremental" : true,"numberOfSteps" : 1,)"
       R"("completedSteps" : 0,"socialId" : "-1"})"},
      {WrittenAgain<OrvisAuthenticationLeaderboard>, R"({"iconUrl":"i","name":"n","socialId":7})",
       R"({"name" : "n","iconUrl" : "i","isAscending" : false,"socialId" : "GoogleGames"})"},
      {WrittenAgain<OrvisAuthenticationLeaderboardScore>, R"({"score":"18446744073709551615","displayRank":"1st"})",
       R"({"displayRank" : "1st","rank" : 0,"score" : 18446744073709551615,"socialId" : "-1"})"},
      {WrittenAgain<OrvisAuthenticationInvite>, R"({"invitedUserIds":["1",2],"userIdsToInvite":[],"nonUsers":true})",
       R"({"userIdsToInvite" : [],"frictionless" : false,"nonUsers" : true,"socialId" : "-1"})"},
      {WrittenAgain<OrvisAuthenticationPost>, R"({"link":"l","message":"m","socialId":0})",
       R"({"message" : "m","link" : "l","socialId" : "Unknown"})"},
  };
  for (const auto& [again, given, written] : cases) EXPECT_EQ(again(Json::Deserialize(given)), written);
  EXPECT_FALSE(OrvisAuthenticationUser::objectFromDictionary(nullptr));
  // A new token differs from one read without these keys, which gets -1 for the date and "-1" for
  // the network.
  EXPECT_EQ(Json::Serialize(Token().ToDictionary()),
            R"({"expirationDate" : 0,"authorizedScopes" : "[]","socialId" : "Unknown"})");
}

TEST(OrvisAuthenticationRecords, PrintNothingOfThePlayer) {
  OrvisAuthenticationCredential credential;
  // An optional record has to be made before its fields can be set. Stars stand for it as a whole
  // in the outer text, and its own text must hide the word too.
  credential.User.emplace().Email = "hush";
  credential.AccessToken.emplace().AccessToken = "hush";
  credential.SocialId = Facebook;
  EXPECT_EQ(credential.ToString(),
            "\n{\n    \"user\" : \"***\",\n    \"accessToken\" : \"***\",\n    \"socialId\" : \"Facebook\"\n}");
  EXPECT_EQ(credential.User->ToString().find("hush"), std::string::npos);
  EXPECT_EQ(credential.AccessToken->ToString().find("hush"), std::string::npos);
}

TEST(OrvisAuthenticationRecords, AUserIsCalledByTheBestNameThereIs) {
  OrvisAuthenticationUser user;
  EXPECT_EQ(user.displayName(), std::nullopt);
  // A last name alone does not beat the nickname. With a first name the two are joined, an empty
  // last name leaves no space behind, and a full name goes before them all.
  user.NickName = "Nick", user.LastName = "Last";
  EXPECT_EQ(user.displayName(), "Nick");
  user.FirstName = "First";
  EXPECT_EQ(user.displayName(), "First Last");
  user.LastName = "";
  EXPECT_EQ(user.displayName(), "First");
  user.FullName = "Full";
  EXPECT_EQ(user.displayName(), "Full");
}

TEST(OrvisAuthenticationRecords, ScopesGoByTheirTexts) {
  // Two networks share the text "email", and reading it gives Facebook's scope. VKontakteEmail
  // written and read again thus comes back as FacebookEmail.
  EXPECT_EQ(Token::getScopeFromString("email"), Scope::FacebookEmail);
  EXPECT_EQ(Token::getScopeFromString("Email"), Scope(-1));
  EXPECT_EQ(Token::getStringScopeFromEnum(Scope::VKontakteEmail), "email");
  EXPECT_EQ(Token::getStringScopeFromEnum(Scope::VKontakteNotifications), "notifications");
  // Numbers without a scope give an empty text instead of failing.
  for (const int none : {-1, 19}) EXPECT_EQ(Token::getStringScopeFromEnum(Scope(none)), "");
}

class OrvisTokenTest : public Corvane::QuietTest {};

TEST_F(OrvisTokenTest, ExpiresUnlessItHoldsForEver) {
  SetNow(2040, 1, 1);
  // The start of 2040 in seconds since 1970, which is more than a signed 32-bit number can hold.
  const double now = 2208988800;
  // Zero means for ever. -1, which a token read without a date gets, counts as long past. At the
  // very second of its date a token still holds; one second later it has expired.
  const std::pair<double, bool> cases[] = {{0, false}, {-1, true}, {now - 1, true}, {now, false}, {now + 1, false}};
  for (const auto& [date, expired] : cases) {
    Token token;
    token.ExpirationDate = date;
    EXPECT_EQ(token.isExpired(), expired) << date;
  }
}

}  // namespace
}  // namespace Orvis
