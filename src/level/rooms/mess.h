#pragma once

#include "engine/scene/component.h"

namespace Corvane {

/// What a guest leaves lying about: each time another one of its object's children.
class Mess : public engine::Component {
 public:
  void OnActivate() override;
};

}  // namespace Corvane
