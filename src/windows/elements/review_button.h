#pragma once

#include "engine/scene/component.h"

namespace Corvane {

/// Leads from the button on its object to the game's page in the store.
class ReviewButton : public engine::Component {
 public:
  void OnCreate() override;

 private:
  void OnClick();
};

}  // namespace Corvane
