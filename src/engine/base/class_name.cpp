/*
 * Demangles a type name and cuts off its namespaces; a name that cannot be demangled is used as it
 * is.
 */
#include "engine/base/class_name.h"

#include <cxxabi.h>

#include <cstdlib>

namespace engine {

std::string ClassName(const char* mangled) {
  int status = 0;
  char* readable = abi::__cxa_demangle(mangled, nullptr, nullptr, &status);
  std::string name = readable ? readable : mangled;
  std::free(readable);
  size_t end = name.find('<');
  // Searches only before the template arguments, so "engine::Ref<engine::Rig>" gives
  // "Ref<engine::Rig>".
  size_t colon = name.rfind("::", end);
  return colon == std::string::npos ? name : name.substr(colon + 2);
}

}  // namespace engine
