/*
 * Answers the game's requests about policy decisions and saves, and serves a few plain pages.
 * Rooms holds the whole state, and Offer ties each path to its handler. Service calls pass through
 * Guarded, which notes them in the journal, misbehaves if ordered to, and then runs the handler
 * under the lock. A handler returns its data or throws a Refusal, which Guard turns into an error
 * answer. The constructor binds the port, Serve listens on it, and Stop ends that from another
 * thread.
 */
#include "platform/backend/backend.h"

#include <httplib.h>

#include <array>
#include <atomic>
#include <mutex>
#include <thread>

#include "engine/base/md5.h"
#include "platform/backend/spreadsheets.h"
#include "platform/backend/store.h"

namespace Corvane {

using httplib::Request;
using httplib::Response;
using Json = BackendStore::Json;

namespace {

constexpr size_t Workers = 16;  ///< Stalled requests occupy one each, and the control must still get through.

/// What a request is refused for.
struct Refusal {
  int status;
  std::string why;
};

constexpr std::pair<const char*, const char*> Pages[] = {
    {"/terms",
     "<h1>Terms of service</h1><p>This hotel runs on your own computer. Enjoy your stay, be kind to the staff, "
     "and leave the towels.</p>"},
    {"/privacy",
     "<h1>Privacy policy</h1><p>Your decision, your player number and your saved games are kept in the "
     "game's folder on this computer. Nothing leaves it.</p>"},
    {"/store", "<h1>Grand Seaside Hotel</h1><p>You have the latest version. Your guests are waiting!</p>"},
    {"/vote", "<h1>Hotel of the year</h1><p>Your vote is counted. The staff says thank you!</p>"}};

int64_t SecondsNow() { return std::time(nullptr); }

void Answer(Response& response, const Json& data) {
  response.set_content(Json{{"status", "OK"}, {"data", data}, {"errorDto", Json::array()}}.dump(), "application/json");
}

void Refuse(Response& response, const Refusal& refusal) {
  response.status = refusal.status;
  const Json error = {{"message", refusal.why}, {"code", std::to_string(refusal.status)}};
  response.set_content(Json{{"status", "ERROR"}, {"data", nullptr}, {"errorDto", Json::array({error})}}.dump(),
                       "application/json");
}

// A missing field and one that is not text both read as empty, so callers need a single test.
std::string TextOf(const Json& body, const char* field) {
  auto found = body.find(field);
  return found != body.end() && found->is_string() ? found->get<std::string>() : "";
}

/// The body of a request that a device signed with its id and the time.
Json ReadSigned(const Request& request, std::string& identified) {
  // The false turns exceptions off: broken JSON comes back as a discarded value, which is no
  // object and is refused below.
  Json body = Json::parse(request.body, nullptr, false);
  // The test for an object has to come first, since indexing an array or a number by name throws.
  // A missing time reads as null and fails the integer test.
  if (!body.is_object() || TextOf(body, "deviceId").empty() || !body["time"].is_number_integer())
    throw Refusal{400, "The body is not understood."};
  // Device "d1" at time 1700 gives "d11700", the text that the token is checked against.
  identified = TextOf(body, "deviceId") + std::to_string(body["time"].get<int64_t>());
  return body;
}

}  // namespace

struct Backend::Rooms {
  explicit Rooms(Settings settings) : settings(std::move(settings)) {}

  Settings settings;
  // Built from settings.data, and the spreadsheets from the store, so these three members must
  // stay in this order.
  BackendStore store{settings.data};
  Spreadsheets spreadsheets{store};
  httplib::Server server;
  int port = 0;

  std::mutex lock;  ///< Guards the store and the journal.
  Json journal = Json::array();
  // Atomic, because Misbehave reads it without the lock while Behave may set it from another
  // thread.
  std::atomic<Behaviour> behaviour = Behaviour::Ready;
  std::atomic<int> policy = 1;  ///< The version of the current policy.
  std::atomic<bool> ending = false, ended = false;

  void CheckToken(const Request& request, const std::string& identified) const {
    // For "d11700" and the key "k", the token has to be the MD5 sum of "d11700k".
    if (request.get_header_value("token") != engine::MD5::Md5Sum(identified + settings.key))
      throw Refusal{403, "The token does not fit the request."};
  }

