#pragma once

#include "engine/describe/operation.h"
#include "engine/scene/component.h"

namespace Corvane {

/// Scenery that answers when it is touched. It never takes the tap: whatever else is there has it, too.
class Playful : public engine::Component {
 public:
  static void Describe(engine::Type<Playful>& type) {
    type.Field("touched", &Playful::touched).Call("Answer", &Playful::Answer);
  }
  void OnFrame() override;
  void Answer() { touched.Invoke(Object()); }

  engine::Signal<> touched;

 private:
  bool IsSeenAt(engine::Vec2 screenPoint) const;
};

}  // namespace Corvane
