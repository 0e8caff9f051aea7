#pragma once

#include "engine/base/math.h"
#include "engine/scene/at_work.h"
#include "engine/scene/component.h"

namespace Corvane {

/// Something in the hotel that people spare with their words, as they do faces.
class KeptInSight : public engine::Component {
 public:
  static void Describe(engine::Type<KeptInSight>& type) {
    type.Field("size", &KeptInSight::size).Field("offset", &KeptInSight::offset).Field("worth", &KeptInSight::worth);
  }
  void OnActivate() override { engine::AtWork<KeptInSight>::Add(*this); }
  void OnDeactivate() override { engine::AtWork<KeptInSight>::Remove(*this); }
  void SetSize(engine::Vec2 value) { size = value; }
  int Worth() const { return worth; }
  engine::Rect Place() const {
    const engine::Vec2 corner = Object().Position().Flat() + offset - size / 2;
    return engine::Rect::Between(corner, corner + size);
  }

 private:
  engine::Vec2 size, offset;  ///< Of its middle, from where it stands.
  int worth = 1;              ///< A face has 6.
};

}  // namespace Corvane
