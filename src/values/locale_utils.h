#pragma once

#include <string>

#include "engine/ui/text.h"

namespace Corvane {
namespace LocaleUtils {

/// Puts a term on a label, with the parameters that another object carries, and returns what is then to be read on it.
/// Without a term or a label nothing changes, and that is "-".
///
/// A greeting is two terms, such as "Title" and "TitleWithName". The second one, with its {NAME}, is for players who
/// have told theirs.
std::string SetLocale(engine::Text* label, const std::string& term, const engine::SceneObject* parameters = nullptr);

}  // namespace LocaleUtils
}  // namespace Corvane
