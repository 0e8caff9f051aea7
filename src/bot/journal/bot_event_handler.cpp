#include "bot/journal/bot_event_handler.h"

#include "bot/journal/csv_events_saver.h"
#include "engine/base/log.h"
#include "engine/system/application.h"

namespace Corvane {

BotEventHandler::~BotEventHandler() {
  if (worker.joinable()) worker.join();
  if (!IsStopped() && !eventsList.empty()) SaveEvents(std::move(eventsList));
}

void BotEventHandler::Start(std::unique_ptr<EventsSaver> wanted) {
  isStopped = false;
  if (saver) return;
  saver = wanted ? std::move(wanted)
                 : std::make_unique<CsvEventsSaver>(engine::Application::Get().DataFolder() / "BotJournal.csv");
}

void BotEventHandler::Handle(BotEvent event) {
  std::lock_guard guard(lock);
  eventsList.push_back(std::move(event));
  if (eventsList.size() < poolLength) return;
  Events batch = std::exchange(eventsList, {});
  if (IsStopped()) return;
  // One batch after the other, however long each takes.
  worker = std::jthread([this, before = std::move(worker), batch = std::move(batch)]() mutable {
    if (before.joinable()) before.join();
    SaveEvents(std::move(batch));
  });
}

void BotEventHandler::SaveEvents(Events batch) {
  constexpr size_t mostRows = 10'000;  // Of a saver that never succeeds.
  std::string reason = "the file cannot be written";
  try {
    if (saver->Save(batch)) return;
  } catch (const std::exception& exception) {
    reason = exception.what();
  }
  {
    std::lock_guard guard(lock);
    batch.insert(batch.end(), eventsList.begin(), eventsList.end());
    if (batch.size() > mostRows) batch.clear();
    eventsList = std::move(batch);
  }
  engine::Log::Error("The bot's journal could not be saved: {}", reason);
}

}  // namespace Corvane
