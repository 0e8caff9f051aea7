/*
 * Turns the progress of a level into a light from 0 to 1 and repaints sprites when its rounded
 * step changes. Events and the level clock only set where the light is going; in LevelTimer mode
 * OnFrame moves it there at a limited speed. Tint groups are coloured directly, while swapper
 * blocks register through Join and Leave and blend themselves.
 */
#include "level/light/day_night_cycler.h"

#include <algorithm>
#include <cmath>
#include <random>

#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/objectives/objectives_controller.h"

namespace Corvane {

/// It takes no less than these seconds until it is dark, or light.
static constexpr float shortestDusk = 4.5f, shortestDawn = 2.5f;

void DayNightCycler::TintGroup::Describe(engine::Type<TintGroup>& type) {
  type.Field("sprites", &TintGroup::sprites)
      .Field("tag", &TintGroup::tag)
      .Field("day", &TintGroup::day)
      .Field("night", &TintGroup::night)
      .Field("tintCurve", &TintGroup::tintCurve)
      .Field("randomOffsetRange", &TintGroup::randomOffsetRange);
}

void DayNightCycler::Describe(engine::Type<DayNightCycler>& type) {
  type.Field("mode", &DayNightCycler::mode)
      .Field("dayNight", &DayNightCycler::dayNight)
      .Field("tintGroups", &DayNightCycler::tintGroups)
      .Field("spriteSwaps", &DayNightCycler::spriteSwaps)
      .Field("spriteSwapRoot", &DayNightCycler::spriteSwapRoot)
      .Call("IsDay", &DayNightCycler::IsDay)
      .Call("BringEvening", &DayNightCycler::BringEvening);
  Hears(type, &DayNightCycler::OnLevelPrepare, &DayNightCycler::OnLevelClosing);
}

void DayNightCycler::TintGroup::Sample(float light) const {
  for (const Sprites* some : {&sprites, &sprites2})
    for (size_t i = 0; i < some->size(); ++i) {
      engine::SpriteRenderer* one = (*some)[i].Get();
      if (!one) continue;
      // Both lists share the offsets by index, which is why OnStart sizes them for the longer
      // list.
      const float at = randomator.empty() ? light : light + randomator[i];
      one->color = engine::Lerp(day, night, std::clamp(tintCurve.At(at), 0.0f, 1.0f));
    }
}

void DayNightCycler::Collect(engine::SceneObject& object, std::string_view tag) {
  // The tag is passed by value, so an object's own tag reaches its children but not its siblings.
  if (!object.tag.empty()) tag = object.tag;
  if (auto* renderer = object.Get<engine::SpriteRenderer>()) {
    for (TintGroup& group : tintGroups)
      if (!tag.empty() && group.tag == tag) group.sprites2.push_back(renderer);
    const engine::Sprite* day = renderer->Sprite();
    const auto* night = day ? spriteSwaps.Find(day) : nullptr;
    // An object that already has a block keeps it with its own settings.
    if (night && !object.Get<SpriteSwapperBlock>()) object.Add<SpriteSwapperBlock>().SetSprite(*night);
  }
  for (const auto& child : object.Children()) Collect(*child, tag);
}

void DayNightCycler::OnStart() {
  if (spriteSwapRoot) Collect(*spriteSwapRoot, "");
  // The light has a chance of its own, so that it changes nothing in how a level goes.
  std::minstd_rand chance;
  // The generator has its default seed, so the offsets are the same at each start. This has to
  // follow Collect, which determines the size of sprites2.
  for (TintGroup& group : tintGroups) {
    if (group.randomOffsetRange <= 0) continue;
    group.randomator.resize(std::max(group.sprites.size(), group.sprites2.size()));
    std::uniform_real_distribution<float> offsets(-group.randomOffsetRange, group.randomOffsetRange);
    for (float& offset : group.randomator) offset = offsets(chance);
  }
  if (mode == ControlMode::ManualGlobal) dayNight = std::exchange(prevDelta, -1.0f);
  // Otherwise a LevelTimer scene that begins dark would start to dawn at once.
  wanted = dayNight;
}

void DayNightCycler::OnLevelClosing(const Level_Closing& event) {
  if (event.Won && mode == ControlMode::LevelTimer) BringEvening();
}

void DayNightCycler::FollowClock() {
  const ITimeObjective* clock = ObjectivesController::TimeObjective.get();
  if (clock && clock->TimerStarted) {
    const float passed = clock->Time() / clock->MaxTime();
    // At 0.715 of the time this gives 0.085 / 0.17 = 0.5. The maximum keeps the evening from
    // receding when time is added, and keeps what BringEvening has set.
    wanted = std::max(wanted, std::clamp((passed - NightStart) / (NightEnd - NightStart), 0.0f, 1.0f));
  }
  const float passed = engine::Clock::Get().Delta();
  // Dawn may go faster than dusk: in a frame of 0.1 seconds the light falls by at most 0.04 and
  // rises by at most about 0.022.
  dayNight += std::clamp(wanted - dayNight, -passed / shortestDawn, passed / shortestDusk);
}

void DayNightCycler::OnFrame() {
  if (mode == ControlMode::LevelTimer) FollowClock();
  prevDelta = dayNight;
  const int now = int(std::lround(dayNight * Steps));
  // Lights of 0.5 and 0.51 both round to step 12, so nothing is redrawn between them. The new step
  // is stored before Shown reads it.
  if (std::exchange(step, now) == now) return;
  for (const TintGroup& group : tintGroups) group.Sample(Shown());
  for (const auto& block : spriteSwappers)
    if (block) block->Sample(Shown());
}

void DayNightCycler::Join(SpriteSwapperBlock& block) {
  spriteSwappers.emplace_back(&block);
  // Before the first frame there is no step to show, and OnFrame will sample the block. Later it
  // might wait long for the next step.
  if (step >= 0) block.Sample(Shown());
}

void DayNightCycler::Leave(SpriteSwapperBlock& block) {
  std::erase_if(spriteSwappers, [&](const auto& one) { return !one || one.Get() == &block; });
}

}  // namespace Corvane
