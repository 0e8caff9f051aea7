/*
 * Points stderr at /dev/full, where every write fails for lack of space, and expects a warning to
 * throw nothing.
 */
#include "engine/base/log.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <unistd.h>

namespace engine {

TEST(Log, AFullDiskStopsNobody) {
  const int before = dup(STDERR_FILENO), full = open("/dev/full", O_WRONLY);
  dup2(full, STDERR_FILENO);
  EXPECT_NO_THROW(Log::Warning("nobody reads this"));
  dup2(before, STDERR_FILENO);
  close(before);
  close(full);
}

}  // namespace engine
