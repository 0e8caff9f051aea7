/*
 * Turns a string with tags into a row of characters, stretches that each give a look up to an end
 * index, and the values of its links. The reader goes once from front to back with a stack of
 * looks: an opening tag pushes a changed copy of the top look, a closing tag cuts the stack back,
 * and each plain character is added with the look then on top. A tag that cannot be used stays in
 * the text, because its '<' is then taken as an ordinary character.
 */
#include "engine/text/rich_text.h"

#include "engine/base/read_text.h"
#include "engine/base/unicode.h"
#include "engine/draw/sprites.h"

namespace engine {

namespace {

constexpr char32_t PictureCharacter = 0xfffc;

/// Reads a text with tags from its start to its end.
class Reader {
 public:
  // `looks` begins with the base look and so stays one longer than `opened`: looks[i + 1] belongs
  // to opened[i].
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
      Add(TakeCharacter(text), looks.back());
    }
    // Even an empty text gets a stretch, so that its look can be asked for.
    if (result.stretches.empty()) result.stretches.push_back({0, base});
    return std::move(result);
  }

 private:
  // Equal looks share a stretch, but a picture always gets one of its own, even after the same
  // picture.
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
        // With b and color open, closing b finds i = 0: no tag stays open and only the base look
        // is left.
        opened.resize(i);
        looks.resize(i + 1);
        return true;
      }
    // With nothing to close, these kinds vanish from the text and any other stays as written.
    // Alpha always ends here, as it is never put in `opened`.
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
      return ReadColor(value, look.color) && Open("color", look);
    }
    if (name == "alpha") {
      unsigned alpha = 0;
      if (!value.starts_with('#') || value.size() != 3 || !ReadNumber(value.substr(1), alpha, 16)) return false;
      // Changes the top look in place, so it lasts until the tag around it closes. #80 gives 128 /
      // 255, about 0.5.
      looks.back().color.a = float(alpha) / 255;
      return true;
    }
    if (name == "size") {
      bool share = value.ends_with('%');
      if (share) value.remove_suffix(1);
      float size = 0;
      if (!ReadNumber(value, size) || size <= 0 || size > 10000) return false;
      // A share is taken of the base size, not of the size around it: with a base of 40, 120%
      // inside 120% is still 48.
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
    // A value that reads as a number is looked up in the list alone, never as a sprite's name.
    if (ReadNumber(value, number)) {
      if (!pictures || number >= pictures->sprites.size()) return false;
      look.picture = pictures->sprites[number];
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

RichText RichText::Plain(std::string_view text, const TextLook& look) {
  RichText result;
  while (!text.empty()) result.characters += TakeCharacter(text);
  result.stretches.push_back({result.characters.size(), look});
  return result;
}

RichText RichText::Parse(std::string_view text, const TextLook& look, const TextPictures* pictures) {
  return Reader(look, pictures).Read(text);
}

}  // namespace engine
