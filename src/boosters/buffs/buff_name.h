#pragma once

#include <utility>

#include "engine/base/enum_names.h"

namespace Corvane {

enum class BuffName { None, Immortality, AutoSuperStaff, AutoSuperStation, AutoDoubleIncome };

}  // namespace Corvane

template <>
struct engine::EnumNames<Corvane::BuffName> {
  using enum Corvane::BuffName;
  static constexpr std::pair<const char*, Corvane::BuffName> names[] = {{"None", None},
                                                                        {"Immortality", Immortality},
                                                                        {"AutoSuperStaff", AutoSuperStaff},
                                                                        {"AutoSuperStation", AutoSuperStation},
                                                                        {"AutoDoubleIncome", AutoDoubleIncome}};
};
