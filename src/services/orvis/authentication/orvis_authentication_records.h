#pragma once

#include "services/orvis/orvis_record.h"

namespace Orvis {

enum class OrvisAuthenticationNetwork : int32_t {
  Unknown = 0,
  Facebook = 1,
  VKontakte = 5,
  GoogleGames = 7,
  AppleGameCenter = 9,
  SignInWithApple = 12,
  Amazon = 13,
  Playdeck = 14,
};

/// What a player may let the game know of them.
enum class OrvisAuthenticationScope : int32_t {
  SIWAFullName,
  SIWAEmail,
  FacebookEmail,
  FacebookFriends,
  FacebookUserAboutMe,
  FacebookBirthday,
  FacebookGender,
  FacebookHometown,
  FacebookLocation,
  AmazonProfile,
  AmazonPostalCode,
  VKontakteFriends,
  VKontakteEmail,
  VKontakteWall,
  VKontakteGroups,
  VKontaktePhotos,
  VKontakteStatus,
  VKontakteMessages,
  VKontakteNotifications,
};
using OrvisAuthenticationScopes = std::vector<OrvisAuthenticationScope>;

/// A record about the player. Printed, it tells no more than the network.
template <class Record>
struct OrvisPersonalRecord : OrvisRecord<Record> {
  std::string ToString() const {
    Value dictionary = static_cast<const Record&>(*this).ToDictionary();
    for (const auto& [key, value] : dictionary.items())
      if (key != "socialId") value = "***";
    return Json::Serialize(dictionary, true);
  }
};

struct OrvisAuthenticationDate : OrvisPersonalRecord<OrvisAuthenticationDate> {
  int32_t Day = 0, Month = 0, Year = 0;

  static void Keys(auto&& keys) {
    using Date = OrvisAuthenticationDate;
    keys("day", &Date::Day, 1), keys("month", &Date::Month, 1), keys("year", &Date::Year, 1);
  }
  /// Its numbers are written as texts.
  Value ToDictionary() const;
};

struct OrvisAuthenticationUser : OrvisPersonalRecord<OrvisAuthenticationUser> {
  std::optional<std::string> UserId, NickName, FullName, FirstName, LastName, MiddleName;
  std::optional<OrvisAuthenticationDate> BirthDate;
  std::optional<std::string> Location, Gender, Email;
  OrvisAuthenticationNetwork SocialId{};
  Value OptionalParams;
  std::optional<std::string> OriginalAvatarUrl, SmallAvatarUrl, NormalAvatarUrl, BigAvatarUrl;

  static void Keys(auto&& keys) {
    using User = OrvisAuthenticationUser;
    keys("userId", &User::UserId), keys("nickName", &User::NickName), keys("fullName", &User::FullName);
    keys("firstName", &User::FirstName), keys("lastName", &User::LastName), keys("middleName", &User::MiddleName);
    keys("birthDate", &User::BirthDate);
    keys("location", &User::Location), keys("gender", &User::Gender), keys("email", &User::Email);
    keys("optionalParams", &User::OptionalParams), keys("socialId", &User::SocialId, -1);
    keys("originalAvatarUrl", &User::OriginalAvatarUrl), keys("smallAvatarUrl", &User::SmallAvatarUrl);
    keys("normalAvatarUrl", &User::NormalAvatarUrl), keys("bigAvatarUrl", &User::BigAvatarUrl);
  }

  /// The name by which other players know this one.
  std::optional<std::string> displayName() const;
  /// One size serves all.
  const std::optional<std::string>& getAvatarUrlForImageWidth(int64_t /*width*/, int64_t /*height*/) const {
    return OriginalAvatarUrl;
  }
};

/// What proves to a network that the player has logged in.
struct OrvisAuthenticationAccessToken : OrvisPersonalRecord<OrvisAuthenticationAccessToken> {
  std::optional<std::string> UserId, AccessToken, TokenSecret;
  double ExpirationDate = 0;  ///< Seconds since 1970; 0 is never.
  OrvisAuthenticationScopes AuthorizedScopes;
  Value OptionalParams;
  OrvisAuthenticationNetwork SocialId{};

  static void Keys(auto&& keys) {
    using Token = OrvisAuthenticationAccessToken;
    keys("userId", &Token::UserId), keys("accessToken", &Token::AccessToken), keys("tokenSecret", &Token::TokenSecret);
    keys("expirationDate", &Token::ExpirationDate, -1), keys("authorizedScopes", &Token::AuthorizedScopes);
    keys("optionalParams", &Token::OptionalParams), keys("socialId", &Token::SocialId, -1);
  }

  bool isExpired() const;
  /// The first scope of that text; -1 when there is none.
  static OrvisAuthenticationScope getScopeFromString(std::string_view text);
  /// Empty for what is no scope.
  static std::string getStringScopeFromEnum(OrvisAuthenticationScope scope);
};

/// What a login gives.
struct OrvisAuthenticationCredential : OrvisPersonalRecord<OrvisAuthenticationCredential> {
  std::optional<std::string> UserIdentifier;
  std::optional<OrvisAuthenticationUser> User;
  std::optional<OrvisAuthenticationAccessToken> AccessToken;
  OrvisAuthenticationNetwork SocialId{};

