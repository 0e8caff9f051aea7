/*
 * Runs Http against real servers on this machine and checks the replies it hands over. Serving
 * starts an httplib server on a thread of its own, and HttpTest::Ask sends a request and then
 * calls Deliver until the reply has come, because replies reach their callbacks through
 * MainThread. Further tests cover requests that never get an answer, a certificate without an
 * issuer of standing, and servers that stall. Time limits go by the simulated Clock, which a test
 * steps by hand.
 */
#include "engine/system/http.h"

#include <gtest/gtest.h>
#include <httplib.h>
#include <openssl/x509.h>

#include <thread>

#include "engine/base/log.h"
#include "engine/system/main_thread.h"
#include "engine/time/clock.h"

namespace engine {

using namespace std::chrono_literals;

namespace {

/// A server on a port of its own, for as long as it lives.
template <class Server>
class Serving {
 public:
  template <class... Args>
  explicit Serving(Args... args) : server(args...), port(server.bind_to_any_port("127.0.0.1")) {
    server.Get("/hello there", [](const httplib::Request& request, httplib::Response& response) {
      response.set_content("hello " + request.get_header_value("token"), "text/plain");
    });
    // It answers 500 on purpose while still sending a body, so that a failure with text can be
    // told from one without an answer.
    server.Post("/echo", [](const httplib::Request& request, httplib::Response& response) {
      response.status = 500;
      response.set_content(request.get_header_value("Content-Type") + " " + request.body, "text/plain");
    });
    server.Get("/away", [](const httplib::Request&, httplib::Response& response) { response.set_redirect("/echo"); });
    server.Get("/stall", [this](const httplib::Request&, httplib::Response&) {
      while (!ending) std::this_thread::sleep_for(5ms);
    });
    thread = std::thread([this] { server.listen_after_bind(); });
    while (!server.is_running()) std::this_thread::yield();
  }
  ~Serving() {
    // The flag comes first: a handler still held in "/stall" would keep the server's thread from
    // finishing, and join would wait forever.
    ending = true;
    server.stop();
    thread.join();
  }
  // The scheme is left out because the same class serves both http and https.
  std::string Address(const std::string& path) const { return fmt::format("127.0.0.1:{}{}", port, path); }

 private:
  Server server;
  int port;
  std::atomic<bool> ending = false;
  std::thread thread;
};

struct Certificate {
  EVP_PKEY* key = EVP_EC_gen("P-256");
  X509* certificate = X509_new();

  Certificate() {
    // Valid from a minute ago for an hour, so its dates give no reason to refuse it.
    X509_gmtime_adj(X509_getm_notBefore(certificate), -60);
    X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
    X509_NAME* name = X509_get_subject_name(certificate);
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("127.0.0.1"), -1, -1,
                               0);
    // Issuer and subject are the same and it is signed with its own key, so no known authority
    // stands behind it.
    X509_set_issuer_name(certificate, name);
    X509_set_pubkey(certificate, key);
    X509_sign(certificate, key, EVP_sha256());
  }
  ~Certificate() {
    X509_free(certificate);
    EVP_PKEY_free(key);
  }
};

}  // namespace

class HttpTest : public testing::Test {
 protected:
  Log log;
  Clock clock;
  MainThread mainThread;
  // Optional, so that a test can end it early and measure how long that takes.
  std::optional<Http> http{std::in_place};

  HttpTest() { clock.Simulate({}); }

  HttpReply Ask(HttpRequest request) {
    std::optional<HttpReply> result;
    http->Send(std::move(request), [&](const HttpReply& reply) { result = reply; });
    // The reply must not come from within Send; it waits for the next Deliver.
    EXPECT_FALSE(result);
    // A busy machine may need longer than the main thread stands still for.
    for (int i = 0; i < 3000 && !result; ++i) {
      mainThread.Deliver();
      if (!result) std::this_thread::sleep_for(10ms);
    }
    return result.value_or(HttpReply{.exception = "nothing came"});
  }
};

