/*
 * Declares the one call that registers the bot's types with the engine.
 */
#pragma once

namespace engine {
class Types;
}

namespace Corvane {

void RegisterBotTypes(engine::Types& types);

}  // namespace Corvane
