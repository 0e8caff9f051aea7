/*
 * Shows one order over a guest, or a hint over a station, and passes taps on to whatever serves
 * it. Take fetches a bubble from a pool, Display ties it to an order and listens to its guest,
 * OnFrame redraws it, and OnOrderUpdate plays its end. OnDeactivate drops the order and the
 * listeners, as the object may be used again. `isComplete` tells a popping bubble from a waiting
 * one. A hint has no order, so whatever runs for both must allow for null.
 */
#include "level/hud/guest_bubble.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/animator.h"
#include "engine/animation/rig_player.h"
#include "engine/base/log.h"
#include "engine/input/event_system.h"
#include "engine/scene/at_work.h"
#include "engine/scene/rectangle.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/people/person_walker.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/guests/guest_queue.h"
#include "level/guests/thought.h"
#include "level/hud/bonus.h"
#include "level/hud/canvas_pin.h"
#include "level/hud/misses_widget.h"
#include "level/hud/score_obj_widget.h"
#include "level/hud/score_script.h"
#include "level/hud/stage_ui.h"
#include "level/interactables/interactable.h"
#include "level/objectives/objectives_controller.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/check_in_line.h"
#include "level/rooms/reception_desk.h"
#include "level/rooms/suite.h"
#include "level/staff/hint_controller.h"
#include "sound/sound_manager.h"

