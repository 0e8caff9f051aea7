#pragma once

#include "engine/base/enum_names.h"

namespace Corvane {

/// How an outside service treats the game. All but the first are for tests and scripts.
enum class Behaviour {
  Ready,
  Fail,      ///< It refuses whatever it is asked.
  Stall,     ///< It never answers.
  Nonsense,  ///< It answers, but not as agreed.
};

}  // namespace Corvane

template <>
struct engine::EnumNames<Corvane::Behaviour> {
  using enum Corvane::Behaviour;
  static constexpr std::pair<const char*, Corvane::Behaviour> names[] = {
      {"ready", Ready}, {"fail", Fail}, {"stall", Stall}, {"nonsense", Nonsense}};
};
