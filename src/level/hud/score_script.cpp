#include "level/hud/score_script.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/collections/object_pool.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "engine/time/moves.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/comments/bark_controller.h"
#include "hotel/comments/clear_view.h"
#include "hotel/people/person_walker.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/hud/canvas_pin.h"
#include "level/hud/guest_bubble.h"
#include "level/hud/score_obj_widget.h"
#include "level/hud/stage_ui.h"
#include "level/objectives/objectives_controller.h"
#include "level/orders/move_in_order.h"
#include "sound/sound_manager.h"
#include "values/value_text.h"

namespace Corvane {

void ScoreScript::Init(ScoreObjWidget& scoreBar, const std::shared_ptr<Order>& paid) {
  barScript = scoreBar;
  order = paid;
  isPlaced = false;
  way.reset();
  Object().GetOrAdd<CanvasPin>().Unpin();  // It would go to whoever has paid with it before.
  Object().SetActive(true);
  // The sooner somebody is served, the larger looks what they give.
  constexpr float sizes[] = {1, 0.88f, 0.76f};
  Object().SetLocalScale(sizes[size_t(paid->GetSpeed())]);
  IsObject = ScoreObjWidget::Counted() == FabType();
  Animator().SetBool("IsObject", IsObject);
  const bool isSeenAlready = FabType() == ObjectiveType::Smile;
  Animator().SetBool("Second", FabType() != ObjectiveType::Gold && !isSeenAlready && paid->Reward.Gold.Calculate() > 0);
  FollowGuest();
}

void ScoreScript::FollowGuest() {
  // Whoever has paid at the desk goes past the hostess, whom their coins would hide.
  if (!order->guest || order->guest->hasCheckedOut) return;
  // A doubled sum takes longer to read, and whoever has a key goes past others meanwhile.
  if (FabType() == ObjectiveType::Gold && order->IsGolden() && dynamic_cast<const MoveInOrder*>(order.get())) {
    constexpr float overWishes = 80;
    return Object().SetPosition(Object().Position() + engine::Vec3(InDisplay({0, overWishes})));
  }
  auto& pin = Needed(Get<CanvasPin>());
  pin.pinnedTo = order->guest->bubblePin ? *order->guest->bubblePin : order->guest->Object();
  pin.offset = Object().Position().Flat() - pin.Target();
  pin.within = Room();
  pin.UpdatePosition();
}

/// Neither the display's edges nor the rooms' signs below its bar are covered.
engine::Rect ScoreScript::Room() const {
  const engine::Rect bar = barScript->Object().InterfaceRectangle()->WorldBounds();
  const engine::Rect display = barScript->Object().Parent()->InterfaceRectangle()->WorldBounds();
  const engine::Vec2 margin{HalfSize().x + 0.4f * bar.height, 1.6f * bar.height};
  return engine::Rect::Between(display.Min() + margin, {display.Max().x - margin.x, bar.y - margin.y});
}

/// What players would miss there, and words that they are just reading.
static int HiddenBy(const engine::Rect& place, engine::Vec2 velocity = {}, const ClearView::IsKin& isKin = {}) {
  constexpr int wordsWorth = 50;
  const BarkController* words = BarkController::Instance();
  return ClearView::Instance()->HiddenBy(place, velocity, isKin) + (words && words->IsSaidIn(place) ? wordsWorth : 0);
}

/// Somebody may stand just where a prize is to be seen, or speak there.
void ScoreScript::StepAside() {
  constexpr engine::Vec2 step{200, 120};
  if (!ClearView::Instance()) return;
  const engine::Rect room = Room();
  const engine::Vec2 payer = Object().Position().Flat(), half = HalfSize(), most = room.Max();
  const engine::Vec2 from{std::clamp(payer.x, room.x, most.x), std::clamp(payer.y, room.y, most.y)};
  std::vector<engine::Vec2> places = {from};
  for (const engine::Vec2 way : {engine::Vec2{0, 1}, {0, -1}, {1, 0}, {-1, 0}, {1, 1}, {-1, 1}, {1, -1}, {-1, -1}}) {
    const engine::Vec2 place = from + InDisplay({way.x * step.x, way.y * step.y});
    if (room.Contains(place)) places.push_back(place);
  }
  const engine::Vec2 best = std::ranges::min(
      places, {}, [&](engine::Vec2 middle) { return HiddenBy(engine::Rect::Between(middle - half, middle + half)); });
  Object().SetPosition({best.x, best.y, Object().Position().z});
}

/// Beside the giver's head, outwards if possible, above it, or before the chest, wherever that hides least. Among many
/// that is where the wish hung, or beside that. It moves for nothing less.
engine::Vec2 ScoreScript::BestWay() const {
  constexpr float high = 50, low = -45, above = 84, wish = 130, chest = -165;
  // At the party neighbours stand close on both sides.
  if (LevelController::IsDoublePayTold()) return {0, wish};
  const engine::Vec2 size = Size();
  const float beside = size.x / 2 + 35;
  const CanvasPin& pin = Needed(Get<CanvasPin>());
  const float outwards = pin.Target().x > Object().Parent()->Position().x ? beside : -beside;
  std::vector<engine::Vec2> ways = {{outwards, high}, {-outwards, high}, {0, above},
                                    {outwards, low},  {-outwards, low},  {0, wish},
                                    {outwards, wish}, {-outwards, wish}, {0, chest}};
  const auto isBehindFace = [&](engine::Vec2 one) { return one.x * way->x <= 0 && std::min(one.y, way->y) < high; };
  if (way) std::erase_if(ways, isBehindFace), ways.insert(ways.begin(), *way);
  if (!ClearView::Instance()) return ways[0];
  const auto* walker = order->guest ? order->guest->Get<PersonWalker>() : nullptr;
  const engine::Vec2 velocity = walker ? walker->Velocity() : engine::Vec2();
  // The wish that is served goes, and a key follows the coins in their place.
  const auto isKin = [&](const engine::SceneObject& one) {
    const auto* other = one.Get<CanvasPin>();
    return other && other->pinnedTo == pin.pinnedTo;
  };
  return std::ranges::min(ways, {}, [&](engine::Vec2 one) {
    const engine::Vec2 middle = pin.PlaceAt(InDisplay(one)), half = InDisplay(size / 2);
    return HiddenBy(engine::Rect::Between(middle - half, middle + half), velocity, isKin);
  });
}

engine::Vec2 ScoreScript::Size() const { return Object().InterfaceRectangle()->Size(); }

engine::Vec2 ScoreScript::HalfSize() const { return InDisplay(Size() / 2); }

/// The display may be drawn at another size than it was laid out in.
engine::Vec2 ScoreScript::InDisplay(engine::Vec2 way) const {
  const engine::SceneObject& display = *Object().Parent();
  return (display.ToWorld(engine::Vec3(way)) - display.ToWorld({})).Flat();
}

void ScoreScript::TakePlace() {
  constexpr float next = 88;
  auto& pin = Needed(Get<CanvasPin>());
  if (!pin.pinnedTo) {
    // What guests pay stays where their wish hung, or it would seem to be somebody else's.
    if (!order->guest) StepAside();
    return;
  }
  const auto gifts = engine::Scenes::Get().All<ScoreScript>();
  const auto mate = std::ranges::find_if(gifts, [&](const ScoreScript* one) {
    return one != this && one->isPlaced && one->order == order && one->FabType() != ObjectiveType::Gold;
  });
  if (mate == gifts.end()) {
    way = BestWay();
    pin.offset = InDisplay(*way);
  } else {
    const engine::Vec2 offset = (*mate)->Get<CanvasPin>()->offset;
    pin.offset = offset + InDisplay({offset.x > 0 ? next : -next, 0});
  }
  pin.UpdatePosition();
  isPlaced = true;
}

/// Only now one sees where the giver goes, and whom they meet.
void ScoreScript::OnFrame() {
  Animator().SetBool("Winning", IsObject && LevelController::IsPayDoubled() && !LevelController::IsDoublePayTold());
  auto* pin = Get<CanvasPin>();
  if (!way || !pin || !pin->pinnedTo) return;
  constexpr float glide = 12;
  way = BestWay();
  pin->offset += (InDisplay(*way) - pin->offset) * std::min(1.0f, glide * engine::Clock::Get().Delta());
  pin->UpdatePosition();
}

void ScoreScript::StartAnimator() {
  Animator().SetTrigger("Start");
  Sound::Play(AudioEvent::AcceptButtonTap);
}

void ScoreScript::StartMoving() {
  if (!IsObject || !barScript) return;
  Needed(Get<CanvasPin>()).Unpin();
  // Behind all wishes, and into the bar from behind.
  Object().SetParent(&StageUI::Instance()->Object());
  Object().ToFirst();
  barScript->Fly(Object(), Amount());
}

void ScoreScript::ReturnToPool() {
  if (auto* pooled = Get<engine::ObjectPool::PooledObject>())
    pooled->ReturnToPool();
  else
    Object().Destroy();
}

// Gold

void ScoreScript_Gold::Describe(engine::Type<ScoreScript_Gold>& type) {
  type.Field("amountLabel", &ScoreScript_Gold::amountLabel)
      .Field("coin", &ScoreScript_Gold::coin)
      .Call("ScoreDoubling", &ScoreScript_Gold::ScoreDoubling);
}

void ScoreScript_Gold::Init(ScoreObjWidget& scoreBar, const std::shared_ptr<Order>& paid) {
  amount = std::floor(paid->Reward.Gold.Calculate());  // Whole coins are what is paid.
  ScoreScript::Init(scoreBar, paid);
  counting = false;
  ShowAmount(LevelController::IsDoublePayTold() ? float(Amount()) : amount);
  Animator().SetBool("Large", IsLarge());
}

/// Where coins are not the goal, there is no place for them in the bar.
void ScoreScript_Gold::StartMoving() {
  const engine::Vec3 away{0, 160};
  constexpr float seconds = 0.3f;
  coin->SetLocalPosition({});
  const engine::Vec3 course = IsObject ? barScript->FillEnd() - coin->Position() : away;
  coin->SetRotation(engine::Degrees(std::atan2(course.y, course.x)));
  if (IsObject)
    barScript->Fly(*coin, Amount());
  else
    engine::MoveLocalTo(*coin, away, seconds).Play();
}

/// What guests pay is everyday; other sums are prizes.
bool ScoreScript_Gold::IsLarge() const {
  constexpr float large = 30;
  return IsPrize() && amount >= large;
}

int ScoreScript_Gold::Amount() const { return int(amount) * (order->isPaidTwice ? 2 : 1); }

void ScoreScript_Gold::ShowAmount(float value) { amountLabel->SetText("+" + ValueToText(value)); }

void ScoreScript_Gold::ScoreDoubling() {
  // Once everybody pays double, the sum is there from the start.
  if (!order->isPaidTwice || LevelController::IsDoublePayTold()) return;
  counting = true;
  counted = 0;
  Animator().SetTrigger("DoubleIncome");
}

void ScoreScript_Gold::OnFrame() {
  ScoreScript::OnFrame();
  if (!counting) return;
  // It waits a little, and then takes 27 steps of a sixtieth of a second, or one for each coin when there are fewer.
  constexpr float stepsInSecond = 60, wait = 4, steps = 27;
  counted += engine::Clock::Get().Delta();
  const float step = std::max(1.0f, std::round(amount / steps));
  const float value = amount + step * std::floor(std::max(counted * stepsInSecond - wait, 0.0f));
  counting = value < 2 * amount;
  ShowAmount(std::min(value, 2 * amount));
}

// Likes

void ScoreScript_Likes::Init(ScoreObjWidget& scoreBar, const std::shared_ptr<Order>& paid) {
  ScoreScript::Init(scoreBar, paid);
  // Where they count, one sees who gives them.
  Animator().SetBool("First", !IsObject);
  Animator().SetBool("Second", false);
}

// Match keys

void ScoreScript_MatchKeys::Describe(engine::Type<ScoreScript_MatchKeys>& type) {
  type.Field("thanks", &ScoreScript_MatchKeys::thanks);
}

void ScoreScript_MatchKeys::Init(ScoreObjWidget& scoreBar, const std::shared_ptr<Order>& paid) {
  ScoreScript::Init(scoreBar, paid);
  // Taken along, it would look like the key of each suite that its guest passes, and where it does not count, like a
  // riddle.
  Animator().SetBool("First", true);
  const auto* checkIn = dynamic_cast<const MoveInOrder*>(order.get());
  for (const auto& key : thanks->Children()) key->SetActive(checkIn && checkIn->MatchKeyName() == key->Name());
}

// What animators call

static ScoreScript* FlyerOf(const engine::Animator& animator) {
  return animator.Object().InParents<ScoreScript>(engine::Inactive::Include);
}

void ShowScoreState::OnEnter(engine::Animator& animator, const engine::AnimatorState&) {
  EventManager::Fire(Order_Finished{animator.Object().Get<GuestBubble>()});
}

void ScoreTakePlace::OnEnter(engine::Animator& animator, const engine::AnimatorState&) {
  if (ScoreScript* flyer = FlyerOf(animator)) flyer->TakePlace();
}

void ScoreFlyTo::OnEnter(engine::Animator& animator, const engine::AnimatorState&) {
  if (ScoreScript* flyer = FlyerOf(animator)) flyer->StartMoving();
}

void ScoreFabEndState::OnEnter(engine::Animator& animator, const engine::AnimatorState&) {
  if (ScoreScript* flyer = FlyerOf(animator)) flyer->ReturnToPool();
}

}  // namespace Corvane
