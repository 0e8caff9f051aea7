#pragma once

#include <cstdint>
#include <utility>

#include "engine/base/enum_names.h"

namespace engine {

/// The keys that a game asks for by name. All keys have the numbers that the USB standard gives them, also those
/// without a name here; `Other` is none of them.
enum class Key : uint16_t {
  Other = 0,
  A = 4,
  C = 6,
  V = 25,
  X = 27,
  Enter = 40,
  Escape = 41,
  Backspace = 42,
  Tab = 43,
  Space = 44,
  F1 = 58,
  F2 = 59,
  F3 = 60,
  F4 = 61,
  F5 = 62,
  F11 = 68,
  Home = 74,
  Delete = 76,
  End = 77,
  Right = 79,
  Left = 80,
  Down = 81,
  Up = 82,
  Control = 224,
  Shift = 225,
  Alt = 226,
};

template <>
struct EnumNames<Key> {
  static constexpr std::pair<const char*, Key> names[] = {
      {"A", Key::A},
      {"C", Key::C},
      {"V", Key::V},
      {"X", Key::X},
      {"Enter", Key::Enter},
      {"Escape", Key::Escape},
      {"Backspace", Key::Backspace},
      {"Tab", Key::Tab},
      {"Space", Key::Space},
      {"F1", Key::F1},
      {"F2", Key::F2},
      {"F3", Key::F3},
      {"F4", Key::F4},
      {"F5", Key::F5},
      {"F11", Key::F11},
      {"Home", Key::Home},
      {"Delete", Key::Delete},
      {"End", Key::End},
      {"Right", Key::Right},
      {"Left", Key::Left},
      {"Down", Key::Down},
      {"Up", Key::Up},
      {"Control", Key::Control},
      {"Shift", Key::Shift},
      {"Alt", Key::Alt},
  };
};

}  // namespace engine
