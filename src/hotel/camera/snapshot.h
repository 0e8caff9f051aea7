#pragma once

#include "engine/draw/camera.h"
#include "engine/ui/image.h"

namespace Corvane {

/// Takes pictures of what its own camera sees, which needs not be at work for that.
class Snapshot : public engine::Component {
 public:
  static void Describe(engine::Type<Snapshot>& type);

  /// The image shows this moment from now on.
  void Take();

 private:
  engine::Ref<engine::Image> image;
};

}  // namespace Corvane