TEST_F(HttpTest, HandsOverWhatTheServerSays) {
  Serving<httplib::Server> server;
  // The server decodes %20, so this reaches the handler for "/hello there", which sends the token
  // header back.
  const HttpReply hello = Ask({.address = "http://" + server.Address("/hello%20there"), .headers = {{"token", "abc"}}});
  EXPECT_TRUE(hello.Success());
  EXPECT_EQ(hello.text, "hello abc");

  // A body turns the request into a POST, and its type is given as JSON although no header says
  // so.
  const HttpReply echo = Ask({.address = "http://" + server.Address("/echo"), .body = "{\"name\":\"Zoë\"}"});
  EXPECT_FALSE(echo.Success());
  EXPECT_EQ(echo.StatusName(), "InternalServerError");
  EXPECT_EQ(echo.text, "application/json {\"name\":\"Zoë\"}");
  // An answer with status 500 is no success, but it is an answer; exception is filled only when
  // none came.
  EXPECT_EQ(echo.exception, "");

  EXPECT_EQ(Ask({.address = "http://" + server.Address("/nowhere")}).StatusName(), "NotFound");
  // The redirection is handed over as it is and not followed.
  EXPECT_EQ(Ask({.address = "http://" + server.Address("/away")}).status, 302);
}

TEST_F(HttpTest, TellsWhyNoAnswerCame) {
  // Status 0 stands for no answer at all. The second to fourth cases are turned down for their
  // form: another scheme, a space in the address, a line break in a header.
  const std::pair<HttpRequest, const char*> cases[] = {
      {{.address = "http://127.0.0.1:1/"}, "The server could not be reached."},
      {{.address = "ftp://127.0.0.1/"}, "The address is no web address."},
      {{.address = "http://127.0.0.1/ HTTP/1.1"}, "The address is no web address."},
      {{.address = "http://127.0.0.1/", .headers = {{"token", "a\r\nb: c"}}}, "A header holds characters it must not."},
  };
  for (const auto& [request, why] : cases) {
    const HttpReply reply = Ask(request);
    EXPECT_EQ(reply.status, 0);
    EXPECT_EQ(reply.exception, why);
  }
}

TEST_F(HttpTest, RefusesACertificateThatNobodyVouchesFor) {
  Certificate own;
  Serving<httplib::SSLServer> server(own.certificate, own.key);
  const HttpReply reply = Ask({.address = "https://" + server.Address("/hello%20there"), .timeout = 60});
  EXPECT_EQ(reply.status, 0);
  EXPECT_EQ(reply.exception, "The server's certificate is not valid.");
}

TEST_F(HttpTest, AStalledServerCostsTheRequestAloneAndNeverTheEndOfTheRun) {
  Serving<httplib::Server> server;
  std::vector<HttpReply> replies;
  for (int i = 0; i < 6; ++i)
    http->Send({.address = "http://" + server.Address("/stall"), .timeout = 0.15},
               [&](const HttpReply& reply) { replies.push_back(reply); });
  mainThread.Deliver();
  EXPECT_EQ(replies.size(), 0u);
  // The limit of 0.15 is passed by the second step, at 0.2, and all six replies arrive together.
  for (int i = 0; i < 2; ++i) clock.Step(0.1), mainThread.Deliver();
  ASSERT_EQ(replies.size(), 6u);
  EXPECT_EQ(replies[0].exception, "The server did not answer in time.");
  // The server is still holding the six stalled requests, yet a new one gets through.
  EXPECT_EQ(Ask({.address = "http://" + server.Address("/hello%20there")}).text, "hello ");

  http->Send({.address = "http://" + server.Address("/stall")}, [](const HttpReply&) { ADD_FAILURE(); });
  // Gives the request time to be under way, so that the end below really meets one that is
  // waiting.
  std::this_thread::sleep_for(20ms);
  const auto begin = std::chrono::steady_clock::now();
  http.reset();
  EXPECT_LT(std::chrono::steady_clock::now() - begin, 800ms);
  // The callback of a request cut off by the end must not run afterwards; it would add a failure
  // here.
  mainThread.Deliver();
}

}  // namespace engine
