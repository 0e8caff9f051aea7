#pragma once

#include "bot/journal/bot_event_handler.h"
#include "bot/journal/google_account.h"

namespace Corvane {

/// Appends the journal to a spreadsheet of the tester's, which goes on from run to run. A new one takes its place when
/// it was thrown away or has other columns.
class GoogleSpreadsheetEventsSaver final : public EventsSaver {
 public:
  struct Settings {
    GoogleAccount::Client client;
    std::string sheetsAddress, driveAddress;
    std::string pagesAddress;  ///< Where the backend shows spreadsheets, if they are its own.
  };
  /// From "spreadsheet.json" in the player's folder: the client's description as the service hands it out, and the
  /// addresses "sheets" and "drive". What it does not name, the maker's backend plays. Nothing without the file.
  static std::optional<Settings> ReadSettings(const std::filesystem::path& folder);

  GoogleSpreadsheetEventsSaver(Settings settings, const std::filesystem::path& folder);

  bool Save(const std::vector<BotEvent>& events) override;
  bool IsReady() const override { return account.IsSignedIn(); }
  void BreakOff() override { account.BreakOff(); }

 private:
  /// Whether it is still where the tester can see it.
  bool ValidateSpreadsheet();
  void CreateSpreadsheet(const std::string& date);
  void Remember() const;

  const Settings settings;
  const std::filesystem::path recordFile;
  GoogleAccount account;
  std::string spreadsheetId;
  int sheetId = 0;
  int firstRowHash = 0;  ///< Tells the columns of its header; 0 until that is written.
  bool isPageTold = false;
};

}  // namespace Corvane
