#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

namespace engine {
class ParticleSystem;
class Sprite;
class SpriteRenderer;
class Target;
}  // namespace engine

namespace Corvane {

class UpgradeableObjectBase;

/// Lets an object of the hotel pass from one tier into another: it jumps, its old look flies away, and the new one
/// lands in a glow that has the shape of both. It comes out of a pool, and is done when its own animation has
/// deactivated it.
///
/// On the same object stand an animator, which begins with "fade", and a camera that is not at work.
class UpgradeBaker : public engine::Component {
 public:
  /// Whatever stands on these layers belongs to no picture: signs over the hotel, and what marks places in it.
  static constexpr int IgnoreLayerMask = 1 << 5 | 1 << 11;
  static constexpr int Padding = 50;           ///< Around the object, for the glow.
  static constexpr int LargestPicture = 2048;  ///< One that would be larger is made coarser.

  static void Describe(engine::Type<UpgradeBaker>& type);

  /// Takes the picture of both looks. Afterwards the object looks like the first tier.
  void PreBake(engine::SceneObject& target, const std::string& upgradeKey, int startTier, int endTier);
  void Play();
  // What the animation calls, one after the other
  void Jump();
  /// The object takes on its new look, and falls.
  void SwapTiers();
  /// People see it.
  void Land();
  bool HasFinished() const { return !Object().Active(); }

 private:
  bool Appears() const { return startTier < 0 && !onlyOpens; }
  void PreviewTier(int tier) const;
  /// Brings all that is seen of the target onto the layer of the bake, and nothing else.
  void GatherRenderers(const engine::SceneObject& target);
  void RestoreLayers();
  void TakePicture(const engine::SceneObject& target);
  void Show(const std::shared_ptr<engine::Sprite>& picture, float scale, const engine::SceneObject& target) const;
  void Blur(engine::Target& picture) const;
  void PlaceParticles() const;

  /// The glow's shape: 0 is the old look, 1 the new one.
  float Fade() const { return fade; }
  void SetFade(float value);

  engine::Ref<engine::SpriteRenderer> display;  ///< Of the glow.
  engine::Ref<engine::SpriteRenderer> old;      ///< Of what flies away.
  engine::Ref<engine::ParticleSystem> dust;     ///< At its feet; all others are as large as it is.
  int downsample = 1;                           ///< The picture is so many times halved.
  int iterations = 1;                           ///< Of the blur.
  float interpolation = 1;
  float fade = 0;

  std::string UpgradeKey;
  int startTier = 0, endTier = 0;
  bool onlyOpens = false;  ///< It looks the same as before, and only shines.
  std::vector<engine::Ref<UpgradeableObjectBase>> upgradeables;
  engine::Ref<engine::SceneObject> whole;  ///< What jumps and lands,
  engine::Vec3 ground;                     ///< and where it stands.
  engine::Vec2 wholeSize;
  engine::Box totalBounds;  ///< Of both looks together.
  bool hasBounds = false;   ///< There is something to be seen.
  std::vector<std::pair<engine::Ref<engine::SceneObject>, int>> restoreLayers;
};

}  // namespace Corvane
