/*
 * Lets the people in the hotel react to events and to new things. A won level makes each of them
 * cheer at once. For a thing, Tell picks those in sight, orders them by distance and starts a
 * Marvel routine for each, with words for one at most. `speaksUntil` is shared between calls in
 * that way: while anybody's lies ahead, nobody else gets words.
 */
#include "hotel/people/onlooker.h"

#include <algorithm>

#include "engine/animation/rig_player.h"
#include "engine/base/random.h"
#include "engine/scene/scenes.h"
#include "engine/sound/audio_source.h"
#include "engine/time/clock.h"
#include "engine/walking/walker.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/comments/bark_controller.h"
#include "hotel/comments/character_comments_controller.h"

namespace Corvane {

void Onlooker::Describe(engine::Type<Onlooker>& type) {
  type.Field("mouth", &Onlooker::mouth)
      .Field("words", &Onlooker::words)
      .Field("hopes", &Onlooker::hopes)
      .Call("ShowOff", &Onlooker::ShowOff);
  Hears(type, &Onlooker::OnClosing, &Onlooker::OnApplause, &Onlooker::OnLevelEnd);
}

void Onlooker::OnClosing(const Level_Closing& event) {
  if (event.Won) Cheer();
}

void Onlooker::OnLevelEnd(const Level_End& event) {
  if (event.Win) Cheer();
}

void Onlooker::Cheer() {
  // A hand that holds a suitcase stays down.
  if (auto* body = InChildren<engine::RigPlayer>()) body->Gesture(body->Shows("case") ? "hello" : "cheer");
}

void Onlooker::Tell(const engine::Box& thing, float sight, Words Onlooker::* say) {
  const engine::Vec3 place = thing.center;
  const auto away = [&](const Onlooker* one) { return (one->Object().Position() - place).Flat().Length(); };
  auto near = engine::Scenes::Get().All<Onlooker>();
  const double now = engine::Clock::Get().Time();
  // Asked before the distant ones are dropped, so a speaker out of sight also keeps the others
  // silent.
  bool spoken = std::ranges::any_of(near, [&](const Onlooker* one) { return one->speaksUntil > now; });
  std::erase_if(near, [&](const Onlooker* one) { return away(one) > sight; });
  std::ranges::sort(near, {}, away);
  // Above those who stand further up there is no room for words.
  constexpr float highest = 100;
  float after = 0.05f;
  for (Onlooker* one : near) {
    const engine::Vec3 from = one->Object().Position() - place;
    // The words must not cover the thing: with extents.x of 60, one who stands 40 to the side is
    // passed over and one at 75 may speak. A box without extents rules out nobody by this.
    const bool speaks = !spoken && !(one->*say).empty() && from.y < highest && std::abs(from.x) >= thing.extents.x;
    if (speaks) one->speaksUntil = now + LookingTime + ReadingTime;
    spoken |= speaks;
    one->Start(one->Marvel(place, after, speaks ? &(one->*say) : nullptr));
    // The reaction spreads outwards: the nearest starts after 0.05 seconds, the next after 0.17,
    // then 0.29.
    after += 0.12f;
  }
}

// `place` is taken by value because the routine goes on after Tell has returned; `say` points into
// the onlooker itself.
engine::Routine Onlooker::Marvel(engine::Vec3 place, float after, const Words* say) {
  co_await engine::Seconds(after);
  auto* walker = Get<engine::Walker>();
  // Whoever is walking keeps the direction of the walk.
  if (walker && !walker->Walking()) walker->Face(place.x < Object().Position().x);
  Cheer();
  if (!say) co_return;
  co_await engine::Seconds(LookingTime);
  if (auto* voice = Get<engine::AudioSource>()) voice->Play();
  BarkController* barks = BarkController::Instance();
  // Checked before GiveWay, so that other comments yield only when there is a mouth to speak from.
  if (!barks || !mouth) co_return;
  if (auto* comments = CharacterCommentsController::Instance()) comments->GiveWay();
  barks->Play(*mouth, (*say)[size_t(engine::Random::Get().Range(0, int(say->size())))], false,
              BarkController::HideAction::None, false, float(speaksUntil));
}

}  // namespace Corvane
