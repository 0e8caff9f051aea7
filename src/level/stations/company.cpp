/*
 * Raises the pay of guests who are served by one deed and shows the sum on signs. Begin opens a
 * deed; each Serve then records a guest, adds the bonus for those of the same look before it to
 * the order, and calls Portray, which draws that group on one of the pictures. Separately, OnFrame
 * keeps the sign at what those still waiting would pay.
 */
#include "level/stations/company.h"

#include <algorithm>
#include <utility>

#include "engine/animation/clip_player.h"
#include "engine/animation/rig_player.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/guests/guest.h"
#include "level/interactables/interactable.h"
#include "level/objectives/score_objective.h"

namespace Corvane {

// A call with the value already shown returns at once, so a new count alone changes nothing.
// Callers who need the people redrawn must pass through another value first, as Portray does with
// 0.
void WorthSign::Show(int value, int count) {
  const int before = std::exchange(shown, value);
  if (value == before) return;
  Object().SetActive(value > 0);
  if (number) number->SetText(std::to_string(value));
  if (people)
    for (const auto& one : people->Children()) one->SetActive(count-- > 0);
  auto* moves = Get<engine::ClipPlayer>();
  if (moves && value > 0) moves->Play(value < before && moves->Find("less") ? "less" : "");
}

void Company::Describe(engine::Type<Company>& type) {
  type.Field("bonuses", &Company::bonuses)
      .Field("apart", &Company::apart)
      .Field("alike", &Company::alike)
      .Field("sign", &Company::sign)
      .Field("pictures", &Company::pictures)
      .Call("Begin", &Company::Begin)
      .Call("Serve", &Company::Serve);
  Hears(type, &Company::OnLevelReset);
}

// Begin leaves the picture index alone, so a later deed goes on with the next picture; only a
// reset returns to the first one.
void Company::OnLevelReset(const Level_Reset&) {
  Begin();
  picture = 0;
  for (const auto& one : pictures) one->Show(0);
}

void Company::Begin() {
  served.clear();
  portrayed.clear();
}

// Counts past the end get the last entry: with bonuses 0, 5, 10 the first guest adds 0, the second
// 5, the third and the eighth 10.
int Company::Bonus(size_t before) const { return bonuses.empty() ? 0 : bonuses[std::min(before, bonuses.size() - 1)]; }

// An empty result is a look of its own: guests without a figure, skin data or the word are all
// company to one another.
std::string Company::Look(const engine::RigPlayer* figure) const {
  const auto* skin = figure && !alike.empty() && figure->Data() ? figure->Data()->FindSkin(figure->Skin()) : nullptr;
  if (!skin) return "";
  const auto word = skin->words.find(alike);
  return word != skin->words.end() ? word->second : "";
}

bool Company::IsShowing() const {
  return std::ranges::any_of(pictures, [](const auto& one) {
    const auto* clip = one->template Get<engine::ClipPlayer>();
    return one->Object().Active() && clip && clip->Playing();
  });
}

void Company::Portray(const std::string& look) {
  if (pictures.empty()) return;
  // A look keeps its picture until Begin, so later guests join the same one. A new look takes the
  // next index and wraps around: with two pictures the third look gets index 0 again.
  const auto [found, isNew] = portrayed.try_emplace(look, picture % pictures.size());
  if (isNew) ++picture;
  WorthSign& sheet = *pictures[found->second];
  // Portraits are filled in the order in which the guests stand from left to right. This reorders
  // served for good, which Serve allows because it only counts equal looks.
  std::ranges::sort(served, {}, [](const auto& one) { return one.figure ? one.figure->Object().Position().x : 0; });
  auto next = served.begin();
  for (auto* portrait : sheet.Object().AllInChildren<engine::RigPlayer>(engine::Inactive::Include)) {
    next = std::find_if(next, served.end(), [&](const auto& one) { return one.look == look && one.figure; });
    portrait->Object().SetActive(next != served.end());
    if (next == served.end()) continue;
    const engine::RigPlayer& body = *next++->figure;
    portrait->SetSkin(body.Skin());
    portrait->Object().SetLocalScale(body.Object().LocalScale().y);  // Children stay smaller.
  }
  int paid = 0, count = 0;
  for (const auto& [family, figure, order] : served) {
    if (!order || family != look) continue;
    order->isInSum = true;
    ++count;
    // A completed order has its doubling stored; for one still open the objective is asked. A
    // reward of 10 paid twice adds 20.
    const bool hasPaid = order->GetState() == Order::State::COMPLETE;
    const bool isTwice = hasPaid ? order->isPaidTwice : IScoreObjective::IsPaidTwice(*order);
    paid += int(order->GetReward().Gold.Calculate()) * (isTwice ? 2 : 1);
  }
  // Going through 0 makes the next call count as a change even when the sum is the same, and as a
  // rise, so the "less" clip is not played.
  sheet.Show(0);
  sheet.Show(paid, count);
}

bool Company::Serve(engine::Ref<engine::SceneObject> guest) {
  const double now = engine::Clock::Get().Time();
  // The first guest of a deed is never held up. With a last payment at 10.0 and apart at 0.25, a
  // call at 10.2 returns false and changes nothing, so it has to be repeated.
  if (!served.empty() && now < last + apart) return false;
  last = now;
  auto* figure = guest ? guest->InChildren<engine::RigPlayer>() : nullptr;
  const std::string look = Look(figure);
  const auto* one = guest ? guest->Get<Guest>() : nullptr;
  const auto order = one ? one->order : nullptr;
  served.push_back({look, figure, order});
  // The guest is already in the list, hence the minus one: the third of a look counts 3 and gets
  // Bonus(2). The reward has to be raised before Portray, which adds up the rewards.
  const int bonus = Bonus(size_t(std::ranges::count(served, look, &Served::look)) - 1);
  if (order) order->rewardConfig = order->rewardConfig + Order::RewardConfig{bonus, bonus, bonus};
  if (bonus > 0) Portray(look);
  return true;
}

// Uses the sign unchecked, so OnFrame tests it first. With bonuses 0 and 5, two waiting guests
// worth 10 each show 10 + 15 = 25.
void Company::ShowWorth() const {
  int all = 0, before = 0;
  for (const Guest* guest : engine::AtWork<Guest>::All()) {
    if (!guest->IsServable()) continue;
    const Interactable* station = guest->order->Interactable();
    if (station && station->InParents<Company>() == this)
      all += int(guest->order->GetReward().Gold.Calculate()) + Bonus(size_t(before++));
  }
  sign->Show(all, before);
}

void Company::OnFrame() {
  if (sign) ShowWorth();
}

}  // namespace Corvane
