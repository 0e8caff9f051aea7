#pragma once

#include <memory>
#include <optional>

#include "engine/system/http.h"
#include "engine/time/routine.h"

namespace engine {

/// Sends a request and waits for what comes of it: `HttpReply reply = co_await HttpAnswer(request)`.
class HttpWait final : public Wait {
 public:
  explicit HttpWait(HttpRequest request) {
    Http::Get().Send(std::move(request), [reply = reply](const HttpReply& came) { *reply = came; });
  }
  bool Ready() override { return reply->has_value(); }
  HttpReply Result() { return std::move(**reply); }

 private:
  std::shared_ptr<std::optional<HttpReply>> reply = std::make_shared<std::optional<HttpReply>>();
};

inline auto HttpAnswer(HttpRequest request) { return WaitWith(HttpWait(std::move(request))); }

}  // namespace engine