  Json Player(const std::string& device, const Json& decision) const {
    // An acceptance counts only for the policy it was given for. Accepted under policy 1, a device
    // still has the status "accepted" once policy 2 is set, but acceptedLastPolicy turns false.
    const bool accepted = decision["accepted"];
    return {{"id", BackendStore::UserIdOf(device)},
            {"deviceId", device},
            {"idfa", 0},
            {"platform", decision["platform"]},
            {"time", decision["time"]},
            {"acceptedLastPolicy", accepted && decision["policy"] == policy.load()},
            {"lastPolicy", {{"status", accepted ? "accepted" : "rejected"}, {"time", decision["time"]}}}};
  }

  Json PolicyStatus(const Request& request) const {
    const std::string device = request.get_param_value("deviceId");
    // A GET has no signed body, so the same text of id and time is put together from the query.
    CheckToken(request, device + request.get_param_value("time"));
    const auto decision = store.Read({"policy", device});
    // Means that no decision is kept. A rejection is a decision too, and is answered as a player
    // with the status "rejected".
    if (!decision) throw Refusal{404, "This device has not decided yet."};
    return Player(device, *decision);
  }

  Json Decide(const Request& request, bool accepted) const {
    std::string identified;
    const Json body = ReadSigned(request, identified);
    CheckToken(request, identified);
    const std::string device = TextOf(body, "deviceId");
    // The policy's number at this moment is kept with the decision, for Player to compare with
    // later ones. A missing platform counts as 0.
    const Json decision = {{"accepted", accepted},
                           {"policy", policy.load()},
                           {"platform", body.value("platform", 0)},
                           {"time", body["time"]}};
    // Kept before it is answered: if writing fails, the refusal is thrown here and the device is
    // not told that its decision stands.
    Keep({"policy", device}, decision);
    return Player(device, decision);
  }

  Json Download(const Request& request, const char* kind) const {
    // Match 0 is the whole path, and match 1 is the id at its end.
    const std::string id = request.matches[1];
    CheckToken(request, id);
    const auto save = store.Read({kind, id});
    if (!save) throw Refusal{404, "No save is kept for this identity."};
    return {{"id", id}, {"data", (*save)["data"]}, {"serverTime", std::to_string(SecondsNow())}};
  }

  Json Upload(const Request& request) const {
    std::string identified;
    const Json body = ReadSigned(request, identified);
    CheckToken(request, identified);
    if (TextOf(body, "data").empty()) throw Refusal{400, "There is no save in the body."};
    // The same save is kept under each identity that the device names. With an fbId but no
    // appleId, it goes to "facebook" and "user". The user id comes from the device id, so that
    // entry is never empty.
    const BackendStore::Identity identities[] = {
        {"facebook", TextOf(body, "fbId")},
        {"apple", TextOf(body, "appleId")},
        {"user", std::to_string(BackendStore::UserIdOf(TextOf(body, "deviceId")))}};
    for (const auto& identity : identities)
      if (!identity.id.empty()) Keep(identity, body);
    return {{"serverTime", std::to_string(SecondsNow())}};
  }

  void Keep(const BackendStore::Identity& identity, const Json& record) const {
    // Thrown in the middle of an upload, this leaves the identities already written with the new
    // save.
    if (!store.Write(identity, record)) throw Refusal{507, "The folder cannot be written."};
  }

  Json Control(const Request& request) {
    const Json orders = Json::parse(request.body, nullptr, false);
    // Anything but an object with a policy changes nothing, as contains is false for other values.
    if (orders.contains("policy")) policy = orders["policy"].get<int>();
    return nullptr;
  }

  /// True when the request was dealt with as the tests ordered.
  bool Misbehave(Response& response) {
    while (behaviour == Behaviour::Stall && !ending) std::this_thread::sleep_for(std::chrono::milliseconds(5));
    if (behaviour == Behaviour::Fail) Refuse(response, {500, "The service is out of order."});
    if (behaviour == Behaviour::Nonsense)
      response.set_content("<html><body>Welcome! Please log in to the network.</body></html>", "text/html");
    // A stall that is lifted by Ready ends in false, and the request is then handled as usual. One
    // that is cut short by the server's end gives true, with nothing written into the response.
    return behaviour != Behaviour::Ready;
  }

  /// One call of the service. `handle` returns the answer's data or throws a refusal.
  auto Call(std::function<Json(const Request&)> handle) {
    return Guarded([handle = std::move(handle)](const Request& request, Response& response) {
      Answer(response, handle(request));
    });
  }

