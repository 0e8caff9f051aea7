/*
 * Declares the function that registers the rewards' types with the engine.
 */
#pragma once

namespace engine {
class Types;
}

namespace Corvane {

void RegisterRewardsTypes(engine::Types& types);

}  // namespace Corvane
