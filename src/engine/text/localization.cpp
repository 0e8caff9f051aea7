/*
 * Loads the terms of all languages from XML tables and looks up texts in the current one, falling
 * back on the first. Load reads the list of languages, fills one table for each and then picks the
 * current language from the device and the player's stored choice. The first language is the
 * measure: its terms give the order for listings, and terms that others have beyond it are logged.
 * Load and an actual switch raise the version; the switch also tells the listeners.
 */
#include "engine/text/localization.h"

#include <algorithm>
#include <filesystem>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/system/application.h"
#include "engine/system/preferences.h"

namespace engine {

/// Remembers the language that the player has chosen.
static constexpr const char* chosenLanguage = "Language";

void Language::Describe(Type<Language>& type) {
  type.Field("code", &Language::code)
      .Field("name", &Language::name)
      .Field("rightToLeft", &Language::rightToLeft)
      .Field("enabled", &Language::enabled);
}

void LanguageList::Describe(Type<LanguageList>& type) {
  type.Field("languages", &LanguageList::languages).Field("parts", &LanguageList::parts);
}

void TermTable::Read(const ContentPlace& place) { ReadGroup({}, place); }

/// Lines are broken by "\n" alone, so that long texts can be written over several lines of the file.
static std::string OneText(std::string_view written) {
  std::string text;
  for (char c : Trimmed(written)) {
    bool blank = c == ' ' || c == '\n' || c == '\t' || c == '\r';
    // A run of blanks becomes one space, and none is put after a line break.
    if (!blank)
      text += c;
    else if (!text.ends_with(' ') && !text.ends_with('\n'))
      text += ' ';
    if (!text.ends_with("\\n")) continue;
    text.resize(text.size() - 2);
    while (text.ends_with(' ')) text.pop_back();
    text += '\n';
  }
  return text;
}

// Walks down the groups and joins their names with slashes, so that the term "start" in the group
// "menu" becomes "menu/start". An element that does not fit is logged and skipped, and its
// neighbours are still read.
void TermTable::ReadGroup(const std::string& prefix, const ContentPlace& place) {
  for (pugi::xml_node node : place.node.children()) {
    if (node.type() != pugi::node_element) continue;
    std::string_view kind = node.name(), name = node.attribute("name").value();
    if ((kind != "group" && kind != "term") || name.empty()) {
      place.At(node).Error("expected <group name=\"…\"> or <term name=\"…\">, found <{}>", kind);
    } else if (kind == "group") {
      ReadGroup(prefix + std::string(name) + "/", place.At(node));
    } else {
      entries.push_back({prefix + std::string(name), OneText(node.text().get())});
    }
  }
}

void Localization::Load() {
  // Without a usable list the languages and parts stay as they were.
  if (auto list = Assets::Get().ReadOnce<LanguageList>("terms/languages"); list && !list->languages.empty()) {
    languages = list->languages;
    parts = list->parts;
  }
  texts.assign(languages.size(), {});
  order.clear();
  // The first language has to be loaded first, since the others are checked against its terms.
  for (size_t i = 0; i < languages.size(); ++i) LoadTables(i);
  current = 0;
  const std::string device = Application::Get().Language();
  // Runs backwards so that the earliest fitting language in the list wins. For the device language
  // "pt-BR" both "pt-BR" and "pt" fit, with equal rank. If none fits, the first language stays.
  for (size_t i = languages.size(); i-- > 0;)
    if (languages[i].enabled && (languages[i].code == device || languages[i].code == device.substr(0, 2))) current = i;
  // The stored choice overrides the device, and holds even for a language that is not enabled.
  if (const auto chosen = Named(Preferences::Get().Text(chosenLanguage))) current = *chosen;
  ++version;
}

// Collects file names without their endings from the common folder and from the folders within
// each part: for "de", a folder "shop" in the part "content" adds "content/shop/terms/de".
std::vector<std::string> Localization::TablesOf(const Language& language) const {
  std::vector<std::string> files;
  const auto eachIn = [](const std::string& folder, const auto& take) {
    std::error_code missing;
    // With the error code a folder that does not exist yields nothing instead of throwing.
    for (const auto& entry : std::filesystem::directory_iterator(Assets::Get().Folder() + "/" + folder, missing))
      take(folder + "/" + entry.path().stem().string());
  };
  eachIn("terms/" + language.code, [&](const std::string& file) { files.push_back(file); });
  for (const std::string& part : parts)
    eachIn(part, [&](const std::string& folder) { files.push_back(folder + "/terms/" + language.code); });
  // Directories are listed in no fixed order; sorting makes the order of terms, and which of two
  // equal ones wins, the same everywhere.
  std::ranges::sort(files);
  return files;
}

void Localization::LoadTables(size_t language) {
  for (const std::string& file : TablesOf(languages[language])) {
    auto table = Assets::Get().ReadOnce<TermTable>(file);
    if (!table) continue;
    for (const auto& [term, text] : table->entries) {
      // The text that came first is kept.
      if (!texts[language].emplace(term, text).second) Log::Error("{} gives the term {} once more", file, term);
      if (language == 0)
        order.push_back(term);
      else if (!texts[0].contains(term))
        Log::Error("{} gives the term {}, which {} does not have", file, term, languages[0].name);
    }
  }
}

std::optional<size_t> Localization::Named(std::string_view codeOrName) const {
  auto fits = [&](const Language& one) { return one.code == codeOrName || one.name == codeOrName; };
  auto found = std::ranges::find_if(languages, fits);
  return found == languages.end() ? std::nullopt : std::optional(size_t(found - languages.begin()));
}

bool Localization::SetLanguage(std::string_view codeOrName) {
  const std::optional<size_t> index = Named(codeOrName);
  if (!index) return false;
  // Stored even when the language is already current, because until now it may have followed from
  // the device alone.
  Preferences::Get().SetText(chosenLanguage, languages[*index].code);
  Preferences::Get().Save();
  if (*index == current) return true;
  current = *index;
  ++version;
  // Comes last, so that listeners already find the new language and version.
  changed.Tell();
  return true;
}

const std::string* Localization::Find(std::string_view term) const {
  // A term that the current language lacks is taken from the first one. The pointer holds until
  // Load fills the tables anew.
  for (size_t language : {current, size_t(0)})
    if (auto found = texts[language].find(term); found != texts[language].end()) return &found->second;
  return nullptr;
}

std::optional<std::string> Localization::Translate(std::string_view term) const {
  const std::string* found = Find(term);
  return found ? std::optional(*found) : std::nullopt;
}

// Replaces each {name} by its parameter. With name as Ann and no n, "{name} has {n}" becomes "Ann
// has {n}", as unknown names stay written. Inserted values are not searched for braces again.
std::optional<std::string> Localization::Translate(std::string_view term, const Parameters& parameters) const {
  const std::string* found = Find(term);
  if (!found) return std::nullopt;
  std::string result;
  std::string_view rest = *found;
  while (!rest.empty()) {
    size_t open = std::min(rest.find('{'), rest.size());
    result += rest.substr(0, open);
    rest.remove_prefix(open);
    size_t close = rest.find('}');
    // No closing brace is left, or no text at all; what remains is added unchanged.
    if (close == std::string_view::npos) break;
    const std::string* value = parameters.Find(std::string(rest.substr(1, close - 1)));
    result += value ? std::string_view(*value) : rest.substr(0, close + 1);
    rest.remove_prefix(close + 1);
  }
  return result + std::string(rest);
}

std::vector<std::string> Localization::Terms(std::string_view category) const {
  if (category.empty()) return order;
  std::vector<std::string> found;
  // The slash must follow directly: "menu" takes "menu/start" but not "menus/start". The length is
  // compared first, so that the index stays inside the term.
  for (const std::string& term : order)
    if (term.size() > category.size() && term.starts_with(category) && term[category.size()] == '/')
      found.push_back(term);
  return found;
}

std::vector<std::string> Localization::Untranslated() const {
  std::vector<std::string> missing;
  for (const std::string& term : order)
    if (!texts[current].contains(term)) missing.push_back(term);
  return missing;
}

}  // namespace engine
