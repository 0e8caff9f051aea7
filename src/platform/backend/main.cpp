#include <unistd.h>

#include <cstdio>
#include <thread>

#include "platform/backend/backend.h"

namespace {

constexpr const char* Usage =
    "backend --data DIR --key KEY [--port N] [--control] [--attached]\n"
    "Keeps policy decisions and saves in DIR, and says at which address it listens.\n"
    "--control offers POST /control to make it fail; --attached ends it with its standard input.\n";

bool ReadOptions(int count, char** words, Corvane::Backend::Settings& settings, bool& attached) {
  for (int i = 1; i < count; ++i) {
    const std::string option = words[i];
    if (option == "--control") {
      settings.control = true;
    } else if (option == "--attached") {
      attached = true;
    } else if (i + 1 == count) {
      return false;
    } else if (option == "--data") {
      settings.data = words[++i];
    } else if (option == "--key") {
      settings.key = words[++i];
    } else if (option == "--port") {
      settings.port = std::atoi(words[++i]);
    } else {
      return false;
    }
  }
  return !settings.data.empty() && !settings.key.empty();
}

void WaitForEndOfInput() {
  char ignored[64];
  while (read(STDIN_FILENO, ignored, sizeof ignored) > 0) {
  }
}

}  // namespace

int main(int count, char** words) {
  Corvane::Backend::Settings settings;
  bool attached = false;
  if (!ReadOptions(count, words, settings, attached)) return std::fputs(Usage, stderr), 2;
  Corvane::Backend backend(settings);
  if (backend.Port() == 0) return std::fprintf(stderr, "backend: port %d is taken\n", settings.port), 1;
  std::printf("http://127.0.0.1:%d\n", backend.Port());
  std::fflush(stdout);
  if (!attached) return backend.Serve(), 0;
  std::thread server([&] { backend.Serve(); });
  WaitForEndOfInput();
  backend.Stop();
  server.join();
}
