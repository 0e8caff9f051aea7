#include "hotel/comments/bark_bubble.h"

#include <algorithm>

#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "hotel/comments/bark_controller.h"
#include "hotel/comments/clear_view.h"
#include "hotel/people/person_walker.h"
#include "level/hud/canvas_pin.h"
#include "windows/pause_controller.h"
#include "windows/window_manager.h"

namespace Corvane {

using engine::Clock;

/// As the view from the hotel counts it.
static constexpr int halfAFace = 12;

void BarkBubble::Describe(engine::Type<BarkBubble>& type) {
  type.Field("text", &BarkBubble::text)
      .Field("speechFrame", &BarkBubble::speechFrame)
      .Field("tip", &BarkBubble::tip)
      .Field("speech", &BarkBubble::speech)
      .Field("tapToContinue", &BarkBubble::tapToContinue)
      .Field("clickRaycastReceiver", &BarkBubble::clickRaycastReceiver);
  Hears(type, &BarkBubble::OnLanguageChange);
}

void BarkBubble::OnCreate() {
  animator = Get<engine::Animator>();
  speechFrameLocal = speechFrame->LocalPosition();
  tipLocal = tip->LocalPosition();
}

void BarkBubble::Play(engine::SceneObject& at, const std::string& words, bool pauses, float hideAt) {
  point = at;
  term = words;
  pause = pauses;
  autoHideTime = hideAt;
  CanvasPin::Pin(Object(), at);
  if (!tooltipTextController) tooltipTextController.emplace(*text, *speechFrame->InterfaceRectangle());
  tooltipTextController->SetText(term, false, nullptr);
  if (tapToContinue) tapToContinue->SetActive(pause);
  Object().SetActive(true);
  aside = best = {};
  waited = 0;
  givesWay = comesAtOnce = answers = isLeaving = false;
  seenFor = 0;
}

void BarkBubble::Hide() {
  autoHideTime = -1;
  isLeaving = true;
  if (animator) animator->SetTrigger("Disappear");
  if (BarkController* controller = BarkController::Instance()) controller->Dismiss(*this);
}

bool BarkBubble::GoesBefore(const BarkBubble& other) const {
  if (WasSeen() || isLeaving) return false;
  return answers != other.answers ? answers : comesAtOnce && !other.comesAtOnce;
}

float BarkBubble::ReadingTime() const {
  constexpr float perLetter = 0.06f;
  return perLetter * float(text->Shown().size());
}

/// Nobody begins before a face, nor while running, since that cannot be read. Somebody may pass under words that have
/// begun, and under good advice stand until it is read. Whoever runs off after that takes no words along.
int BarkBubble::MayHide() const {
  constexpr int nothingAtAll = -1, allButWishes = 99;
  constexpr float stroll = 150;
  if ((!WasSeen() || IsRead()) && Velocity().Length() > stroll) return nothingAtAll;
  return !WasSeen() ? 0 : comesAtOnce && !IsRead() ? allButWishes : halfAFace;
}

void BarkBubble::SetHideOnTap(bool value) {
  hideOnTap = value;
  if (clickRaycastReceiver) clickRaycastReceiver->takesTouches = value;
}

void BarkBubble::OnPointerDown(engine::PointerEvent&) {
  if (hideOnTap) Hide();
}

void BarkBubble::OnActivate() {
  speechFrame->SetLocalPosition(speechFrameLocal);
  tip->SetLocalPosition(tipLocal);
  speech->alpha = 0;
  if (pause) PauseController::Instance()->PauseBy(this);
}

void BarkBubble::HideSoon() {
  constexpr float aGlance = 0.8f;
  if (!WasSeen() || seenFor >= aGlance) return Hide();
  autoHideTime = std::min(autoHideTime, float(Clock::Get().Time()) + aGlance - seenFor);
}

void BarkBubble::OnDeactivate() {
  if (PauseController* holder = PauseController::Instance()) holder->UnpauseBy(this);
  if (BarkController* controller = BarkController::Instance()) controller->Dismiss(*this);
}

void BarkBubble::WaitForSilence() {
  // Small talk is about what has just happened, and whoever says it may be on the way out.
  const float patience = givesWay ? 0.6f : 2.5f;
  const float passed = Clock::Get().Delta();
  waited += passed;
  if (autoHideTime != -1) autoHideTime += passed;
  if (waited > patience) Hide();
}

void BarkBubble::OnFrame() {
  // Nobody else shall seem to go on with them.
  if (!isLeaving && !(point && point->Active())) Hide();
  if (!WasSeen() && !isLeaving) WaitForSilence();
  if (autoHideTime == -1) return;
  // While it stops the game's time itself, real time counts.
  if (pause) autoHideTime -= Clock::Get().RealDelta();
  if (Clock::Get().Time() >= autoHideTime) Hide();
}

/// Where the frame is in the world when it is so far beside its resting place. It is pushed just inside the room for
/// words; left and bottom edges win.
engine::Rect BarkBubble::PlaceAt(engine::Vec2 beside, const BarkController& bounds) const {
  const engine::Vec2 size = speechFrame->InterfaceRectangle()->Size();
  const engine::Vec3 corner = speechFrameLocal + engine::Vec3(beside.x - size.x / 2, beside.y);
  engine::Rect frame =
      engine::Rect::Between(Object().ToWorld(corner).Flat(), Object().ToWorld(corner + engine::Vec3(size)).Flat());
  frame.x = std::max(std::min(frame.x, bounds.MaxX - frame.width), bounds.MinX);
  frame.y = std::max(std::min(frame.y, bounds.MaxY - frame.height), bounds.MinY);
  return frame;
}

/// From its resting place over the head. Words may also begin or end there, or stand beside the face, or else above
/// what hangs over the head and its neighbours. Once they are read they only slide along, or follow behind whoever
/// walks.
std::vector<engine::Vec2> BarkBubble::Places() const {
  constexpr float corner = 50, cheek = 92, mouth = 75, above = 78;
  const engine::Vec2 size = speechFrame->InterfaceRectangle()->Size();
  const bool hasWish = HasWishBelow();
  std::vector<engine::Vec2> places;
  if (best.y <= 0 || hasWish) places.push_back(best);
  const auto addRow = [&](float height) {
    for (const float part : {0.0f, 0.25f, -0.25f, 0.5f, -0.5f, 0.75f, -0.75f, 1.0f, -1.0f})
      places.emplace_back(part * (size.x / 2 - corner), height);
  };
  const bool isRead = IsRead();
  if (!isRead) addRow(0);
  if (isRead && Side(best) == 0) addRow(hasWish ? best.y : 0);
  // Nobody walks into their own words.
  for (const float side : {1.0f, -1.0f})
    if (side * Velocity().x < 0 || (!isRead && Velocity().x == 0))
      places.emplace_back(side * (size.x / 2 + cheek), -speechFrameLocal.y - mouth - size.y / 2);
  if (isRead) return places;
  addRow(above);
  addRow(2 * above);
  return places;
}

engine::Vec2 BarkBubble::Velocity() const {
  const auto* walker = point ? point->InParents<PersonWalker>() : nullptr;
  return walker ? walker->Velocity() : engine::Vec2();
}

bool BarkBubble::HasWishBelow() const {
  constexpr engine::Vec2 halfAHead{40, 0}, up{0, 60};
  const engine::Vec2 head = Object().Position().Flat();
  const ClearView* view = ClearView::Instance();
  return view && view->HidesWish(engine::Rect::Between(head - halfAHead, head + halfAHead + up));
}

/// The speaker's own, where the edge of the screen leaves the words no room beside it.
bool BarkBubble::HidesFace(const engine::Rect& frame, const BarkController& bounds) const {
  const engine::Vec2 pin = Object().Position().Flat();
  return frame.Overlaps(engine::Rect::Between({pin.x - 30, bounds.MinY}, {pin.x + 30, pin.y - 40}));
}

/// What the words would hide there, and whose they would seem to be.
int BarkBubble::HiddenAt(engine::Vec2 place, const BarkController& bounds) const {
  constexpr int everything = 1000;
  const ClearView* view = ClearView::Instance();
  if (!view) return 0;
  const engine::Vec2 velocity = Velocity();
  const engine::Rect frame = PlaceAt(place, bounds);
  if (HidesFace(frame, bounds)) return everything;
  const int hidden = view->HiddenBy(frame, velocity);
  if (place.y <= 0) return hidden;
  constexpr engine::Vec2 halfAHead{40, 0};
  const engine::Vec2 head = Object().Position().Flat();
  const engine::Rect between = engine::Rect::Between(head - halfAHead, engine::Vec2(head.x, frame.y) + halfAHead);
  return hidden + view->HiddenBy(between, velocity, [](const engine::SceneObject&) { return true; });
}

/// Where they have no room, words are not said. They go when they come to hide somebody, when the camera has left them
/// behind at the edge or over the speaker's own face, and are not seen below a window.
void BarkBubble::OnLateFrame() {
  const BarkController* bounds = BarkController::Instance();
  const float passed = pause ? Clock::Get().RealDelta() : Clock::Get().Delta();
  if (allowOffscreen || !bounds) {
    speech->alpha = 1;
    seenFor += passed;
    return;
  }
  constexpr float glide = 8;
  const bool underWindow = WindowManager::Exists() && WindowManager::Instance().HasWindows();
  const bool mayWait = !pause && !bounds->IsWaitingForTap();
  const bool begins = !WasSeen();
  const bool waits = mayWait && (underWindow || (!hideOnTap && bounds->HasToWait(*this)));
  speech->alpha = waits || (begins && isLeaving) ? 0 : 1;
  // Whoever hasn't spoken yet looks for a place once they may.
  if (!IsSeen()) return;
  const auto hidden = [&](engine::Vec2 by) { return HiddenAt(by, *bounds); };
  // Somebody may come to stand under them later.
  const bool floats = best.y > 0 && !HasWishBelow();
  if (begins || floats || hidden(best) > MayHide()) best = std::ranges::min(Places(), {}, hidden);
  const engine::Vec2 pin = Object().Position().Flat();
  const bool leftBehind = pin.x < bounds->MinX || pin.x > bounds->MaxX || pin.y < bounds->MinY ||
                          HidesFace(PlaceAt(best, *bounds), *bounds);
  const bool hasRoom = !mayWait || hideOnTap || (!leftBehind && hidden(best) <= MayHide());
  if (!hasRoom && begins) {
    speech->alpha = 0;
    return;
  }
  if (!hasRoom && !isLeaving) Hide();
  if (isLeaving) best = aside;
  // On the way to another side they would pass over faces.
  const bool popsUp = begins || Side(best) != Side(aside);
  if (popsUp && animator) animator->Play("Appear");
  seenFor += passed;
  aside += (best - aside) * (popsUp ? 1 : std::min(1.0f, glide * Clock::Get().RealDelta()));
  const engine::Rect frame = PlaceAt(aside, *bounds);
  speechFrame->SetLocalPosition(Object().ToLocal({frame.Center().x, frame.y}));
  PointTip();
}

void BarkBubble::PointTip() {
  const engine::Vec3 from = speechFrame->LocalPosition();
  const engine::Vec2 size = speechFrame->InterfaceRectangle()->Size();
  const float rim = tipLocal.y - speechFrameLocal.y, side = float(Side(aside));
  tip->SetLocalRotation(-90 * side);
  tip->SetLocalPosition(side == 0 ? engine::Vec3(tipLocal.x, from.y + rim)
                                  : from + engine::Vec3(side * (rim - size.x / 2), size.y / 2));
}

}  // namespace Corvane
