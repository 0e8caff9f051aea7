/*
 * Names the boosters; the text of each name is its key in BoostersController::boosterStates.
 */
#pragma once

namespace Corvane {

enum class BoosterName { None, SuperStaff, DoubleIncome, SuperStation, DjinnTonic, Rocket };

}  // namespace Corvane
