/*
 * Writes bot events into a spreadsheet through the Sheets and Drive services, with the account
 * signing the requests. A save first makes sure there is a usable spreadsheet, then appends the
 * header if it is not written yet, one row for each event and an empty row, all in one request.
 * The spreadsheet's id, its sheet and a hash of the column names are kept in a record file, which
 * the constructor reads so that a later run goes on in the same place. Header and rows must lay
 * out their columns in the same order.
 */
#include "bot/journal/google_spreadsheet_events_saver.h"

#include "configuration/build_configs_settings.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/system/atomic_file.h"

namespace Corvane {

namespace fs = std::filesystem;
using Json = GoogleAccount::Json;

namespace {

// A stringValue is stored as text, so a value that looks like a number or a formula is not
// evaluated.
Json Cell(const std::string& text) { return {{"userEnteredValue", {{"stringValue", text}}}}; }

Json Cell(const std::string& text, const engine::Color& color, bool bold) {
  Json cell = Cell(text);
  cell["userEnteredFormat"] = {
      {"backgroundColor", {{"red", color.r}, {"green", color.g}, {"blue", color.b}, {"alpha", color.a}}},
      {"textFormat", {{"bold", bold}}}};
  return cell;
}

// The parentheses matter: they ask for ColumnsCount copies of an empty object. Row then fills
// cells by index, and those it leaves alone stay blank.
Json EmptyRow() { return Json::array_t(BotEvent::ColumnsCount, Json::object()); }

// The name comes first, then the common parameters, then the custom ones. Row computes its indices
// from this same order, so both must change together.
Json HeaderRow() {
  Json cells = Json::array({Cell("EventName", {}, true)});
  for (const auto& [name, value] : engine::EnumNames<CommonParameter>::names)
    cells.push_back(Cell(std::string(name), {}, true));
  for (const auto& [name, value] : engine::EnumNames<CustomParameter>::names)
    cells.push_back(Cell(std::string(name), {}, true));
  return cells;
}

Json Row(const BotEvent& event) {
  Json cells = EmptyRow();
  cells[0] = Cell(event.Name(), event.Background(), true);
  // Common parameters are placed by position, from column 1 on.
  for (size_t i = 0; i < BotEvent::CommonParametersCount; ++i) cells[1 + i] = Cell(event.CommonParameters()[i]);
  // Custom parameters are placed by their enum value: one with value 2 goes to column 1 +
  // CommonParametersCount + 2. The values must therefore count up from 0 in the order of the names
  // in the header.
  for (const auto& [parameter, field] : event.CustomParameters())
    cells[1 + BotEvent::CommonParametersCount + size_t(parameter)] =
        field.BackgroundColor ? Cell(field.Value, *field.BackgroundColor, false) : Cell(field.Value);
  return cells;
}

// Changes when a column is renamed, added or moved, which makes Save begin a new spreadsheet.
int HashOfColumns() {
  std::string text;
  for (const auto& [name, value] : engine::EnumNames<CommonParameter>::names) text += name;
  for (const auto& [name, value] : engine::EnumNames<CustomParameter>::names) text += name;
  uint32_t sums[] = {5381, 5381};
  // Characters at even and odd positions feed separate sums, in unsigned arithmetic that may wrap.
  // With "a" first, sums[0] becomes 5381 * 33 ^ 97 = 177604.
  for (size_t i = 0; i < text.size(); ++i) sums[i % 2] = (sums[i % 2] * 33) ^ uint32_t(text[i]);
  return int(sums[0] + sums[1] * 1566083941u);
}

}  // namespace

std::optional<GoogleSpreadsheetEventsSaver::Settings> GoogleSpreadsheetEventsSaver::ReadSettings(
    const fs::path& folder) {
  const fs::path file = folder / "spreadsheet.json";
  if (!fs::exists(file)) return {};
  const Json json = engine::JsonOf(engine::ReadFile(file));
  // The description must have "installed" and in it "client_id"; at throws without them, while the
  // other entries have fallbacks.
  const Json& client = json.at("installed");
  const BuildConfigsSettings* build = BuildConfigsSettings::Instance();
  const std::string backend = build ? build->settingsData.ServerURL : "";
  return Settings{.client = {.id = client.at("client_id"),
                             .secret = client.value("client_secret", ""),
                             .consentAddress = client.value("auth_uri", backend + "/consent"),
                             .tokenAddress = client.value("token_uri", backend + "/token")},
                  .sheetsAddress = json.value("sheets", backend),
                  .driveAddress = json.value("drive", backend),
                  .pagesAddress = json.contains("sheets") ? "" : backend + "/spreadsheets/"};
}

// The account is built from settings.client, not from the parameter, which has been moved from by
// then. This relies on settings being declared before account.
GoogleSpreadsheetEventsSaver::GoogleSpreadsheetEventsSaver(Settings given, const fs::path& folder)
    : settings(std::move(given)),
      recordFile(folder / "AutoBotJournalV2" / "AutoBotLastSaveData.dat"),
      account(settings.client, folder) {
  if (!fs::exists(recordFile)) return;
  // With exceptions turned off, broken text gives a discarded value, which is not an object
  // either.
  const Json record = Json::parse(engine::ReadFile(recordFile), nullptr, false);
  if (!record.is_object()) return;  // The journal begins anew.
  spreadsheetId = record.value("spreadsheetId", "");
  sheetId = record.value("SheetId", 0);
  firstRowHash = record.value("FirstRowHash", 0);
}

void GoogleSpreadsheetEventsSaver::Remember() const {
  fs::create_directories(recordFile.parent_path());
  const Json record = {{"spreadsheetId", spreadsheetId}, {"SheetId", sheetId}, {"FirstRowHash", firstRowHash}};
  engine::ReplaceFile(recordFile, record.dump());
}

// A reply without "trashed" counts as thrown away. Only a 404 means the file is gone; other
// refusals go on to the caller, so a passing failure does not lead to a second spreadsheet.
bool GoogleSpreadsheetEventsSaver::ValidateSpreadsheet() {
  if (spreadsheetId.empty()) return false;
  try {
    return !account.Ask(settings.driveAddress + "/drive/v3/files/" + spreadsheetId + "?fields=trashed")
                .value("trashed", true);
  } catch (const RequestRefused& refusal) {
    if (refusal.status == 404) return false;
    throw;
  }
}

void GoogleSpreadsheetEventsSaver::CreateSpreadsheet(const std::string& date) {
  const Json grid = {{"frozenRowCount", 1}, {"frozenColumnCount", 1}};
  const Json made = account.Ask(settings.sheetsAddress + "/v4/spreadsheets",
                                Json{{"properties", {{"title", "Kestrow AutoBot-" + date}}},
                                     {"sheets", Json::array({{{"properties", {{"gridProperties", grid}}}}})}});
  spreadsheetId = made.at("spreadsheetId");
  sheetId = made.at("sheets").at(0).at("properties").value("sheetId", 0);
  // Makes Save write the header into the new sheet.
  firstRowHash = 0;
  Remember();  // Should its first rows fail, they are for this one all the same.
  engine::Log::Info("AutoBot spreadsheet created!");
}

// Needs at least one event, since the first one's first common parameter goes into the title of a
// new spreadsheet. Failure shows as an exception, not as false.
bool GoogleSpreadsheetEventsSaver::Save(const std::vector<BotEvent>& events) {
  static const int hash = HashOfColumns();
  // A hash of 0 means that the header is still to come, so it is no reason to replace the
  // spreadsheet.
  const bool hasOtherColumns = firstRowHash != 0 && firstRowHash != hash;
  if (hasOtherColumns || !ValidateSpreadsheet()) CreateSpreadsheet(events.front().CommonParameters()[0]);

  Json rows = Json::array();
  const auto add = [&](Json cells) { rows.push_back({{"values", std::move(cells)}}); };
  if (firstRowHash != hash) add(HeaderRow());
  for (const BotEvent& event : events) add(Row(event));
  add(EmptyRow());
  const Json append = {{"sheetId", sheetId}, {"rows", rows}, {"fields", "*"}};
  account.Ask(settings.sheetsAddress + "/v4/spreadsheets/" + spreadsheetId + ":batchUpdate",
              Json{{"requests", Json::array({{{"appendCells", append}}})}});
  // Set only after the request went through. If that throws, the old hash stays and the next call
  // sends the header again.
  firstRowHash = hash;
  Remember();
  engine::Log::Info("Bot journal spreadsheet saved!");
  if (!std::exchange(isPageTold, true) && !settings.pagesAddress.empty())
    engine::Log::Info("It can be read at {}", settings.pagesAddress + spreadsheetId);
  return true;
}

}  // namespace Corvane
