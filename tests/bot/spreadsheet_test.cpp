/*
 * Sends the bot's journal to spreadsheets that a controlled backend keeps, and counts the rows on
 * the sheet's page afterwards. A journal starts stopped until somebody follows the link that it
 * opens; then it saves in batches of 20. The tests disturb this by refusing, removing the sheet,
 * restarting or stalling the backend, and compare the rows that arrive and the complaints that are
 * made.
 */
#include "bot/journal/google_spreadsheet_events_saver.h"
#include "engine/system/atomic_file.h"
#include "support/controlled_backend.h"
#include "support/player_test.h"

namespace Corvane {
namespace {

using Json = ControlledBackend::Json;

/// A tester whose journal goes to the backend's spreadsheets.
class SpreadsheetJournal : public PlayerTest {
 protected:
  SpreadsheetJournal() {
    backend.ConnectGame();
    // The client's file has to lie there before a journal starts.
    File("player/spreadsheet.json", R"({"installed": {"client_id": "bot", "client_secret": "of no use"}})");
  }
  static void Send(BotEventHandler& journal, int rows) {
    while (rows-- > 0) journal.Create("Row", {1, 0.5f, 0}).SetParameter(CustomParameter::Details, "a <b>").Send();
  }
  /// Follows the page's first link, which allows it.
  void Allow() {
    // Held by reference, so that the loop sees the address once it is opened; a copy would stay
    // empty forever.
    const std::string& address = engine::Application::Get().OpenedAddress();
    while (address.empty()) Frames(1);
    const std::string page = Get(address)->body;
    // Six characters are the length of href=" and lead to the link itself.
    const size_t begin = page.find("href=\"") + 6;
    std::string link = page.substr(begin, page.find('"', begin) - begin);
    // In the page each & is written as &amp;. The sign stays and the four characters after it go,
    // or the query would have wrong names.
    for (size_t sign; (sign = link.find("&amp;")) != std::string::npos;) link.erase(sign + 1, 4);
    // A made-up code and state must be refused, and the refusal must not spoil the real link that
    // follows.
    EXPECT_EQ(Get(link.substr(0, link.find('?')) + "?code=stolen&state=guessed")->status, 400);
    EXPECT_EQ(Get(link)->status, 200);
  }
  static httplib::Result Get(const std::string& address) {
    const size_t path = address.find('/', 7);
    return httplib::Client(address.substr(0, path)).Get(address.substr(path));
  }
  // Read from the journal's own file at each call, because the journal may have gone over to a new
  // sheet.
  std::string SheetId() const {
    return Json::parse(engine::ReadFile(folder + "/player/AutoBotJournalV2/AutoBotLastSaveData.dat"))["spreadsheetId"];
  }
  /// How often the sheet's page has its header, and how often a row.
  std::string Content() {
    const std::string page = Get(backend.Address() + "/spreadsheets/" + SheetId())->body;
    const auto count = [&](const std::string& text) {
      int times = 0;
      for (size_t at = 0; (at = page.find(text, at)) != std::string::npos; ++at) ++times;
      return std::to_string(times);
    };
    // The colour that Send() gives is 1, 0.5, 0; half of 255 is 127.5, cut to 127. The result "1
    // 45" means one header and 45 rows.
    return count("font-weight:bold\">EventName<") + " " +
           count("background:rgb(255,127,0);font-weight:bold\">Row</td>");
  }
  void Remove(const std::string& how) {
    httplib::Client(backend.Address()).Post("/spreadsheets/" + SheetId() + "/" + how);
  }

  ControlledBackend backend;
};

TEST_F(SpreadsheetJournal, KeepsAllRowsFromRunToRun) {
  {
    BotEventHandler journal(20);
    journal.Start();
    // More than a batch, and still nothing may be dropped while permission is awaited: 25 + 20 =
    // 45.
    Send(journal, 25);  // Nobody has allowed it yet.
    Allow();
    while (journal.IsStopped()) Frames(1);
    Send(journal, 20);
  }
  EXPECT_EQ(Content(), "1 45");
  const auto rights = std::filesystem::status(folder + "/player/GoogleServicesCredentials/token").permissions();
  EXPECT_EQ(rights, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);

  // The second journal finds the stored token, so the opened address must stay the same to the
  // end.
  const std::string asked = engine::Application::Get().OpenedAddress();
  {
    BotEventHandler journal(20);
    journal.Start();
    backend.Behave(Behaviour::Fail);
    // A full batch is tried at once and fails. It has to be kept and follow later with the other
    // three: 45 + 20 + 3 = 68, in the same sheet with its one header.
    Send(journal, 20);
    while (TakeComplaints().empty()) Frames(1);
    backend.Behave(Behaviour::Ready);
    Send(journal, 3);
  }
  EXPECT_EQ(Content(), "1 68");
  EXPECT_EQ(engine::Application::Get().OpenedAddress(), asked) << "he is asked once";
}

TEST_F(SpreadsheetJournal, LosesNoRowWhateverHappensOnTheWay) {
  // Three scenes of 15 rows make 45. If the sheet vanishes after the first, 15 rows go with it and
  // a new one gets the other 30. The restart sends 20 more while the backend is away, hence 65 and
  // one complaint.
  const struct {
    const char* what;
    std::function<void(BotEventHandler&)> happens;
    const char* content;  ///< Of the sheet that the journal ends in.
    int complaints;
  } cases[] = {
      {"nothing", [](auto&) {}, "1 45", 0},
      {"the sheet goes into the bin", [&](auto&) { Remove("bin"); }, "1 30", 0},
      {"the sheet is deleted", [&](auto&) { Remove("delete"); }, "1 30", 0},
      {"the backend ends, and comes back",
       [&](BotEventHandler& journal) {
         backend.Restart([&] {
           Send(journal, 20);
           EXPECT_FALSE(journal.Settle(std::chrono::seconds(20)));
         });
       },
       "1 65", 1},
  };
  for (const auto& [what, happens, content, complaints] : cases) {
    SCOPED_TRACE(what);
    // Without its saved data the journal begins a new sheet for each case. The token lies in
    // another folder and stays, so permission is needed just once.
    std::filesystem::remove_all(folder + "/player/AutoBotJournalV2");
    {
      BotEventHandler journal(20);
      journal.Start();
      if (journal.IsStopped()) Allow();
      while (journal.IsStopped()) Frames(1);
      for (int scene = 0; scene < 3; ++scene) {
        Send(journal, 15);
        journal.Flush();  // As each bot does, which goes with its scene.
        if (scene > 0) continue;
        // The first 15 rows must have arrived before anything happens, or it would be open which
        // sheet they end in.
        EXPECT_TRUE(journal.Settle(std::chrono::seconds(20)));
        happens(journal);
      }
    }
    Frames(1);
    EXPECT_EQ(Content(), content);
    EXPECT_EQ(std::ranges::count(TakeComplaints(), '\n'), complaints);
  }
}

TEST_F(SpreadsheetJournal, TellsHowManyRowsWereLost) {
  const auto begin = std::chrono::steady_clock::now();
  {
    BotEventHandler journal(20);
    journal.Start();
    Allow();
    while (journal.IsStopped()) Frames(1);
    backend.Behave(Behaviour::Stall);
    Send(journal, 21);
  }
  // The journal's end waits for the stalled backend, but not for long: it gives up and counts the
  // full batch and the single row after it, 20 + 1 = 21.
  EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(8));
  Frames(1);
  EXPECT_THAT(TakeComplaints(), testing::HasSubstr("21 rows of the bot's journal were lost."));
}

}  // namespace
}  // namespace Corvane
