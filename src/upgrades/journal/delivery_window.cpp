/*
 * Unpacks the finished upgrades of the player from a box into a strip. FillContent makes a place
 * in the strip and a hidden picture for a finished upgrade, keeps them in the same order in
 * pushedItems and pewQueue, and then clears the controller's list. Pictures leave the queue
 * through TakeOut, called by PopNextItem for a single one or by the routine TakeOutAll for the
 * rest. The window closes when two things have happened in either order: the player has asked for
 * it and the last picture has landed.
 */
#include "upgrades/journal/delivery_window.h"

#include <algorithm>

#include "engine/base/random.h"
#include "engine/time/moves.h"
#include "engine/ui/hit_area.h"
#include "hotel/hotel_config.h"
#include "player/progress/progress_controller.h"
#include "sound/sound_manager.h"
#include "upgrades/upgrades_controller.h"
#include "values/locale_utils.h"
#include "windows/tooltips/tooltip.h"
#include "windows/tooltips/tooltip_summoner.h"
#include "windows/window_controller.h"

namespace Corvane {

void DeliveryWindow::Describe(engine::Type<DeliveryWindow>& type) {
  type.Field("buttonGet", &DeliveryWindow::buttonGet)
      .Field("buttonOpenBox", &DeliveryWindow::buttonOpenBox)
      .Field("arrowLeft", &DeliveryWindow::arrowLeft)
      .Field("arrowRight", &DeliveryWindow::arrowRight)
      .Field("courierText", &DeliveryWindow::courierText)
      .Field("strip", &DeliveryWindow::strip)
      .Field("content", &DeliveryWindow::content)
      .Field("about", &DeliveryWindow::about)
      .Field("nameLabel", &DeliveryWindow::nameLabel)
      .Field("specs", &DeliveryWindow::specs)
      .Field("flyItemStartPosition", &DeliveryWindow::FlyItemStartPosition)
      .Field("scrollContentGlow", &DeliveryWindow::scrollContentGlow)
      .Field("boxAnimator", &DeliveryWindow::boxAnimator)
      .Field("menAnimator", &DeliveryWindow::menAnimator)
      .Call("ShowBox", &DeliveryWindow::ShowBox)
      .Call("OpenBox", &DeliveryWindow::OpenBox)
      .Call("FlyStuffAnim", &DeliveryWindow::FlyStuffAnim)
      .Call("PopNextItem", &DeliveryWindow::PopNextItem);
}

BackCommand DeliveryWindow::CreateCommand() {
  // The order decides: while the box can be tapped, the back command opens it, and afterwards it
  // collects. TakeOut swaps the two buttons. With neither of them active the command stays empty.
  for (const engine::Ref<engine::Button>& button : {buttonOpenBox, buttonGet})
    if (button->ActiveAndEnabled()) return [button] { button->Invoke(); };
  return {};
}

// What has come

static UpgradesController& Upgrades() { return *ProgressController::Instance()->Upgrades(); }
static UpgradeShop& Shop() { return *HotelConfig::Instance()->upgradeShop; }

void DeliveryWindow::OnStart() {
  buttonGet->Object().SetActive(false);
  buttonGet->click.Add(this, &DeliveryWindow::GetItems);
  arrowLeft->click.Add(this, &DeliveryWindow::ScrollLeft);
  arrowRight->click.Add(this, &DeliveryWindow::ScrollRight);
  // The text has to come first, because it reads the finished upgrades and FillContent clears
  // them.
  SetCourierText();
  FillContent();
  // Nothing has been shown yet, so this moves nothing and hides both arrows.
  SetHead(0);
  if (pewQueue.empty()) Get<WindowController>()->HideWhenShown();  // Another one has unpacked everything.
}

void DeliveryWindow::SetCourierText() {
  const auto& finished = Upgrades().FinishedUpgrades();
  // A lone upgrade has its own lines, two or three share the "Big" ones, and four or more the
  // "Biggest" ones.
  const bool one = finished.size() == 1;
  const std::vector<std::string> terms =
      engine::Localization::Get().Terms(one                    ? Shop().TermOf(finished[0]->Name, "Delivery")
                                        : finished.size() <= 3 ? "Windows/Delivery/Bradly/Big"
                                                               : "Windows/Delivery/Bradly/Biggest");
  // Leaving here keeps last from becoming -1, which would give the clamp below an upper bound
  // under its lower one.
  if (terms.empty()) return courierText->SetText("MISSING STRING");
  const int last = int(terms.size()) - 1;
  // He says something else about each tier.
  const int index = one ? std::clamp(finished[0]->Tier(), 0, last) : engine::Random::Get().Range(0, last + 1);
  LocaleUtils::SetLocale(courierText.Get(), terms[size_t(index)]);
}

void DeliveryWindow::FillContent() {
  const auto& finished = Upgrades().FinishedUpgrades();
  for (const auto& upgrade : finished) {
    UpgradeShop::Item* item = Shop().GetItem(upgrade->Name);
    // An upgrade that the shop does not know gets no picture, yet it is cleared with the others.
    if (!item) continue;
    if (finished.size() == 1) {
      about->SetActive(true);
      LocaleUtils::SetLocale(nameLabel.Get(), Shop().TermOf(upgrade->Name, "Name"));
      specs->Setup(*item, upgrade->Tier());
    }
    engine::SceneObject& place = engine::SceneObject::Make(upgrade->Name, content.Get());
    // Packed counts on top of the tier: tier 1 with 1 packed shows the preview of tier 2.
    auto& room = place.Add<engine::Rectangle>();
    engine::SceneObject& picture =
        Shop().FindOrCreateShopPreview(place, upgrade->Name, upgrade->Tier() + upgrade->Packed);
    // The place needs a size of its own, since FitIn adds up the places and the picture leaves its
    // place while it flies.
    room.SetSize(picture.InterfaceRectangle()->Size());
    picture.GetOrAdd<engine::HitArea>();
    picture.GetOrAdd<TooltipSummoner>().SetTooltip(Shop().TermOf(upgrade->Name, "Body"));
    // Scale 0 keeps the picture unseen until TakeOut lets it grow.
    picture.SetLocalScale(0);
    pewQueue.emplace_back(picture);
    pushedItems.emplace_back(place);
  }
  // This has to wait for the end of the loop, which still reads the entries. A window opened later
  // then finds nothing to unpack.
  Upgrades().CleanFinishedUpgrades();
  FitIn();
}

// Scales the strip to the width of its parent. In a parent 800 wide, things of 1000 together get
// scale 0.8, and things of 400 stop at 1.2. At 1600 the scale would be 0.5, below the smallest, so
// the strip keeps its size and is scrolled instead. The 1.0f avoids a division by zero when
// nothing was added.
void DeliveryWindow::FitIn() {
  constexpr float smallest = 0.6f, largest = 1.2f;
  float needed = 0;
  for (const auto& item : pushedItems) needed += item->InterfaceRectangle()->Size().x;
  const float scale = std::min(largest, content->Parent()->InterfaceRectangle()->Size().x / std::max(1.0f, needed));
  fitsIn = scale >= smallest;
  if (fitsIn) content->SetLocalScale(scale);
}

// Unpacking

void DeliveryWindow::OpenBox() {
  boxAnimator->SetTrigger("OpenBox");
  menAnimator->SetTrigger("WriteAgain");
}

// The queue must not be empty; both callers look first. The count goes up before it is used, so
// the picture taken from the front belongs to place shownItemsCount - 1.
engine::Tween DeliveryWindow::TakeOut(float seconds) {
  if (shownItemsCount++ == 0 && strip) strip->Play();
  SetHead(shownItemsCount - 1);
  buttonOpenBox->Object().SetActive(false);
  buttonGet->Object().SetActive(true);
  engine::SceneObject& place = *pushedItems[size_t(shownItemsCount) - 1];
  // In a strip that moves, its place is in the middle by then.
  const auto target = fitsIn ? place.Position() : content->Parent()->Position();
  scrollContentGlow->SetPosition(target);
  // Switching it off and on activates the glow anew, even if it is still active from the thing
  // before.
  scrollContentGlow->SetActive(false);
  scrollContentGlow->SetActive(true);
  Sound::Play(AudioEvent::ChestlootFly);
  engine::SceneObject& picture = *pewQueue.front();
  pewQueue.pop_front();
  // The strip would hide it on its way, so it only comes there when it lands.
  picture.SetParent(&Object(), engine::Keep::Local);
  picture.SetPosition(FlyItemStartPosition->Position());
  // While it flies, the picture is a child of the window and not of content, so it has to grow to
  // the scale of content itself to match the strip.
  return engine::Sequence()
      .Append(engine::MoveTo(picture, target, seconds))
      .Join(engine::ScaleTo(picture, content->LocalScale().x, seconds))
      .AppendCallback(&picture,
                      [place = engine::Ref(place)](engine::SceneObject* landed) {
                        landed->SetParent(place.Get());
                        // The strip may have moved during the flight; the short move to the local
                        // origin takes up what is left of the distance.
                        engine::MoveLocalTo(*landed, {}, 0.1f).Play();
                      })
      .Play();
}

void DeliveryWindow::FlyStuffAnim() {
  // The flag lets the routine start once, and it also shuts out PopNextItem, so the two do not
  // take from the queue in turns.
  if (!std::exchange(isBoxOpen, true)) Start(TakeOutAll());
}

engine::Routine DeliveryWindow::TakeOutAll() {
  while (!pewQueue.empty()) {
    // One thing takes about 0.9 seconds, so three take about 2.7.
    co_await TakeOut(0.6f);
    co_await engine::RealSeconds(0.3f);
  }
  FinishFlying();
}

void DeliveryWindow::PopNextItem() {
  if (isBoxOpen || pewQueue.empty()) return;
  Object().Each<TooltipScript>(engine::Inactive::Skip, [](TooltipScript& tooltip) { tooltip.AnimateHide(); });
  const engine::Tween flight = TakeOut(0.3f);
  // TakeOut has already shortened the queue, so the last thing sends false here. The animator gets
  // the value before the trigger.
  boxAnimator->SetBool("MoreItems", !pewQueue.empty());
  boxAnimator->SetTrigger("Pop");
  if (!pewQueue.empty()) return;
  flight.OnComplete(this, [](DeliveryWindow* self) {
    // After the last landing the strip turns to its middle: of 5 things, to index 2.
    self->SetHead(int(self->pushedItems.size()) / 2);
    self->FinishFlying();
  });
}

void DeliveryWindow::SetHead(int value) {
  // The arrows pass head - 1 and head + 1 unchecked, so the range is kept here.
  head = std::clamp(value, 0, int(pushedItems.size()));
  if (!fitsIn && head < shownItemsCount)
    engine::MoveLocalXTo(*content, -pushedItems[size_t(head)]->LocalPosition().x, 0.1f).Play();
  arrowLeft->Object().SetActive(!fitsIn && head != 0 && shownItemsCount > 1);
  // An arrow goes away at its end of what has been shown: with 3 things out and head 2, the right
  // one is hidden and the left one stays.
  arrowRight->Object().SetActive(!fitsIn && head + 1 != shownItemsCount && shownItemsCount > 1);
}

// The end

void DeliveryWindow::GetItems() {
  // This is a wish to close. If pictures are still in the box or in the air, FinishFlying closes
  // the window later.
  hide = true;
  if (!pewQueue.empty()) FlyStuffAnim();  // Nothing is left in the box.
  TryClose();
}

void DeliveryWindow::FinishFlying() {
  animDone = true;
  TryClose();
}

void DeliveryWindow::TryClose() {
  if (!hide || !animDone) return;
  Get<WindowController>()->HideWhenShown();
  boxAnimator->SetEnabled(false);
}

}  // namespace Corvane
