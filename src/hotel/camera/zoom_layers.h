#pragma once

#include "engine/animation/rig_renderer.h"
#include "engine/draw/particle_system.h"
#include "engine/draw/sprite_mask.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/time/tween.h"
#include "engine/ui/canvas_group.h"
#include "hotel/camera/bounded_camera.h"

/// Parts of a hotel that are only seen from afar, such as its front, or only from nearby.
namespace Corvane {

struct Game_MainMenuControllerEnabled;
struct Game_Paused;
struct Level_Prepare;

/// May have its own say in whether the zoom layer on the same object is seen.
class IZoomLayerVisibilityDecorator {
 public:
  virtual ~IZoomLayerVisibilityDecorator() = default;
  virtual bool IsLayerVisible(bool originVisibility) const = 0;
};

/// Shows something while the camera is in a layer or further away.
class CameraZoomLayer : public engine::Component {
 public:
  static void Describe(engine::Type<CameraZoomLayer>& type);

  void OnCreate() override;
  void OnFrame() override;

  BoundedCamera::Layer layer = BoundedCamera::Layer::General;

 protected:
  /// Shows or hides it at once.
  virtual void InitVisibility(bool visible) = 0;
  /// Begins to show or hide it.
  virtual void HandleVisibilityChanged(bool visible) { InitVisibility(visible); }
  virtual void UpdateVisibility(bool) {}

  bool isVisible = false;  ///< At first what content says.

 private:
  bool inverted = false;  ///< Seen only while the camera is closer.
  IZoomLayerVisibilityDecorator* visibilityDecorator = nullptr;
};

/// Enables a component.
class BehaviourZoomLayer : public CameraZoomLayer {
 public:
  static void Describe(engine::Type<BehaviourZoomLayer>& type);

 private:
  void InitVisibility(bool visible) override;
  engine::Ref<engine::Component> targetBehaviour;
};

class SpriteMaskZoomLayer : public CameraZoomLayer {
 public:
  static void Describe(engine::Type<SpriteMaskZoomLayer>& type);

 private:
  void InitVisibility(bool visible) override;
  engine::Ref<engine::SpriteMask> mask;  ///< The one on the same object, unless another is set.
};

/// Fades the group on the same object, such as words that hang in the world.
class GroupZoomLayer : public CameraZoomLayer {
 public:
  static void Describe(engine::Type<GroupZoomLayer>& type) { type.Base<CameraZoomLayer>(); }

 private:
  void InitVisibility(bool visible) override { Group().alpha = visible ? 1 : 0; }
  void HandleVisibilityChanged(bool visible) override;
  engine::CanvasGroup& Group() const { return Needed(Get<engine::CanvasGroup>()); }

  engine::Tween fade;
};

/// Fades the sprite on the same object.
class SpriteRendererZoomLayer : public CameraZoomLayer {
 public:
  static void Describe(engine::Type<SpriteRendererZoomLayer>& type);

 private:
  void InitVisibility(bool visible) override;
  void HandleVisibilityChanged(bool visible) override;
  engine::SpriteRenderer& Sprite() const { return Needed(Get<engine::SpriteRenderer>()); }

  float time = 0.5f;
  engine::Tween seq;
};

/// Fades the rig on the same object, which stands still while nobody sees it.
class RigZoomLayer : public CameraZoomLayer {
 public:
  static void Describe(engine::Type<RigZoomLayer>& type);

 private:
  void InitVisibility(bool visible) override;
  void HandleVisibilityChanged(bool visible) override;
  void OnPaused(const Game_Paused& event);
  engine::RigRenderer& Picture() const { return Needed(Get<engine::RigRenderer>()); }
  engine::RigPlayer& Skeleton() const { return Needed(Get<engine::RigPlayer>()); }

  float time = 0.5f;
  bool keepAnimationEnabled = false;  ///< It also moves unseen.
  bool disableOnPause = true;
  engine::Ref<engine::SpriteMask> optionalMask;
  engine::Tween seq;
};

/// Fades what the particles on the same object begin with. They come again once that is done.
class ParticleSystemZoomLayer : public CameraZoomLayer {
 public:
  static void Describe(engine::Type<ParticleSystemZoomLayer>& type);

 private:
  void InitVisibility(bool visible) override;
  void HandleVisibilityChanged(bool) override { progress = 0; }
  void UpdateVisibility(bool visible) override;
  engine::ParticleSystem* Target() const { return target ? target.Get() : Get<engine::ParticleSystem>(); }

  engine::Ref<engine::ParticleSystem> target;
  float time = 0.5f;
  float colorA = 1;  ///< How solid they begin when they are seen.
  float progress = 1;
};

/// Shows or hides the layer for a whole level, whatever the zoom.
class LevelVisibilityLayerDecorator : public engine::Component, public IZoomLayerVisibilityDecorator {
 public:
  static void Describe(engine::Type<LevelVisibilityLayerDecorator>& type);
  bool IsLayerVisible(bool origin) const override { return isLevelInProgress ? isVisibleOnLevel : origin; }

 private:
  void OnLevelPrepare(const Level_Prepare&) { isLevelInProgress = true; }
  void OnMenu(const Game_MainMenuControllerEnabled&) { isLevelInProgress = false; }

  bool isVisibleOnLevel = false;
  bool isLevelInProgress = false;
};

}  // namespace Corvane
