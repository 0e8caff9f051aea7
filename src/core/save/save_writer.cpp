#include "core/save/save_writer.h"

#include <utility>

#include "engine/system/main_thread.h"

namespace Corvane {

void SaveWriter::Write(XmlDocument document, std::string fileName, bool encrypt, bool withBackup) {
  if (worker.joinable()) worker.join();
  std::promise<bool> result;
  written = result.get_future();
  // Thanks to the ticket the result comes in the same frame of every run with fixed steps.
  worker = std::jthread([document = std::move(document), fileName = std::move(fileName), encrypt, withBackup,
                         result = std::move(result), ticket = engine::MainThread::Get().Expect()]() mutable {
    result.set_value(XmlUtils::SaveXmlDocument(document, fileName, encrypt, withBackup));
    ticket.Answer([] {});
  });
}

std::optional<bool> SaveWriter::TakeResult() {
  if (!written.valid() || written.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return {};
  return written.get();
}

}  // namespace Corvane
