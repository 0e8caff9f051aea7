/*
 * Parses a configuration in XML and checks it against a table of rules before others use it.
 * ReadConfs loads the text and hands "root" to a Checker, which walks down the tree: each element
 * is held against its Rule, whose compact field lists are split by FieldsOf, and single values are
 * held against a Form. Whatever does not fit is logged with file and line, and the walk goes on,
 * so that one run shows all complaints. Only broken XML or a missing "root" makes the reading
 * fail.
 */
#include "configuration/confs_check.h"

#include <algorithm>
#include <string_view>
#include <vector>

#include "boosters/booster_name.h"
#include "configuration/objective_type.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "values/value_text.h"

namespace Corvane {

namespace {

// The value read is thrown away; only whether the text could be read counts.
template <class T>
bool Reads(std::string_view text) {
  T value{};
  return TextToValue(text, value);
}

bool IsPlainInt(std::string_view text) {
  int value = 0;
  return PlainTextToInt(text, value);
}

// Every part has to pass by itself: with a comma, "1,2" fits whole numbers and "1,x" does not.
template <bool (*IsPart)(std::string_view), char Separator>
bool AreAll(std::string_view text) {
  return std::ranges::all_of(engine::Split(text, Separator), IsPart);
}

// Two dashes mean three numbers: "0-1-12" passes, while "0-1" has numbers only but one dash too
// few.
bool IsLevel(std::string_view text) { return AreAll<IsPlainInt, '-'>(text) && std::ranges::count(text, '-') == 2; }

bool IsObjective(std::string_view text) {
  ObjectiveType type{};
  return engine::ReadEnum(text, type, engine::Letters::AnyCase);
}

/// What nothing holds back names no level.
bool IsLevelOrNothing(std::string_view text) { return engine::Trimmed(text).empty() || IsLevel(text); }

bool IsSomething(std::string_view text) { return !text.empty(); }

// A named kind of value: `fits` decides, and `expected` completes the message "should be ..." when
// it says no.
struct Form {
  std::string_view name;
  std::string_view expected;
  bool (*fits)(std::string_view);
};
// A form that is not listed here accepts everything. The form "any" and attributes without a form
// rely on that, but a misspelled form in a rule would go unnoticed, too.
constexpr Form Forms[] = {{"int", "a whole number", Reads<int>},
                          {"count", "a whole number", IsPlainInt},
                          {"flag", "True or False", Reads<bool>},
                          {"date", "a date such as 2024-12-31", Reads<engine::LocalTime>},
                          {"level", "a level such as 0-1-12", IsLevel},
                          {"lock", "a level such as 0-1-12, or nothing", IsLevelOrNothing},
                          {"ints", "whole numbers divided by commas", AreAll<IsPlainInt, ','>},
                          {"key", "a name", IsSomething},
                          {"booster", "a booster's name", Reads<BoosterName>},
                          {"objectives", "kinds of objectives divided by commas", AreAll<IsObjective, ','>}};

/// The names that rewards are paid by.
constexpr std::string_view BundleFields =
    "coins:count crystals:count superstaff:count doubleincome:count superstation:count djinntonic:count rocket:count "
    "superstafftokens:count doubleincometokens:count superstationtokens:count djinntonictokens:count "
    "rockettokens:count immortality:count autosuperstaff:count autosuperstation:count autodoubleincome:count";

/// What an element may hold. A field is "name:form" or, for a child with a rule of another name, "name=rule"; "!" at
/// its end says that it has to be there. An attribute without a form may hold any text, and a child of the form "any"
/// anything.
struct Rule {
  std::string_view name;
  std::string_view attributes;
  std::string_view children;
};
// Rows are found by name and the first match counts, so names have to be unique. Each child
// without a form needs a row under its own name or the one after "=". That is why the "lock" of a
// comment leads to "comment_lock": plain "lock" is already the row for the children of "locks".
constexpr Rule Rules[] = {
    {"root", "",
     "progress! boosters! sibling_orders locks holidays daily_bonus second_chance! character_comments! "
     "player_return!"},
    {"progress", "", "region!"},
    {"region", "name:key!", "location!"},
    {"location", "name:key! exchange_rate:int wip:flag coins_income:int rate_us_levels:ints", "chapters! win_streak"},
    {"chapters", "", "chapter!"},
    {"chapter", "name cycled:flag", "levels! rewards"},
    {"levels", "", "level!"},
    {"level", "scene_name director_name intro outro menu_tutor menu_tutor_once is_story is_hard is_gentle",
     "score! time_limit:count guests:count limits"},
    {"score", "", "gold:count likes:count smiles:count keys:count match_keys:count"},
    {"limits", "", "custom no_expire:any no_trash:any no_banished:any"},
    {"custom", "", "event:key! count:count"},
    {"rewards", "", "reward"},
    {"reward", "level:int active:flag", BundleFields},
    {"win_streak", "", "streak_config"},
    {"streak_config", "start_level:int! end_level:int! initial_orders:int! time_mins:int! event_type event_subtype",
     "level_rewards=rewards win_reward=bundle lose_reward=bundle milestones"},
    {"milestones", "", "milestone"},
    {"milestone", "level:int! orders:int!", ""},
    {"bundle", "", BundleFields},
    {"boosters", "", "booster"},
    {"booster", "name:booster! price:int pack_amount:int", ""},
    {"sibling_orders", "", "sibling_order"},
    {"sibling_order", "name:key! order:int", ""},
    {"locks", "", "lock"},
    {"lock", "name:key! region:int location:int level:int", ""},
    {"holidays", "", "holiday"},
    {"holiday", "name:key! active:flag start:date end:date locked_until:lock", ""},
    {"daily_bonus", "", "reward!"},
    {"second_chance", "", "price_base=price! price_progression_add=price! offers"},
    {"price", "", "crystals:count!"},
    {"offers", "", "offer"},
    {"offer", "objective_type:objectives! fail_num:int",
     "use_booster add_guest=amount add_time=amount forgive_mistakes:any"},
    {"use_booster", "name:booster!", ""},
    {"amount", "amount:int!", ""},
    {"character_comments", "",
     "time_between_comments_sec:count forced_comments_max_count:count lets_work_comments_max_count:count "
     "comment_expiration_sec:count forced_comments=comments_pack lets_work_comments=comments_pack tracked_comments "
     "comments_lifetime!"},
    {"comments_pack", "", "comments_list"},
    {"comments_list", "character_name:key!", "comment"},
    {"comment", "key:key!", "lock=comment_lock"},
    {"comment_lock", "type:key! first_region:int last_region:int first_location:int last_location:int", ""},
    {"tracked_comments", "", "tracked_comment"},
    {"tracked_comment", "id:key! priority:int save_progress:flag reset_on_triggered:flag expiration:int reset_list",
     "tracker_config! comments_pack!"},
    {"tracker_config", "alias:key!", "state:any"},
    {"comments_lifetime", "min_time:int max_time:int min_chars:int max_chars:int", ""},
    {"player_return", "additional_missing_time:int", "player=returned_player! ghost=returned_player!"},
    {"returned_player", "name missing_time:int level_min:level", "base_reward=bundle main_reward=bundle"}};

// One entry of a rule's list, taken apart. The views point into the literals of the tables, so
// they stay valid. An empty `form` on a child means that `rule` is followed instead.
struct Field {
  std::string_view name, form, rule;
  bool needed = false;
};

// Takes a list apart at its spaces. "level:int!" becomes a needed field "level" of the form "int";
// "win_reward=bundle" becomes an optional "win_reward" that follows the rule "bundle".
std::vector<Field> FieldsOf(std::string_view list) {
  std::vector<Field> fields;
  for (std::string_view text : engine::Split(list, ' ')) {
    // Empty parts name no field, so an empty list gives no fields.
    if (text.empty()) continue;
    Field field;
    // The mark has to go before the rest is cut, or else the form would be read as "int!".
    field.needed = text.ends_with('!');
    if (field.needed) text.remove_suffix(1);
    const size_t end = text.find_first_of(":=");
    // Without a separator the whole text is the name, and the rule is called the same.
    field.name = field.rule = text.substr(0, end);
    if (end != text.npos) (text[end] == ':' ? field.form : field.rule) = text.substr(end + 1);
    fields.push_back(field);
  }
  return fields;
}

// Walks the parsed tree and logs what breaks the rules. It only refers to the text and the file
// name, so both have to outlive it.
class Checker {
 public:
  Checker(const std::string& text, const std::string& file) : text(text), file(file) {}

