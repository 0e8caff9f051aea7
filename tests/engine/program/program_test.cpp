/*
 * Locks the file "open" in a data folder as a running game would, and expects RunProgram to give
 * up with 1 and a message.
 */
#include "engine/program/program.h"

#include <fcntl.h>
#include <sys/file.h>

#include "support/temporary_folder.h"

namespace engine {

TEST(ProgramTest, OnlyOneGameAtATimePlaysInAFolder) {
  TemporaryFolder folder;
  const int other = open((folder / "open").c_str(), O_RDWR | O_CREAT, 0644);
  // The lock belongs to this opening of the file, so another opening conflicts even in the same
  // process.
  ASSERT_EQ(flock(other, LOCK_EX), 0);
  const std::string data = folder.Path();
  const char* const words[] = {"hotel", "--headless", "--data", data.c_str()};
  testing::internal::CaptureStderr();
  EXPECT_EQ(RunProgram({.identity = {}, .firstScene = "EngineShow", .begin = nullptr}, 4, words), 1);
  EXPECT_EQ(testing::internal::GetCapturedStderr(), "hotel: the game is already open.\n");
  close(other);
}

}  // namespace engine
