#pragma once

namespace engine {
class Checks;
}

namespace Corvane {

/// What scripts can ask of the game: `expect music off`.
void AddGameChecks(engine::Checks& checks);

}  // namespace Corvane
