#include "bot/journal/csv_events_saver.h"

#include <algorithm>
#include <fstream>

#include "engine/base/log.h"

namespace Corvane {

static std::string Header() {
  std::string line = "Event name";
  for (const auto& [name, value] : engine::EnumNames<CommonParameter>::names) line.append(";").append(name);
  for (const auto& [name, value] : engine::EnumNames<CustomParameter>::names) line.append(";").append(name);
  return line + "\n";
}

/// A value stays in its field.
static std::string Field(const std::string& value) {
  std::string field = ";";
  for (char sign : value) (sign == ';' || sign == '\n') ? field += " | " : field += sign;
  return field;
}

static std::string Line(const BotEvent& event) {
  std::string line = event.Name();
  for (const std::string& value : event.CommonParameters()) line += Field(value);
  std::array<std::string, BotEvent::CustomParametersCount> fields;
  fields.fill(";---");
  for (const auto& [parameter, field] : event.CustomParameters()) fields[size_t(parameter)] = Field(field.Value);
  for (const std::string& field : fields) line += field;
  return line + "\n";
}

bool CsvEventsSaver::HasOtherColumns() const {
  std::string first;
  std::ifstream file(path);
  std::getline(file, first);
  return size_t(std::ranges::count(first, ';')) + 1 != BotEvent::ColumnsCount;
}

bool CsvEventsSaver::Save(const std::vector<BotEvent>& events) {
  std::string text;
  for (const BotEvent& event : events) text += Line(event);
  if (text.empty()) return true;
  const bool isNew = HasOtherColumns();
  std::ofstream file(path, isNew ? std::ios::trunc : std::ios::app);
  file << (isNew ? Header() : "") << text << std::flush;
  if (file) engine::Log::Info("Bot events saved at {}", path.string());
  return bool(file);
}

}  // namespace Corvane