  template <class... Arguments>
  void Report(std::ptrdiff_t offset, fmt::format_string<Arguments...> what, Arguments&&... arguments) const {
    const auto line = 1 + std::count(text.begin(), text.begin() + offset, '\n');
    engine::Log::Error("{}:{}: {}", file, line, fmt::format(what, std::forward<Arguments>(arguments)...));
  }

  // Checks one element and, through its children, all below it that have rules. `ruleName` must
  // have a row in Rules, since the result of the search is used at once.
  void Check(pugi::xml_node node, std::string_view ruleName) const {
    const Rule& rule = *std::ranges::find(Rules, ruleName, &Rule::name);
    const std::vector<Field> attributes = FieldsOf(rule.attributes), children = FieldsOf(rule.children);
    for (pugi::xml_attribute attribute : node.attributes())
      if (const Field* field = Find(node, attributes, attribute.name())) CheckForm(node, *field, attribute.value());
    // By default pugixml drops comments and blank text. Other loose text arrives as a child with
    // an empty name and is reported as unknown.
    for (pugi::xml_node child : node.children()) {
      const Field* field = Find(child, children, child.name());
      // A child with a form is a leaf and judged by its text, as with "gold:count"; one without is
      // walked by its rule, as with "region!".
      if (field && field->form.empty())
        Check(child, field->rule);
      else if (field)
        CheckForm(child, *field, child.child_value());
    }
    // The loops above see only what is there, so needed fields are looked up separately. pugixml
    // wants a terminated string, which a view into a list is not, hence the copy.
    for (const Field& field : attributes)
      if (field.needed && !node.attribute(std::string(field.name).c_str())) ReportMissing(node, field);
    for (const Field& field : children)
      if (field.needed && !node.child(std::string(field.name).c_str())) ReportMissing(node, field);
  }

