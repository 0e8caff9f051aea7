/*
 * Plays a reward chest from its entrance to the handing over of what was in it. Initialize must
 * come before Show, which makes a slot for each reward and starts the entrance. Open is accepted
 * once the chest waits, and its routine leads to ShowRewards, where the slots fly out. Tokens are
 * then flipped and counted before the receive button rises; without tokens it rises right after
 * the landing. Receive runs the caller's action and closes the window. TutorControl halts this
 * chain after the landing of tokens and again after their counting, so that the next step has to
 * be called from outside.
 */
#include "menus/chests/chest_window.h"

#include <stdexcept>

#include "core/configuration/confs_controller.h"
#include "core/configuration/general_configs.h"
#include "core/sound/sound_manager.h"
#include "engine/time/clock.h"
#include "engine/time/moves.h"
#include "level/configuration/coins_resources.h"
#include "menus/balance/balance_widget.h"
#include "menus/chests/buff_duration.h"
#include "menus/chests/chest_animators.h"
#include "menus/chests/chest_reward_place_holder.h"
#include "meta/boosters/boosters_controller.h"
#include "meta/buffs/buff_controller.h"
#include "meta/progress/progress_controller.h"
#include "scene/tutorials/tutors.h"
#include "ui/flying/resource_flying_controller.h"
#include "ui/tutor/tutor_screen.h"
#include "ui/windows/window_controller.h"

namespace Corvane {

using engine::EnumName;
using engine::Sequence;
using Chest = RewardChestAnimator::States;
using Stage = ChestWindowSceneAnimator::States;

void ChestWindow::Describe(engine::Type<ChestWindow>& type) {
  type.Field("tapText", &ChestWindow::tapText)
      .Field("getBtn", &ChestWindow::getBtn)
      .Field("startPosition", &ChestWindow::startPosition)
      .Field("rewardSample", &ChestWindow::rewardSample)
      .Field("buffSample", &ChestWindow::buffSample)
      .Field("crystalsSprite", &ChestWindow::crystalsSprite)
      .Field("crystalTarget", &ChestWindow::crystalTarget)
      .Field("coinsTarget", &ChestWindow::coinsTarget)
      .Field("coinAssetProvider", &ChestWindow::coinAssetProvider)
      .Field("sceneAnimator", &ChestWindow::sceneAnimator)
      .Field("chestPosition", &ChestWindow::chestPosition)
      .Field("layout", &ChestWindow::layout)
      .Field("landingTime", &ChestWindow::landingTime)
      .Field("landingDelayBetweenPlaceholders", &ChestWindow::landingDelayBetweenPlaceholders)
      .Field("intervalBetweenLandingAndFlipping", &ChestWindow::intervalBetweenLandingAndFlipping)
      .Field("intervalBetweenFlippingTwoTokens", &ChestWindow::intervalBetweenFlippingTwoTokens)
      .Field("counterDuration", &ChestWindow::counterDuration)
      .Call("Open", &ChestWindow::Open);
}

/// First it opens the chest, then it takes the rewards.
class ChestWindow::BackButtonCommandCreator final : public ICommandCreator {
 public:
  explicit BackButtonCommandCreator(ChestWindow& window) : window(window) {}

  BackCommand CreateCommand() override {
    // The tap text shows only while the chest waits, so during the entrance and the opening
    // neither case applies and the command is empty.
    if (window.tapText->Active() && !window.openedOnce) return [&window = window] { window.Open(); };
    if (window.GetBtnEnabled() && window.getBtn->interactable) return [button = window.getBtn] { button->Invoke(); };
    return {};
  }

