#pragma once

namespace Corvane {

/// What a player may watch an advertisement for.
enum class AdTypes { RestoreLive, DeliveryBoost, DoublingPoints, Televisor };

}  // namespace Corvane
