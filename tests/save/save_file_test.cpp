/*
 * Checks which game state a start finds after saving went well or badly. States carry a number:
 * Save writes one, Put lays out a folder by hand, Load plays the next start, and All and Holds
 * look at the files left behind. The number that comes back tells which file the loader chose. The
 * cases run from unreadable files and flipped bits to power cuts, a full disk, a second process
 * and a killed one.
 */
#include "save/save_file.h"

#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>

#include "engine/base/base64.h"
#include "engine/base/md5.h"
#include "engine/system/application.h"
#include "engine/system/main_thread.h"
#include "save/save_writer.h"
#include "support/quiet_test.h"
#include "support/simulated_disk.h"
#include "support/temporary_folder.h"
#include "values/lang_utils.h"
#include "values/xml_utils.h"

namespace Corvane {

using engine::SimulatedDisk;
using Files = SimulatedDisk::Files;

class SaveFileTest : public QuietTest {
 protected:
  static constexpr const char* Name = "save.xml";

  /// A state that can be told from others by its number.
  static XmlDocument State(int number, const char* version = "17") {
    auto document = std::make_unique<pugi::xml_document>();
    pugi::xml_node root = document->append_child("root");
    XmlUtils::AddAttrValue(root, "version", version);
    XmlUtils::AddAttrValue(root, "number", number);
    return document;
  }
  static std::string Text(int number, const char* version = "17") {
    // Cuts off the five characters that open the root tag, so rest begins with the blank before
    // version. The digest covers rest alone, because it is itself inserted in front of it.
    const std::string rest = Written(State(number, version)->document_element()).substr(5);
    return LangUtils::StringToBase64(fmt::format("<root checksum=\"{}\"{}", engine::MD5::Md5Sum(rest), rest));
  }
  static bool Save(int number) { return XmlUtils::SaveXmlDocument(State(number), Name, true, true); }
  /// The number of the state that the next start finds, 0 for a new player.
  static int Load() {
    XmlDocument document = XmlUtils::LoadXmlDocumentFromSave(Name, true);
    // A document without a number gives -1, which keeps it apart from 0, where nothing was loaded.
    return document ? XmlUtils::GetAttrValue(document->child("root"), "number", -1) : 0;
  }

  static std::string Deep(int levels) {
    std::string text = "<root>";
    for (int i = 0; i < levels; ++i) text += "<a>";
    for (int i = 0; i < levels; ++i) text += "</a>";
    return text + "</root>";
  }

  // Tests compare the whole folder with All after this call, so files of an earlier round must not
  // survive it.
  void Put(const Files& files) { SimulatedDisk::Restore(folder.Path(), files); }
  Files All() const {
    Files files;
    for (const auto& entry : std::filesystem::directory_iterator(folder.Path()))
      files[entry.path().filename()] = engine::ReadFile(entry.path());
    return files;
  }
  // Looks at contents only, since a file that is set aside may lie under another name than before.
  static bool Holds(const Files& files, const std::string& bytes) {
    return std::ranges::any_of(files, [&](const auto& file) { return file.second == bytes; });
  }

