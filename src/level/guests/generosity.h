#pragma once

#include "engine/scene/component.h"
#include "values/modifier.h"

namespace Corvane {

/// Lets a guest pay more, or a thing be worth more.
class Generosity : public engine::Component {
 public:
  static void Describe(engine::Type<Generosity>& type) { type.Field("bonus", &Generosity::bonus); }

  Modifier bonus;
};

}  // namespace Corvane
