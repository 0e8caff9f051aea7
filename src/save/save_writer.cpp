/*
 * Runs each save on a worker thread and hands its outcome back through a future. Write sets the
 * future up, and TakeResult or Finish uses it up through Ended.
 */
#include "save/save_writer.h"

#include <utility>

#include "engine/base/log.h"
#include "engine/system/main_thread.h"

namespace Corvane {

void SaveWriter::Write(XmlDocument document, std::string fileName, bool encrypt, bool withBackup) {
  if (worker.joinable()) worker.join();
  std::promise<Fault> result;
  written = result.get_future();
  // Thanks to the ticket the result comes in the same frame of every run with fixed steps.
  worker = std::jthread([document = std::move(document), fileName = std::move(fileName), encrypt, withBackup,
                         result = std::move(result), ticket = engine::MainThread::Get().Expect()]() mutable {
    // Set before the ticket answers, so the result is ready by then.
    result.set_value(XmlUtils::WriteXmlDocument(document, fileName, encrypt, withBackup));
    ticket.Answer([] {});
  });
}

std::optional<bool> SaveWriter::TakeResult() {
  if (!written.valid() || written.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return {};
  return Ended();
}

bool SaveWriter::Ended() {
  // Taking the result leaves the future invalid, which is what ends IsWriting.
  const Fault fault = written.get();
  if (fault && fault != lastFault) engine::Log::Info("{}", *fault);
  // A success empties it, so the same fault is logged again if it comes back later.
  lastFault = fault;
  return !fault;
}

}  // namespace Corvane
