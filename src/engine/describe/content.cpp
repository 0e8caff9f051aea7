/*
 * Turns XML content into objects by matching attribute and element names against a TypeInfo and
 * handing each match to its field. A complaint goes through ContentPlace to its ContentFile, which
 * counts and logs it while reading goes on with the next name. References are only queued during
 * reading, and Finish resolves them, so it has to come after the whole file is read. Until then
 * the objects being filled must stay where they are, since the queued steps hold addresses inside
 * them.
 */
#include "engine/describe/content.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/read_text.h"
#include "engine/describe/assets.h"
#include "engine/system/atomic_file.h"

namespace engine {

// Files

ContentFile::ContentFile(std::string file) : path(std::move(file)) {
  try {
    text = ReadFile(path);
  } catch (const std::system_error& error) {
    Report(error.what());
    // Without a text there is nothing to parse; going on would add a second complaint about an
    // empty document.
    return;
  }
  Parse();
}

ContentFile::ContentFile(std::string name, std::string content) : path(std::move(name)), text(std::move(content)) {
  Parse();
}

// The parser works on its own copy of the text, so `text` stays unchanged and LineOf can count
// line breaks in it later.
void ContentFile::Parse() {
  pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
  if (result) return;
  const auto line = 1 + std::count(text.begin(), text.begin() + result.offset, '\n');
  Report(fmt::format("{}:{}: {}", path, line, result.description()));
  // A failed parse can leave the part of the tree before the mistake; dropping it makes Root
  // empty, so no half-read file is used.
  document.reset();
}

void ContentFile::Report(const std::string& message) {
  ++errors;
  Log::Error("{}", message);
  // Only the first complaint is kept, as later ones are often consequences of it; it stays until
  // something else empties the string.
  if (std::string& first = Assets::Get().firstComplaint; first.empty()) first = message;
}

int ContentFile::LineOf(pugi::xml_node node) const {
  std::ptrdiff_t offset = std::max<std::ptrdiff_t>(node.offset_debug(), 0);
  return 1 + int(std::count(text.begin(), text.begin() + std::min(offset, std::ptrdiff_t(text.size())), '\n'));
}

void ContentFile::Finish() {
  // A step may call Later again, so the loop goes by index and asks for the size each time. The
  // step is moved out first because a growing vector would move the function while it runs.
  for (size_t i = 0; i < later.size(); ++i) {
    std::function<void()> step = std::move(later[i]);
    step();
  }
  later.clear();
}

void ContentPlace::Report(const std::string& message) const {
  // With an attribute the message reads like "a.xml:3: <door width> ...", without one "a.xml:3:
  // <door> ...".
  file.Report(fmt::format("{}:{}: <{}{}{}> {}", file.Path(), file.LineOf(node), node.name(), *attribute ? " " : "",
                          attribute, message));
}

// Fields and choices

static const TypeInfo::Of<Field>* FieldNamed(std::string_view name, const TypeInfo& type, const ContentPlace& place,
                                             const TypeInfo::Of<Field>* rest = nullptr) {
  const auto* found = type.FindField(name);
  // `rest` is the field that takes names no other field has; only elements are given one, so an
  // unknown attribute is an error.
  if (!found) found = rest;
  if (!found) place.Error("{} has no field \"{}\"; it has: {}", type.name, name, type.FieldNames());
  return found;
}

// `owner` must be the start of an object of exactly the class that `type` describes, because each
// field is found by its shift in bytes from there.
void ReadAttributes(void* owner, const TypeInfo& type, const ContentPlace& place, std::string_view skip) {
  for (pugi::xml_attribute attribute : place.node.attributes()) {
    std::string_view name = attribute.name();
    // The caller has already used this attribute, as with the key of a map entry, and it would be
    // reported as an unknown field.
    if (name == skip) continue;
    if (const auto* found = FieldNamed(name, type, place))
      found->what->ReadText(static_cast<char*>(owner) + found->shift, attribute.value(),
                            {place.file, place.node, place.object, attribute.name()});
  }
}

void ReadFields(void* owner, const TypeInfo& type, const ContentPlace& place, std::string_view skip) {
  // Attributes come first, so where a field stands both ways, the element is read last.
  ReadAttributes(owner, type, place, skip);
  for (pugi::xml_node child : place.node.children()) {
    if (child.type() != pugi::node_element) continue;
    // The field with the empty name, if the class has one, receives the children that match no
    // other name.
    if (const auto* found = FieldNamed(child.name(), type, place, type.FindField("")))
      found->what->ReadElement(static_cast<char*>(owner) + found->shift, place.At(child));
  }
}

void CopyFieldsOf(const TypeInfo& type, void* to, const void* from, const Copier& copier) {
  type.CopyFields(to, from, copier);
}

std::unique_ptr<Described> ChooseNamed(const ContentPlace& place, bool (*fits)(Described&)) {
  const auto* named = Types::Get().Find(place.node.name());
  if (!named) {
    place.Error("there is no class of this name");
    return nullptr;
  }
  // Classes may share a name, so each is made in turn and the first that fits is kept; those that
  // do not fit are destroyed again.
  for (const TypeInfo* type : *named) {
    std::unique_ptr<Described> made(type->make ? type->make() : nullptr);
    if (made && fits(*made)) return made;
  }
  place.Error("a class of another kind is needed here");
  return nullptr;
}

// `skip` has no effect on a class that reads itself, as Read only receives the place.
void ReadDescribed(Described& object, const ContentPlace& place, std::string_view skip) {
  if (auto* reads = dynamic_cast<ReadsItself*>(&object))
    reads->Read(place);
  else
    ReadFields(dynamic_cast<void*>(&object), object.Description(), place, skip);
}

// `from` must have a description whose make is set. Both objects then have the same class, so the
// same shifts fit both.
std::unique_ptr<Described> CopyDescribed(const Described& from, const Copier& copier) {
  std::unique_ptr<Described> copy(from.Description().make());
  from.Description().CopyFields(dynamic_cast<void*>(copy.get()), dynamic_cast<const void*>(&from), copier);
  return copy;
}

// Plain values

static constexpr std::string_view dividers = " \t\r\n,";

// The words are views into `text` and must not outlive it. Dividers in a row count as one: "1, 2"
// and "1,,2" both give "1" and "2".
std::vector<std::string_view> Words(std::string_view text) {
  std::vector<std::string_view> words;
  while (true) {
    size_t begin = text.find_first_not_of(dividers);
    if (begin == std::string_view::npos) return words;
    size_t end = std::min(text.find_first_of(dividers, begin), text.size());
    words.push_back(text.substr(begin, end - begin));
    text.remove_prefix(end);
  }
}

/// Content may also write "+5".
static std::string_view WithoutPlus(std::string_view text) { return text.substr(text.starts_with('+') ? 1 : 0); }

std::vector<float> Numbers(std::string_view text) {
  std::vector<float> numbers;
  for (std::string_view word : Words(text)) {
    float number = 0;
    // One bad word voids the whole list. Callers see that as a wrong count, just like an empty
    // text.
    if (!ReadNumber(WithoutPlus(word), number)) return {};
    numbers.push_back(number);
  }
  return numbers;
}

void ReadScale(Vec2& scale, std::string_view text, const ContentPlace& place) {
  std::vector<float> numbers = Numbers(text);
  if (numbers.empty() || numbers.size() > 2) return place.Error("expected one or two numbers, found \"{}\"", text);
  // With one number, front and back are the same element: "2" gives {2, 2}, "2 3" gives {2, 3}.
  scale = {numbers.front(), numbers.back()};
}

bool Content<bool>::Text(bool& value, std::string_view text, const ContentPlace&) {
  if (text != "true" && text != "false") return false;
  value = text == "true";
  return true;
}

bool Content<int>::Text(int& value, std::string_view text, const ContentPlace&) {
  return ReadNumber(WithoutPlus(text), value);
}
bool Content<float>::Text(float& value, std::string_view text, const ContentPlace&) {
  return ReadNumber(WithoutPlus(text), value);
}
bool Content<double>::Text(double& value, std::string_view text, const ContentPlace&) {
  return ReadNumber(WithoutPlus(text), value);
}

bool Content<Vec2>::Text(Vec2& value, std::string_view text, const ContentPlace&) {
  std::vector<float> numbers = Numbers(text);
  if (numbers.size() != 2) return false;
  value = {numbers[0], numbers[1]};
  return true;
}

bool Content<Vec3>::Text(Vec3& value, std::string_view text, const ContentPlace&) {
  std::vector<float> numbers = Numbers(text);
  // The third number may be left out and is then 0: "4 5" gives {4, 5, 0}.
  if (numbers.size() != 2 && numbers.size() != 3) return false;
  value = {numbers[0], numbers[1], numbers.size() == 3 ? numbers[2] : 0};
  return true;
}

bool Content<Rect>::Text(Rect& value, std::string_view text, const ContentPlace&) {
  std::vector<float> numbers = Numbers(text);
  if (numbers.size() != 4) return false;
  value = {numbers[0], numbers[1], numbers[2], numbers[3]};
  return true;
}

// This specialisation wins over the general list, which would split the text into single words and
// ask for a point in each. "0 0 4 0 4 3" gives three points; an odd count or no numbers leaves the
// old list.
bool Content<std::vector<Vec2>>::Text(std::vector<Vec2>& value, std::string_view text, const ContentPlace&) {
  std::vector<float> numbers = Numbers(text);
  if (numbers.empty() || numbers.size() % 2) return false;
  value.clear();
  for (size_t i = 0; i < numbers.size(); i += 2) value.push_back({numbers[i], numbers[i + 1]});
  return true;
}

bool Content<Box>::Text(Box& value, std::string_view text, const ContentPlace&) {
  std::vector<float> numbers = Numbers(text);
  if (numbers.size() != 4) return false;
  value = {Vec3(numbers[0], numbers[1]), Vec3(numbers[2], numbers[3])};
  return true;
}

bool Content<Color>::Text(Color& value, std::string_view text, const ContentPlace&) { return ReadColor(text, value); }

}  // namespace engine
