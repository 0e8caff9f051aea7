#pragma once

#include "engine/scene/component.h"

namespace Corvane {

/// Its guest is to be photographed while it smiles. That can be seen at the bubble, and no wish of such a guest is
/// golden: the smile would last for ever.
class Newsworthy : public engine::Component {
 public:
  static void Describe(engine::Type<Newsworthy>&) {}
};

}  // namespace Corvane
