#pragma once

namespace engine {

/// Spaces take no room at the end of a line.
bool IsSpace(char32_t character);

/// Whether a line may end after the first of two neighbouring characters.
bool MayBreakBetween(char32_t before, char32_t after);

}  // namespace engine
