/*
 * Shows one reward from a chest, either as an icon with a count or as tokens that run into a bar.
 * For tokens, SetToken has to come first: it stores the amounts and sets up the bar that
 * TokenCountCoro then counts up. Each step of the count redraws the bar through SetTokenBarCount,
 * and a bar that fills up turns into the booster's icon. A tutorial can hold that moment back
 * until its event arrives or the holder is deactivated.
 */
#include "rewards/chests/chest_reward_place_holder.h"

#include <cmath>

#include "boosters/boosters_controller.h"
#include "engine/scene/rectangle.h"
#include "engine/time/clock.h"
#include "engine/time/moves.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "sound/sound_manager.h"
#include "values/locale_utils.h"
#include "windows/tooltips/tooltip_summoner.h"

namespace Corvane {

using engine::Inactive;

void ChestRewardPlaceHolder::TokenSettings::Describe(engine::Type<TokenSettings>& type) {
  type.Field("skinName", &TokenSettings::skinName)
      .Field("barImage", &TokenSettings::barImage)
      .Field("textOutline", &TokenSettings::textOutline)
      .Field("effectsColors", &TokenSettings::effectsColors);
}

void ChestRewardPlaceHolder::Describe(engine::Type<ChestRewardPlaceHolder>& type) {
  type.Field("icon", &ChestRewardPlaceHolder::icon)
      .Field("counter", &ChestRewardPlaceHolder::counter)
      .Field("FLY", &ChestRewardPlaceHolder::FLY)
      .Field("tokenPart", &ChestRewardPlaceHolder::tokenPart)
      .Field("tokensBar", &ChestRewardPlaceHolder::tokensBar)
      .Field("tokenCounter", &ChestRewardPlaceHolder::tokenCounter)
      .Field("tokenSkeleton", &ChestRewardPlaceHolder::tokenSkeleton)
      .Field("barSparking", &ChestRewardPlaceHolder::barSparking)
      .Field("effectsParticles", &ChestRewardPlaceHolder::effectsParticles)
      .Field("animationCurve", &ChestRewardPlaceHolder::animationCurve)
      .Field("tokenSettings", &ChestRewardPlaceHolder::tokenSettings)
      .Field("alterGraphics", &ChestRewardPlaceHolder::alterGraphics)
      .Field("animator", &ChestRewardPlaceHolder::animator);
}

void ChestRewardPlaceHolder::SetIcon(std::shared_ptr<const engine::Sprite> sprite) {
  // Null hides the icon. The test must precede the move, which leaves the pointer empty.
  icon->Object().SetActive(sprite != nullptr);
  icon->SetSprite(std::move(sprite));
}

void ChestRewardPlaceHolder::SetTooltip(const std::string& term, engine::TermParameters& parameters) {
  if (auto* tooltip = FLY->InChildren<TooltipSummoner>(Inactive::Include)) tooltip->SetTooltip(term, &parameters);
}

void ChestRewardPlaceHolder::SetCount(const std::string& term, engine::TermParameters& parameters) {
  LocaleUtils::SetLocale(counter.Get(), term, &parameters.Object());
}

engine::SceneObject* ChestRewardPlaceHolder::TryActivateAlterGraphic(const std::string& key) {
  // An empty or unknown key gives null and leaves the icon as it was, so the caller can fall back
  // on it.
  const auto* found = key.empty() ? nullptr : alterGraphics.Find(key);
  if (!found) return nullptr;
  icon->Object().SetActive(false);
  activatedAlterGraphic = *found;
  activatedAlterGraphic->SetActive(true);
  if (auto* moving = activatedAlterGraphic->InChildren<engine::Animator>()) moving->SetTrigger("Activate");
  return activatedAlterGraphic.Get();
}

// Tokens

static void SetOutline(engine::Text& text, const engine::Color& color) {
  // Works on a copy of the style, so that everything but the outline colour is kept.
  engine::TextStyle style = text.Style();
  style.outlineColor = color;
  text.SetStyle(style);
}

static float WidthOf(const engine::Image& bar) { return bar.Object().InterfaceRectangle()->Size().x; }

void ChestRewardPlaceHolder::HideToken() { tokenPart->SetActive(false); }

void ChestRewardPlaceHolder::SetToken(BoosterName booster, int amount) {
  icon->Object().SetActive(false);
  isToken = true;
  forBooster = booster;
  isSuperStaffToken = booster == BoosterName::SuperStaff;
  tokensVal = amount;
  // The count adds the new tokens to this number, so SetToken must run while the balance does not
  // yet contain them.
  startTokens = BoostersController::Instance()->GetTokensCount(booster);
  tokensToBooster = BoostersController::TokensToBooster(booster);
  tokenBarText = tokensBar->Object().Parent()->InChildren<engine::Text>(Inactive::Include);

  const float filled = float(startTokens) / float(tokensToBooster);
  tokenPart->SetActive(true);
  tokensBar->SetFillAmount(filled);
  barSparking->SetActive(false);
  // Here 0 is the start of the bar: 7 of 10 tokens on a bar 200 wide put the sparks at 140.
  barSparking->InterfaceRectangle()->SetAnchoredPosition({WidthOf(*tokensBar) * filled, 0});
  tokenCounter->SetText(fmt::format("+{}", amount));
  tokenBarText->SetText(fmt::format("{}/{}", startTokens, tokensToBooster));
  if (const TokenSettings* look = tokenSettings.Find(booster)) {
    tokenSkeleton->SetSkin(look->skinName);
    tokensBar->SetSprite(look->barImage);
    SetOutline(*tokenCounter, look->textOutline);
    SetOutline(*tokenBarText, look->textOutline);
    // The shorter list sets the limit; effects without a colour of their own keep what they have.
    for (size_t i = 0; i < std::min(effectsParticles.size(), look->effectsColors.size()); ++i)
      effectsParticles[i]->startColor = look->effectsColors[i];
  }
  if (startTokens + amount >= tokensToBooster) animator->SetBool("TokenIsFool", true);
}

// Steps through the count in a loop that spends its time only when a token is added. With 5
// tokens, 1 second, a straight curve and frames of 0.02 seconds, a step is 0.1 tokens; about ten
// steps run at once, and then the first token takes about 0.2 seconds to show. The curve has to
// end at 1 for the last token to be counted.
engine::Routine ChestRewardPlaceHolder::TokenCountCoro(float counterDuration) {
  barSparking->SetActive(true);
  float counted = 0, before = 0;  // Tokens, and the part of the way that was shown last.
  int shown = startTokens;
  while (counted < float(tokensVal)) {
    const float step = engine::Clock::Get().RealDelta() * float(tokensVal) / counterDuration;
    // While no time passes the count cannot advance, so the loop must yield here or it would never
    // end.
    if (step <= 0) {
      co_await engine::NextFrame();
      continue;
    }
    counted += step;
    const float part = animationCurve.At(std::min(1.0f, counted / float(tokensVal)));
    const int now = startTokens + int(std::floor(float(tokensVal) * part));
    if (now == shown) continue;  // Until the next token there is nothing to see, and the step stays the same.

    // The curve's progress since the last shown token sets the time for this one, so a steep
    // stretch of the curve gives longer waits.
    const float seconds = (part - before) * counterDuration;
    const int left = startTokens + tokensVal - now;
    tokenCounter->SetText(left > 0 ? fmt::format("+{}", left) : "");
    Sound::Play(AudioEvent::ChestLootCounter);
    // Whole division tells when a bar has been filled. With 10 to a bar, going from 8 to 11
    // changes 0 to 1: the bar runs to 10/10, the booster appears, the bar drops to 0 and then
    // shows 1/10.
    if (now / tokensToBooster > shown / tokensToBooster) {
      SetTokenBarCount(tokensToBooster, seconds, counted);
      while (waitActivationUntilTutorEvent) co_await engine::NextFrame();
      // The flag is polled each frame, so the booster appears only after the tutorial event, or
      // deactivation, has cleared it.
      animator->SetTrigger("ActivateToken");
      Sound::Play(AudioEvent::ChestFull);
      co_await engine::RealSeconds(0.2f);
      ShowBooster();
      co_await engine::RealSeconds(0.5f);
      SetTokenBarCount(0, 0, counted);
      co_await engine::RealSeconds(seconds);
    }
    before = part;
    shown = now;
    // The remainder is what lies in the bar after full ones are taken off.
    SetTokenBarCount(now % tokensToBooster, seconds, counted);
    co_await engine::RealSeconds(seconds);
  }
  barSparking->SetActive(false);
  const int all = startTokens + tokensVal;
  // Goes on only when the tokens come out even: 7 and 13 at 10 to a bar make 20, which hides the
  // bar and shows a count of 2. With 21 the bar stays and shows 1/10.
  if (all < tokensToBooster || all % tokensToBooster > 0) co_return;
  // An empty bar has nothing more to tell.
  tokenPart->SetActive(false);
  SetCount(std::to_string(all / tokensToBooster));
}

void ChestRewardPlaceHolder::ShowBooster() {
  tokenSkeleton->Object().SetActive(false);
  SetIcon(BoostersController::GetSprite(forBooster, "big"));
  SetCount("");
  // Starts small and grows to full size, going slightly beyond it before it settles.
  icon->Object().SetLocalScale(0.4f);
  engine::ScaleTo(icon->Object(), 1, 0.4f).Ease(engine::Easing::OutBack).Play();
}

// Starts the movement and returns at once; the caller does the waiting. The counter fades with
// what is left, so 6 of 8 counted gives 0.25. Since counted can run past the total, the value is
// held at 0 or above.
void ChestRewardPlaceHolder::SetTokenBarCount(int value, float seconds, float counted) {
  const float filled = float(value) / float(tokensToBooster);
  tokenBarText->SetText(fmt::format("{}/{}", value, tokensToBooster));
  engine::Sequence sequence;
  sequence.Append(engine::FillTo(*tokensBar, filled, seconds))
      .Join(engine::MoveAnchoredXTo(*barSparking, filled * WidthOf(*tokensBar), seconds))
      .Join(engine::FadeTo(*tokenCounter, std::max(0.0f, 1 - counted / float(tokensVal)), seconds));
  sequence.Play();
}

// The subscription lasts as long as the wait. The event's handler comes back here with false and
// so unsubscribes while the event is being delivered.
void ChestRewardPlaceHolder::SetWaitActivationUntilTutorEvent(bool value) {
  waitActivationUntilTutorEvent = value;
  if (value)
    EventManager::Subscribe(this, &ChestRewardPlaceHolder::ActivateTutorToken);
  else
    EventManager::Unsubscribe(this, &ChestRewardPlaceHolder::ActivateTutorToken);
}

void ChestRewardPlaceHolder::OnDeactivate() {
  // Runs even if nothing was waited for, so unsubscribing must be harmless without a subscription.
  // It also keeps a later event from reaching a holder that is out of use.
  SetWaitActivationUntilTutorEvent(false);
  if (activatedAlterGraphic) activatedAlterGraphic->SetActive(false);
  activatedAlterGraphic = nullptr;
}

}  // namespace Corvane
