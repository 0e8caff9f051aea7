#pragma once

#include <pugixml.hpp>
#include <string>

namespace Corvane {

/// Reads the configuration's text. Whatever in it is unknown, missing or unreadable is logged with file, line and
/// field, so that a designer finds it; the readers use the rest. False when it is no XML with a "root".
bool ReadConfs(const std::string& text, const std::string& file, pugi::xml_document& document);

}  // namespace Corvane
