#pragma once

#include <condition_variable>
#include <filesystem>
#include <mutex>
#include <nlohmann/json.hpp>
#include <optional>
#include <stdexcept>
#include <string>
#include <thread>

namespace httplib {
class Client;
}

namespace Corvane {

/// A service said no.
struct RequestRefused : std::runtime_error {
  RequestRefused(int status, const std::string& why) : std::runtime_error(why), status(status) {}
  int status;
};

/// The tester's account, in whose name the journal is written. He is asked in the browser once; what he allowed then is
/// kept in the player's folder. All but the constructor may take as long as the network does.
class GoogleAccount {
 public:
  using Json = nlohmann::json;
  /// As which program he is asked, and where.
  struct Client {
    std::string id, secret;
    std::string consentAddress, tokenAddress;
  };

  /// Asks the tester where he never allowed anything yet, and does not wait for him.
  GoogleAccount(Client client, const std::filesystem::path& folder);
  ~GoogleAccount();

  bool IsSignedIn() const;
  /// A POST with a body, else a GET. Throws whenever there is no good answer.
  Json Ask(const std::string& address, const std::optional<Json>& body = {});
  /// Ends all waiting, and everything asked from then on fails at once.
  void BreakOff();

 private:
  struct Message;

  void SignIn();
  /// Shows the page of consent and waits for the browser to come back from it. Empty when there is nothing more to wait
  /// for.
  std::optional<Message> AskForConsent();
  void FetchToken(Message message);
  void Keep(const std::string& token);
  Json Exchange(const std::string& address, const Message& message);

  const Client client;
  const std::filesystem::path tokenFile;
  mutable std::mutex lock;  ///< Of all below but the thread and the access.
  std::condition_variable changed;
  std::string refreshToken;  ///< Empty while nobody is signed in.
  httplib::Client* asking = nullptr;
  bool brokenOff = false;

  std::string access;  ///< What requests carry. It holds for an hour or so.
  std::jthread signingIn;
};

}  // namespace Corvane
