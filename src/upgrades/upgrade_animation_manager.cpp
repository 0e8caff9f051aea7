/*
 * Plays the step from the tier the player last saw to the one reached, object after object.
 * Activation holds objects back at the old look, and a tier change raises two flags. StartReveal
 * runs a single loop that prepares what changed, brings the camera there, plays it, stores the
 * tiers as shown, and goes round again if a flag was raised meanwhile. The menu and other callers
 * only wait for that loop, so it goes on when they stop waiting.
 */
#include "upgrades/upgrade_animation_manager.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/collections/object_pool.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/menu_events.h"
#include "events/meta_events.h"
#include "hotel/camera/bounded_camera.h"
#include "hotel/people/onlooker.h"
#include "player/progress/progress_controller.h"
#include "save/game_state.h"
#include "upgrades/baker_behaviour_decorator.h"
#include "upgrades/multi_key_upgrader.h"
#include "upgrades/upgrade_baker.h"
#include "upgrades/upgradeable_objects.h"
#include "upgrades/upgrades_controller.h"
#include "windows/window_manager.h"

namespace Corvane {

using engine::Inactive;
using engine::NextFrame;
using engine::Seconds;

std::shared_ptr<Progress::Upgrade> FindUpgrade(const std::string& key) {
  ProgressController* progress = ProgressController::Instance();
  return progress ? progress->Upgrades()->GetUpgradeData(key) : nullptr;
}

// Counts only objects that carry the key: with tier 3 and shown tier 2 they are previewed at 2,
// but where none is found the answer is false although the tiers differ.
bool HoldBackTier(const engine::SceneObject& target, const std::string& key) {
  const auto record = FindUpgrade(key);
  bool held = false;
  if (record && record->Tier() != record->ShownTier)
    target.Each<UpgradeableObjectBase>(Inactive::Include, [&](UpgradeableObjectBase& one) {
      if (one.upgradeId != key) return;
      one.SetPreviewTier(record->ShownTier);
      held = true;
    });
  return held;
}

void MarkShown(Progress::Upgrade& upgrade, int tier) {
  if (std::exchange(upgrade.ShownTier, tier) != tier) GameState::Instance()->Save();
}

// One object

UpgradeAnimationManager::UpgradeAnimProvider::UpgradeAnimProvider(UpgradeBaker& baker, engine::SceneObject& target,
                                                                  const Progress::Upgrade& upgrade)
    : baker(baker),
      decorator(target.InChildren<BakerBehaviourDecorator>(Inactive::Include)),
      targetObject(target),
      UpgradeKey(upgrade.Name),
      startTier(upgrade.ShownTier),
      endTier(upgrade.Tier()) {}

void UpgradeAnimationManager::UpgradeAnimProvider::Play() const {
  if (decorator) return decorator->Play(baker.Get(), targetObject.Get(), UpgradeKey, startTier, endTier);
  if (!baker || !targetObject) return;
  baker->PreBake(*targetObject, UpgradeKey, startTier, endTier);
  baker->Play();
}

// Without a decorator, a baker that is gone counts as finished, or the wait in the manager's Play
// would never end.
bool UpgradeAnimationManager::UpgradeAnimProvider::HasFinished() const {
  return decorator ? decorator->HasFinished() : !baker || baker->HasFinished();
}

void UpgradeAnimationManager::UpgradeAnimProvider::End() const {
  // One that had nothing to do is still out of its pool.
  if (baker) baker->Object().SetActive(false);
  // Marks the tier that was prepared, not the current one. If 1 to 2 was played and the tier rose
  // to 3 meanwhile, 2 is stored as shown, and the next round plays 2 to 3.
  if (const auto record = FindUpgrade(UpgradeKey)) MarkShown(*record, endTier);
}

// The hotel

void UpgradeAnimationManager::Describe(engine::Type<UpgradeAnimationManager>& type) {
  // After all that it holds back.
  type.Order(50)
      .Field("TimeOffset", &UpgradeAnimationManager::TimeOffset)
      .Field("TimeZoom", &UpgradeAnimationManager::TimeZoom)
      .Field("upgrades", &UpgradeAnimationManager::upgrades);
  Hears(type, &UpgradeAnimationManager::OnTierChange);
  Hears(type, &UpgradeAnimationManager::OnLaunched);
  Hears(type, &UpgradeAnimationManager::OnLevelPrepare);
  Hears(type, &UpgradeAnimationManager::OnLevelOut);
}

// Raises the same flags as a tier change, so that a difference which was already there is revealed
// without an event.
void UpgradeAnimationManager::OnActivate() {
  for (const auto& [key, target] : upgrades) {
    if (!target) continue;
    auto* several = target->Get<MultiKeyUpgrader>();
    if (several ? several->HoldBack() : HoldBackTier(*target, key))
      unpreparedUpgradeExists = unshownUpgradeExists = true;
  }
}

void UpgradeAnimationManager::StartReveal() {
  // A call during a run starts nothing; the loop in Reveal picks up what was added.
  if (!IsPlaying()) reveal = Start(Reveal());
}

engine::Routine UpgradeAnimationManager::PlayUpgradeAnimation() {
  // Others host this, and may outlive the hotel.
  const engine::Ref<UpgradeAnimationManager> self = this;
  StartReveal();
  while (self && self->IsPlaying()) co_await NextFrame();
}

bool UpgradeAnimationManager::TryGetActivity(FocusActivity& activity) {
  if (!unshownUpgradeExists) return false;
  activity = [this] { return MainMenuActivity(); };
  return true;
}

engine::Routine UpgradeAnimationManager::MainMenuActivity() {
  const engine::Ref<UpgradeAnimationManager> self = this;
  // An interruption of an earlier activity would otherwise end this one at once.
  skipActivity = false;
  StartReveal();
  while (self && self->IsPlaying() && !self->skipActivity) co_await NextFrame();
  // Those who admire it are to be heard before a window comes.
  for (float admired = 1.6f; admired > 0 && self && !self->skipActivity; admired -= engine::Clock::Get().Delta())
    co_await NextFrame();
}

engine::Routine UpgradeAnimationManager::Reveal() {
  while (unshownUpgradeExists || unpreparedUpgradeExists) {
    // The flag falls before the work starts, so that a change during Play, which runs over many
    // frames, gets a round of its own.
    if (std::exchange(unpreparedUpgradeExists, false)) Prepare();
    co_await Play();
  }
}

static bool IsHotelHidden() { return WindowManager::Exists() && WindowManager::Instance().HasWindows(); }

void UpgradeAnimationManager::OnLaunched(const Upgrades_DeliveryLaunched& event) { Start(Announce(event.Name)); }

// Takes the key by value, as the event may be gone before the last window closes.
engine::Routine UpgradeAnimationManager::Announce(std::string key) {
  while (IsHotelHidden()) co_await NextFrame();
  // Looked up after the wait, since the delivery may have ended or a level begun by then.
  const auto record = FindUpgrade(key);
  const engine::Ref<engine::SceneObject>* target = upgrades.Find(key);
  if (!inLevel && target && *target && record && record->Timer.isActive) Onlooker::Expect((*target)->Position());
}

void UpgradeAnimationManager::Prepare() {
  bakers.clear();
  multiKeyUpgraders.clear();
  preparedUpgradesKeys.clear();
  for (const auto& [key, target] : upgrades) {
    if (!target) continue;
    if (auto* several = target->Get<MultiKeyUpgrader>()) {
      if (!several->Prepare()) continue;
      multiKeyUpgraders.emplace_back(several);
    } else {
      const auto record = FindUpgrade(key);
      if (!record || record->Tier() == record->ShownTier) continue;
      engine::SceneObject& baker = Get<engine::ObjectPool>()->Get();
      bakers.emplace_back(*baker.Get<UpgradeBaker>(), *target, *record);
      // HasFinished takes an inactive baker for a finished one, so it has to be active before Play
      // starts to wait.
      baker.SetActive(true);
    }
    preparedUpgradesKeys.push_back(key);
  }
  engine::Log::Info("bakers: {}", bakers.size());
}

engine::Routine UpgradeAnimationManager::Visit(engine::Vec3 place, float after) {
  // A window may open while the camera pauses or travels. Then the place is visited again, which
  // ends at once if it is in view by now.
  do {
    while (IsHotelHidden()) co_await NextFrame();
    co_await MoveCamera(place, after);
  } while (IsHotelHidden());
}

/// As close as the menu in a wide window, where what hangs on the walls is clear of the bar above, and what stands at
/// the front of the buttons below. Nor does the hotel's front come between in very wide ones.
static engine::Box ViewOf(const engine::Vec3& place) {
  // Counts from the middle, as extents do: a menu with 900 gives 698, one with 600 stays at 600.
  constexpr float height = 698;
  const BoundedCamera& camera = *BoundedCamera::Instance();
  const engine::Box& menu = camera.MenuBoundsSampled();
  return camera.Sample({{place.x, menu.center.y, 0}, {0, std::min(height, menu.extents.y), 0}},
                       camera.OuterSoftBounds(), 0);
}

/// How much of a view from its middle is seen well.
static constexpr float InSight = 0.95f;

engine::Routine UpgradeAnimationManager::MoveCamera(engine::Vec3 place, float after) {
  if (inLevel) co_return;
  BoundedCamera& camera = *BoundedCamera::Instance();
  const engine::Box view = ViewOf(place), now = camera.CameraBounds();
  // With a half height of 600 the zoom may differ by less than 30, and with a half width of 1000 a
  // place 940 to the side counts as seen while one at 960 does not. If zoom and both directions
  // fit, the pause is skipped along with the move.
  const bool asClose = std::abs(now.extents.y - view.extents.y) < view.extents.y * (1 - InSight);
  const engine::Vec3 away = place - now.center;
  if (asClose && std::abs(away.x) < now.extents.x * InSight && std::abs(away.y) < now.extents.y * InSight) co_return;
  co_await Seconds(after);
  // A level may have begun during the pause.
  if (inLevel) co_return;
  camera.AutoZoom(view, TimeZoom, true);
  co_await Seconds(TimeZoom);
}

engine::Routine UpgradeAnimationManager::Play() {
  unshownUpgradeExists = false;
  if (bakers.empty() && multiKeyUpgraders.empty()) co_return;
  for (const UpgradeAnimProvider& one : bakers) {
    if (one.targetObject) co_await Visit(one.targetObject->Position(), 0);
    one.Play();
    // The next object starts after this time even if the animation of this one still runs; the end
    // of all is awaited below.
    co_await Seconds(TimeOffset);
  }
  for (const auto& several : multiKeyUpgraders) {
    if (!several) continue;
    // What fits into one view is shown in one.
    engine::Box all{several->Bakers().front()->Object().Position(), {}};
    for (const auto& baker : several->Bakers()) all.Include({baker->Object().Position(), {}});
    // MoveCamera judges by the same share, so for a group that fits, the visits below can mostly
    // return at once. With a view of half width 1000, that is a group with less than 950.
    if (all.extents.x < ViewOf(all.center).extents.x * InSight) co_await Visit(all.center, 0);
    for (const auto& baker : several->Bakers()) {
      if (!baker) continue;
      constexpr float lookedAt = 1.2f;
      // If a later part is out of view, the camera first stays 1.2 seconds with the one before; a
      // part in view follows after 0.25 seconds.
      co_await Visit(baker->Object().Position(), baker == several->Bakers().front() ? 0 : lookedAt);
      baker->Play();
      co_await Seconds(0.25f);
    }
    co_await Seconds(TimeOffset);
  }
  while (!std::ranges::all_of(bakers, &UpgradeAnimProvider::HasFinished)) co_await NextFrame();
  for (const auto& several : multiKeyUpgraders)
    while (several && !several->AllFinished()) co_await NextFrame();

  // End puts the baker away, which would cut short an animation that still runs. The event comes
  // afterwards, so its listeners find these tiers stored as shown.
  for (const UpgradeAnimProvider& one : bakers) one.End();
  for (const auto& several : multiKeyUpgraders)
    if (several) several->End();
  EventManager::Fire(UpgradeAnimShown(preparedUpgradesKeys));
  bakers.clear();
  multiKeyUpgraders.clear();
  if (inLevel) co_return;
  BoundedCamera& camera = *BoundedCamera::Instance();
  camera.AutoZoom(camera.MenuBoundsSampled(), TimeZoom, true);
}

}  // namespace Corvane