  TemporaryFolder folder;
  engine::Application application{{}, folder.Path()};
};

TEST_F(SaveFileTest, KeepsTheFormerStateAsBackup) {
  EXPECT_EQ(Load(), 0);
  ASSERT_TRUE(Save(1));
  EXPECT_EQ(All(), (Files{{"save.xml", Text(1)}}));
  ASSERT_TRUE(Save(2));
  EXPECT_EQ(All(), (Files{{"save.xml", Text(2)}, {"save.xml.bac", Text(1)}}));
  // Written without encoding and without a backup: the text is plain, has no checksum, and the
  // backup still holds state 1 instead of 2.
  ASSERT_TRUE(XmlUtils::SaveXmlDocument(State(3), Name, false, false));
  EXPECT_EQ(All(), (Files{{"save.xml", "<root version=\"17\" number=\"3\" />\n"}, {"save.xml.bac", Text(1)}}));
  EXPECT_EQ(Load(), 3);
  EXPECT_TRUE(Logged("Failed to decode save"));
  XmlDocument unreadable = State(4);
  // A blank in an element name gives XML that cannot be read back. Such a document has to be
  // refused before it replaces state 3.
  unreadable->child("root").append_child("no name");
  EXPECT_FALSE(XmlUtils::SaveXmlDocument(unreadable, Name, true, true));
  EXPECT_EQ(Load(), 3);
  EXPECT_FALSE(XmlUtils::SaveXmlDocument(nullptr, Name, true, true));
  EXPECT_TRUE(Logged("SaveXmlDocument exception: Name (save.xml), Encrypt (True)"));
}

TEST_F(SaveFileTest, ReadsWhatCanBeReadAndKeepsTheRest) {
  // Twenty Base64 characters decode cleanly to 15 bytes, which end right after the equals sign of
  // the checksum attribute. So torn passes the decoding and fails only as XML.
  const std::string good = Text(1), torn = Text(2).substr(0, 20), foreign = "<html/>",
                    other = LangUtils::StringToBase64("?"), deep = Deep(100000);
  for (const std::string& bad :
       {std::string(), std::string(40, '\0'), torn, foreign, other, std::string("PK\x03\x04"), deep}) {
    Put({{"save.xml", bad}, {"save.xml.bac", good}});
    EXPECT_EQ(Load(), 1) << bad;
    EXPECT_EQ(All(), (Files{{"save.xml", good}, {"save.xml.bac", good}, {"save.xml.kept-1", bad}}));

    // With both files unreadable the player starts at 0. Three saves then move through both file
    // names, and neither unreadable content may be overwritten on the way.
    Put({{"save.xml", bad}, {"save.xml.bac", torn}});
    EXPECT_EQ(Load(), 0) << bad;
    EXPECT_TRUE(Save(2) && Save(3) && Save(4));
    EXPECT_TRUE(Holds(All(), bad) && Holds(All(), torn)) << bad;
  }
  // Text computes a matching checksum for these versions too, so it is the version alone that
  // makes the loader prefer the backup. Without a backup the same file is still taken.
  for (const char* version : {"1x", "-1", ""}) {
    Put({{"save.xml", Text(5, version)}, {"save.xml.bac", good}});
    EXPECT_EQ(Load(), 1) << "a damaged version: " << version;
    Put({{"save.xml", Text(5, version)}});
    EXPECT_EQ(Load(), 5) << version;
  }
  Put({{"save.xml", Text(5, "18")}});
  EXPECT_EQ(Load(), 5);
  EXPECT_TRUE(Save(6) && Save(7) && Save(8));
  EXPECT_EQ(All()["save.xml.kept-1"], Text(5, "18")) << "what another version wrote stays";
}

TEST_F(SaveFileTest, OneWrongBitCostsNothing) {
  const std::string good = Text(1), last = Text(2);
  // Steps of 5 share no factor with 8, so in time each position within a byte is hit. Bit 15, for
  // example, is in byte 1 at position 7, and the mask is 128.
  for (size_t bit = 0; bit < last.size() * 8; bit += 5) {
    std::string damaged = last;
    damaged[bit / 8] = char(damaged[bit / 8] ^ 1 << bit % 8);
    Put({{"save.xml", damaged}, {"save.xml.bac", good}});
    SimulatedDisk quick(folder.Path());
    const int found = Load();
    // Either the flip did no harm and state 2 is read, or the backup steps in and the damaged
    // bytes are kept.
    ASSERT_TRUE(found == 2 || (found == 1 && Holds(All(), damaged))) << bit;
  }
}

TEST_F(SaveFileTest, TakesADamagedStateRatherThanNoneAndOneThatWasEditedAsItIs) {
  std::string text = *engine::FromBase64(Text(3));
  // Changes the digit but not the checksum, so the two no longer agree. Encoded and alone, the
  // state is still loaded, and the next save sets it aside instead of making it the backup.
  text.replace(text.find("number=\"3"), 9, "number=\"4");
  const std::string damaged = LangUtils::StringToBase64(text);
  Put({{"save.xml", damaged}});
  EXPECT_EQ(Load(), 4);
  EXPECT_TRUE(Save(5));
  EXPECT_EQ(All(), (Files{{"save.xml", Text(5)}, {"save.xml.kept-1", damaged}}));
  // The same mismatch in plain text counts as an edit, and wins even over an intact backup.
  Put({{"save.xml", text}, {"save.xml.bac", Text(1)}});
  EXPECT_EQ(Load(), 4);
  Put({{"save.xml", LangUtils::StringToBase64(Written(State(6)->document_element()))}, {"save.xml.bac", Text(1)}});
  EXPECT_EQ(Load(), 6) << "older versions wrote no checksum";
}

TEST_F(SaveFileTest, NobodyBeginsAnewBecauseAFileMayNotBeRead) {
  // A folder in place of the save cannot be read as a file. Returning 0 here would let a new game
  // overwrite progress that may still exist, hence the exception.
  std::filesystem::create_directory(folder / Name);
  EXPECT_THROW(Load(), std::system_error);
}

/// One write, what lies in the folder before it, and which states a power cut may leave.
struct Write {
  const char* what;
  Files before;
  int number;
  // Numbers that Load may return after the cut, where 0 stands for no state at all.
  std::set<int> allowed;
  // Content that must still be in some file afterwards. Left empty, nothing is checked.
  std::string kept{};
  bool withBackup = true;
};

TEST_F(SaveFileTest, SurvivesAPowerCutAtAnyMoment) {
  const std::string foreign = "something else", old = Text(4, "12");
  // The allowed numbers are the state before the write and the new one. In "a later save" the
  // backup holds 1, which is not allowed, so a moment in which only the backup could be read would
  // fail.
  const Write writes[] = {
      {"the first save", {}, 1, {0, 1}},
      {"the second save", {{"save.xml", Text(1)}}, 2, {1, 2}},
      {"a later save", {{"save.xml", Text(2)}, {"save.xml.bac", Text(1)}}, 3, {2, 3}},
      {"after an interrupted save",
       {{"save.xml", Text(2)}, {"save.xml.bac", Text(1)}, {"save.xml.tmp", "x"}, {"save.xml.bac.tmp", Text(1)}},
       3,
       {2, 3}},
      {"without a backup", {{"save.xml", Text(2)}, {"save.xml.bac", Text(1)}}, 9, {2, 9}, {}, false},
      {"a foreign file alone", {{"save.xml", foreign}}, 1, {0, 1}, foreign},
      {"a foreign file before a backup", {{"save.xml", foreign}, {"save.xml.bac", Text(1)}}, 2, {1, 2}, foreign},
      {"a save of an older version", {{"save.xml", old}, {"save.xml.bac", Text(3, "12")}}, 5, {4, 5}, old}};
  size_t states = 0;
  for (bool knowsLinks : {true, false}) {
    for (const Write& write : writes) {
      SCOPED_TRACE(write.what);
      Put(write.before);
      std::set<Files> left;
      {
        SimulatedDisk disk(folder.Path());
        disk.knowsLinks = knowsLinks;
        // Loads first, as a real start does, so that cuts while a foreign file is being set aside
        // are covered as well.
        Load();
        ASSERT_TRUE(XmlUtils::SaveXmlDocument(State(write.number), Name, true, write.withBackup));
        left = disk.StatesAfterPowerCuts();
      }
      states += left.size();
      for (const Files& files : left) {
        Put(files);
        SimulatedDisk quick(folder.Path());
        ASSERT_TRUE(write.allowed.contains(Load())) << testing::PrintToString(files);
        // Leftovers of the interrupted write must not hinder the next save.
        ASSERT_TRUE(Save(100));
        ASSERT_EQ(Load(), 100);
        ASSERT_TRUE(write.kept.empty() || Holds(All(), write.kept)) << testing::PrintToString(files);
      }
    }
  }
  // Guards against a simulation that yields hardly any states, with which the loops above would
  // pass without testing much.
  EXPECT_GT(states, 100u);
}

TEST_F(SaveFileTest, AFullDiskCostsNothing) {
  // Lets the first disk call fail, then the second, and so on. The loop ends with the first save
  // that finishes before its failure comes up, which shows in a counter that has not dropped below
  // zero.
  for (int call = 0;; ++call) {
    Put({{"save.xml", Text(2)}, {"save.xml.bac", Text(1)}});
    SimulatedDisk disk(folder.Path());
    disk.callsUntilFailure = call;
    const bool saved = Save(3);
    if (disk.callsUntilFailure >= 0) {
      EXPECT_TRUE(saved);
      EXPECT_GT(call, 5);
      break;
    }
    // Switches the failure off, so that loading and the next save meet a healthy disk. State 3 is
    // as good as 2 here, because the failure may strike after the new file is in place.
    disk.callsUntilFailure = -1;
    const int found = Load();
    EXPECT_TRUE(found == 2 || found == 3) << call;
    EXPECT_TRUE(Save(4));
    EXPECT_EQ(Load(), 4);
  }
}

TEST_F(SaveFileTest, AWriterTellsTheResultInTheNextFrame) {
  engine::MainThread mainThread;
  SaveWriter writer;
  for (int number = 1; number <= 5; ++number) {
    writer.Write(State(number), Name, true, true);
    mainThread.Deliver();
    EXPECT_EQ(writer.TakeResult(), std::optional(true));
    // A result can be taken once; the second call finds none.
    EXPECT_FALSE(writer.IsWriting() || writer.TakeResult());
    EXPECT_EQ(Load(), number);
  }
  writer.Write(State(6), Name, true, true);
  writer.Write(nullptr, Name, true, true);
  // The null document makes the result false, yet state 6, handed over just before it, must have
  // reached the disk.
  EXPECT_FALSE(writer.Finish());
  EXPECT_EQ(Load(), 6);
}

TEST_F(SaveFileTest, TwoGamesAtOnceDoNotSpoilEachOthersWrites) {
  const pid_t other = fork();
  ASSERT_GE(other, 0);
  // Both processes run this loop on the same folder and end with 50, so the last check holds
  // whichever finishes later. The child leaves by _exit, which skips the destructors and so leaves
  // the shared folder to the parent.
  for (int number = 1; number <= 50; ++number)
    if (!Save(number) && other == 0) _exit(1);
  if (other == 0) _exit(0);
  int status = 0;
  waitpid(other, &status, 0);
  EXPECT_EQ(status, 0);
  EXPECT_EQ(messages, std::vector<std::string>());
  EXPECT_EQ(Load(), 50);
}

TEST_F(SaveFileTest, SurvivesBeingKilled) {
  int last = 0;
  for (int round = 0; round < 100; ++round) {
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    const pid_t writer = fork();
    ASSERT_GE(writer, 0);
    if (writer == 0) {
      for (int number = last + 1;; ++number)
        if (!Save(number) || write(ends[1], &number, sizeof number) < 0) _exit(1);
    }
    // The parent must give up its writing end, or the reading loop below would never see the end
    // of the pipe and would block.
    close(ends[1]);
    // Waits for the first reported save, so each round gets at least one state further before the
    // kill.
    const bool saved = read(ends[0], &last, sizeof last) > 0;
    usleep(useconds_t(random.Range(0, 10000)));
    kill(writer, SIGKILL);
    int status = 0;
    waitpid(writer, &status, 0);
    ASSERT_TRUE(saved && WIFSIGNALED(status));
    while (read(ends[0], &last, sizeof last) > 0);
    close(ends[0]);
    const int found = Load();
    // The kill may fall between a finished save and its report. If 7 was the last number reported,
    // 8 may already be on the disk, but 6 would mean a lost state.
    ASSERT_TRUE(found == last || found == last + 1) << found << " after " << last;
    last = found;
  }
}

}  // namespace Corvane
