#pragma once

#include <string>
#include <typeinfo>

namespace engine {

/// The readable class name, without its namespaces.
std::string ClassName(const char* mangled);
inline std::string ClassName(const std::type_info& type) { return ClassName(type.name()); }

}  // namespace engine
