/*
 * Runs the backend as a program. The options fill the settings, and the address is printed once
 * the port is bound. Then the main thread either serves by itself or, when attached, obeys
 * standard input while a second thread serves. Wrong options end it with 2, and a port that cannot
 * be had with 1.
 */
#include <unistd.h>

#include <cstdio>
#include <thread>

#include "platform/backend/backend.h"

namespace {

constexpr const char* Usage =
    "backend --data DIR --key KEY [--port N] [--control] [--attached]\n"
    "Keeps policy decisions and saves in DIR, and says at which address it listens.\n"
    "--control offers POST /control to make it fail; --attached has it do as its standard input says, and end with "
    "it.\n";

bool ReadOptions(int count, char** words, Corvane::Backend::Settings& settings, bool& attached) {
  for (int i = 1; i < count; ++i) {
    const std::string option = words[i];
    if (option == "--control") {
      settings.control = true;
    } else if (option == "--attached") {
      attached = true;
    } else if (i + 1 == count) {
      // The remaining options need a value, and the last word has none after it.
      return false;
    } else if (option == "--data") {
      settings.data = words[++i];
    } else if (option == "--key") {
      settings.key = words[++i];
    } else if (option == "--port") {
      // Text that is no number gives 0, which lets the system choose.
      settings.port = std::atoi(words[++i]);
    } else {
      return false;
    }
  }
  return !settings.data.empty() && !settings.key.empty();
}

/// Each line says how to behave from then on, and is answered by an empty one.
void ObeyUntilEndOfInput(Corvane::Backend& backend) {
  std::string order;
  // Read letter by letter, so an order is obeyed as soon as its line ends. A last line without a
  // line break is dropped.
  for (char letter; read(STDIN_FILENO, &letter, 1) > 0;) {
    if (letter != '\n') {
      order += letter;
      continue;
    }
    Corvane::Behaviour behaviour{};
    // The exchange empties the order for the next line. An unknown word changes nothing, but is
    // answered all the same.
    if (engine::ReadEnum(std::exchange(order, {}), behaviour)) backend.Behave(behaviour);
    std::puts("");
    std::fflush(stdout);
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
  // Output into a pipe is buffered, and whoever started the program may be waiting for the
  // address.
  std::fflush(stdout);
  if (!attached) return backend.Serve(), 0;
  std::thread server([&] { backend.Serve(); });
  ObeyUntilEndOfInput(backend);
  // Must come before the join, which would otherwise wait for a Serve that does not end.
  backend.Stop();
  server.join();
}
