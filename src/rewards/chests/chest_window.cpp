/*
 * Runs the window in which a reward chest is tapped open and emptied. Initialize puts a copy of
 * the chest in place and keeps the content and the callback; Show needs both and starts
 * ShowRoutine, which waits for `wanted`, opens the chest and calls ShowRewards. Without tokens the
 * button then rises directly. With them the path goes on through FlipTokens, CountTokens and
 * ShowGetBtn, and under `TutorControl` it halts before the flip and again after the count. Receive
 * ends it by calling the callback and closing the window.
 */
#include "rewards/chests/chest_window.h"

#include <stdexcept>

#include "boosters/boosters_controller.h"
#include "configuration/confs_controller.h"
#include "configuration/general_configs.h"
#include "engine/time/clock.h"
#include "engine/time/moves.h"
#include "player/money/balance_widget.h"
#include "rewards/chests/chest_animators.h"
#include "sound/sound_manager.h"
#include "tutor/tutor_screen.h"
#include "tutor/tutors.h"
#include "windows/window_controller.h"

namespace Corvane {

using engine::Sequence;
using Chest = RewardChestAnimator::States;
using Stage = ChestWindowSceneAnimator::States;

void ChestWindow::Describe(engine::Type<ChestWindow>& type) {
  type.Field("tapText", &ChestWindow::tapText)
      .Field("getBtn", &ChestWindow::getBtn)
      .Field("startPosition", &ChestWindow::startPosition)
      .Field("crystalTarget", &ChestWindow::crystalTarget)
      .Field("coinsTarget", &ChestWindow::coinsTarget)
      .Field("sceneAnimator", &ChestWindow::sceneAnimator)
      .Field("chestPosition", &ChestWindow::chestPosition)
      .Field("slots", &ChestWindow::slots)
      .Field("landingTime", &ChestWindow::landingTime)
      .Field("landingDelayBetweenPlaceholders", &ChestWindow::landingDelayBetweenPlaceholders)
      .Field("intervalBetweenLandingAndFlipping", &ChestWindow::intervalBetweenLandingAndFlipping)
      .Field("intervalBetweenFlippingTwoTokens", &ChestWindow::intervalBetweenFlippingTwoTokens)
      .Field("counterDuration", &ChestWindow::counterDuration)
      .Call("Open", &ChestWindow::Open);
}

// Before the chest is opened, back does the same as a tap. Afterwards it presses the button, but
// only while that is active and interactable; in between the command is empty.
BackCommand ChestWindow::CreateCommand() {
  if (!openedOnce) return [this] { Open(); };
  if (GetBtnEnabled() && getBtn->interactable) return [button = getBtn] { button->Invoke(); };
  return {};
}

// Both checks come before anything changes, so a throw leaves the window as it was. A second call
// destroys the earlier chest and resets the three flags, which nothing else resets.
void ChestWindow::Initialize(const engine::Template* chest, std::shared_ptr<RewardContent> content,
                             std::function<void()> receive) {
  if (!chest) throw std::invalid_argument("ChestWindow.Initialize: the chest template is missing");
  if (!content) throw std::invalid_argument("ChestWindow.Initialize: the content is missing");
  wanted = openedOnce = getButtonClicked = false;
  if (chestAnimator) chestAnimator->Object().DestroyNow();
  engine::SceneObject& made = chest->Copy(chestPosition.Get());
  made.SetLocalPosition({});
  chestAnimator = made.Get<RewardChestAnimator>();
  reward = std::move(content);
  receiveButtonAction = std::move(receive);
}

// Without a successful Initialize this only logs and leaves the window hidden.
void ChestWindow::Show() {
  if (!reward || !chestAnimator) return engine::Log::Info("Window isn't initialized! Call Initialize to do this!");
  Object().SetActive(true);
  // Has to come before AddSlots, which fills the slots from `reward`, or the tokens added here
  // would not be seen.
  TeachTokens();
  crystalTarget->Object().SetLocalScale(0);
  coinsTarget->Object().SetLocalScale(0);
  // Cleared first, so that showing the window again does not register Receive twice.
  getBtn->click.Clear();
  getBtn->click.Add(this, &ChestWindow::Receive);
  AddSlots();
  Get<WindowController>()->Show();
  animation.Stop();
  animation = Start(ShowRoutine());
}

void ChestWindow::TeachTokens() {
  if (GeneralConfigs::TurnOffTokens || !TutorScreen::Instance() ||
      BoostersController::Instance()->IsTokensTutorPassed() || ConfsController::Instance()->IsLocked("TokensTutor"))
    return;
  // There have to be enough of them to fill a bar.
  const int needed = BoostersController::TokensToBooster(BoosterName::SuperStaff);
  const int tokens = reward->GetToken(BoosterName::SuperStaff);
  // Adds a whole bar to what is there: with 10 needed and 3 in the chest it becomes 13. The
  // content is shared, so whoever else holds it sees the higher number too.
  if (tokens < needed) reward->SetToken(BoosterName::SuperStaff, tokens + needed);
  Start(Tutors::TokensTutor());
}

void ChestWindow::AddSlots() {
  slots->Fill(*reward);
  for (const auto& slot : slots->All()) {
    // Moved to the chest and shrunk to nothing; ShowRewards later brings them back to their local
    // origin at full size.
    slot->FLY->SetPosition(startPosition->Position());
    slot->FLY->SetLocalScale(0);
  }
}

// The chest

/// Until the animator has left the state, but not for ever.
template <class Animator, class State>
static auto Leaves(const engine::Ref<Animator>& animator, State state, float longest) {
  // Real time in seconds: called at 10 with a `longest` of 4, the wait ends at 14 at the latest.
  // It also ends when the animator is gone. The lambda copies what it needs, because it is still
  // asked after this function has returned.
  const double end = engine::Clock::Get().RealTime() + longest;
  return engine::Until(
      [animator, state, end] { return !animator || !animator->Is(state) || engine::Clock::Get().RealTime() >= end; });
}

engine::Routine ChestWindow::ShowRoutine() {
  tapText->SetActive(false);
  sceneAnimator->Go(Stage::ShowScene);
  chestAnimator->Go(Chest::Show);
  co_await Leaves(chestAnimator, Chest::Show, 4);
  chestAnimator->Go(Chest::WaitingLoop);
  // A tap during the entrance has already set `wanted`. Then the prompt is skipped and the wait
  // below has nothing left to wait for.
  if (!wanted) {
    sceneAnimator->Go(Stage::SpotlightsAnimLoop);
    tapText->SetActive(true);
  }
  co_await engine::Until([this] { return wanted; });
  // From here on the back command is the button's and no longer opens the chest.
  openedOnce = true;
  tapText->SetActive(false);
  chestAnimator->Go(Chest::OpenAnim);
  sceneAnimator->Go(Stage::Idle);
  co_await Leaves(chestAnimator, Chest::OpenAnim, 1.5f);
  chestAnimator->Go(Chest::OpenedLoop);
  ShowRewards();
}

void ChestWindow::ShowRewards() {
  Sequence sequence;
  float delay = 0;
  // The flights overlap: with 0.2 s to land and 0.05 s between slots, the first flies from 0 to
  // 0.2, the second from 0.05 to 0.25, the third from 0.1 to 0.3.
  for (const auto& slot : slots->All()) {
    sequence.Insert(delay, engine::MoveLocalTo(*slot->FLY, {}, landingTime));
    sequence.Insert(delay, engine::ScaleTo(*slot->FLY, 1, landingTime).Ease(engine::Easing::OutBack));
    sequence.InsertCallback(delay, this, [] { Sound::Play(AudioEvent::ChestlootFly); });
    delay += landingDelayBetweenPlaceholders;
  }
  // Both balances appear even if only one of them is going to receive something. They grow while
  // the slots are landing.
  if (reward->Coins() > 0 || reward->Crystals() > 0) {
    sequence.Insert(0, engine::ScaleTo(crystalTarget->Object(), 1, 0.5f).Ease(engine::Easing::OutBack));
    sequence.Insert(0, engine::ScaleTo(coinsTarget->Object(), 1, 0.5f).Ease(engine::Easing::OutBack));
  }
  // One token slot is enough to postpone the button until the count is over. Without tokens it
  // rises even under `TutorControl`, as there is nothing to flip.
  const bool tokens = std::ranges::any_of(slots->All(), [](const auto& slot) { return slot->IsToken(); });
  if (!TutorControl && tokens)
    sequence.AppendInterval(intervalBetweenLandingAndFlipping).AppendCallback(this, &ChestWindow::FlipTokens);
  if (!tokens) sequence.AppendCallback(this, &ChestWindow::RaiseGetBtn);
  sequence.Play();
}

void ChestWindow::FlipTokens() {
  Sequence sequence;
  for (const auto& slot : slots->All())
    if (slot->IsToken())
      sequence.AppendCallback(slot.Get(), &ChestRewardPlaceHolder::FlipToken)
          .AppendInterval(intervalBetweenFlippingTwoTokens);
  // The pause before counting grows with the number of slots: with four of them and 0.2 s it lasts
  // 0.8 s.
  sequence.AppendInterval(intervalBetweenFlippingTwoTokens * float(slots->All().size()))
      .AppendCallback(this, &ChestWindow::CountTokens)
      .Play();
}

void ChestWindow::CountTokens() { Start(CountRoutine()); }

engine::Routine ChestWindow::CountRoutine() {
  for (const auto& slot : slots->All()) {
    if (!slot->IsToken()) continue;
    // Started without being awaited, so the counters overlap: each begins 0.3 s after the one
    // before, whatever `counterDuration` is.
    Start(slot->TokenCountCoro(counterDuration));
    co_await engine::RealSeconds(0.3f);
  }
  if (TutorControl) co_return;
  co_await engine::RealSeconds(0.5f);
  ShowGetBtn();
}

void ChestWindow::ShowGetBtn() {
  Sequence sequence;
  sequence.AppendInterval(1).AppendCallback(this, &ChestWindow::RaiseGetBtn).Play();
}
void ChestWindow::RaiseGetBtn() { sceneAnimator->Go(Stage::ShowGetBtn); }

// The end

void ChestWindow::Receive() {
  // Only the first press counts, so the callback cannot run twice for one Initialize.
  if (std::exchange(getButtonClicked, true)) return;
  if (receiveButtonAction) receiveButtonAction();
  Sequence closing;
  closing.Append(engine::ScaleTo(getBtn->Object(), 0, 0.2f));
  const engine::SceneObject& button = getBtn->Object();
  // FlyAway is called while the sequence is being built, so it does not wait for the button to
  // shrink. What it returns is how long the closing waits before the window hides.
  closing.AppendInterval(slots->FlyAway(*reward, *coinsTarget, *crystalTarget, button, button));
  closing.AppendCallback(Get<WindowController>(), &WindowController::HideWhenShown).Play();
}

}  // namespace Corvane
