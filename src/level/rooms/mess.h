#pragma once

#include "engine/scene/at_work.h"
#include "engine/scene/component.h"

namespace Corvane {

/// What a guest leaves lying about: each time another one of its object's children.
class Mess : public engine::Component {
 public:
  void OnActivate() override;
  void OnDeactivate() override { engine::AtWork<Mess>::Remove(*this); }
};

}  // namespace Corvane