 private:
  // The result points into `fields` and is valid only as long as that vector. Null means that the
  // name has been reported already, so callers just skip it.
  const Field* Find(pugi::xml_node at, const std::vector<Field>& fields, std::string_view name) const {
    auto found = std::ranges::find(fields, name, &Field::name);
    if (found != fields.end()) return &*found;
    Report(at.offset_debug(), "\"{}\" is not known here", name);
    return nullptr;
  }
  void CheckForm(pugi::xml_node at, const Field& field, std::string_view value) const {
    auto form = std::ranges::find(Forms, field.form, &Form::name);
    if (form != std::end(Forms) && !form->fits(value))
      Report(at.offset_debug(), "\"{}\" should be {}, not \"{}\"", field.name, form->expected, value);
  }
  void ReportMissing(pugi::xml_node at, const Field& field) const {
    Report(at.offset_debug(), "\"{}\" has no \"{}\"", at.name(), field.name);
  }

  const std::string& text;
  const std::string& file;
};

}  // namespace

// True means that the document could be parsed and has a "root", not that it keeps all rules:
// breaches are logged and leave the result alone.
bool ReadConfs(const std::string& text, const std::string& file, pugi::xml_document& document) {
  const Checker checker(text, file);
  // The encoding is given, not guessed, so that offsets count the bytes of `text` itself, from
  // which Report works out the line.
  const pugi::xml_parse_result result =
      document.load_buffer(text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8);
  if (!result) return checker.Report(result.offset, "{}", result.description()), false;
  const pugi::xml_node root = document.child("root");
  // No element can be pointed at here, so offset 0 reports the first line.
  if (!root) return checker.Report(0, "there is no \"root\""), false;
  checker.Check(root, "root");
  return true;
}

}  // namespace Corvane
