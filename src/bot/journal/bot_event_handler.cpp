#include "bot/journal/bot_event_handler.h"

#include "bot/journal/csv_events_saver.h"
#include "bot/journal/google_spreadsheet_events_saver.h"
#include "engine/base/log.h"
#include "engine/system/application.h"

namespace Corvane {

static constexpr std::chrono::seconds LongestFarewell{3};

/// A second, then two, up to a minute or so.
static std::chrono::seconds PauseAfter(int failures) {
  return std::chrono::seconds(failures == 0 ? 0 : 1 << std::min(failures - 1, 6));
}

static std::unique_ptr<EventsSaver> ChooseSaver() {
  const std::filesystem::path folder = engine::Application::Get().DataFolder();
  try {
    if (auto settings = GoogleSpreadsheetEventsSaver::ReadSettings(folder))
      return std::make_unique<GoogleSpreadsheetEventsSaver>(std::move(*settings), folder);
  } catch (const std::exception& exception) {
    engine::Log::Error("The bot's journal goes into a file, since spreadsheet.json is of no use: {}", exception.what());
  }
  return std::make_unique<CsvEventsSaver>(folder / "BotJournal.csv");
}

BotEventHandler::~BotEventHandler() {
  if (!saver) return;
  if (!Settle(LongestFarewell)) saver->BreakOff();
  if (worker.joinable()) worker.join();
  if (!isStopped) lostRows += eventsList.size();
  if (lostRows > 0) engine::Log::Error("{} rows of the bot's journal were lost.", lostRows);
}

void BotEventHandler::Start(std::unique_ptr<EventsSaver> wanted) {
  isStopped = false;
  if (!saver) saver = wanted ? std::move(wanted) : ChooseSaver();
}

void BotEventHandler::Handle(BotEvent event) {
  constexpr size_t mostRows = 10'000;  // Of a saver that never succeeds.
  std::lock_guard guard(lock);
  eventsList.push_back(std::move(event));
  if (eventsList.size() < poolLength) return;
  if (isStopped || !saver) return eventsList.clear();
  BeginSaveIfTime();
  if (eventsList.size() < mostRows) return;
  lostRows += eventsList.size();
  eventsList.clear();
}

void BotEventHandler::Flush() {
  std::lock_guard guard(lock);
  BeginSaveIfTime();
}

bool BotEventHandler::Settle(std::chrono::duration<double> longest) {
  const auto end = std::chrono::steady_clock::now() + longest;
  const auto isResting = [this] { return !isSaving; };
  std::unique_lock guard(lock);
  if (!rested.wait_until(guard, end, isResting)) return false;
  BeginSave();
  return rested.wait_until(guard, end, isResting) && eventsList.empty();
}

void BotEventHandler::BeginSaveIfTime() {
  if (std::chrono::steady_clock::now() >= nextTry) BeginSave();
}

void BotEventHandler::BeginSave() {
  if (isSaving || eventsList.empty() || IsStopped()) return;
  isSaving = true;
  worker = std::jthread([this, batch = std::exchange(eventsList, {})]() mutable { SaveEvents(std::move(batch)); });
}

void BotEventHandler::SaveEvents(Events batch) {
  std::string reason = "the file cannot be written";
  bool isSaved = false, isFirstFailure = false;
  try {
    isSaved = saver->Save(batch);
  } catch (const std::exception& exception) {
    reason = exception.what();
  }
  {
    std::lock_guard guard(lock);
    if (!isSaved) eventsList.insert(eventsList.begin(), batch.begin(), batch.end());
    failures = isSaved ? 0 : failures + 1;
    nextTry = std::chrono::steady_clock::now() + PauseAfter(failures);
    isFirstFailure = failures == 1;
    isSaving = false;
    rested.notify_all();
  }
  if (isFirstFailure) engine::Log::Error("The bot's journal waits, since it could not be saved: {}", reason);
}

}  // namespace Corvane
