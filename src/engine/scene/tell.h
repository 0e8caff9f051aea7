#pragma once

#include <vector>

#include "engine/base/log.h"
#include "engine/scene/component.h"

namespace engine {

/// Calls `call(Handler&)` for every component of the object that is at work and a `Handler`, and skips those that an
/// earlier one destroys. False when there is none.
template <class Handler, class Call>
bool Tell(SceneObject& object, const Call& call) {
  std::vector<Ref<Component>> handlers;
  for (const auto& component : object.Components())
    if (component->ActiveAndEnabled() && SceneObject::As<Handler>(*component)) handlers.push_back(component.get());
  for (const Ref<Component>& handler : handlers)
    if (handler)
      Guarded([&] { call(*SceneObject::As<Handler>(*handler)); },
              [&] { return handler ? handler->Where() : object.Path(); });
  return !handlers.empty();
}

}  // namespace engine
