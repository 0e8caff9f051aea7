#pragma once

#include <memory>

#include "configuration/objective_type.h"
#include "engine/animation/curve.h"
#include "engine/base/ordered_map.h"
#include "engine/draw/particle_system.h"
#include "engine/draw/sprite_content.h"
#include "engine/input/pointer.h"
#include "engine/scene/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "level/hud/seconds_label.h"
#include "level/orders/order.h"

namespace Corvane {

class Interactable;
struct Level_Applause;
struct Level_End;

/// Hangs over a guest whose order can be served: what is wanted, and how much patience is left. The same
/// bubble also hints at what a station waits for.
class GuestBubble : public engine::Component, public engine::PointerDownHandler {
 public:
  static void Describe(engine::Type<GuestBubble>& type);

  /// Below so many seconds the bubble turns grey.
  static constexpr float GrayOutTime = 3;
  /// Below that part of the guest's patience it trembles.
  static constexpr float HurryPart = 0.25f;

  /// A free one of those for the role that is to serve; null when there is no display.
  static GuestBubble* Take(ServantRole role);
  void Display(const std::shared_ptr<Order>& shown);
  /// Over a station: the thing that it waits for. Where another one provides it, it may hang elsewhere.
  void ShowHint(Interactable& station, const engine::Sprite* thing, engine::SceneObject* over = nullptr);
  /// Ends a hint.
  void Hide();
  /// Once the bubble is up: where smiles are the goal, a guest who leaves happily has one to give.
  void BubbleBecomeServable();

  /// What it shows is still waited for.
  bool IsOpen() const;
  const std::shared_ptr<Order>& ShownOrder() const { return order; }
  engine::SceneObject& Icon() const { return icon->Object(); }
  engine::SceneObject* Smile() const { return smile.Get(); }

  void OnCreate() override;
  void OnActivate() override;
  void OnFrame() override;
  void OnDeactivate() override;
  void OnPointerDown(engine::PointerEvent& event) override;

 private:
  /// The pictures of one stage of patience, for both sizes.
  struct SpriteSet {
    static void Describe(engine::Type<SpriteSet>& type);
    const engine::Sprite* smallBase = nullptr;
    const engine::Sprite* smallFill = nullptr;
    const engine::Sprite* bigBase = nullptr;
    const engine::Sprite* bigFill = nullptr;
  };
  /// Patience as all rings show it: each colour has a third, however long its stage lasts.
  struct Ring {
    Order::Speed stage = Order::Speed::FAST;
    float fill = 1;
  };
  /// The parts of one size of the bubble.
  struct BubbleContent {
    BubbleContent() = default;
    explicit BubbleContent(engine::SceneObject& root);
    void SetGolden(bool value) const;
    void ShowGray(bool value) const;
    void Paint(const engine::Color& color, float fill, float gray) const;

    engine::Ref<engine::Image> Base, Fill, BaseGray, FillGray;
    engine::Ref<engine::SceneObject> GoldFrame;
  };

  void OnOrderUpdate(const std::shared_ptr<Order>& changed);
  void OnOrderDecay(const std::shared_ptr<Order>& changed);
  void OnApplause(const Level_Applause&) { Forget(); }
  void OnLevelEnd(const Level_End& event);
  /// Nobody asks for anything at the party.
  void Forget();
  void Complete();
  static Ring RingOf(const Order& order);
  const SpriteSet& ColorOf(Order::Speed stage) const;
  void SetSpriteSet(const SpriteSet& set) const;
  /// Small as long as others come first, unless the guest is about to leave.
  void ShowTurn();
  void SetLocked(bool value);
  void ClearSmile();
  void Reassure();
  /// Whoever loses their smile takes it to heart, and cheers no more.
  void ShowMood();
  void ShowTip() const;
  void ShowNext() const;
  float SizeOver(const Guest& guest) const;
  bool IsAtReception() const;
  /// Whoever aims at the suite behind it cannot have seen it yet, nor guessed what it shows.
  bool IsSurprise() const;
  /// Somebody is at work on it or has just done it, or was sent to serve it together with others, so that no task's
  /// marker hangs there.
  bool IsSeenTo() const;
  /// During double pay, when one tap is enough, unless there is no suite to be had.
  void ShowIfGrantedAtOnce() const;
  /// Wishes over people who stand close together part, as far as one still sees whose they are.
  void StepAside(bool atOnce) const;
  float WayAside() const;
  float Width() const;
  void Activate(const engine::Sprite* picture);
  void ShowPicture(const engine::Sprite* picture) const;

  engine::Ref<engine::SceneObject> big, small;
  engine::Color bigColor, smallColor;
  engine::Ref<engine::Image> icon;
  const engine::Sprite* anySuite = nullptr;  ///< In place of a dream once nobody minds where they live.
  SpriteSet red, yellow, green, pinky;
  engine::Curve grayOutCurve;                   ///< How grey it is while the last seconds pass, each from 0 to 1.
  engine::Ref<engine::ParticleSystem> gold;     ///< Flies when a golden order is served.
  engine::Ref<engine::SceneObject> next;        ///< Shown for whoever the next suite is for.
  engine::Ref<engine::SceneObject> frown;       ///< Over whoever has lost their smile.
  engine::Ref<engine::SceneObject> hurry;       ///< Under the wish of whoever cannot wait as long as others.
  engine::Ref<engine::SceneObject> handedOver;  ///< Shown in place of the task's marker, which is not there.
  engine::Ref<engine::Text> tip;                ///< What the guest pays besides, as long as that can be earned.
  engine::Ref<engine::SceneObject> body;  ///< Not seen while the guest waits for company, or for a suite that is kept.
  engine::Ref<engine::SceneObject> smilePin;
  float sizeInLine = 1;   ///< Over those who wait outside a suite, since others pass behind them.
  float sizeInGroup = 1;  ///< Over those who are served together, and want the same.

  BubbleContent contentBig, contentSmall;
  std::shared_ptr<Order> order;
  engine::Ref<Interactable> hintedAt;
  engine::Ref<engine::SceneObject> smile;
  SecondsLabel debugLabel;  ///< Of the present stage of patience.
  bool isComplete = false, isAboutToLeave = false, hasSmile = false, isReassured = false;
  bool paysInPassing = false;  ///< Before anybody could tap it.
  float shownPatience = 1;
  double shownSince = 0;
};

}  // namespace Corvane
