#pragma once

#include <utility>

#include "engine/base/enum_names.h"

namespace Corvane {

enum class BoosterName { None, SuperStaff, DoubleIncome, SuperStation, DjinnTonic, Rocket };

}  // namespace Corvane

template <>
struct engine::EnumNames<Corvane::BoosterName> {
  using enum Corvane::BoosterName;
  static constexpr std::pair<const char*, Corvane::BoosterName> names[] = {{"None", None},
                                                                           {"SuperStaff", SuperStaff},
                                                                           {"DoubleIncome", DoubleIncome},
                                                                           {"SuperStation", SuperStation},
                                                                           {"DjinnTonic", DjinnTonic},
                                                                           {"Rocket", Rocket}};
};
