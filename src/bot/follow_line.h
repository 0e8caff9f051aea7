#pragma once

namespace engine {
class ScriptLines;
}

namespace Corvane {

/// For scripts: `follow 60 served 1` does only what tutorials point at, each time after a moment of thought, until
/// `expect served 1` would hold. That has to be so within 60 seconds.
void AddFollowLine(engine::ScriptLines& lines);

}  // namespace Corvane
