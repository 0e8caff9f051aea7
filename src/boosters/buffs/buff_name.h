/*
 * Names the buffs; the text of each name is its key in BuffController::buffStates.
 */
#pragma once

namespace Corvane {

enum class BuffName { None, Immortality, AutoSuperStaff, AutoSuperStation, AutoDoubleIncome };

}  // namespace Corvane
