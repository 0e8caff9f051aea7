#pragma once

#include <chrono>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/single.h"

namespace engine {

struct HttpRequest {
  std::string address;  ///< Begins with http:// or https://.
  std::vector<std::pair<std::string, std::string>> headers{};
  std::optional<std::string> body{};  ///< UTF-8. With one the request is a POST, else a GET.
  std::string contentType = "application/json";
  double timeout = 30;  ///< Seconds by the clock for the whole exchange.
};

struct HttpReply {
  int status = 0;           ///< 0 when no answer came; then `exception` says why.
  std::string text{};       ///< The whole content.
  std::string exception{};  ///< Empty when the exchange itself went well, whatever the status.

  bool Success() const { return status >= 200 && status < 300; }
  /// Such as "InternalServerError"; the number when it has no name.
  std::string StatusName() const;
};

/// Asks web servers. Certificates are always verified, and redirections are not followed but handed over as they are.
class Http : public Single<Http> {
 public:
  using Completion = std::function<void(const HttpReply&)>;

  Http();
  ~Http();  ///< Breaks off what still runs; its completions are never called.

  /// Calls `completion` once, on the main thread and never inside this call.
  void Send(HttpRequest request, Completion completion);
  /// For the end of a run: lets everything that was sent arrive, whose completions then may never be called. False when
  /// that takes longer.
  bool Settle(std::chrono::duration<double> longest);

 private:
  struct Exchange;
  struct Workers;

  void Finish(uint64_t number, const HttpReply& reply);

  std::shared_ptr<Workers> workers;
  std::unordered_map<uint64_t, std::pair<std::shared_ptr<Exchange>, Completion>> running;
};

/// Whether it begins with http:// or https:// and holds neither blanks nor control characters.
bool IsWebAddress(std::string_view address);

/// `text` as a part of an address: all but letters, digits and "-._~" becomes %XX.
std::string PercentEncoded(std::string_view text);

}  // namespace engine
