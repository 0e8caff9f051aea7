#pragma once

#include <string>

#include "engine/scene/component.h"

namespace Corvane {

class Character;

/// Says what its object provides, by an item's key or another one, so that it can be pointed out to the player.
class Hint : public engine::Component {
 public:
  static void Describe(engine::Type<Hint>& type);
  static Hint& AddTo(engine::SceneObject& target, const std::string& key);
  /// Adds one unless the object has some already.
  static void Ensure(engine::SceneObject& target, const std::string& key) {
    if (!target.Get<Hint>()) AddTo(target, key);
  }

  const std::string& Key() const { return hint; }
  void SetKey(std::string key) { hint = std::move(key); }
  void Show(engine::Ref<Character> character);

  void OnActivate() override;
  void OnDeactivate() override;

 private:
  void Announce() const;

  std::string hint;
};

}  // namespace Corvane
