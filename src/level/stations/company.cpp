#include "level/stations/company.h"

#include <algorithm>
#include <utility>

#include "engine/animation/clip_player.h"
#include "engine/animation/rig_player.h"
#include "engine/time/clock.h"
#include "level/guests/guest.h"
#include "level/interactables/interactable.h"

namespace Corvane {

void WorthSign::Show(int value) {
  if (std::exchange(shown, value) == value) return;
  Object().SetActive(value > 0);
  if (number) number->SetText(std::to_string(value));
  if (auto* jump = Get<engine::ClipPlayer>(); jump && value > 0) jump->Play();
}

void Company::Describe(engine::Type<Company>& type) {
  type.Field("bonuses", &Company::bonuses)
      .Field("apart", &Company::apart)
      .Field("alike", &Company::alike)
      .Field("sign", &Company::sign)
      .Field("praise", &Company::praise)
      .Field("portraits", &Company::portraits)
      .Call("Begin", &Company::Begin)
      .Call("Serve", &Company::Serve);
}

void Company::Begin() {
  served.clear();
  if (praise) praise->Show(0);
}

int Company::Bonus(size_t before) const { return bonuses.empty() ? 0 : bonuses[std::min(before, bonuses.size() - 1)]; }

std::string Company::Look(const engine::RigPlayer* figure) const {
  const auto* skin = figure && !alike.empty() && figure->Data() ? figure->Data()->FindSkin(figure->Skin()) : nullptr;
  if (!skin) return "";
  const auto word = skin->words.find(alike);
  return word != skin->words.end() ? word->second : "";
}

static void Portray(const engine::RigPlayer& body, engine::RigPlayer& portrait) {
  portrait.SetSkin(body.Skin());
  portrait.Object().SetLocalScale(body.Object().LocalScale().y);  // Children stay smaller.
}

bool Company::Serve(engine::Ref<engine::SceneObject> guest) {
  const double now = engine::Clock::Get().Time();
  if (!served.empty() && now < last + apart) return false;
  last = now;
  auto* figure = guest ? guest->InChildren<engine::RigPlayer>() : nullptr;
  const std::string look = Look(figure);
  served.emplace_back(look, figure);
  const int bonus = Bonus(size_t(std::ranges::count(served, look, [](const auto& one) { return one.first; })) - 1);
  if (bonus > 0) {
    size_t next = 0;
    for (const auto& [other, body] : served)
      if (other == look && body && next < portraits.size()) Portray(*body, *portraits[next++]);
    if (praise) praise->Show(bonus);
  }
  const auto* one = guest ? guest->Get<Guest>() : nullptr;
  if (one && one->order) one->order->rewardConfig = one->order->rewardConfig + Order::RewardConfig{bonus, bonus, bonus};
  return true;
}

int Company::Worth() const {
  int all = 0;
  size_t before = 0;
  for (const Guest* guest : engine::AtWork<Guest>::All()) {
    if (!guest->IsServable()) continue;
    const Interactable* station = guest->order->Interactable();
    if (station && station->InParents<Company>() == this)
      all += int(guest->order->GetReward().Gold.Calculate()) + Bonus(before++);
  }
  return all;
}

void Company::OnFrame() {
  if (sign) sign->Show(Worth());
}

}  // namespace Corvane
