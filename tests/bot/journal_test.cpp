/*
 * Follows the bot's journal from sent events to saved batches. One test makes a recording saver
 * fail and recover, one reads the CSV table back from disk, and one lets an observer turn lost
 * levels into commands and journal entries. The last counts the bot's sessions and their pauses.
 * Events wait in the handler until a batch is full, Flush() is called or the handler is destroyed.
 */
#include "bot/game_events_observer.h"
#include "bot/journal/csv_events_saver.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/meta_events.h"
#include "support/player_test.h"

namespace Corvane {
namespace {

using enum CustomParameter;

/// What was saved, one batch a line; it can be told to fail.
struct Record {
  // A plain string, unlike the two atomics below, so it is read only after Settle() has returned
  // or the journal is gone; fails and tries are touched while a save may be running.
  std::string batches;
  std::atomic<bool> fails = false;
  std::atomic<int> tries = 0;
};

class RecordingSaver final : public EventsSaver {
 public:
  explicit RecordingSaver(Record& record) : record(record) {}
  bool Save(const std::vector<BotEvent>& events) override {
    // The try is counted before it can fail, and a failed one records no event. A batch that is
    // saved later therefore appears once.
    ++record.tries;
    if (record.fails) return false;
    for (const BotEvent& event : events) record.batches += event.Name() + " ";
    record.batches += "\n";
    return true;
  }
  bool IsReady() const override { return true; }

 private:
  // The journal owns the saver, but the record belongs to the test and can still be read after the
  // journal has ended.
  Record& record;
};

class BotJournal : public PlayerTest {
 protected:
  static std::string Text(const std::string& path) {
    std::ifstream file(path);
    return {std::istreambuf_iterator<char>(file), {}};
  }
  Record record;
};

TEST_F(BotJournal, SavesBatchesAndLosesNoneThatFailed) {
  {
    BotEventHandler journal(3);
    const auto send = [&](const char* names) {
      for (; *names; ++names) journal.Create({*names}).Send();
    };
    send("abc");  // Nobody saves them.
    journal.Start(std::make_unique<RecordingSaver>(record));
    record.fails = true;
    // Three events fill a batch, so it is tried at once, and its failure shows up as a complaint.
    send("def");
    while (TakeComplaints().empty()) Frames(1);
    send("ghijk");
    EXPECT_EQ(record.tries, 1) << "the next one has to wait a second";
    while (record.tries == 1) journal.Flush();
    record.fails = false;
    EXPECT_TRUE(journal.Settle(std::chrono::seconds(5)));
    // The failed d e f are joined by the five that came later: all eight arrive in their order, in
    // a single batch.
    EXPECT_EQ(std::exchange(record.batches, ""), "d e f g h i j k \n");
    journal.Stop();
    send("lmno");
    journal.Start();
    // While the journal is stopped, a full batch is thrown away: l, m and n are lost, o is left
    // over and goes out together with p when the journal ends.
    send("p");
  }
  EXPECT_EQ(record.batches, "o p \n");
}

TEST_F(BotJournal, IsATableWithOneLineARow) {
  const std::string path = folder + "/journal.csv";
  BotEventHandler journal(20);
  // A new saver writes each row, so the second has to go on with the table that it finds, without
  // another header.
  const auto save = [&](BotEvent& event) { EXPECT_TRUE(CsvEventsSaver(path).Save({event})); };
  std::ofstream(path) << "Event name;Time;Level\nof another version\n";
  BotEvent event = journal.Create("Trial");
  // A semicolon or line break would split the row, so both turn into " | ". A parameter never set
  // reads ---, one set to an empty text stays empty. The event keeps its parameters: the second
  // row still has 2.5.
  save(event.SetParameter(Details, "one;two\nthree").SetParameter(TimeLeft, 2.5f).SetParameter(LoseReason, ""));
  save(event.SetParameter(Details, "last"));
  const std::string text = Text(path), common = ";2024-05-14 12:00:00;100;1;0;0;";
  EXPECT_EQ(text.substr(text.find('\n') + 1),
            "Trial" + common + "one | two | three;---;---;---;---;---;---;---;---;2.5;;---\n" +  //
                "Trial" + common + "last;---;---;---;---;---;---;---;---;2.5;;---\n");
  EXPECT_TRUE(text.starts_with("Event name;Time;CoinsBalance;CrystalBalance;Location;Level;Details;CoinsEarned;"));
}

TEST_F(BotJournal, LostLevelsAskForHelp) {
  {
    BotEventHandler journal(20);
    SharedParams params(journal);
    params.Journal.Start(std::make_unique<RecordingSaver>(record));
    // The first loss asks for nothing yet, the second in a row reaches the limit of 2.
    params.Config.LossesForBooster = 2;
    const GameEventsObserver observer(params);
    EventManager::Fire(Level_End{false, false});
    EXPECT_FALSE(params.IsRequired(MenuAction::UseSuperStaffBooster));
    EventManager::Fire(Level_End{false, true});
    EXPECT_TRUE(params.IsRequired(MenuAction::UseSuperStaffBooster));
    EXPECT_TRUE(params.IsRequired(MenuAction::DoUpgradeAtAnyCost));
    Balance().AddCoins(5, {"chest"});
    EventManager::Fire(Level_End{true, false});
    EXPECT_EQ(params.WinStreak, 1);
    EXPECT_EQ(params.LoseStreak, 0);
  }
  // Six events are fewer than the 20 of a batch, so they come out together at the end. The two
  // commands stand before the second LevelLose, as they are sent before that loss is noted.
  EXPECT_EQ(record.batches,
            "LevelLose UseSuperStaffCommand DoUpgradeAtAnyCost command LevelLose GoldCountChange LevelWin \n");
}

TEST_F(BotJournal, EveryThirdPauseIsANight) {
  GameAnswers::Get().termsOfCategory = [](const std::string&) {
    return std::vector<std::string>{"Cheaters/" + engine::Application::Get().DeviceId()};
  };
  Win(1);
  // A missing life serves as the clock: it can be full again at the end only if enough time has
  // passed.
  Lives().DropLive();
  BotEventHandler journal(20);
  SharedParams params(journal);
  std::string sessions;
  for (int i = 0; i < 4; ++i) {
    EXPECT_TRUE(params.WaitNextSession());
    sessions += std::to_string(params.SessionNum);
  }
  // The number runs 1, 2 and falls back to 0 at the third pause, which is the night; the fourth
  // begins anew with 1.
  EXPECT_EQ(sessions, "1201");
  state->Update();
  EXPECT_TRUE(Lives().IsMaxLives()) << "hours have passed";
}

}  // namespace
}  // namespace Corvane
