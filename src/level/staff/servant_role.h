#pragma once

#include <cstddef>

namespace Corvane {

/// What a servant does in the hotel. Each role has a queue of tasks of its own. Where nobody is needed, the tap does
/// it.
enum class ServantRole { Bellboy, Hostess, Chef, Nobody };
constexpr size_t ServantRoles = size_t(ServantRole::Nobody) + 1;

}  // namespace Corvane