 private:
  ChestWindow& window;
};

void ChestWindow::Initialize(const engine::Template* chest, std::shared_ptr<RewardContent> content,
                             std::function<void()> receive) {
  // Both arguments are checked before anything changes, so a refused call leaves the former chest
  // and content in place.
  if (!chest) throw std::invalid_argument("ChestWindow.Initialize: the chest template is missing");
  if (!content) throw std::invalid_argument("ChestWindow.Initialize: the content is missing");
  openedOnce = getButtonClicked = false;
  if (chestAnimator) chestAnimator->Object().DestroyNow();
  engine::SceneObject& made = chest->Copy(chestPosition.Get());
  made.SetLocalPosition({});
  chestAnimator = made.Get<RewardChestAnimator>();
  reward = std::move(content);
  receiveButtonAction = std::move(receive);
  // The creator holds a plain reference to this window, which owns it.
  backButtonCommandCreator = std::make_unique<BackButtonCommandCreator>(*this);
}

void ChestWindow::Show() {
  if (!reward || !chestAnimator) return engine::Log::Info("Window isn't initialized! Call Initialize to do this!");
  Object().SetActive(true);
  // AddSlots and AddSlot fetch these parameters with Get, so they have to exist by then.
  Object().GetOrAdd<engine::TermParameters>();
  // Comes before AddSlots because it may raise the token amount that the slots show.
  TeachTokens();
  // Both targets start at nothing and grow in ShowRewards, if there are coins or crystals to fly
  // to them.
  crystalTarget->Object().SetLocalScale(0);
  coinsTarget->Object().SetLocalScale(0);
  // Showing the window again must not leave Receive in the list twice. This drops handlers added
  // by others too.
  getBtn->click.Clear();
  getBtn->click.Add(this, &ChestWindow::Receive);
  AddSlots();
  Get<WindowController>()->Show();
  // A routine left from an earlier showing would otherwise drive the animators along with the new
  // one.
  animation.Stop();
  animation = Start(ShowRoutine());
}

void ChestWindow::TeachTokens() {
  if (GeneralConfigs::TurnOffTokens || !TutorScreen::Instance() ||
      BoostersController::Instance()->IsTokensTutorPassed() || ConfsController::Instance()->IsLocked("TokensTutor"))
    return;
  // There have to be enough of them to fill a bar.
  const int needed = GeneralConfigs::TokensToBooster(BoosterName::SuperStaff);
  const int tokens = reward->GetToken(BoosterName::SuperStaff);
  // Changes the shared content itself, so whoever else holds it sees the larger amount. With 10
  // needed and 3 present it becomes 13; with 10 or more it stays.
  if (tokens < needed) reward->SetToken(BoosterName::SuperStaff, tokens + needed);
  Start(Tutors::TokensTutor());
}

// The rewards

std::shared_ptr<const engine::Sprite> ChestWindow::CoinsPicture() const {
  CoinsResourcesAsset* coins = nullptr;
  const engine::Sprite* picture = nullptr;
  if (coinAssetProvider && coinAssetProvider->TryGetAsset(ProgressController::Instance()->LevelId().region, coins))
    coins->TryGetSprite(CoinSpriteResource::ChestWindowReward, picture);
  // The pointer has an empty owner, so it never deletes the sprite, and it is null when no picture
  // was found. The sprite has to outlive its use.
  return {std::shared_ptr<void>(), picture};  // It belongs to the sheets.
}

ChestRewardPlaceHolder& ChestWindow::AddSlot(const engine::Template& sample, std::shared_ptr<const engine::Sprite> icon,
                                             const std::string& key, const std::string& tooltip) {
  engine::SceneObject& made = sample.Copy(&layout->Object());
  auto& slot = *made.Get<ChestRewardPlaceHolder>();
  // Only the inner FLY object waits at the start position, shrunk to nothing. The slot itself
  // keeps its place in the layout, which is where FLY lands later.
  slot.FLY->SetPosition(startPosition->Position());
  slot.FLY->SetLocalScale(0);
  slot.HideToken();
  slot.SetIcon(std::move(icon));
  slot.TryActivateAlterGraphic(key);
  slot.SetTooltip(tooltip, *Get<engine::TermParameters>());
  placeholders.emplace_back(slot);
  return slot;
}

void ChestWindow::AddSlots() {
  placeholders.clear();
  layout->Object().DestroyChildrenNow();
  // Cleared with the old slots, or a reward without coins would leave Receive with a source that
  // no longer exists.
  crystalSource = coinsSource = nullptr;
  auto& parameters = *Get<engine::TermParameters>();

  // The order of these blocks is the order in which the rewards fly out: boosters, tokens, buffs,
  // coins, crystals. Amounts of zero or less get no slot. Three SuperStaff boosters give the key
  // "[SuperStaff, 3]" and the tooltip "Tooltips/SuperStaff".
  for (const auto& [booster, amount] : reward->Boosters())
    if (amount > 0)
      AddSlot(*rewardSample, BoostersController::GetSprite(booster, "big"),
              fmt::format("[{}, {}]", EnumName(booster), amount), std::string("Tooltips/") + EnumName(booster))
          .SetCount(std::to_string(amount));
  for (const auto& [booster, amount] : reward->Tokens()) {
    if (amount <= 0) continue;
    // Counts what the player has plus what the chest gives: 7 and 3 fill a bar of 10, while 6 and
    // 3 do not.
    const bool full =
        BoostersController::Instance()->GetTokensCount(booster) + amount >= GeneralConfigs::TokensToBooster(booster);
    ChestRewardPlaceHolder& slot = AddSlot(*rewardSample, nullptr, std::string("Token") + EnumName(booster),
                                           full ? "Tokens/Tooltip/Full" : "Tokens/Tooltip/Incomplete");
    slot.SetToken(booster, amount);
    slot.SetCount(std::to_string(amount));
  }
  for (const auto& [buff, seconds] : reward->Buffs())
    if (seconds > 0)
      AddSlot(*buffSample, BuffController::GetSprite(buff), EnumName(buff),
              buff == BuffName::Immortality ? "Tooltips/Immortality"
                                            : std::string("AB and PR/Autoboosters/Tooltip/") + EnumName(buff))
          .SetCount(BuffDuration(seconds, parameters), parameters);
  if (const int coins = reward->Coins(); coins > 0) {
    ChestRewardPlaceHolder& slot = AddSlot(*rewardSample, CoinsPicture(), "Coins", "Tooltips/Coins");
    slot.SetCount(std::to_string(coins));
    // Remembered so that Receive can launch the coins from here and leave this slot out of the
    // flight to the button.
    coinsSource = slot.FLY;
  }
  if (const int crystals = reward->Crystals(); crystals > 0) {
    ChestRewardPlaceHolder& slot = AddSlot(*rewardSample, crystalsSprite, "Crystals", "Tooltips/Crystals");
    slot.SetCount(std::to_string(crystals));
    crystalSource = slot.FLY;
  }
}

// The chest

/// Until the animator has left the state, but not for ever.
template <class Animator, class State>
static auto Leaves(const engine::Ref<Animator>& animator, State state, float longest) {
  // The limit is fixed when the wait is made: at 10 s with a longest of 4, it ends at 14 s at the
  // latest. An animator that has gone ends it too, so the routine cannot hang.
  const double end = engine::Clock::Get().RealTime() + longest;
  return engine::Until(
      [animator, state, end] { return !animator || !animator->Is(state) || engine::Clock::Get().RealTime() >= end; });
}

// Scene and chest enter one after the other, each with at most 4 seconds. Only the end of this
// routine puts the chest into WaitingLoop, without which Open does nothing.
engine::Routine ChestWindow::ShowRoutine() {
  tapText->SetActive(false);
  sceneAnimator->Go(Stage::ShowScene);
  co_await Leaves(sceneAnimator, Stage::ShowScene, 4);
  chestAnimator->Go(Chest::Show);
  co_await Leaves(chestAnimator, Chest::Show, 4);
  chestAnimator->Go(Chest::WaitingLoop);
  sceneAnimator->Go(Stage::SpotlightsAnimLoop);
  tapText->SetActive(true);
}

void ChestWindow::Open() {
  // A tap during the entrance is ignored and not kept for later, and a second tap finds openedOnce
  // set.
  if (openedOnce || !chestAnimator || !chestAnimator->Is(Chest::WaitingLoop)) return;
  openedOnce = true;
  tapText->SetActive(false);
  chestAnimator->Go(Chest::OpenAnim);
  sceneAnimator->Go(Stage::Idle);
  animation.Stop();
  animation = Start(OpenRoutine());
}

engine::Routine ChestWindow::OpenRoutine() {
  // The rewards come out when the opening animation is over, or after 1.5 seconds if it does not
  // report its end.
  co_await Leaves(chestAnimator, Chest::OpenAnim, 1.5f);
  chestAnimator->Go(Chest::OpenedLoop);
  ShowRewards();
}

void ChestWindow::ShowRewards() {
  Sequence sequence;
  float delay = 0;
  for (const auto& slot : placeholders) {
    // The flights overlap, since each is placed at its own time. With a delay of 0.2 and a landing
    // time of 0.5, three slots start at 0, 0.2 and 0.4, and the last lands at 0.9. The zero target
    // is local, so each ends at its own slot.
    sequence.Insert(delay, engine::MoveLocalTo(*slot->FLY, {}, landingTime));
    sequence.Insert(delay, engine::ScaleTo(*slot->FLY, 1, landingTime).Ease(engine::Easing::OutBack));
    sequence.InsertCallback(delay, this, [] { Sound::Play(AudioEvent::ChestlootFly); });
    delay += landingDelayBetweenPlaceholders;
  }
  if (reward->Coins() > 0 || reward->Crystals() > 0) {
    // Either currency brings out both targets, at the same time as the first slot.
    sequence.Insert(0, engine::ScaleTo(crystalTarget->Object(), 1, 0.5f).Ease(engine::Easing::OutBack));
    sequence.Insert(0, engine::ScaleTo(coinsTarget->Object(), 1, 0.5f).Ease(engine::Easing::OutBack));
  }
  const bool tokens = std::ranges::any_of(placeholders, [](const auto& slot) { return slot->IsToken(); });
  // What is appended waits for the last landing. Tokens under TutorControl get neither this step
  // nor the button, so the sequence then ends with the landing.
  if (!TutorControl && tokens)
    sequence.AppendInterval(intervalBetweenLandingAndFlipping).AppendCallback(this, &ChestWindow::FlipTokens);
  if (!tokens) sequence.AppendCallback(this, &ChestWindow::RaiseGetBtn);
  sequence.Play();
}

void ChestWindow::FlipTokens() {
  Sequence sequence;
  for (const auto& slot : placeholders)
    if (slot->IsToken())
      sequence.AppendCallback(slot.Get(), &ChestRewardPlaceHolder::FlipToken)
          .AppendInterval(intervalBetweenFlippingTwoTokens);
  // The last pause grows with the number of slots, those without tokens included. With an interval
  // of 0.25 and four slots, two of them tokens, the flips come at 0 and 0.25 and the counting at
  // 1.5.
  sequence.AppendInterval(intervalBetweenFlippingTwoTokens * float(placeholders.size()))
      .AppendCallback(this, &ChestWindow::CountTokens)
      .Play();
}

// Wraps the routine in a plain method, as the sequence needs a callback and the routine has to be
// started.
void ChestWindow::CountTokens() { Start(CountRoutine()); }

engine::Routine ChestWindow::CountRoutine() {
  for (const auto& slot : placeholders) {
    if (!slot->IsToken()) continue;
    // Started and not awaited, so the counters overlap: the next begins 0.3 seconds later, however
    // long counterDuration is.
    Start(slot->TokenCountCoro(counterDuration));
    co_await engine::RealSeconds(0.3f);
  }
  // The counting is done, but under TutorControl the receive button is not raised from here.
  if (TutorControl) co_return;
  co_await engine::RealSeconds(0.5f);
  ShowGetBtn();
}

void ChestWindow::ShowGetBtn() {
  Sequence sequence;
  // This second adds to the pause in CountRoutine. With two tokens counting begins at 0 and 0.3,
  // the loop ends at 0.6, and the button rises at 2.1.
  sequence.AppendInterval(1).AppendCallback(this, &ChestWindow::RaiseGetBtn).Play();
}
void ChestWindow::RaiseGetBtn() { sceneAnimator->Go(Stage::ShowGetBtn); }

// The end

void ChestWindow::Receive() {
  // The flag makes sure that a second click, or the back command, cannot run the caller's action
  // again.
  if (std::exchange(getButtonClicked, true)) return;
  getBtn->interactable = false;
  // Runs at the click and not after the animation, so the closing below is only for show. It may
  // be empty.
  if (receiveButtonAction) receiveButtonAction();
  Sequence closing;
  closing.Append(engine::ScaleTo(getBtn->Object(), 0, 0.2f));
  // What is used in a level goes to where the next one begins.
  for (const auto& slot : placeholders)
    if (slot->FLY != crystalSource && slot->FLY != coinsSource)
      closing.Insert(0, engine::MoveTo(*slot->FLY, getBtn->Object().Position(), 0.5f).Ease(engine::Easing::InQuad))
          .Insert(0, engine::ScaleTo(*slot->FLY, 0.1f, 0.5f).Ease(engine::Easing::InQuad));
  // Without a slot to start from, the flight begins at the button. Each currency present adds a
  // second to the closing, so that its flight can be seen. With both and no other rewards, the
  // window hides after 0.2 + 1 + 1 = 2.2 seconds; with other slots, whose flight takes 0.5, after
  // 2.5.
  const auto fly = [&](IFlyingResourceTarget& target, FlyingResourceType type, int amount, const auto& source) {
    if (amount <= 0) return;
    if (ResourceFlyingController* flights = ResourceFlyingController::Instance())
      flights->Launch(source ? *source : getBtn->Object(), target, type, amount, true);
    closing.AppendInterval(1);
  };
  fly(*crystalTarget, FlyingResourceType::Crystals, reward->Crystals(), crystalSource);
  fly(*coinsTarget, FlyingResourceType::Gold, reward->Coins(), coinsSource);
  // Appended last, so the window stays until the flights have had their time.
  closing.AppendCallback(Get<WindowController>(), &WindowController::HideWhenShown).Play();
}

}  // namespace Corvane