  /// The same for whoever writes the whole answer.
  Spreadsheets::Handler Guarded(Spreadsheets::Handler handle) {
    // Wraps a handler in the steps that all service calls share. The lock is taken twice and is
    // free during Misbehave, because a stalled request that held it would block the other calls
    // and the reading of the journal.
    return [this, handle = std::move(handle)](const Request& request, Response& response) {
      {
        std::lock_guard guard(lock);
        // Noted before any misbehaviour, so tests also see the requests that were failed on
        // purpose. Without control the journal stays empty, as it would only grow.
        if (settings.control)
          journal.push_back({{"method", request.method}, {"target", request.target}, {"body", request.body}});
      }
      if (Misbehave(response)) return;
      // Handlers run one at a time under this lock. They must not take it themselves, since a
      // std::mutex cannot be locked twice by one thread.
      std::lock_guard guard(lock);
      Guard(response, [&] { handle(request, response); });
    };
  }

  template <class F>
  static void Guard(Response& response, F handle) {
    // Refusal does not derive from std::exception, so it needs its own catch. Other exceptions,
    // such as a JSON field of the wrong type, become a 400 with their own text.
    try {
      handle();
    } catch (const Refusal& refusal) {
      Refuse(response, refusal);
    } catch (const std::exception& exception) {
      Refuse(response, {400, exception.what()});
    }
  }

  void Offer() {
    server.Get("/ping", Call([](const Request&) { return "pong"; }));
    server.Get("/policy/status", Call([this](const Request& request) { return PolicyStatus(request); }));
    server.Post("/policy/accept", Call([this](const Request& request) { return Decide(request, true); }));
    server.Post("/policy/reject", Call([this](const Request& request) { return Decide(request, false); }));
    server.Get("/savedata/getByFbId/(.+)",
               Call([this](const Request& request) { return Download(request, "facebook"); }));
    server.Get("/savedata/getByAppleId/(.+)",
               Call([this](const Request& request) { return Download(request, "apple"); }));
    server.Get("/savedata/getByUserId/(.+)",
               Call([this](const Request& request) { return Download(request, "user"); }));
    server.Post("/savedata/set", Call([this](const Request& request) { return Upload(request); }));
    // The spreadsheets write whole answers themselves, so they get Guarded instead of Call, which
    // would wrap the data.
    spreadsheets.Offer(server, [this](Spreadsheets::Handler handle) { return Guarded(std::move(handle)); });
    // Pages go round Guarded: they are not noted in the journal, and they are served even while
    // the service misbehaves.
    for (const auto& [path, page] : Pages)
      server.Get(path, [page = page](const Request&, Response& response) { response.set_content(page, "text/html"); });
    if (!settings.control) return;
    // Kept out of Guarded, so that orders get through while other calls stall or fail. It needs no
    // lock, as Control changes only the atomic policy number.
    server.Post("/control", [this](const Request& request, Response& response) {
      Guard(response, [&] { Answer(response, Control(request)); });
    });
    server.Get("/control", [this](const Request&, Response& response) {
      // Workers may be adding to the journal at the same time.
      std::lock_guard guard(lock);
      Answer(response, journal);
    });
  }
};

Backend::Backend(Settings settings) : rooms(new Rooms(std::move(settings))) {
  httplib::Server& server = rooms->server;
  // The server takes ownership of the pool and deletes it.
  server.new_task_queue = [] { return new httplib::ThreadPool(Workers); };
  // 16 << 20 is 16,777,216 bytes, or 16 MiB. The library refuses larger bodies before a handler
  // sees them.
  server.set_payload_max_length(16 << 20);
  rooms->Offer();
  const int wanted = rooms->settings.port;
  // A failed bind gives a negative number here, which max turns into 0. With a wanted port, the
  // initial 0 stays on failure, so Port reports both cases alike.
  if (wanted == 0)
    rooms->port = std::max(0, server.bind_to_any_port("127.0.0.1"));
  else if (server.bind_to_port("127.0.0.1", wanted))
    rooms->port = wanted;
}

// Defined here because unique_ptr can delete Rooms only where the type is complete.
Backend::~Backend() = default;

int Backend::Port() const { return rooms->port; }

void Backend::Behave(Behaviour behaviour) { rooms->behaviour = behaviour; }

void Backend::Serve() {
  rooms->server.listen_after_bind();
  // Set after listening has returned, as the sign that Stop waits for.
  rooms->ended = true;
}

void Backend::Stop() {
  // Releases stalled requests first, since the server waits for its workers before it ends. Serve
  // must run at some point, or the loop below goes on for good.
  rooms->ending = true;
  while (!rooms->ended) {  // A server that has only begun to listen does not hear it.
    rooms->server.stop();
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
}

}  // namespace Corvane
