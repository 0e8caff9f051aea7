/*
 * Sends web requests from a few worker threads and brings each reply back to its completion. Send
 * files the exchange in `running` under a number and queues it; Work takes it from the queue, Run
 * talks to the server, and the ticket passes the reply on to Finish. A request that is late
 * reaches Finish with a failure instead, and whichever comes first takes the entry. Workers::lock
 * guards the queue and the counts, while each exchange guards its socket with a lock of its own.
 */
#include "engine/system/http.h"

#include <httplib.h>
#include <sys/socket.h>
#include <unistd.h>

#include <condition_variable>
#include <csignal>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/system/main_thread.h"

namespace engine {

namespace {

constexpr size_t MostWorkers = 4;
constexpr size_t MostContent = 64 << 20;
constexpr std::chrono::seconds Standstill{1}, LongestFarewell{1};

constexpr std::pair<int, const char*> StatusNames[] = {
    {200, "OK"},
    {201, "Created"},
    {202, "Accepted"},
    {204, "NoContent"},
    {206, "PartialContent"},
    {301, "MovedPermanently"},
    {302, "Found"},
    {303, "SeeOther"},
    {304, "NotModified"},
    {307, "TemporaryRedirect"},
    {308, "PermanentRedirect"},
    {400, "BadRequest"},
    {401, "Unauthorized"},
    {403, "Forbidden"},
    {404, "NotFound"},
    {405, "MethodNotAllowed"},
    {406, "NotAcceptable"},
    {408, "RequestTimeout"},
    {409, "Conflict"},
    {410, "Gone"},
    {413, "RequestEntityTooLarge"},
    {415, "UnsupportedMediaType"},
    {429, "TooManyRequests"},
    {500, "InternalServerError"},
    {501, "NotImplemented"},
    {502, "BadGateway"},
    {503, "ServiceUnavailable"},
    {504, "GatewayTimeout"},
};

// Status 0 marks a request that got no usable HTTP answer; `exception` then says why.
HttpReply Failure(std::string why) { return {.status = 0, .text = {}, .exception = std::move(why)}; }

std::string Describe(httplib::Error error) {
  switch (error) {
    case httplib::Error::Connection:
      return "The server could not be reached.";
    case httplib::Error::ConnectionTimeout:
      return "The server did not answer in time.";
    case httplib::Error::SSLConnection:
      return "No secure connection could be made.";
    case httplib::Error::SSLLoadingCerts:
    case httplib::Error::SSLServerVerification:
      return "The server's certificate is not valid.";
    // This is what the library reports when the content receiver returns false, which Run's does
    // once the text exceeds MostContent.
    case httplib::Error::Canceled:
      return "The answer is too long.";
    default:
      return "The connection broke off.";
  }
}

// With '!' as `least` a space is refused, with ' ' it is allowed; line breaks and other control
// characters fail in both cases. Bytes of UTF-8 beyond ASCII pass, whether char is signed or not.
bool IsPlain(std::string_view text, char least) {
  return std::ranges::all_of(text, [&](char c) { return (c < 0 || c >= least) && c != 127; });
}

/// Empty when the request can be sent.
std::string FaultOf(const HttpRequest& request) {
  if (!IsWebAddress(request.address)) return "The address is no web address.";
  for (const auto& [name, value] : request.headers)
    if (name.empty() || !IsPlain(name, '!') || !IsPlain(value, ' ')) return "A header holds characters it must not.";
  return {};
}

}  // namespace

/// One request on its way. The main thread may break it off while a worker waits for the network.
struct Http::Exchange {
  HttpRequest request;
  MainThread::Ticket ticket;
  std::function<void(const HttpReply&)> finish;

  std::mutex lock;
  int socket = -1;  ///< Our own handle to the connection, so that it cannot have become another one's.
  bool brokenOff = false;

  Exchange(HttpRequest request, MainThread::Ticket ticket) : request(std::move(request)), ticket(std::move(ticket)) {}
  ~Exchange() {
    if (socket >= 0) close(socket);
  }

