#pragma once

#include <string>

#include "engine/draw/sprites.h"
#include "engine/scene/component.h"

namespace Corvane {

/// While it is at work, two pictures of one size change places wherever they are seen: on shelves, in hands, in wishes.
class Disguise : public engine::Component {
 public:
  static void Describe(engine::Type<Disguise>& type) {
    type.Field("sprite", &Disguise::sprite).Field("as", &Disguise::as);
  }
  void OnActivate() override { engine::Sprites::Get().Exchange(sprite, as); }
  void OnDeactivate() override { OnActivate(); }

 private:
  std::string sprite, as;
};

}  // namespace Corvane
