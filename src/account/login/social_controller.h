#pragma once

#include <functional>
#include <pugixml.hpp>
#include <string>
#include <vector>

namespace Corvane {

namespace Social {

struct UserInfo {
  std::string FacebookId, AppleId, DisplayName;

  void Load(pugi::xml_node node);
  void Save(pugi::xml_node element) const;
};

}  // namespace Social

/// Somewhere to log in, so that the cloud knows whose save it has. Each login asks the cloud for that save.
class ISocialController {
 public:
  explicit ISocialController(const char* network) : network(network) {}
  virtual ~ISocialController() = default;
  /// Wherever one can log in on this device.
  static std::vector<ISocialController*> All();

  /// What analytics and terms call it.
  const std::string network;

  virtual bool IsLogged() = 0;
  /// `completed` is never called; the events tell.
  void TryLogin(std::function<void()> completed);
  void TryLogout();
  bool TryShowAccountInfo() { return IsLogged(); }
  void TryUpdateCurrentUser() {}
  Social::UserInfo& CurrentUser() { return currentUser; }
  void SetPlayerName(const std::string& name);

  /// By which the cloud knows the player.
  virtual std::string& AccountId() = 0;
  /// The player has the game back. It comes to that also when nobody answers.
  void EndWaiting();

 protected:
  /// Asks the player. What comes of it goes to `EndWaiting`, then to `Enter` or `Refuse`.
  virtual void LogIn() = 0;
  virtual void LogOut() = 0;

  /// From now on it is somebody else who plays, and who waits for the save of that account.
  void Enter();
  void Refuse(const std::string& message);
  /// False for somebody unknown, who has no save that could be asked for.
  bool TakeAccount(const std::string& id);
  void WatchPatience();

  Social::UserInfo currentUser;

 private:
  bool loggingIn = false;
  double patienceEnds = 0;  ///< By the real time; 0 while the player waits for nothing.
};

}  // namespace Corvane
