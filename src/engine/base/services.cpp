/*
 * Makes each service at its first request and holds it both in the lookup map and in a list that
 * fixes the order of release.
 */
#include "engine/base/services.h"

#include <fmt/format.h>

#include <stdexcept>

#include "engine/base/class_name.h"

namespace engine {

Services::~Services() {
  // The map lets go first, so that the list alone decides the order.
  entries.clear();
  while (!kept.empty()) kept.pop_back();
}

const std::shared_ptr<void>& Services::Find(std::type_index type) {
  auto found = entries.find(type);
  if (found == entries.end()) throw std::logic_error(fmt::format("no service {} is bound", ClassName(type.name())));
  // This reference survives services bound during make(), as unordered_map never moves its
  // elements.
  Entry& entry = found->second;
  if (entry.instance) return entry.instance;
  if (entry.making) throw std::logic_error(fmt::format("service {} needs itself to be made", ClassName(type.name())));
  entry.making = true;
  std::shared_ptr<void> made;
  try {
    made = entry.make();
  } catch (...) {
    // After a failure the next request may try again.
    entry.making = false;
    throw;
  }
  entry.making = false;
  // A service may have bound its own instance while it was being made.
  if (!entry.instance) Keep(entry, std::move(made));
  return entry.instance;
}

void Services::Keep(Entry& entry, std::shared_ptr<void> instance) {
  entry.instance = instance;
  kept.push_back(std::move(instance));
}

}  // namespace engine
