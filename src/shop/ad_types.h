/*
 * Lists the purposes of advertisements and pairs each with a text, so that the engine can name a
 * purpose.
 */
#pragma once

#include <utility>

#include "engine/base/enum_names.h"

namespace Corvane {

/// What a player may watch an advertisement for.
enum class AdTypes { RestoreLive, DeliveryBoost, DoublingPoints, Televisor };

}  // namespace Corvane

template <>
struct engine::EnumNames<Corvane::AdTypes> {
  using enum Corvane::AdTypes;
  // AdsController keys its saved counts by these texts, so a changed one no longer matches what is
  // stored under the old.
  static constexpr std::pair<const char*, Corvane::AdTypes> names[] = {{"RestoreLive", RestoreLive},
                                                                       {"DeliveryBoost", DeliveryBoost},
                                                                       {"DoublingPoints", DoublingPoints},
                                                                       {"Televisor", Televisor}};
};
