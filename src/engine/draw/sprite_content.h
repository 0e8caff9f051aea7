#pragma once

#include <memory>

#include "engine/describe/content.h"
#include "engine/draw/sprites.h"

namespace engine {

/// A field that holds a sprite is written as its name, "ui/coin".
template <>
struct Content<const Sprite*> {
  static constexpr const char* expected = "the name of a sprite";
  static bool Text(const Sprite*& value, std::string_view text, const ContentPlace&) {
    value = text.empty() ? nullptr : Sprites::Get().Find(text);
    return value || text.empty();
  }
};

/// The same for fields that also keep sprites made while the game runs.
template <>
struct Content<std::shared_ptr<const Sprite>> {
  static constexpr const char* expected = Content<const Sprite*>::expected;
  static bool Text(std::shared_ptr<const Sprite>& value, std::string_view text, const ContentPlace& place) {
    const Sprite* found = nullptr;
    if (!Content<const Sprite*>::Text(found, text, place)) return false;
    value = Lasting(found);
    return true;
  }
};

}  // namespace engine
