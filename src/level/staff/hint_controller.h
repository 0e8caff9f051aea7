#pragma once

#include <string>

#include "engine/base/math.h"
#include "engine/describe/listeners.h"
#include "engine/scene/scene_singleton.h"

namespace engine {
class ObjectPool;
class Sprite;
}  // namespace engine

namespace Corvane {

class Character;
struct Game_TaskQueueCounter;

/// Shows the player why something cannot be done: what is missing appears in a cloud, and the places that provide it
/// hop and flash.
class HintController : public engine::SceneSingleton<HintController> {
 public:
  static void Describe(engine::Type<HintController>& type);

  /// Without a character only the places flash. The cloud hangs over the character unless another place is named.
  static void Show(const std::string& hint, Character* character, engine::SceneObject* place = nullptr);
  /// A ring pulses around it. Whoever asked may hide it before it goes by itself.
  static engine::SceneObject* PointOut(engine::SceneObject& target);
  /// A finger taps there, too; null while another one does somewhere.
  static engine::SceneObject* AskForTap(engine::SceneObject& target);
  static bool IsAskingForTap() { return Finger() != nullptr; }
  /// Its middle is where to tap; null while there is none.
  static const engine::SceneObject* Finger();

  /// Told with the key of what has become available.
  engine::Listeners<const std::string&> OnHintAdded;

 private:
  /// What is being fetched is not missing any more.
  void OnTaskGiven(const Game_TaskQueueCounter& event);
  static engine::SceneObject* ShowPing(engine::ObjectPool* pool, engine::SceneObject& target);
  void ShowCloud(Character& character, const std::string& hint, engine::SceneObject* place);
  static const engine::Sprite* GetCloudIcon(const std::string& hint);

  engine::Ref<engine::ObjectPool> pings, fingers, clouds;
  engine::Ref<engine::SceneObject> finger;  ///< The last one.
};

}  // namespace Corvane
