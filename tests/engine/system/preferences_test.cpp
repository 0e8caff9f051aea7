/*
 * Checks that Preferences come back from their file with the same values, and that a damaged file
 * or one that cannot be written does not stop the player. Closing an object and opening another on
 * the same path stands for the next run.
 */
#include "engine/system/preferences.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "support/temporary_folder.h"

namespace engine {

TEST(Preferences, AreTheSameInTheNextRun) {
  TemporaryFolder folder;
  {
    Preferences preferences(folder / "player/preferences");
    preferences.SetInt("lives", 5);
    preferences.SetFloat("volume", 2.0f);
    preferences.SetText("name", "Zoë \"Z\"\n");
    preferences.SetInt("gone", 1);
    preferences.Delete("gone");
    EXPECT_TRUE(preferences.Save());
    // Set after Save and never saved by hand, so the 4 found below must have been written when the
    // object was destroyed.
    preferences.SetInt("lives", 4);
  }
  Preferences preferences(folder / "player/preferences");
  EXPECT_EQ(preferences.Int("lives"), 4);
  EXPECT_EQ(preferences.Float("volume"), 2.0f);
  EXPECT_EQ(preferences.Text("name"), "Zoë \"Z\"\n");
  EXPECT_FALSE(preferences.Has("gone"));
  EXPECT_EQ(preferences.Int("gone", -1), -1);
  // The key exists but holds text, so asking for a number gives the fallback.
  EXPECT_EQ(preferences.Int("name", 7), 7);
}

TEST(Preferences, SurviveADamagedFileAndOneThatCannotBeWritten) {
  Log log;
  log.quiet = true;
  TemporaryFolder folder;
  folder.Write("preferences", "{\"lives\": ");
  {
    Preferences preferences(folder / "preferences");
    EXPECT_EQ(preferences.Int("lives", 3), 3);
    preferences.SetInt("lives", 1);
    std::filesystem::remove(folder / "preferences");
    // A folder with something in it now stands where the file belongs, so it cannot be written.
    // Save reports this with false and succeeds once the way is free.
    std::filesystem::create_directories(folder / "preferences/in the way");
    EXPECT_FALSE(preferences.Save());
    std::filesystem::remove_all(folder / "preferences");
    EXPECT_TRUE(preferences.Save());
  }
  // The unreadable content is kept under another name and not overwritten by the new values.
  EXPECT_EQ(folder.Read("preferences.kept-1"), "{\"lives\": ");
}

}  // namespace engine
