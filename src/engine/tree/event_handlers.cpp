/*
 * Tells an event to its listeners by index and tidies up afterwards, so that the list may change
 * while it is being walked.
 */
#include "engine/tree/event_handlers.h"

namespace engine {

void EventHandlers::Tell(std::string_view event, std::span<const Value> arguments) {
  struct Telling {
    explicit Telling(EventHandlers& handlers) : handlers(handlers) { ++handlers.telling; }
    ~Telling() {
      --handlers.telling;
      handlers.Clean();
    }
    EventHandlers& handlers;
  } telling(*this);
  // Handlers added from here on lie past `count`, and nothing is erased while `telling` is above
  // 0, so the indexes hold.
  const size_t count = handlers.size();
  for (size_t i = 0; i < count; ++i) {
    const Handler& handler = *handlers[i];
    if (!handler.removed && handler.event == event && handler.Lives()) handler.Hear(arguments);
  }
}

void EventHandlers::Clean() {
  if (telling) return;
  std::erase_if(handlers, [](const auto& handler) { return handler->removed || !handler->Lives(); });
}

}  // namespace engine
