#pragma once

#include "engine/scene/component.h"

namespace Corvane {

/// Its guest is to be photographed while it smiles. That can be seen at the bubble.
class Newsworthy : public engine::Component {
 public:
  static void Describe(engine::Type<Newsworthy>&) {}
};

}  // namespace Corvane
