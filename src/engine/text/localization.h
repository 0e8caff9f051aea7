#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/base/single.h"
#include "engine/base/text.h"
#include "engine/describe/assets.h"
#include "engine/describe/operation.h"

namespace engine {

struct Language {
  std::string code, name;
  bool rightToLeft = false;
  bool enabled = true;  ///< Those that are switched off are for testers.
  static void Describe(Type<Language>& type);
};

/// "terms/languages.xml": what languages there are. The others fall back to the first one.
class LanguageList : public Asset {
 public:
  static void Describe(Type<LanguageList>& type);
  std::vector<Language> languages;
  /// Folders in which every folder may bring texts of its own: "hotels" for "hotels/Seaside/terms/en.xml".
  std::vector<std::string> parts;
};

/// A file of texts in one language, such as "terms/en/menu.xml". A `group` is a name that its terms have in common:
///   <terms><group name="Windows/Play"><term name="Title">Level {LEVEL}</term></group></terms>
class TermTable : public Asset, public ReadsItself {
 public:
  void Read(const ContentPlace& place) override;

  struct Entry {
    std::string term, text;
  };
  std::vector<Entry> entries;

 private:
  void ReadGroup(const std::string& prefix, const ContentPlace& place);
};

/// A text's name in the tables, "Windows/Play/Title". As a field of content it is checked while loading.
struct Term {
  std::string name;
  bool operator==(const Term&) const = default;
};

/// All texts of the game by language.
class Localization : public Single<Localization> {
 public:
  using Parameters = OrderedMap<std::string, std::string>;

  /// Reads the tables of the content folder, and begins with the language chosen last, or else the device's if the game
  /// speaks it.
  void Load();

  const std::vector<Language>& Languages() const { return languages; }
  const Language& Current() const { return languages[current]; }
  /// By code or name, also for the next runs. All labels change at once; false when there is no such language.
  bool SetLanguage(std::string_view codeOrName);
  /// The text in the current language or else in the first one; nothing when no table has the term.
  std::optional<std::string> Translate(std::string_view term) const;
  /// The same with each {NAME} replaced by the parameter of that name; others stay.
  std::optional<std::string> Translate(std::string_view term, const Parameters& parameters) const;
  bool Has(std::string_view term) const { return Find(term) != nullptr; }
  /// All terms in the order of the tables, or those that begin with "category/".
  std::vector<std::string> Terms(std::string_view category = {}) const;

  /// Those that the current language leaves to the first one.
  std::vector<std::string> Untranslated() const;

  /// Goes up with every change of the language.
  int Version() const { return version; }
  Listeners<> changed;

 private:
  using Texts = std::unordered_map<std::string, std::string, TextHash, std::equal_to<>>;
  const std::string* Find(std::string_view term) const;
  std::vector<std::string> TablesOf(const Language& language) const;
  void LoadTables(size_t language);
  std::optional<size_t> Named(std::string_view codeOrName) const;

  std::vector<Language> languages{{"en", "English", false, true}};
  std::vector<std::string> parts;
  std::vector<Texts> texts{1};
  std::vector<std::string> order;
  size_t current = 0;
  int version = 0;
};

template <>
struct Content<Term> {
  static constexpr const char* expected = "a term of the tables in terms/";
  static bool Text(Term& value, std::string_view text, const ContentPlace&) {
    value.name = text;
    return text.empty() || Localization::Get().Has(text);
  }
};

}  // namespace engine
