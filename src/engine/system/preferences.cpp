/*
 * Keeps keyed numbers and texts in memory and mirrors them in one JSON file. The constructor loads
 * the file; the setters and deleters change the map alone and raise a flag, and Save, which the
 * destructor also calls, writes the whole map when that flag is up.
 */
#include "engine/system/preferences.h"

#include <nlohmann/json.hpp>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/system/atomic_file.h"

namespace engine {

using Json = nlohmann::json;

Preferences::Preferences(std::filesystem::path file) : file(std::move(file)) { Load(); }

Preferences::~Preferences() { Save(); }

void Preferences::Load() {
  if (!std::filesystem::exists(file)) return;
  Json content;
  try {
    content = JsonOf(ReadFile(file));
    // Caught just below, so that a well-formed array or number is treated like an unreadable file.
    if (!content.is_object()) throw std::runtime_error("they are no JSON object");
  } catch (const std::exception& exception) {
    Log::Error("The preferences start anew, and the old file is kept, since it could not be read: {}",
               exception.what());
    // Has to happen before the next Save, which replaces the file at this path.
    Guarded([&] { KeepFile(file); }, [&] { return file.string(); });
    return;
  }
  for (const auto& [key, value] : content.items()) {
    // Integers are asked for first, since is_number holds for them too: 5 becomes an int, 5.0 a
    // float. Values of other kinds, such as true or null, are passed over.
    if (value.is_number_integer())
      values[key] = value.get<int>();
    else if (value.is_number())
      values[key] = value.get<float>();
    else if (value.is_string())
      values[key] = value.get<std::string>();
  }
}

void Preferences::Set(std::string_view key, Value value) {
  auto [entry, added] = values.try_emplace(std::string(key), value);
  // Variants compare by kind as well, so putting the float 1 over the int 1 counts as a change.
  if (!added && entry->second == value) return;
  entry->second = std::move(value);
  changed = true;
}

void Preferences::Delete(std::string_view key) {
  auto found = values.find(key);
  if (found == values.end()) return;
  values.erase(found);
  changed = true;
}

void Preferences::DeleteAllBut(std::string_view prefix) {
  if (std::erase_if(values, [&](const auto& entry) { return !entry.first.starts_with(prefix); })) changed = true;
}

bool Preferences::Save() {
  if (!changed) return true;
  // An object from the start, so that an empty map is written as {} and not as null, which Load
  // would refuse.
  Json content = Json::object();
  for (const auto& [key, value] : values)
    std::visit([&, &key = key](const auto& plain) { content[key] = plain; }, value);

  try {
    std::filesystem::create_directories(file.parent_path());
    ReplaceFile(file, content.dump(2, ' ', false, Json::error_handler_t::replace) + '\n');
  } catch (const std::exception& error) {
    Log::Error("The preferences could not be written: {}", error.what());
    return false;
  }
  // Cleared only after the write, so that a failed one is tried again.
  changed = false;
  return true;
}

}  // namespace engine
