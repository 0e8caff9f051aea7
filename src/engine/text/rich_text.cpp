#include "engine/text/rich_text.h"

#include <charconv>
#include <optional>

#include "engine/draw/sprites.h"

namespace engine {

namespace {

constexpr char32_t PictureCharacter = 0xfffc;

std::optional<unsigned> Hex(std::string_view digits) {
  unsigned value = 0;
  auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
  if (error != std::errc{} || end != digits.data() + digits.size()) return {};
  return value;
}

std::optional<Color> ReadColor(std::string_view text) {
  if (!text.starts_with('#')) return {};
  auto value = Hex(text.substr(1));
  auto channel = [&](int shift) { return float(*value >> shift & 0xff) / 255; };
  if (value && text.size() == 7) return Color{channel(16), channel(8), channel(0), 1};
  if (value && text.size() == 9) return Color{channel(24), channel(16), channel(8), channel(0)};
  return {};
}

/// Reads a text with tags from its start to its end.
class Reader {
 public:
  Reader(const TextLook& look, const TextPictures* pictures) : looks{look}, base(look), pictures(pictures) {}

  RichText Read(std::string_view text) {
    while (!text.empty()) {
      if (text.front() == '<') {
        size_t end = text.find('>');
        if (end != text.npos && Take(text.substr(1, end - 1))) {
          text.remove_prefix(end + 1);
          continue;
        }
      }
      Add(NextCharacter(text), looks.back());
    }
    if (result.stretches.empty()) result.stretches.push_back({0, base});
    return std::move(result);
  }

 private:
  void Add(char32_t character, const TextLook& look) {
    result.characters += character;
    if (!result.stretches.empty() && result.stretches.back().look == look && !look.picture)
      ++result.stretches.back().end;
    else
      result.stretches.push_back({result.characters.size(), look});
  }

  bool Open(std::string_view tag, const TextLook& look) {
    opened.emplace_back(tag);
    looks.push_back(look);
    return true;
  }

  /// A closing tag ends the last one of its kind, with what was opened inside of it.
  bool Close(std::string_view tag) {
    for (size_t i = opened.size(); i-- > 0;)
      if (opened[i] == tag) {
        opened.resize(i);
        looks.resize(i + 1);
        return true;
      }
    return tag == "b" || tag == "color" || tag == "size" || tag == "link" || tag == "alpha";
  }

  bool Take(std::string_view tag) {
    if (tag.starts_with('/')) return Close(tag.substr(1));
    TextLook look = looks.back();
    if (tag == "b") {
      look.weight = FontWeight::Bold;
      return Open("b", look);
    }
    size_t split = tag.find('=');
    if (split == tag.npos) return false;
    std::string_view name = tag.substr(0, split), value = tag.substr(split + 1);
    if (value.ends_with('/')) value.remove_suffix(1);
    while (value.ends_with(' ')) value.remove_suffix(1);
    if (value.size() >= 2 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);

    if (name == "color") {
      auto color = ReadColor(value);
      if (!color) return false;
      look.color = *color;
      return Open("color", look);
    }
    if (name == "alpha") {
      auto alpha = value.starts_with('#') && value.size() == 3 ? Hex(value.substr(1)) : std::nullopt;
      if (!alpha) return false;
      looks.back().color.a = float(*alpha) / 255;
      return true;
    }
    if (name == "size") {
      bool share = value.ends_with('%');
      if (share) value.remove_suffix(1);
      float size = 0;
      auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), size);
      if (error != std::errc{} || end != value.data() + value.size() || !(size > 0) || size > 10000) return false;
      look.size = share ? base.size * size / 100 : size;
      return Open("size", look);
    }
    if (name == "link") {
      look.link = int(result.links.size());
      result.links.emplace_back(value);
      return Open("link", look);
    }
    if (name == "sprite" || name == "sprite name") return AddPicture(value, look);
    return false;
  }

  bool AddPicture(std::string_view value, TextLook look) {
    unsigned number = 0;
    auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), number);
    if (error == std::errc{} && end == value.data() + value.size()) {
      if (!pictures || number >= pictures->sprites.size()) return false;
      look.picture = pictures->sprites[number];
      look.sheet = pictures;
    } else if (Sprites::Exists()) {
      look.picture = Sprites::Get().Find(value);
    }
    if (!look.picture) return false;
    Add(PictureCharacter, look);
    return true;
  }

  RichText result;
  std::vector<std::string> opened;
  std::vector<TextLook> looks;
  TextLook base;
  const TextPictures* pictures;
};

}  // namespace

char32_t NextCharacter(std::string_view& text) {
  auto first = static_cast<unsigned char>(text.front());
  text.remove_prefix(1);
  if (first < 0x80) return first;
  int more = first >= 0xf0 && first < 0xf5 ? 3 : first >= 0xe0 ? 2 : 1;
  if (first < 0xc2 || first >= 0xf5) return 0xfffd;
  char32_t character = first & (0x3f >> more);
  for (int i = 0; i < more; ++i) {
    if (text.empty() || (static_cast<unsigned char>(text.front()) & 0xc0) != 0x80) return 0xfffd;
    character = character << 6 | (static_cast<unsigned char>(text.front()) & 0x3f);
    text.remove_prefix(1);
  }
  constexpr char32_t least[] = {0, 0x80, 0x800, 0x10000};
  bool surrogate = character >= 0xd800 && character < 0xe000;
  return character < least[more] || character > 0x10ffff || surrogate ? 0xfffd : character;
}

RichText RichText::Plain(std::string_view text, const TextLook& look) {
  RichText result;
  while (!text.empty()) result.characters += NextCharacter(text);
  result.stretches.push_back({result.characters.size(), look});
  return result;
}

RichText RichText::Parse(std::string_view text, const TextLook& look, const TextPictures* pictures) {
  return Reader(look, pictures).Read(text);
}

}  // namespace engine
