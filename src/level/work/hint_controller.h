#pragma once

#include <string>

#include "core/start/scene_singleton.h"
#include "engine/describe/listeners.h"

namespace engine {
class Sprite;
}

namespace Corvane {

class Character;
class ObjectPool;

/// Shows the player why something cannot be done: what is missing appears in a cloud over the servant, and the places
/// that provide it flash.
class HintController : public SceneSingleton<HintController> {
 public:
  static void Describe(engine::Type<HintController>& type);

  /// Without a character only the places flash.
  static void Show(const std::string& hint, Character* character);

  /// Told with the key of what has become available.
  engine::Listeners<const std::string&> OnHintAdded;

 private:
  void ShowPing(engine::SceneObject& target);
  void ShowCloud(Character& character, const std::string& hint);
  static const engine::Sprite* GetCloudIcon(const std::string& hint);

  engine::Ref<ObjectPool> pings, clouds;
};

}  // namespace Corvane
