#pragma once

#include "engine/animation/clip_player.h"
#include "engine/collections/object_pool.h"
#include "engine/scene/component.h"
#include "engine/ui/text.h"

namespace Corvane {

struct Level_Prepare;
struct Order_Finished;

/// Lines up the last few wishes that are granted during the last orders, and adds up what all of them pay.
class TappedWishes : public engine::Component {
 public:
  static void Describe(engine::Type<TappedWishes>& type);

 private:
  void OnPrepare(const Level_Prepare&);
  void OnFinished(const Order_Finished& event);

  engine::Ref<engine::ObjectPool> wishes;
  engine::Ref<engine::Text> sum;
  engine::Ref<engine::ClipPlayer> clip;  ///< "begin" with the first one, and "grow" with all others.
  int coins = 0;
};

}  // namespace Corvane
