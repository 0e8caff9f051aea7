/*
 * Turns an object of the hotel from one tier into another in front of a glow. PreBake comes first:
 * it previews both tiers, moves what is seen to the layer of its own camera, draws both outlines
 * into one blurred picture and leaves the old tier on view. Play then sets off a clip, which calls
 * Jump, SwapTiers and Land and drives the fade. These rely on the bounds, the resting place and
 * the size that PreBake stored, so a baker has to be prepared anew for each use.
 */
#include "upgrades/upgrade_baker.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "engine/animation/animator.h"
#include "engine/draw/camera.h"
#include "engine/draw/particle_system.h"
#include "engine/draw/renderer.h"
#include "engine/draw/sorting_group.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/draw/window.h"
#include "engine/time/moves.h"
#include "events/event_manager.h"
#include "events/menu_events.h"
#include "hotel/comments/kept_in_sight.h"
#include "hotel/people/onlooker.h"
#include "upgrades/upgradeable_objects.h"

namespace Corvane {

using engine::Inactive;
using engine::SceneObject;
using engine::Target;

static constexpr engine::Color Nothing{0, 0, 0, 0}, Red{1, 0, 0, 1}, Green{0, 1, 0, 1};

void UpgradeBaker::Describe(engine::Type<UpgradeBaker>& type) {
  type.Field("display", &UpgradeBaker::display)
      .Field("old", &UpgradeBaker::old)
      .Field("dust", &UpgradeBaker::dust)
      .Field("downsample", &UpgradeBaker::downsample)
      .Field("iterations", &UpgradeBaker::iterations)
      .Field("interpolation", &UpgradeBaker::interpolation)
      .Property("fade", &UpgradeBaker::Fade, &UpgradeBaker::SetFade)
      .Call("Jump", &UpgradeBaker::Jump)
      .Call("SwapTiers", &UpgradeBaker::SwapTiers)
      .Call("Land", &UpgradeBaker::Land);
}

void UpgradeBaker::PreBake(SceneObject& target, const std::string& upgradeKey, int from, int to) {
  UpgradeKey = upgradeKey;
  startTier = from;
  endTier = to;
  upgradeables.clear();
  whole = target;
  // If several objects name a whole, the last one counts; if none does, the target itself jumps.
  target.Each<UpgradeableObjectBase>(Inactive::Include, [&](UpgradeableObjectBase& one) {
    if (one.upgradeId != UpgradeKey) return;
    upgradeables.emplace_back(one);
    if (one.whole) whole = one.whole;
  });
  // Jump and SwapTiers bend place and size and lead back to these values, so they are taken at
  // rest.
  ground = whole->LocalPosition();
  wholeSize = whole->LocalScale();

  // What was not there before has no old look, and what goes away no new one.
  hasBounds = false;
  GatherRenderers(target);
  // GatherRenderers restores the layers first, so both lists hold original layers and are equal
  // when the same renderers come up in both tiers. From -1 to 0 with equal lists that are not
  // empty, the object only opens and does not fall.
  const auto before = restoreLayers;
  PreviewTier(endTier);
  GatherRenderers(target);
  // Some things stood there already when nobody could use them.
  onlyOpens = startTier < 0 && !before.empty() && restoreLayers == before;
  if (!hasBounds) totalBounds = {target.Position(), {}};
  // The camera stands on this object, so this aims it at the middle of both looks before the
  // picture is taken.
  Object().SetPosition(totalBounds.center);
  if (auto* sight = Get<KeptInSight>()) sight->SetSize(totalBounds.Size().Flat());
  if (hasBounds && engine::Window::Get().HasGraphics()) TakePicture(target);
  RestoreLayers();
  PreviewTier(startTier);
  PlaceParticles();
}

void UpgradeBaker::PreviewTier(int tier) const {
  for (const auto& one : upgradeables)
    if (one) one->SetPreviewTier(tier);
}

void UpgradeBaker::GatherRenderers(const SceneObject& target) {
  // Otherwise the second gathering would record the bake layer as the original one.
  RestoreLayers();
  target.Each<engine::Renderable>(Inactive::Skip, [&](engine::Renderable& one) {
    SceneObject& object = one.Object();
    if (!std::exchange(hasBounds, true)) totalBounds = one.Bounds();
    // Layer 5 shifts a set bit of the mask into last place and is left where it is; layer 6 yields
    // 0 and goes on.
    if (IgnoreLayerMask >> object.layer & 1) return;
    totalBounds.Include(one.Bounds());
    restoreLayers.emplace_back(object, object.layer);
    object.layer = Object().layer;
  });
}

void UpgradeBaker::RestoreLayers() {
  // An object that was moved twice gets its first layer back.
  for (const auto& [object, layer] : std::views::reverse(restoreLayers))
    if (object) object->layer = layer;
  restoreLayers.clear();
}

void UpgradeBaker::TakePicture(const SceneObject& target) {
  const engine::Vec3 size = totalBounds.Size();
  const int width = int(std::ceil(size.x)) + 2 * Padding, height = int(std::ceil(size.y)) + 2 * Padding;
  // Each halving doubles the scale at which the picture is shown. A side of 5000 with a downsample
  // of 1 gives 2500, still above 2048, so a second halving makes it 1250 and the scale 4.
  int halvings = downsample;
  while (std::max(width, height) >> halvings > LargestPicture) ++halvings;
  const auto picture = std::make_shared<Target>(width >> halvings, height >> halvings);

  auto& camera = *Get<engine::Camera>();
  // Half the height, so that one unit of the world fills one pixel before the halving.
  camera.orthographicSize = float(height) / 2;
  camera.cullingMask = 1 << Object().layer;
  engine::Renderer& renderer = engine::Renderer::Get();
  engine::Material silhouette("silhouette");
  silhouette.Set("_Color", Green);
  // The end tier is still previewed from PreBake and is drawn green. The red draw below passes no
  // clear colour, so the picture keeps both shapes.
  renderer.DrawInto(*picture, camera, &Nothing, &silhouette);
  PreviewTier(startTier);
  GatherRenderers(target);
  silhouette.Set("_Color", Red);
  renderer.DrawInto(*picture, camera, nullptr, &silhouette);
  Blur(*picture);

  const float scale = float(1 << halvings);
  if (old) {
    // Drawn while the start tier is still gathered, and without the silhouette, so it shows the
    // old look itself.
    const auto look = std::make_shared<Target>(width >> halvings, height >> halvings);
    renderer.DrawInto(*look, camera, &Nothing);
    old->SetSprite(onlyOpens ? nullptr : engine::Sprite::Of(look));
    old->Object().SetLocalScale(scale);
  }
  display->Object().SetLocalScale(scale);
  Show(engine::Sprite::Of(picture), scale, target);
}

void UpgradeBaker::Show(const std::shared_ptr<engine::Sprite>& picture, float scale, const SceneObject& target) const {
  // The glow shines from behind the object.
  const SceneObject* standing = nullptr;
  const auto* seen = target.InChildren<engine::Renderable>(Inactive::Include);
  display->sortingLayer = seen->sortingLayer;
  display->order = seen->order;
  // Goes up to the root without stopping, so the outermost group decides the sorting.
  for (const SceneObject* one = &target; one; one = one->Parent()) {
    const auto* group = one->Get<engine::SortingGroup>();
    if (!group) continue;
    standing = one;
    display->sortingLayer = group->sortingLayer;
    display->order = group->order;
  }
  // What lay on the floor flies off behind those who stand there.
  if (old) old->sortingLayer = display->sortingLayer;
  engine::Vec3 place = (standing ? *standing : target).Position();
  // Where nothing holds them together, parts stand each for itself.
  if (!standing)
    target.Each<engine::SortingGroup>(Inactive::Include, [&](const engine::SortingGroup& part) {
      place.y = std::max(place.y, part.Object().Position().y);
    });
  ++place.y;
  display->Object().SetPosition(place);
  const engine::Vec2 size = picture->Size() * scale;
  const engine::Vec2 fromMiddle = place.Flat() - totalBounds.center.Flat();
  // Keeps the picture over the middle of the bounds although the glow stands elsewhere. With a
  // height of 300 and a place 60 below the middle, the pivot is 0.5 - 60 / 300 = 0.3, which leaves
  // the centre 60 above the place.
  picture->pivot = {0.5f + fromMiddle.x / size.x, 0.5f + fromMiddle.y / size.y};
  display->SetSprite(picture);
}

void UpgradeBaker::Blur(Target& picture) const {
  engine::Painter& painter = engine::Renderer::Get().Painter();
  const engine::Vec2 size{float(picture.Width()), float(picture.Height())};
  Target half(picture.Width(), picture.Height());
  const auto pass = [&](const Target& from, Target& to, const engine::Material& along) {
    painter.BeginTarget(to, &Nothing);
    painter.SetView({});
    painter.DrawTexture(from.Texture(), {0, 0, 1, 1}, {0, 0, size.x, size.y}, {}, {{}, &along});
    painter.EndTarget();
  };
  // Each round blurs along x into a second target of the same size, and along y back again. The
  // radius grows: with 3 iterations and an interpolation of 1 it is 1, 2 and 3.
  for (int i = 1; i <= iterations; ++i) {
    engine::Material blur("blur");
    blur.Set("_Radius", interpolation * float(i));
    blur.Set("_Step", {1 / size.x, 0, 0, 0});
    pass(picture, half, blur);
    blur.Set("_Step", {0, 1 / size.y, 0, 0});
    pass(half, picture, blur);
  }
}

void UpgradeBaker::PlaceParticles() const {
  Object().Each<engine::ParticleSystem>(Inactive::Include, [&](engine::ParticleSystem& one) {
    one.Object().SetPosition(totalBounds.center);
    one.extents = totalBounds.extents.Flat();
  });
  if (!dust) return;
  // Has to follow the loop, which may have spread the dust over the whole height.
  dust->Object().SetPosition(totalBounds.center - engine::Vec3(0, totalBounds.extents.y, 0));
  dust->extents.y = 0;
}

void UpgradeBaker::Play() {
  if (!hasBounds) {
    // It belongs to a station that is put away.
    SwapTiers();
    // No clip will run to do this, and HasFinished waits for it.
    return Object().SetActive(false);
  }
  if (auto* animator = Get<engine::Animator>()) animator->SetTrigger(onlyOpens ? "open" : "fade");
}

// How high it jumps, and from where something falls that was not there before.
static constexpr float JumpHeight = 70, FallHeight = 240;

void UpgradeBaker::Jump() {
  if (!whole || Appears()) return;
  engine::Sequence jump;
  jump.Append(engine::ScaleTo(*whole, {wholeSize.x * 1.07f, wholeSize.y * 0.88f}, 0.12f).Ease(engine::Easing::OutQuad));
  // Ends 70 above the ground, the height at which SwapTiers takes over, so the change of look
  // brings no jerk.
  jump.Append(engine::MoveLocalYTo(*whole, ground.y + JumpHeight, 0.16f).Ease(engine::Easing::OutQuad));
  jump.Join(engine::ScaleTo(*whole, {wholeSize.x * 0.96f, wholeSize.y * 1.06f}, 0.16f));
  jump.Play();
}

void UpgradeBaker::SwapTiers() {
  for (const auto& one : upgradeables) {
    if (!one) continue;
    one->SetPreviewTier(endTier);
    one->ClearPreviews();
  }
  if (!whole || onlyOpens) return;
  // With the ground at 100, a thing that appears starts at 340 and any other at 170. The fall ends
  // at the stored ground and size, whatever Jump had done to them.
  whole->SetLocalPosition(ground + engine::Vec3(0, Appears() ? FallHeight : JumpHeight, 0));
  engine::Sequence fall;
  fall.Append(engine::MoveLocalTo(*whole, ground, 0.18f).Ease(engine::Easing::InQuad));
  fall.Append(engine::ScaleTo(*whole, {wholeSize.x * 1.12f, wholeSize.y * 0.82f}, 0.07f).Ease(engine::Easing::OutQuad));
  fall.Append(engine::ScaleTo(*whole, wholeSize, 0.35f).Ease(engine::Easing::OutBack));
  fall.Play();
}

void UpgradeBaker::Land() {
  Onlooker::Notice(totalBounds);
  // Passes its own object as the middle, since PreBake placed it in the centre of the bounds.
  // UpgradeGain needs the tier before to show what was gained.
  EventManager::Fire(UpgradeLanded{UpgradeKey, startTier, &Object(), totalBounds.extents.Flat()});
}

void UpgradeBaker::SetFade(float value) {
  fade = value;
  if (display) display->OwnMaterial().Set("_Fade", fade);
}

}  // namespace Corvane
