/*
 * Starts the backend program with one end of a socket pair as its standard input and output, and
 * talks with it in lines over the other. The program first writes its address, which is read when
 * first needed; an order then gets one line back. While process is -1 there is no program to talk
 * to.
 */
#include "platform/local_backend.h"

#include <poll.h>
#include <spawn.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <thread>
#include <vector>

#include "engine/base/log.h"

extern char** environ;

namespace Corvane {

using namespace std::chrono_literals;

namespace {

constexpr int LongestAnswer = 10'000;  // Milliseconds.
constexpr auto LongestFarewell = 2s;

std::filesystem::path BesideThisProgram() {
  std::error_code error;
  return std::filesystem::read_symlink("/proc/self/exe", error).parent_path() / "backend";
}

}  // namespace

LocalBackend::LocalBackend(Settings settings) : settings(std::move(settings)) { Start(); }

void LocalBackend::Start() {
  const std::string program = (settings.program.empty() ? BesideThisProgram() : settings.program).string();
  std::vector<std::string> words = {program,      "--data", settings.data.string(),       "--key", settings.key,
                                    "--attached", "--port", std::to_string(settings.port)};
  if (settings.control) words.push_back("--control");
  std::vector<char*> arguments;
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);

  int ends[2];
  // Both ends close on exec, so the program keeps only the copies made by dup2. If it inherited
  // our end, it would never see the connection close.
  if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends) != 0) return;
  connection = ends[0];
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  posix_spawn_file_actions_adddup2(&files, ends[1], STDIN_FILENO);
  posix_spawn_file_actions_adddup2(&files, ends[1], STDOUT_FILENO);
  if (posix_spawn(&process, program.c_str(), &files, nullptr, arguments.data(), environ) != 0) {
    process = -1;
    engine::Log::Error("The local backend {} could not be started.", program);
  }
  posix_spawn_file_actions_destroy(&files);
  // With this end left open here, ReadLine would not notice the program's death and would wait out
  // its limit.
  close(ends[1]);
}

LocalBackend::~LocalBackend() {
  if (connection >= 0) close(connection);  // Its sign to leave, which also comes when this program crashes.
  if (process < 0) return;
  for (const auto end = std::chrono::steady_clock::now() + LongestFarewell; std::chrono::steady_clock::now() < end;) {
    if (waitpid(process, nullptr, WNOHANG) != 0) return;
    std::this_thread::sleep_for(1ms);
  }
  kill(process, SIGKILL);
  waitpid(process, nullptr, 0);
}

const std::string& LocalBackend::Address() {
  if (asked || process < 0) return address;
  asked = true;
  address = ReadLine();
  if (address.empty()) engine::Log::Error("The local backend did not say its address.");
  return address;
}

void LocalBackend::Behave(Behaviour behaviour) {
  const std::string order = engine::EnumName(behaviour) + "\n";
  // The address line has to be read first, or it would be taken for the reply. MSG_NOSIGNAL turns
  // a lost peer into an error instead of SIGPIPE.
  if (!Address().empty() && send(connection, order.data(), order.size(), MSG_NOSIGNAL) > 0) ReadLine();
}

void LocalBackend::KeepRunning() {
  if (process < 0 || waitpid(process, nullptr, WNOHANG) == 0) return;
  // Must come before process is reset, as Address reads nothing after that; a line written before
  // the death can still be read.
  const bool hasListened = !Address().empty();
  process = -1;
  close(std::exchange(connection, -1));
  if (!hasListened) return;
  engine::Log::Info("The local backend has died, and is started again.");
  // An address that ends in ":40123" gives 40123, so a port that the system chose is asked for
  // again.
  settings.port = std::stoi(address.substr(address.rfind(':') + 1));
  asked = false;
  Start();
}

std::string LocalBackend::ReadLine() const {
  std::string line;
  pollfd ready{.fd = connection, .events = POLLIN, .revents = 0};
  // Reads single bytes, so that nothing beyond the line is consumed. The limit holds for each
  // byte; a timeout or a closed end returns what has come so far.
  for (char letter; poll(&ready, 1, LongestAnswer) > 0 && read(connection, &letter, 1) == 1 && letter != '\n';)
    line += letter;
  return line;
}

}  // namespace Corvane
