#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/animation/animator.h"
#include "engine/collections/object_pool.h"
#include "engine/input/pointer.h"
#include "engine/scene/scene_singleton.h"
#include "engine/ui/hit_area.h"

namespace Corvane {

class BarkBubble;
struct Level_Closing;
struct Level_End;

/// Lets people in the hotel speak in bubbles, one after the other, and closes those that wait for a tap one by one.
class BarkController : public engine::SceneSingleton<BarkController>, public engine::PointerDownHandler {
 public:
  /// What closes a bubble, apart from time and its owner.
  enum class HideAction { None, TapScreen, TapBark };

  static void Describe(engine::Type<BarkController>& type);

  /// Says the term at the point. `autoHideTime` is the game's time at which it ends; -1 is never.
  BarkBubble& Play(engine::SceneObject& point, const std::string& term, bool pause, HideAction hideAction,
                   bool allowOffScreen, float autoHideTime);
  /// The same for so many seconds, while the game goes on.
  BarkBubble& PlayFor(float seconds, engine::SceneObject& point, const std::string& term);
  /// Ends what people say, or only that.
  void Silence(const std::string& term = {});
  /// Nobody says anything from a won level's bell until that level is over.
  bool IsQuiet() const { return isQuiet; }
  /// A tap anywhere: the bubble that has waited longest closes.
  void OnMouseDown();
  bool IsSomebodySpeaking() const;
  /// For whoever is seen before it, until they have quite gone, and for what matters more among all who wait.
  bool HasToWait(const BarkBubble& bubble) const;
  /// Whether words are read there, in the world of their canvas.
  bool IsSaidIn(const engine::Rect& place) const;
  /// Words then lie over everything else, and below orders and buttons at all other times.
  bool IsWaitingForTap() const { return !tapQueue.empty(); }
  /// The bubble no longer waits for a tap.
  void Dismiss(BarkBubble& bubble);

  void OnPointerDown(engine::PointerEvent&) override { OnMouseDown(); }
  void OnStart() override { UpdateBounds(); }
  void OnFrame() override;

  float MinX = 0, MaxX = 0, MinY = 0, MaxY = 0;  ///< Bubbles stay inside, in the world of their canvas.

 protected:
  void Init() override;

 private:
  void OnLevelClosing(const Level_Closing& event);
  /// What nobody waits for any more would else be read in the menu.
  void OnLevelEnd(const Level_End&);
  void UpdateBounds();
  void UpdateQueue();
  /// Those that are open, whether they are seen or not.
  std::vector<BarkBubble*> Bubbles() const;
  /// That goes before all talk.
  bool IsTeaching() const;

  engine::Ref<engine::SceneObject> room;        ///< Where bubbles may be; the whole screen unless it is given.
  engine::Ref<engine::SceneObject> menu;        ///< While this is there,
  engine::Ref<engine::SceneObject> roomInMenu;  ///< they stay in here instead.
  engine::Ref<engine::SceneObject> teacher;
  engine::Ref<engine::Animator> tapString;  ///< Invites to tap while a bubble waits for it.
  bool isQuiet = false;
  engine::Ref<engine::ObjectPool> pool;  ///< Of bubbles, on the same object,
  engine::Ref<engine::HitArea> blocker;  ///< like this, which takes all taps while a bubble waits.
  std::vector<engine::Ref<BarkBubble>> tapQueue;
};

}  // namespace Corvane
