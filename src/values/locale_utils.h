#pragma once

#include <string>

#include "engine/ui/text.h"

namespace Corvane {
namespace LocaleUtils {

/// Puts a term on a label, with the parameters that another object carries, and returns what is then to be read on it.
/// Without a term or a label nothing changes, and that is "-".
std::string SetLocale(engine::Text* label, const std::string& term, const engine::SceneObject* parameters = nullptr);

}  // namespace LocaleUtils
}  // namespace Corvane
