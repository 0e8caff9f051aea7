#pragma once

#include <optional>
#include <string>

#include "engine/scene/component.h"
#include "engine/ui/image.h"

namespace Corvane {

struct Animation_Glint;

/// Lets a light run over its image now and then. With `manualActivation` it belongs to a chain, in which the end of one
/// sweep begins the next.
class GlintAnimation : public engine::Component {
 public:
  static void Describe(engine::Type<GlintAnimation>& type);

  /// Only one that begins by itself follows this.
  void RunOnce() { curTime = cooldown; }
  void ResetGlint();

  void OnCreate() override;
  void OnActivate() override { ResetGlint(); }
  void OnDeactivate() override { ResetGlint(); }
  void OnFrame() override;

 private:
  /// Where the light is to be now.
  float Advance(float seconds);
  void OnGlint(const Animation_Glint& event);
  void EndSweep();

  float cdMin = 10, cdMax = 20;  ///< Bounds of the wait between two sweeps, in seconds.
  float cooldown = 3;            ///< The present wait.
  float glintTime = 1;
  float startLocation = -1, endLocation = 1.5f;
  bool manualActivation = false, starter = false;
  std::string listeningEvent, sendingEvent;

  engine::Ref<engine::Image> img;
  float curTime = 0;
  std::optional<float> sweep;  ///< Where the light is.
};

}  // namespace Corvane
