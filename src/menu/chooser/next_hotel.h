#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Corvane {

class HotelChooserSprites;

/// Shows the hotel that the player has just opened.
class NextHotel : public engine::Component {
 public:
  static void Describe(engine::Type<NextHotel>& type);

  void OnActivate() override;

 private:
  engine::Ref<engine::SceneObject> card;  ///< Hidden until there is one.
  engine::Ref<engine::Image> picture;
  engine::Ref<engine::Text> name;
  std::vector<HotelChooserSprites*> regions;
};

}  // namespace Corvane