  static void Keys(auto&& keys) {
    using Credential = OrvisAuthenticationCredential;
    keys("userIdentifier", &Credential::UserIdentifier), keys("user", &Credential::User);
    keys("accessToken", &Credential::AccessToken), keys("socialId", &Credential::SocialId, -1);
  }
};

/// Asks other players to join in, or for something in the game.
struct OrvisAuthenticationInvite : OrvisPersonalRecord<OrvisAuthenticationInvite> {
  std::optional<std::string> InviteId, Message, Title;
  std::optional<std::vector<std::string>> InvitedUserIds, UserIdsToInvite;
  std::optional<std::string> Data;
  bool Frictionless = false, NonUsers = false;
  OrvisAuthenticationNetwork SocialId{};

  static void Keys(auto&& keys) {
    using Invite = OrvisAuthenticationInvite;
    keys("inviteId", &Invite::InviteId), keys("message", &Invite::Message), keys("title", &Invite::Title);
    keys("data", &Invite::Data);
    keys("invitedUserIds", &Invite::InvitedUserIds), keys("userIdsToInvite", &Invite::UserIdsToInvite);
    keys("frictionless", &Invite::Frictionless), keys("nonUsers", &Invite::NonUsers);
    keys("socialId", &Invite::SocialId, -1);
  }
};

struct OrvisAuthenticationPost : OrvisPersonalRecord<OrvisAuthenticationPost> {
  std::optional<std::string> Link, Caption, Message, LocalImageURL;
  OrvisAuthenticationNetwork SocialId{};

  static void Keys(auto&& keys) {
    using Post = OrvisAuthenticationPost;
    keys("message", &Post::Message), keys("caption", &Post::Caption), keys("link", &Post::Link);
    keys("localImageURL", &Post::LocalImageURL), keys("socialId", &Post::SocialId, -1);
  }
};

enum class OrvisAuthenticationAchievementState : int32_t { Unknown = -1, Unlocked, Revealed, Hidden };

struct OrvisAuthenticationAchievement : OrvisRecord<OrvisAuthenticationAchievement> {
  std::optional<std::string> AchievementId, Name, AchievementDescription, AdditionalDescription;
  OrvisAuthenticationAchievementState State{};
  bool IsIncremental = false;
  int64_t NumberOfSteps = 0, CompletedSteps = 0;
  std::optional<std::string> RevealedIconUrl, UnlockedIconUrl;
  OrvisAuthenticationNetwork SocialId{};

  static void Keys(auto&& keys) {
    using Achievement = OrvisAuthenticationAchievement;
    keys("achievementId", &Achievement::AchievementId), keys("name", &Achievement::Name);
    keys("achievementDescription", &Achievement::AchievementDescription);
    keys("additionalDescription", &Achievement::AdditionalDescription);
    keys("revealedIconUrl", &Achievement::RevealedIconUrl), keys("unlockedIconUrl", &Achievement::UnlockedIconUrl);
    keys("state", &Achievement::State, -1), keys("isIncremental", &Achievement::IsIncremental);
    keys("numberOfSteps", &Achievement::NumberOfSteps, 1), keys("completedSteps", &Achievement::CompletedSteps);
    keys("socialId", &Achievement::SocialId, -1);
  }
};

struct OrvisAuthenticationLeaderboard : OrvisRecord<OrvisAuthenticationLeaderboard> {
  std::optional<std::string> LeaderboardId, Name, IconUrl;
  bool IsAscending = false;
  OrvisAuthenticationNetwork SocialId{};

  static void Keys(auto&& keys) {
    using Leaderboard = OrvisAuthenticationLeaderboard;
    keys("leaderboardId", &Leaderboard::LeaderboardId), keys("name", &Leaderboard::Name);
    keys("iconUrl", &Leaderboard::IconUrl), keys("isAscending", &Leaderboard::IsAscending);
    keys("socialId", &Leaderboard::SocialId, -1);
  }
};

struct OrvisAuthenticationLeaderboardScore : OrvisPersonalRecord<OrvisAuthenticationLeaderboardScore> {
  uint64_t Rank = 0;
  std::optional<std::string> DisplayRank;
  uint64_t Score = 0;
  std::optional<std::string> DisplayScore, PlayerId, LeaderboardId;
  OrvisAuthenticationNetwork SocialId{};

  static void Keys(auto&& keys) {
    using Line = OrvisAuthenticationLeaderboardScore;
    keys("displayRank", &Line::DisplayRank), keys("displayScore", &Line::DisplayScore);
    keys("playerId", &Line::PlayerId), keys("leaderboardId", &Line::LeaderboardId);
    keys("rank", &Line::Rank), keys("score", &Line::Score), keys("socialId", &Line::SocialId, -1);
  }
};

/// Scopes are written by their texts.
template <>
struct RecordField<OrvisAuthenticationScopes> {
  static Value Write(const OrvisAuthenticationScopes& scopes);
  static OrvisAuthenticationScopes Read(const Value& dictionary, const char* key, int32_t);
};

}  // namespace Orvis
