/*
 * Talks over HTTP to a backend that runs as a program of its own, and checks its answers, what it
 * keeps on disk and how it is started again. ControlledBackend gives a test the folder, a restart
 * and signed questions, while LocalBackend is used directly where the life of the process itself
 * matters.
 */
#include <gtest/gtest.h>

#include <chrono>
#include <csignal>
#include <thread>

#include "engine/base/log.h"
#include "support/controlled_backend.h"

namespace Corvane {

using Json = ControlledBackend::Json;

TEST(Backend, KeepsSavesUnderEveryIdentityOfTheirPlayer) {
  ControlledBackend backend;
  const Json save = {
      {"deviceId", "tablet"}, {"time", 1700000000}, {"fbId", "../12 3"}, {"appleId", ""}, {"data", "PHJvb3Q+"}};
  // The path decodes to "../12 3", an identity with characters that mean something in file paths.
  // It has to work as a plain key.
  EXPECT_EQ(backend.Ask("/savedata/getByFbId/..%2F12%203", "../12 3").first, 404);
  // The text that goes with an upload is its device id followed by its time. Here the time ends in
  // 1 instead of 0, which gives 403.
  EXPECT_EQ(backend.Ask("/savedata/set", "tablet1700000001", save).first, 403);
  EXPECT_EQ(backend.Ask("/savedata/set", "tablet1700000000", save).first, 200);
  EXPECT_EQ(backend.Ask("/savedata/set", "tablet1700000000", "nonsense").first, 400);

  backend.Restart();
  EXPECT_EQ(backend.Ask("/savedata/getByFbId/..%2F12%203", "../12 3").second["data"], "PHJvb3Q+");
  // 12 is only a part of the fbId above, and asked for as another kind of identity, so nothing may
  // be found.
  EXPECT_EQ(backend.Ask("/savedata/getByAppleId/12", "12").first, 404);
  const Json player =
      backend.Ask("/policy/accept", "tablet5", {{"deviceId", "tablet"}, {"platform", 2}, {"time", 5}}).second;
  // The id is given out after the upload, yet the save of the same device is found under it.
  const std::string id = player["id"].dump();
  EXPECT_EQ(backend.Ask("/savedata/getByUserId/" + id, id).second["data"], "PHJvb3Q+");
}

TEST(Backend, GivesTheUploadBeforeWhereTheLastIsDamaged) {
  ControlledBackend backend;
  for (const char* data : {"first", "second"})
    EXPECT_EQ(
        backend.Ask("/savedata/set", "tablet1", {{"deviceId", "tablet"}, {"time", 1}, {"fbId", "7"}, {"data", data}})
            .first,
        200);
  EXPECT_EQ(backend.Ask("/savedata/getByFbId/7", "7").second["data"], "second");
  // Leaves each .json file broken off inside a string, so "first" has to come from somewhere else.
  for (const auto& file : std::filesystem::directory_iterator(backend.folder.Path()))
    if (file.path().extension() == ".json") backend.folder.Write(file.path().filename(), "{\"data\": \"sec");
  EXPECT_EQ(backend.Ask("/savedata/getByFbId/7", "7").second["data"], "first");
}

TEST(Backend, ComesBackAtItsAddressWhenItHasDied) {
  engine::Log log;
  const TemporaryFolder folder;
  LocalBackend backend({.data = folder.Path(), .key = "k"});
  const std::string address = backend.Address();
  pid_t process = 0;
  // Linux lists here the children started by the main thread, and the first one is taken for the
  // backend.
  std::ifstream("/proc/self/task/" + std::to_string(getpid()) + "/children") >> process;
  ASSERT_GT(process, 0);
  // The loop after this waits until pings fail, so that the old process cannot answer for the new
  // one.
  kill(process, SIGKILL);
  while (httplib::Client(address).Get("/ping")) std::this_thread::yield();
  const auto answers = [&] {
    backend.KeepRunning();
    return backend.Address() == address && httplib::Client(address).Get("/ping");
  };
  // Each try calls KeepRunning again, for about two seconds at most.
  for (int tries = 0; tries < 100 && !answers(); ++tries) std::this_thread::sleep_for(std::chrono::milliseconds(20));
  EXPECT_TRUE(answers());
}

TEST(Backend, ThatCannotStartHasNoAddress) {
  engine::Log log;
  log.quiet = true;
  EXPECT_EQ(LocalBackend({.data = "/tmp", .key = "k", .program = "/no/such/program"}).Address(), "");
  // This program does start, but ends at once without ever serving.
  EXPECT_EQ(LocalBackend({.data = "/tmp", .key = "k", .program = "/bin/false"}).Address(), "");
}

}  // namespace Corvane