  // The duplicate names the same connection, so a shutdown through it also wakes the worker that
  // waits on the library's handle. BreakOff may come before there is any connection; `brokenOff`
  // remembers that, and the connection is shut as soon as it is held.
  void Hold(int connection) {
    std::lock_guard guard(lock);
    if (socket >= 0) close(socket);
    socket = dup(connection);
    if (brokenOff) shutdown(socket, SHUT_RDWR);
  }
  void BreakOff() {
    std::lock_guard guard(lock);
    brokenOff = true;
    if (socket >= 0) shutdown(socket, SHUT_RDWR);
  }
  HttpReply Run();
};

HttpReply Http::Exchange::Run() {
  if (std::string fault = FaultOf(request); !fault.empty()) return Failure(fault);
  // FaultOf has made sure that "://" is there. If the host is followed by "/list?x=1#top", the
  // path becomes "/list?x=1", as the fragment is not sent. std::min turns a search that found
  // nothing into the end of the address.
  const size_t hostBegin = request.address.find("://") + 3;
  const size_t hostEnd = std::min(request.address.find_first_of("/?#", hostBegin), request.address.size());
  const size_t pathEnd = std::min(request.address.find('#', hostEnd), request.address.size());

  httplib::Request message;
  message.method = request.body ? "POST" : "GET";
  message.path = request.address.substr(hostEnd, pathEnd - hostEnd);
  // A query may follow the host directly: "?x=1" becomes "/?x=1".
  if (!message.path.starts_with('/')) message.path.insert(0, "/");
  for (const auto& [name, value] : request.headers) message.set_header(name, value);
  if (request.body) {
    message.body = *request.body;
    message.set_header("Content-Type", request.contentType);
  }
  HttpReply reply;
  // The limit is 64 << 20, or 67108864 bytes. It is checked after each piece is added, so the text
  // can pass it by one piece before the transfer is cancelled.
  message.content_receiver = [&](const char* data, size_t size, uint64_t, uint64_t) {
    reply.text.append(data, size);
    return reply.text.size() <= MostContent;
  };

  httplib::Client client(request.address.substr(0, hostEnd));
  // The clock's limit comes first, so that runs repeat; this one is for a clock that has stopped.
  const std::chrono::duration<double> timeout(request.timeout + 30);
  client.set_connection_timeout(timeout);
  client.set_read_timeout(timeout);
  client.set_write_timeout(timeout);
  client.set_socket_options([this](int connection) { Hold(connection); });
  client.enable_server_certificate_verification(true);
  const httplib::Result result = client.send(message);
  // Only a missing answer is a failure here. A 404 is a reply like others, with its status and
  // text.
  if (!result) return Failure(Describe(result.error()));
  reply.status = result->status;
  return reply;
}

/// What the worker threads share; it lives as long as the last of them.
struct Http::Workers {
  std::mutex lock;
  // `work` wakes workers for a new exchange or for closing; `rested` tells those who wait that a
  // worker became idle or left.
  std::condition_variable work, rested;
  std::deque<std::shared_ptr<Exchange>> waiting;
  std::vector<std::thread> threads;
  size_t idle = 0, alive = 0;
  bool closing = false;

