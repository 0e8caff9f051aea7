#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/animations.h"
#include "engine/animation/bound_clip.h"
#include "engine/scene/component.h"

namespace engine {

/// Plays single clips on its object, without states. The first clip is the one that is meant when no name is given.
class ClipPlayer : public Component, public Animated {
 public:
  static void Describe(Type<ClipPlayer>& type);

  /// Null when there is none of that name.
  const Clip* Find(std::string_view name = {}) const;
  void Add(std::shared_ptr<const Clip> clip) { clips.push_back(std::move(clip)); }

  /// From the beginning. Nothing happens on an inactive object or without such a clip.
  void Play(const std::string& name = {});
  /// Everything stays as it is now.
  void Stop() { playing = false; }
  /// What was stopped half-way shows its end.
  void Finish();
  bool Playing() const { return playing; }
  bool Playing(std::string_view name) const { return playing && Find(name) == &current->Of(); }

  /// Shows one moment of a clip, whether or not anything plays.
  void Sample(std::string_view name, float time);

  float speed = 1;         ///< Of everything that it plays.
  bool automatic = false;  ///< Plays whenever its object is activated.
  bool unscaled = false;   ///< Goes on while the game is paused.

  void OnActivate() override;
  void OnDeactivate() override;
  void Animate() override;

 private:
  BoundClip& Bound(const Clip& clip);

  std::vector<std::shared_ptr<const Clip>> clips;
  std::vector<std::unique_ptr<BoundClip>> bound;  ///< Those that have been played.
  BoundClip* current = nullptr;
  bool playing = false;
  float time = 0;
  float called = -1;  ///< Up to where the calls have been made; below 0 when it has just begun.
  int plays = 0;
};

}  // namespace engine