namespace Corvane {

using engine::Color;
using Speed = Order::Speed;
using State = Order::State;

void GuestBubble::SpriteSet::Describe(engine::Type<SpriteSet>& type) {
  type.Field("smallBase", &SpriteSet::smallBase)
      .Field("smallFill", &SpriteSet::smallFill)
      .Field("bigBase", &SpriteSet::bigBase)
      .Field("bigFill", &SpriteSet::bigFill);
}

void GuestBubble::Describe(engine::Type<GuestBubble>& type) {
  type.Field("big", &GuestBubble::big)
      .Field("bigColor", &GuestBubble::bigColor)
      .Field("small", &GuestBubble::small)
      .Field("smallColor", &GuestBubble::smallColor)
      .Field("icon", &GuestBubble::icon)
      .Field("anySuite", &GuestBubble::anySuite)
      .Field("red", &GuestBubble::red)
      .Field("yellow", &GuestBubble::yellow)
      .Field("green", &GuestBubble::green)
      .Field("pinky", &GuestBubble::pinky)
      .Field("grayOutCurve", &GuestBubble::grayOutCurve)
      .Field("gold", &GuestBubble::gold)
      .Field("tip", &GuestBubble::tip)
      .Field("body", &GuestBubble::body)
      .Field("next", &GuestBubble::next)
      .Field("handedOver", &GuestBubble::handedOver)
      .Field("frown", &GuestBubble::frown)
      .Field("hurry", &GuestBubble::hurry)
      .Field("smilePin", &GuestBubble::smilePin)
      .Field("sizeInLine", &GuestBubble::sizeInLine)
      .Field("sizeInGroup", &GuestBubble::sizeInGroup)
      .Call("BubbleBecomeServable", &GuestBubble::BubbleBecomeServable);
  Hears(type, &GuestBubble::OnApplause, &GuestBubble::OnLevelEnd);
}

// The two sizes

GuestBubble::BubbleContent::BubbleContent(engine::SceneObject& root) {
  const auto image = [&](const char* name) { return root.Find(name)->Get<engine::Image>(); };
  Base = image("base");
  Fill = image("fill");
  BaseGray = image("baseGrayCode");
  FillGray = image("fillGrayCode");
  // Optional, as SetGolden checks for it; the four images above must exist.
  GoldFrame = root.Find("goldFrame");
}

// The frame replaces the plain base and fill. The gray pair is switched separately by ShowGray.
void GuestBubble::BubbleContent::SetGolden(bool value) const {
  Base->SetEnabled(!value);
  Fill->SetEnabled(!value);
  if (GoldFrame) GoldFrame->SetActive(value);
}

void GuestBubble::BubbleContent::ShowGray(bool value) const {
  BaseGray->Object().SetActive(value);
  FillGray->Object().SetActive(value);
}

void GuestBubble::BubbleContent::Paint(const Color& color, float fill, float gray) const {
  Base->color = Fill->color = color;
  // The gray pair keeps the colour and takes just its opacity from `gray`. It also gets the same
  // fill, so that it covers exactly what is left of the ring.
  BaseGray->color = FillGray->color = {color.r, color.g, color.b, gray};
  Fill->SetFillAmount(fill);
  FillGray->SetFillAmount(fill);
}

void GuestBubble::OnCreate() {
  contentSmall = BubbleContent(*small);
  contentBig = BubbleContent(*big);
}

void GuestBubble::SetSpriteSet(const SpriteSet& set) const {
  contentSmall.Base->SetSprite(set.smallBase);
  contentSmall.Fill->SetSprite(set.smallFill);
  contentBig.Base->SetSprite(set.bigBase);
  contentBig.Fill->SetSprite(set.bigFill);
}

// What it shows

void GuestBubble::Activate(const engine::Sprite* picture) {
  // A reused bubble may still have the offset, size, gray and hurry mark of its last use.
  Get<CanvasPin>()->offset = {};
  Object().SetActive(true);
  Object().SetLocalScale(1);
  ShowPicture(picture);
  contentSmall.ShowGray(false);
  contentBig.ShowGray(false);
  if (body) body->SetActive(true);
  hurry->SetActive(false);
}

void GuestBubble::ShowPicture(const engine::Sprite* picture) const {
  icon->SetSprite(picture);
  icon->SetNativeSize();
}

void GuestBubble::ShowNext() const {
  // Null for a hint, a completed order or a station that is no reception desk. The mark is then
  // hidden and the size stays as it is.
  const auto* desk = order && !isComplete ? dynamic_cast<const ReceptionDesk*>(order->Interactable()) : nullptr;
  const Guest* guest = desk ? order->guest.Get() : nullptr;
  const bool isNext = guest && !LevelController::IsPayDoubled() && desk->IsNext(*guest);
  if (next) next->SetActive(isNext);
  if (!guest) return;
  constexpr float perSecond = 1.5f, sizeOfNext = 0.88f;
  const float size = Object().LocalScale().x, step = perSecond * engine::Clock::Get().Delta();
  // The size nears its goal by at most 1.5 a second. At 60 frames a second that is 0.025 a frame,
  // so shrinking from 1 to 0.88 takes about 0.08 seconds.
  Object().SetLocalScale(std::clamp(isNext ? sizeOfNext : SizeOver(*guest), size - step, size + step));
}

float GuestBubble::SizeOver(const Guest& guest) const {
  return guest.HasMovedIn() && !IsAtReception() ? 1 : sizeInLine;
}

bool GuestBubble::IsAtReception() const { return dynamic_cast<const MoveInOrder*>(order.get()); }

// Needs an order, as the second flag reads it unchecked; OnFrame calls this after its own null
// check.
void GuestBubble::ShowIfGrantedAtOnce() const {
  const bool isGranted = LevelController::LastOrdersLeft() > 0 && IsOpen() && CheckInLine::CouldBeServed(*order->guest);
  engine::Animator& animator = *Get<engine::Animator>();
  animator.SetBool("AtOnce", isGranted);
  // Once pay is doubled, an order that is not over is either granted at once or out of reach.
  // Before that the flag stays false.
  animator.SetBool("OutOfReach", LevelController::IsPayDoubled() && !order->IsOver() && !isGranted);
}

void GuestBubble::ShowTip() const {
  if (!tip || !order || !order->guest || isComplete) return;
  const auto* promised = CheckInLine::CheckInOf(*order->guest) ? order->guest->InChildren<Bonus>() : nullptr;
  const bool paysWell = order->asset && order->asset->showsPay;
  Get<engine::Animator>()->SetBool("Tips", promised || paysWell);
  // A promised bonus is shown in preference to the order's own reward. The latter is looked up by
  // the current speed, so the number can change while the guest waits.
  if (promised || paysWell)
    tip->SetText("+" + std::to_string(promised ? promised->Worth() : order->rewardConfig.At(order->GetSpeed())));
}

/// What others are calm about has them look at the clock. Who pays stays until somebody takes the money.
static bool IsImpatient(const Order& order) {
  // If the asset gives 10 seconds for the fast stage, an order with less than 6.5 counts as
  // impatient.
  constexpr float muchLess = 0.65f;
  const auto* stay = dynamic_cast<const MoveInOrder*>(&order);
  return order.asset && !(stay && stay->IsMoveOut()) && order.config.fast < muchLess * order.asset->config.Value().fast;
}

/// The money is taken as soon as they come by.
static bool PaysInPassing(const Order& order) {
  const auto* stay = dynamic_cast<const MoveInOrder*>(&order);
  const auto* walker = order.guest->Get<PersonWalker>();
  return stay && stay->IsMoveOut() && walker && walker->Velocity() != engine::Vec2() &&
         !LevelController::IsPayDoubled();
}

GuestBubble* GuestBubble::Take(ServantRole role) {
  // Gives null without a stage or without a pool for the role, so the caller has to check.
  const StageUI* stage = StageUI::Instance();
  const auto* pool = stage ? stage->bubbles.Find(role) : nullptr;
  return pool && *pool ? (*pool)->Get().Get<GuestBubble>() : nullptr;
}

void GuestBubble::Display(const std::shared_ptr<Order>& shown) {
  order = shown;
  shownSince = engine::Clock::Get().Time();
  // An order may be complete when it is first shown; OnFrame then leaves its mood alone and
  // ShowTip sets no price.
  isComplete = order->GetState() == State::COMPLETE;
  Guest& guest = *order->guest;
  // Comes before Activate, which resets the offset of the pin and so needs one to exist.
  CanvasPin::Pin(Object(), guest.bubblePin ? *guest.bubblePin : guest.Object());
  guest.OnOrderUpdate.Add(this, &GuestBubble::OnOrderUpdate);
  guest.OnOrderDecay.Add(this, &GuestBubble::OnOrderDecay);
  Activate(order->Icon());
  const auto* line = order->Interactable() ? order->Interactable()->Get<GuestQueue>() : nullptr;
  Object().SetLocalScale(SizeOver(guest));
  // Being served as a group overrides the size chosen for the single guest.
  if (line && line->IsServedTogether()) Object().SetLocalScale(sizeInGroup);
  // Brings the guest's animator and the label to the present stage without waiting for the next
  // decay event.
  OnOrderDecay(order);
  // Must be cleared before ShowTurn, which would otherwise read the state of the bubble's last
  // order.
  isAboutToLeave = isReassured = false;
  const Ring ring = RingOf(*order);
  SetSpriteSet(ColorOf(ring.stage));
  // Starts at the true level. A lower value left from the last order would look like patience
  // being given back.
  shownPatience = ring.fill;
  ShowTurn();
  contentSmall.SetGolden(order->IsGolden());
  contentBig.SetGolden(order->IsGolden());
  hasSmile = guest.isSmiling;
  hurry->SetActive(IsImpatient(*order));
  const auto* stay = dynamic_cast<const MoveInOrder*>(order.get());
  engine::Animator& animator = *Get<engine::Animator>();
  animator.SetBool("Pays", stay && stay->IsMoveOut());
  // Takes its place in one step, as a glide from the middle would be seen when the bubble appears.
  StepAside(true);
  paysInPassing = PaysInPassing(*order);
  // OnFrame hides the body of a bubble that is paid in passing, so it makes no sound either.
  if (!paysInPassing) Sound::Play(AudioEvent::BubbleAppear);
}

// Expects `order` to be null, as OnDeactivate leaves it. OnFrame then returns early, so the
// sprites, the full ring and the unlocked state set here are not overwritten.
void GuestBubble::ShowHint(Interactable& station, const engine::Sprite* thing, engine::SceneObject* over) {
  hintedAt = station;
  isComplete = false;
  CanvasPin::Pin(Object(), over ? *over : station.MarkerPoint());
  Activate(thing);
  SetLocked(false);
  SetSpriteSet(pinky);
  contentSmall.SetGolden(false);
  contentBig.SetGolden(false);
  contentSmall.Fill->SetFillAmount(1);
  contentBig.Fill->SetFillAmount(1);
}

void GuestBubble::Hide() { Get<engine::Animator>()->SetTrigger("Complete"); }

void GuestBubble::OnActivate() { engine::AtWork<GuestBubble>::Add(*this); }

void GuestBubble::OnDeactivate() {
  engine::AtWork<GuestBubble>::Remove(*this);
  // Lets go of the smile without fading it, so that one earned by a completed order can go on in
  // the score bar. Orders that fail fade theirs through ClearSmile.
  smile = nullptr;
  debugLabel.Hide();
  if (!order) return;
  // The guest may be gone before its bubble is, and then there is nothing to unsubscribe from.
  if (order->guest) {
    order->guest->OnOrderUpdate.Remove(this, &GuestBubble::OnOrderUpdate);
    order->guest->OnOrderDecay.Remove(this, &GuestBubble::OnOrderDecay);
  }
  order = nullptr;
}

void GuestBubble::ShowTurn() {
  // At the reception a tap serves anybody before others, and wishes are to be compared.
  const bool waitsForTurn = order->IsLocked() && !IsAtReception();
  // Somebody about to lose patience is brought to the front even while the order is locked.
  SetLocked(waitsForTurn && !isAboutToLeave);
}

/// Locked ones lie behind the others.
void GuestBubble::SetLocked(bool value) {
  value ? Object().ToFirst() : Object().ToLast();
  Get<engine::Animator>()->SetBool("Locked", value);
}

// Its place

float GuestBubble::Width() const { return Object().InterfaceRectangle()->WorldBounds().width; }

// Treats bubbles as circles and moves by half of each overlap, since the neighbour gives way by
// the other half. With a width of 100 and a ring of 0.88 they should be 88 apart. At a distance of
// 40 on the same height 48 is hidden, so each moves 24.
float GuestBubble::WayAside() const {
  const float ring = next && next->ActiveSelf() ? 1.16f : 0.88f;
  // Places are compared without their offsets. Otherwise each step aside would change the overlap
  // it was computed from, and the bubbles would swing.
  const engine::Vec2 place = Get<CanvasPin>()->Placed();
  const float own = Width(), apart = ring * own;
  float way = 0;
  bool isEarlier = true;
  for (const GuestBubble* other : engine::AtWork<GuestBubble>::All()) {
    // Bubbles at the same x are parted by their order in the list: those listed before this one
    // push it right, those after it push it left. Two of them thus never choose the same side.
    if (other == this) isEarlier = false;
    if (other == this || !other->order || other->isComplete) continue;
    const engine::Vec2 between = place - other->Get<CanvasPin>()->Placed();
    // Also keeps the root below from being taken of a negative number.
    if (std::abs(between.x) > apart || std::abs(between.y) > apart) continue;
    const float hidden = std::sqrt(apart * apart - between.y * between.y) - std::abs(between.x);
    const bool goesRight = between.x == 0 ? isEarlier : between.x > 0;
    if (hidden > 0) way += (goesRight ? hidden : -hidden) / 2;
  }
  // Pushes from several neighbours add up; the limit of 45 percent of the width keeps the bubble
  // near its guest.
  const float most = own * 0.45f;
  return std::clamp(way, -most, most);
}

void GuestBubble::StepAside(bool atOnce) const {
  constexpr float glide = 8, hair = 0.001f;
  auto& pin = *Get<CanvasPin>();
  if (!pin.IsPinned()) return;
  // Covers a share of the remaining way, about 13 percent a frame at 60 frames a second. The limit
  // of 1 keeps a long frame from overshooting.
  const float part = atOnce ? 1 : std::min(1.0f, glide * engine::Clock::Get().Delta());
  const engine::Vec2 place{WayAside(), 0};
  const engine::Vec2 step = (place - pin.offset) * part;
  // Comes to rest within a thousandth of the width, as the share alone would go on with ever
  // smaller steps.
  if (step.Length() < hair * Width()) return;
  pin.offset += step;
  // The pin itself reacts only to its point, so a new offset has to be applied by hand.
  pin.UpdatePosition();
}

// Patience

GuestBubble::Ring GuestBubble::RingOf(const Order& order) {
  const Order::TimeConfig& shown = order.config;
  // Written as a negation so that NaN ends here, too.
  if (!(shown.Total() > 0)) return {};
  const float waited = order.SecondsWaited();
  const Speed stage = shown.StageAt(waited);
  const float length = shown.GetTime(stage);
  // A stage without length or end holds the ring where the stage begins, and the division by a
  // zero length is avoided.
  const bool isEndless = length == 0 || (stage == Speed::SLOW && shown.neverExpires);
  const float gone = isEndless ? 0 : std::min((waited - shown.BeginOf(stage)) / length, 1.0f);
  // Each stage has a third of the ring, however many seconds it lasts. Halfway through the stage
  // with the value 1 this gives 1 - (1 + 0.5) / 3 = 0.5.
  return {stage, 1 - (float(stage) + gone) / 3};
}

const GuestBubble::SpriteSet& GuestBubble::ColorOf(Speed stage) const {
  return stage == Speed::FAST ? green : stage == Speed::MEDIUM ? yellow : red;
}

void GuestBubble::OnOrderDecay(const std::shared_ptr<Order>& changed) {
  const Speed speed = changed->GetSpeed();
  // NaN stands for an order that does not run out, and its guest shows no impatience.
  const bool endless = std::isnan(changed->GetRemainingTime());
  debugLabel.Show(Object(), changed->config.GetTime(speed));
  engine::Animator& guest = *changed->guest->animator;
  guest.SetInt("Impatience", endless ? 0 : int(speed));
  // Nobody smiles while angry, but whoever is comforted in time does again.
  if (smile) smile->SetLocalScale(speed == Speed::SLOW ? 0 : 1);
}

bool GuestBubble::IsSeenTo() const {
  const Interactable* station = order->Interactable();
  const auto* line = station ? station->Get<GuestQueue>() : nullptr;
  // A group served together is seen to as soon as its station is queued, so all its bubbles show
  // that at the same time.
  return order->GetState() == State::IN_SERVICE || order->GetState() == State::COMPLETE ||
         (line && line->IsServedTogether() && station->isQueued);
}

void GuestBubble::OnFrame() {
  // These two run before the check for null because they handle it themselves; ShowNext also has
  // to hide its mark on a hint.
  ShowTip();
  ShowNext();
  if (!order) return;
  StepAside(false);
  const Ring ring = RingOf(*order);
  SetSpriteSet(ColorOf(ring.stage));
  // A completed bubble keeps the mood that Complete gave it.
  if (order->guest && !isComplete) {
    Reassure();
    ShowMood();
  }
  const auto* stay = dynamic_cast<const MoveInOrder*>(order.get());
  if (stay && stay->HasGivenUpDream()) ShowPicture(anySuite);
  if (handedOver) handedOver->SetActive(!stay && IsSeenTo());
  const bool hasSuiteKept = order->guest && Booking::SuiteOf(*order->guest);
  const bool lacksCompany = order->lacksCompany && order->GetState() == State::SERVABLE;
  // Once false it stays false until the next Display, so a bubble that appeared because the guest
  // stopped does not vanish when the guest walks on.
  paysInPassing = paysInPassing && order->guest && PaysInPassing(*order);
  // A wish that was not seen does not show up when it is granted.
  if (body && !isComplete) body->SetActive(!hasSuiteKept && !lacksCompany && !order->isShownByOther && !paysInPassing);
  const float remaining = order->GetRemainingTime();
  constexpr float refill = 0.8f;  // Seconds of a whole ring, so that one sees what has been given back.
  // Falls together with the true level but rises by at most 1.25 a second: from 0.4 back to a full
  // ring takes 0.48 seconds.
  shownPatience = std::min(ring.fill, shownPatience + engine::Clock::Get().Delta() / refill);
  // For a remaining time of NaN the comparison is false, so such an order never turns gray.
  const bool isGray = order->GetState() != State::EXPIRED && !order->config.neverExpires && remaining <= GrayOutTime;
  // The curve is read from 0, when graying begins, to 1, when no time is left.
  const float gray = isGray ? std::clamp(grayOutCurve.At(1 - remaining / GrayOutTime), 0.0f, 1.0f) : 0;
  for (const auto& [content, color] : {std::pair(&contentSmall, smallColor), std::pair(&contentBig, bigColor)}) {
    content->Paint(color, shownPatience, gray);
    content->ShowGray(isGray);
  }
  const bool isLosingPatience = IsOpen() && !order->guest->IsContent() && !order->config.neverExpires;
  const bool hurries = isLosingPatience && order->PatienceLeft() <= HurryPart;
  Get<engine::Animator>()->SetBool("Hurry", hurries);
  ShowIfGrantedAtOnce();
  // Runs on a change alone, as ShowTurn also reorders the bubble among its siblings. Done each
  // frame, it would keep reshuffling what lies on top.
  if (std::exchange(isAboutToLeave, hurries) != hurries) ShowTurn();

  // The smile is a child of the score bar, so it does not follow the bubble by itself. After
  // completion it is left alone.
  if (smile && !isComplete && smile->Position() != smilePin->Position()) smile->SetPosition(smilePin->Position());
}

// The end of the order

void GuestBubble::OnOrderUpdate(const std::shared_ptr<Order>& changed) {
  // While it pops, the guest may have the next wish already.
  if (changed != order) return;
  ShowTurn();
  engine::Animator& animator = *Get<engine::Animator>();
  switch (changed->GetState()) {
    case State::EXPIRED:
      Sound::Play(AudioEvent::BubbleDeath);
      // Where it costs a heart, that breaks in its place.
      animator.SetTrigger(MissesWidget::Counts(*changed) ? "Disappear" : "Expire");
      ClearSmile();
      break;
    case State::CANCELED:
      animator.SetTrigger("Disappear");
      ClearSmile();
      break;
    case State::COMPLETE:
      Complete();
      break;
    default:
      break;
  }
  contentSmall.SetGolden(changed->IsGolden());
  contentBig.SetGolden(changed->IsGolden());
}

void GuestBubble::OnLevelEnd(const Level_End& event) {
  if (event.Win) Forget();
}

void GuestBubble::Forget() {
  // Plays the way out without touching the order. A completed bubble is already on its way and
  // must not get a second trigger.
  if (!order || isComplete) return;
  Get<engine::Animator>()->SetTrigger("Disappear");
  ClearSmile();
}

bool GuestBubble::IsOpen() const {
  return order && order->guest && !isComplete && order->GetState() == Order::State::SERVABLE;
}

void GuestBubble::Complete() {
  // A second call is logged and ends here, so that neither the animation nor the gold plays twice.
  if (std::exchange(isComplete, true)) return engine::Log::Error("Order already has been compleeted ");
  const bool isGlad = !order->CostsSmile();
  BubbleBecomeServable();  // It may have been tapped before it was up.
  ShowMood();
  order->guest->animator->SetInt("Impatience", 0);
  engine::Animator& animator = *Get<engine::Animator>();
  animator.SetBool("Locked", false);
  animator.SetBool("Glad", isGlad);
  animator.SetTrigger("Complete");
  if (smile && isGlad) smile->SetLocalScale(1);
  if (gold && order->IsGolden()) gold->Play();
}

// Smiles

/// Whoever has a promise or sees somebody coming looks calm until that is taken back.
void GuestBubble::Reassure() {
  // The guest is kept calm each frame, over whatever a decay event sets meanwhile. The stage's
  // impatience is brought back once, in the frame in which the calm ends.
  const bool wasReassured = std::exchange(isReassured, order->guest->IsContent() || order->guest->IsServed());
  if (isReassured)
    order->guest->animator->SetInt("Impatience", 0);
  else if (wasReassured)
    OnOrderDecay(order);
}

void GuestBubble::ShowMood() {
  const bool isSad = order->guest->IsSad();
  frown->SetActive(isSad);
  order->guest->animator->SetBool("SuppressEmote", isSad);
  // The exchange clears `hasSmile`, so the guest sighs once for a bubble, and only if it was
  // smiling when the bubble was displayed.
  if (!isSad || !std::exchange(hasSmile, false)) return;
  if (auto* body = order->guest->InChildren<engine::RigPlayer>()) body->Gesture("sigh");
}

// Can be called by name as well as by Complete, whichever comes first. The check of `smile` keeps
// the second call from taking another one out of the pool. A smile is shown just for a fast
// move-out of a smiling guest, in a level whose goal is smiles.
void GuestBubble::BubbleBecomeServable() {
  const auto* checkOut = dynamic_cast<const MoveInOrder*>(order.get());
  // Whoever came at a level's very end may be gone already.
  if (smile || !checkOut || !checkOut->IsMoveOut() || order->GetSpeed() != Speed::FAST) return;
  if (!order->guest || !order->guest->isSmiling) return;
  auto* scoreBar = engine::Scenes::Get().First<ScoreObjWidget>();
  if (!scoreBar || ObjectivesController::ScoreObjective->Type() != ObjectiveType::Smile) return;
  smile = scoreBar->objectsPools[ObjectiveType::Smile]->Get();
  smile->SetParent(&scoreBar->bar->Object());
  smile->SetLocalScale(1);
  smile->SetPosition(smilePin->Position());
  smile->SetActive(true);
}

void GuestBubble::ClearSmile() {
  if (smile) smile->Get<ScoreScript_Smiles>()->ForceFadeOut();
  smile = nullptr;
}

bool GuestBubble::IsSurprise() const {
  constexpr double reaction = 0.5;
  const Guest* guest = order ? order->guest.Get() : nullptr;
  if (!guest || !guest->GetSuite() || IsAtReception() || Thought::IsGuessable(*guest)) return false;
  // A wish displayed at 12.0 seconds counts as a surprise until just before 12.5, unless what it
  // asks for is at hand. The checks above leave out the reception and wishes known in advance.
  return engine::Clock::Get().Time() < shownSince + reaction && !guest->GetSuite()->IsWishAtHand();
}

// A tap on what is wanted is a tap on where it is to be had.
void GuestBubble::OnPointerDown(engine::PointerEvent& event) {
  Interactable* target = order ? order->Interactable() : hintedAt.Get();
  auto* desk = order ? dynamic_cast<ReceptionDesk*>(target) : nullptr;
  // Tried before the station's state is looked at, so that even a disabled one can serve at once.
  // If it declines, the tap goes on below.
  if (target && LevelController::IsDoublePayTold() && IsOpen() && target->ServeAtOnce(*order->guest)) return;
  // With nothing to tap here, the event goes to what lies behind, or the bubble would swallow it.
  if (!target || !target->ActiveAndEnabled())
    return engine::EventSystem::Get().SendBehind(Object(), &engine::PointerDownHandler::OnPointerDown, event);
  // IsSurprise is true only with an order, a guest and a suite, so this chain needs no checks of
  // its own. If the tap is not kept, it is handled as usual.
  if (IsSurprise() && order->guest->GetSuite()->booking.KeepForNext()) return;
  // The desk is told whose bubble was tapped, which the plain event sent to other stations does
  // not say.
  if (desk) return desk->OnTapped(order->guest.Get());
  engine::EventSystem::SendTo(target->Object(), &engine::PointerDownHandler::OnPointerDown, event);
}

}  // namespace Corvane
