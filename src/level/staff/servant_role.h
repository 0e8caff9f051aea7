#pragma once

namespace Corvane {

/// What a servant does in the hotel. Each role has a queue of tasks of its own.
enum class ServantRole { Bellboy, Hostess, Chef };

}  // namespace Corvane
