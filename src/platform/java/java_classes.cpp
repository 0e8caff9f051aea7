/*
 * Resolves full class names through one shared registry; the reference from Find points into the
 * map, so a later Add under that name changes what it shows.
 */
#include "platform/java/java_classes.h"

#include "engine/base/services.h"

namespace Corvane {

JavaClasses& JavaClasses::Get() { return engine::Services::Get().Find<JavaClasses>(); }

const JavaObject& JavaClasses::Find(const std::string& name) const {
  auto found = classes.find(name);
  if (found == classes.end()) throw std::runtime_error(fmt::format("there is no Java class \"{}\"", name));
  return found->second;
}

}  // namespace Corvane