  // Each thread is started with its own copy of the shared pointer, so a detached one still finds
  // the lock and the counts after Http is gone.
  static void Work(const std::shared_ptr<Workers>& self) {
    std::unique_lock guard(self->lock);
    while (true) {
      ++self->idle;
      self->rested.notify_all();
      self->work.wait(guard, [&] { return self->closing || !self->waiting.empty(); });
      --self->idle;
      if (self->closing) break;
      auto exchange = std::move(self->waiting.front());
      self->waiting.pop_front();
      // Run may wait long for the network, so the lock is given up; otherwise Send would stand
      // still on the main thread.
      guard.unlock();
      HttpReply reply;
      try {
        // An exception that left the thread's function would end the program, so it becomes a
        // failed reply.
        reply = exchange->Run();
      } catch (const std::exception& exception) {
        reply = Failure(exception.what());
      }
      exchange->ticket.Answer([finish = exchange->finish, reply = std::move(reply)] { finish(reply); });
      // Let go before the lock is taken again: this may be the last owner, and an idle worker
      // should not keep a finished exchange and its socket.
      exchange.reset();
      guard.lock();
    }
    --self->alive;
    self->rested.notify_all();
  }
};

Http::Http() : workers(std::make_shared<Workers>()) {
  std::signal(SIGPIPE, SIG_IGN);  // A server that hangs up must not end the game.
}

Http::~Http() {
  std::unique_lock guard(workers->lock);
  workers->closing = true;
  workers->waiting.clear();
  workers->work.notify_all();
  // The exchanges are shut while Workers::lock is held. Hold takes just the exchange's lock, so
  // the two cannot wait for each other.
  for (auto& [number, entry] : running) entry.first->BreakOff();
  // Only the look-up of a host's name cannot be broken off: such a thread is left to end by itself.
  const bool allLeft = workers->rested.wait_for(guard, LongestFarewell, [&] { return workers->alive == 0; });
  // Threads that are left behind need this lock once more to see `closing` and leave.
  guard.unlock();
  for (std::thread& thread : workers->threads) allLeft ? thread.join() : thread.detach();
}

void Http::Send(HttpRequest request, Completion completion) {
  static uint64_t lastNumber = 0;  // Never the number of an exchange that an earlier client left behind.
  const uint64_t number = ++lastNumber;
  // Only the number is captured, since a reply can arrive when the client is gone or the entry has
  // been taken already.
  auto finish = [number](const HttpReply& reply) {
    if (Exists()) Get().Finish(number, reply);
  };
  auto ticket = MainThread::Get().Expect({.standstill = Standstill, .limit = request.timeout, .whenLate = [finish] {
                                            finish(Failure("The server did not answer in time."));
                                          }});
  auto exchange = std::make_shared<Exchange>(std::move(request), std::move(ticket));
  exchange->finish = finish;
  // `running` has no lock, so Send and Finish must stay on one thread. The completion is kept
  // here, out of the workers' reach.
  running[number] = {exchange, std::move(completion)};

  std::lock_guard guard(workers->lock);
  workers->waiting.push_back(std::move(exchange));
  // A thread is added only when the queue is longer than the number of idle workers: two waiting
  // and one idle start another. With four alive, the exchange waits for its turn. `alive` counts
  // the new thread at once, so Settle takes it for busy until it first rests.
  if (workers->waiting.size() > workers->idle && workers->alive < MostWorkers) {
    ++workers->alive;
    workers->threads.emplace_back(&Workers::Work, workers);
  }
  workers->work.notify_one();
}

// False when the time runs out first. Workers count as idle only after they have handed their
// reply to the ticket, so true means that no reply is still with a worker.
bool Http::Settle(std::chrono::duration<double> longest) {
  std::unique_lock guard(workers->lock);
  return workers->rested.wait_for(guard, longest,
                                  [&] { return workers->waiting.empty() && workers->idle == workers->alive; });
}

void Http::Finish(uint64_t number, const HttpReply& reply) {
  // Taking the entry out first makes the completion run at most once and lets it call Send without
  // disturbing this entry.
  auto node = running.extract(number);
  if (node.empty()) return;
  auto& [exchange, completion] = node.mapped();
  // After a late request the worker may still be waiting for the server; this frees it for the
  // next one.
  exchange->BreakOff();
  if (completion) completion(reply);
}

// A status without a name in the table is given as its number, so 418 yields "418" and a failure
// yields "0".
std::string HttpReply::StatusName() const {
  for (const auto& [number, name] : StatusNames)
    if (number == status) return name;
  return std::to_string(status);
}

// The scheme must be in small letters, and a space or control character anywhere makes the address
// invalid.
bool IsWebAddress(std::string_view address) {
  const bool web = address.starts_with("http://") || address.starts_with("https://");
  return web && IsPlain(address, '!');
}

std::string PercentEncoded(std::string_view text) {
  std::string result;
  // Taken as unsigned, a byte beyond ASCII gives two hexadecimal digits and no minus sign: a space
  // becomes "%20", and "é" in UTF-8 becomes "%C3%A9".
  for (const unsigned char c : text) {
    const bool plain = (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') ||
                       std::string_view("-._~").find(char(c)) != std::string_view::npos;
    if (plain)
      result += char(c);
    else
      result += fmt::format("%{:02X}", c);
  }
  return result;
}

}  // namespace engine
