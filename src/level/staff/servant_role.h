#pragma once

namespace Corvane {

/// What a servant does in the hotel. Each role has a queue of tasks of its own. Where nobody is needed, the tap does
/// it.
enum class ServantRole { Bellboy, Hostess, Chef, Nobody };

}  // namespace Corvane
