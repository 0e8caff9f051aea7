#include "engine/scene/ref.h"

#include <stdexcept>

#include "engine/base/class_name.h"

namespace engine {

// Slot 0 belongs to nothing, so that an empty Ref equals no living one.
std::vector<uint32_t> Referable::generations{0};
std::vector<uint32_t> Referable::freeSlots;

Referable::Referable() {
  if (freeSlots.empty()) {
    slot = uint32_t(generations.size());
    generations.push_back(1);
  } else {
    slot = freeSlots.back();
    freeSlots.pop_back();
  }
  generation = generations[slot];
}

void Referable::Release() {
  if (Released()) return;
  ++generations[slot];
  freeSlots.push_back(slot);
}

void detail::ThrowEmpty(const std::type_info& target) {
  throw std::logic_error("a " + ClassName(target) + " is needed here, but none was set or it is gone");
}

}  // namespace engine
