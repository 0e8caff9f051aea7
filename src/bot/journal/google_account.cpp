#include "bot/journal/google_account.h"

#include <fmt/format.h>
#include <httplib.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <algorithm>

#include "engine/base/base64.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/system/application.h"
#include "engine/system/atomic_file.h"
#include "engine/system/http.h"
#include "engine/system/main_thread.h"

namespace Corvane {

namespace fs = std::filesystem;
using engine::PercentEncoded;

namespace {

constexpr const char* Scopes =
    "https://www.googleapis.com/auth/spreadsheets https://www.googleapis.com/auth/drive.metadata.readonly";

constexpr const char* ClosePage =
    "<html><head><title>OAuth 2.0 Authentication Token Received</title></head>"
    "<body>Received verification code. You may now close this window."
    "<script>setTimeout(function() { window.focus(); window.close(); }, 1000);</script></body></html>";

/// Base64 as addresses have it.
std::string WebBase64(std::string_view bytes) {
  std::string text = engine::ToBase64(bytes);
  std::ranges::replace(text, '+', '-');
  std::ranges::replace(text, '/', '_');
  return text.substr(0, text.find('='));
}

std::string Secret() {
  std::string bytes(32, '\0');
  if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), int(bytes.size())) != 1)
    throw std::runtime_error("the system has no random numbers");
  return WebBase64(bytes);
}

std::string Sha256(const std::string& text) {
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  EVP_Digest(text.data(), text.size(), digest, &size, EVP_sha256(), nullptr);
  return {reinterpret_cast<char*>(digest), size};
}

std::string Form(std::initializer_list<std::pair<const char*, std::string>> fields) {
  std::string text;
  for (const auto& [name, value] : fields)
    text += (text.empty() ? "" : "&") + fmt::format("{}={}", name, PercentEncoded(value));
  return text;
}

}  // namespace

struct GoogleAccount::Message {
  std::optional<std::string> body{};
  const char* contentType = "application/x-www-form-urlencoded";
  httplib::Headers headers{};
};

GoogleAccount::GoogleAccount(Client client, const fs::path& folder)
    : client(std::move(client)), tokenFile(folder / "GoogleServicesCredentials" / "token") {
  if (fs::exists(tokenFile)) refreshToken = engine::ReadFile(tokenFile);
  if (refreshToken.empty()) SignIn();
}

GoogleAccount::~GoogleAccount() { BreakOff(); }

bool GoogleAccount::IsSignedIn() const {
  std::lock_guard guard(lock);
  return !refreshToken.empty();
}

void GoogleAccount::BreakOff() {
  std::lock_guard guard(lock);
  brokenOff = true;
  if (asking) asking->stop();
  changed.notify_all();
}

void GoogleAccount::SignIn() {
  signingIn = std::jthread([this] {
    try {
      if (auto consent = AskForConsent()) FetchToken(std::move(*consent));
    } catch (const std::exception& exception) {
      engine::Log::Error("Nobody is signed in for the bot's journal: {}", exception.what());
    }
  });
}

std::optional<GoogleAccount::Message> GoogleAccount::AskForConsent() {
  const std::string state = Secret(), verifier = Secret();
  std::optional<httplib::Params> answer;
  httplib::Server server;
  server.set_keep_alive_max_count(1);
  server.Get("/authorize/", [&](const httplib::Request& request, httplib::Response& response) {
    if (request.get_param_value("state") != state) {  // Somebody else's idea.
      response.status = 400;
      return;
    }
    response.set_content(ClosePage, "text/html");
    std::lock_guard guard(lock);
    answer = request.params;
    changed.notify_all();
  });
  const int port = server.bind_to_any_port("127.0.0.1");
  if (port <= 0) throw std::runtime_error("the browser's answer cannot be received");
  const std::string redirect = fmt::format("http://127.0.0.1:{}/authorize/", port);
  const std::string address = client.consentAddress + "?" +
                              Form({{"response_type", "code"},
                                    {"access_type", "offline"},
                                    {"client_id", client.id},
                                    {"redirect_uri", redirect},
                                    {"scope", Scopes},
                                    {"state", state},
                                    {"code_challenge", WebBase64(Sha256(verifier))},
                                    {"code_challenge_method", "S256"}});
  std::jthread listening([&] { server.listen_after_bind(); });
  while (!server.is_running()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
  engine::MainThread::Post([address] { engine::Application::Get().OpenAddress(address); });
  {
    std::unique_lock guard(lock);
    changed.wait(guard, [&] { return brokenOff || answer; });
  }
  server.stop();
  listening.join();
  if (!answer) return {};
  if (const auto error = answer->find("error"); error != answer->end()) throw std::runtime_error(error->second);
  const auto code = answer->find("code");
  return Message{.body = Form({{"grant_type", "authorization_code"},
                               {"code", code == answer->end() ? "" : code->second},
                               {"redirect_uri", redirect},
                               {"code_verifier", verifier}})};
}

void GoogleAccount::FetchToken(Message message) {
  *message.body += "&" + Form({{"client_id", client.id}, {"client_secret", client.secret}});
  const Json answer = Exchange(client.tokenAddress, message);
  access = answer.at("access_token");
  if (answer.contains("refresh_token")) Keep(answer["refresh_token"]);
}

/// Whoever has the token can write in the tester's name, so nobody else may read it.
void GoogleAccount::Keep(const std::string& token) {
  fs::create_directories(tokenFile.parent_path());
  fs::permissions(tokenFile.parent_path(), fs::perms::owner_all);
  engine::ReplaceFile(tokenFile, token);
  fs::permissions(tokenFile, fs::perms::owner_read | fs::perms::owner_write);
  std::lock_guard guard(lock);
  refreshToken = token;
}

GoogleAccount::Json GoogleAccount::Ask(const std::string& address, const std::optional<Json>& body) {
  const auto ask = [&] {
    Message message{.contentType = "application/json", .headers = {{"Authorization", "Bearer " + access}}};
    if (body) message.body = body->dump(-1, ' ', false, Json::error_handler_t::replace);
    return Exchange(address, message);
  };
  try {
    if (!access.empty()) return ask();
  } catch (const RequestRefused& refusal) {
    if (refusal.status != 401) throw;  // Its hour is over.
  }
  try {
    FetchToken({.body = Form({{"grant_type", "refresh_token"}, {"refresh_token", refreshToken}})});
  } catch (const RequestRefused& refusal) {
    if (refusal.status != 400 && refusal.status != 401) throw;
    Keep("");  // The tester has thought better of it.
    SignIn();
    throw;
  }
  return ask();
}

GoogleAccount::Json GoogleAccount::Exchange(const std::string& address, const Message& message) {
  const size_t host = std::min(address.find('/', address.find("://") + 3), address.size());
  httplib::Client web(address.substr(0, host));
  web.set_connection_timeout(2);
  web.set_read_timeout(10);
  web.set_write_timeout(10);
  {
    std::lock_guard guard(lock);
    if (brokenOff) throw std::runtime_error("the game ends");
    asking = &web;
  }
  const std::string path = address.substr(host);
  const httplib::Result result = message.body ? web.Post(path, message.headers, *message.body, message.contentType)
                                              : web.Get(path, message.headers);
  {
    std::lock_guard guard(lock);
    asking = nullptr;
  }
  if (!result) throw std::runtime_error("no answer came: " + httplib::to_string(result.error()));
  if (result->status / 100 != 2)
    throw RequestRefused(result->status, fmt::format("the service answered {}", result->status));
  return engine::JsonOf(result->body);
}

}  // namespace Corvane
