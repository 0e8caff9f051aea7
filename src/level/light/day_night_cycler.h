#pragma once

#include <string>
#include <vector>

#include "engine/animation/curve.h"
#include "engine/base/ordered_map.h"
#include "engine/draw/sprite_content.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/scene/scene_singleton.h"
#include "level/light/sprite_swapper_block.h"

namespace Corvane {

struct Level_Closing;
struct Level_Prepare;

/// Lets evening fall over the hotel while a level is played. Where nothing else is said, what stands below a tagged
/// object has its tag, too.
///
/// The light changes in steps too small to be seen, since each one has walls and floor drawn anew. It never jumps: when
/// a level gets more time the evening waits for the clock, and before the next level it dawns within moments.
class DayNightCycler : public engine::SceneSingleton<DayNightCycler> {
 public:
  enum class ControlMode {
    LevelTimer,
    ManualGlobal,  ///< Begins with the light that the scene before it ended with.
    ManualLocal,
  };
  /// Sprites that change their colour together.
  struct TintGroup {
    static void Describe(engine::Type<TintGroup>& type);
    void Sample(float light) const;

    using Sprites = std::vector<engine::Ref<engine::SpriteRenderer>>;
    Sprites sprites, sprites2;      ///< Those named in the scene, and those found by the tag.
    std::vector<float> randomator;  ///< How much earlier each of them changes; empty when all do at once.
    std::string tag;
    engine::Color day, night;
    engine::Curve tintCurve;
    float randomOffsetRange = 0;
  };

  /// Which part of a level's time is over when dusk begins, and when night is there.
  static constexpr float NightStart = 0.63f, NightEnd = 0.8f;
  static constexpr int Steps = 24;

  static void Describe(engine::Type<DayNightCycler>& type);

  /// From 0, day, to 1, night.
  float DayNight() const { return dayNight; }
  /// As long as dusk has not begun.
  bool IsDay() const { return wanted <= 0; }
  /// At once.
  void SetDayNight(float value) { dayNight = wanted = value; }
  /// For levels that are played by lamplight: evening falls now, and stays until the next one.
  void BringEvening() { wanted = 1; }

  void Join(SpriteSwapperBlock& block);
  void Leave(SpriteSwapperBlock& block);

  void OnStart() override;
  void OnFrame() override;

 private:
  void OnLevelPrepare(const Level_Prepare&) { wanted = 0; }
  /// Everybody celebrates by lamplight.
  void OnLevelClosing(const Level_Closing& event);
  void Collect(engine::SceneObject& object, std::string_view tag);
  void FollowClock();
  float Shown() const { return float(step) / Steps; }

  static inline float prevDelta = -1;  ///< The light of the last frame, in whatever scene; -1 is none.

  ControlMode mode = ControlMode::LevelTimer;
  float dayNight = 0;
  float wanted = 0;  ///< Where the light is going.
  int step = -1;     ///< What is shown of it.
  std::vector<TintGroup> tintGroups;
  engine::OrderedMap<const engine::Sprite*, const engine::Sprite*>
      spriteSwaps;  ///< The sprites of the night by those of the day.
  engine::Ref<engine::SceneObject> spriteSwapRoot;
  std::vector<engine::Ref<SpriteSwapperBlock>> spriteSwappers;
};

}  // namespace Corvane

template <>
struct engine::EnumNames<Corvane::DayNightCycler::ControlMode> {
  using enum Corvane::DayNightCycler::ControlMode;
  static constexpr std::pair<const char*, Corvane::DayNightCycler::ControlMode> names[] = {
      {"LevelTimer", LevelTimer}, {"ManualGlobal", ManualGlobal}, {"ManualLocal", ManualLocal}};
};
