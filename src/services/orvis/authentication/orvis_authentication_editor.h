#pragma once

#include "services/orvis/authentication/orvis_authentication.h"
#include "services/orvis/authentication/orvis_authentication_error.h"

/// What stands in for a network that the SDK does not know here. It refuses at once.
namespace Orvis::Fake {

inline OrvisError EditorError() { return AuthenticationRefusal("The engine's editor is not supported"); }

class OrvisAuthenticationBaseClassEditor final : public OrvisAuthenticationBaseClass {
 public:
  using OrvisAuthenticationBaseClass::OrvisAuthenticationBaseClass;

  void login(const OrvisErrorCompletion& completion) override { completion(EditorError()); }
  void loginWithCompletionHandler(const CredentialCompletion& completion) override { completion({}, EditorError()); }
  void loginWithScopes(const OrvisAuthenticationScopes&, const CredentialCompletion& completion) override {
    completion({}, EditorError());
  }
  void logout() override {}
  bool isLoggedIn() override { return false; }
  void getCurrentUser(const UserCompletion& completion) override { completion({}, EditorError()); }
  std::optional<OrvisAuthenticationAccessToken> getAuthInfo() override { return {}; }
};

class OrvisAuthenticationSocialBaseEditor final : public OrvisAuthenticationSocialNetwork {
 public:
  using Id = const std::string&;
  using Invite = const OrvisAuthenticationInvite&;

  void getAvatarForPlayerWithId(Id, OrvisAuthenticationPhotoSize, const PictureCompletion& completion) override {
    completion({}, EditorError());
  }
  void getFriendsIds(const IdsCompletion& completion) override { completion({}, EditorError()); }
  void getUserWithId(Id, const UserCompletion& completion) override { completion({}, EditorError()); }
  void getUsersWithIds(const std::vector<std::string>&, const UsersCompletion& completion) override {
    completion({}, EditorError());
  }
  void showPostOnWallDialog(const OrvisAuthenticationPost&, const OrvisErrorCompletion& completion) override {
    completion(EditorError());
  }
  void sendInvite(Invite, const InviteCompletion& completion) override { completion({}, EditorError()); }
  void sendGameRequest(Invite, const InviteCompletion& completion) override { completion({}, EditorError()); }
  void getGameRequests(const RequestsCompletion& completion) override { completion({}, EditorError()); }
};

/// Lists are empty here, where other results are none.
class OrvisAuthenticationGamesBaseEditor final : public OrvisAuthenticationGames {
 public:
  using Id = const std::string&;

  void getAvatarForPlayerWithId(Id, OrvisAuthenticationPhotoSize, const PictureCompletion& completion) override {
    completion({}, EditorError());
  }
  void getAchievements(const AchievementsCompletion& completion) override { RefuseList(completion); }
  void showAchievements(const ClosedCompletion& completion) override { completion(); }
  void setSteps(int64_t, Id, const OrvisErrorCompletion& completion) override { completion(EditorError()); }
  void getLeaderboards(const LeaderboardsCompletion& completion) override { RefuseList(completion); }
  void showLeaderboardWithId(Id, const ClosedCompletion& completion) override { completion(); }
  void showAllLeaderboards(const ClosedCompletion& completion) override { completion(); }
  void submitScore(uint64_t, Id, const OrvisErrorCompletion& completion) override { completion(EditorError()); }
  void getCurrentPlayerScoreForLeaderboardWithId(Id, TimeScope, Collection,
                                                 const ScoreCompletion& completion) override {
    completion({}, EditorError());
  }
  void getAllPlayersScoresForLeaderboardWithId(Id, TimeScope, Collection, const ScoresCompletion& completion) override {
    RefuseList(completion);
  }

 private:
  template <class Item>
  static void RefuseList(const OrvisResultCompletion<std::vector<Item>>& completion) {
    completion(std::vector<Item>(), EditorError());
  }
};

}  // namespace Orvis::Fake
