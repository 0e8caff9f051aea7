#pragma once

namespace engine {

/// Whether a line may end after the first of two neighbouring characters.
bool MayBreakBetween(char32_t before, char32_t after);

}  // namespace engine
