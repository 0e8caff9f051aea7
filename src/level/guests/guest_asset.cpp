/*
 * Brings guests into the scene and decides who they are and how they look. Some assets make the
 * guest themselves; a deck or a random choice picks another asset and passes the spawning on to
 * it. A GuestAsset copies a template, fills it in while it is inactive, switches it on and then
 * dresses it in a skin from its own pile. That pile and the lists of skins worn lately outlast the
 * single guest, so each one spawned changes what the next will look like.
 */
#include "level/guests/guest_asset.h"

#include "engine/animation/rig_player.h"
#include "engine/base/text.h"
#include "engine/collections/deck.h"
#include "engine/collections/pick.h"
#include "engine/describe/content.h"
#include "engine/scene/template.h"
#include "hotel/hotel_config.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"

namespace Corvane {

using engine::SceneObject;
using engine::Vec3;

// Without a config the hotel counts as not isometric.
static bool IsHotelIsometric() {
  const HotelConfig* config = HotelConfig::Instance();
  return config && config->Isometric;
}

// The copy comes back inactive, so that it can be filled in before it wakes. Whoever calls this
// has to switch it on.
static SceneObject& PlaceCopy(const engine::Template& sample, const Vec3& position, SceneObject* parent = nullptr) {
  SceneObject& copy = sample.CopyInactive(parent);
  copy.SetPosition(position);
  return copy;
}

// The last part of the path: "guests/alps/skier" gives "skier".
std::string GuestAssetBase::Name() const { return std::string(engine::Split(Path(), '/').back()); }

// Follows one choice to the next until an asset chooses itself or there is nobody. A deck on the
// way really gives up its front card, so asking has the same effect on it as a draw.
GuestAssetBase* GuestAssetBase::DetermineBase() {
  GuestAssetBase* chosen = Determine(IsHotelIsometric());
  return chosen && chosen != this ? chosen->DetermineBase() : chosen;
}

void GuestAsset::Describe(engine::Type<GuestAsset>& type) {
  type.Field("names", &GuestAsset::names)
      .Field("excludeNames", &GuestAsset::excludeNames)
      .Field("guestTemplate", &GuestAsset::guestTemplate)
      .Field("guestVisual", &GuestAsset::guestVisual)
      .Field("walkingSpeed", &GuestAsset::walkingSpeed)
      .Field("luggage", &GuestAsset::luggage)
      .Field("skinLuggage", &GuestAsset::skinLuggage);
}

SceneObject* GuestAsset::SpawnGuest(const Vec3& position, bool) {
  const HotelConfig* config = HotelConfig::Instance();
  const engine::Template* sample = guestTemplate ? guestTemplate : config ? config->guestBase : nullptr;
  if (!sample) return engine::Log::Error("{}: the hotel has no guestBase", Path()), nullptr;
  SceneObject& object = PlaceCopy(*sample, position);
  object.SetName(Name() + "_" + std::to_string(counter++));
  // With a visual of its own the looks are a child of the guest; without one they are the guest
  // itself, which is switched on only further down.
  SceneObject& looks = guestVisual ? PlaceCopy(*guestVisual, position, &object) : object;
  if (&looks != &object) looks.SetActive(true);
  if (Guest* guest = object.Get<Guest>()) guest->luggage = luggage;
  object.SetActive(true);
  // Comes after the asset's luggage was set, since a skin may bring its own to replace it.
  Dress(object, looks);
  return &object;
}

/// How much two looks have in common: head, build and hat, and the colour and the cut of their clothes.
static int Likeness(const engine::Rig::Skin& one, const engine::Rig::Skin& other) {
  const auto word = [](const engine::Rig::Skin& skin, const char* part) -> std::string_view {
    const auto found = skin.words.find(part);
    return found == skin.words.end() ? std::string_view() : found->second;
  };
  // A part that both lack is not something in common.
  const auto share = [&](const char* part) { return !word(one, part).empty() && word(one, part) == word(other, part); };
  const auto cut = [&](const engine::Rig::Skin& skin) { return engine::Split(word(skin, "torso"), '-').front(); };
  // From 0 to 6. Skin and hair colour give a single point, and only together. The cut is the
  // torso's word up to the first "-": with the same head and hat, and torsos "coat-red" and
  // "coat-blue", the sum is 3 if nothing else is shared.
  return share("head") + share("build") + share("hat") + share("sleeve") + (share("skin") && share("hair-color")) +
         (cut(one) == cut(other));
}

/// The bubble of somebody tall hangs higher.
static void Wear(const std::string& skin, Guest& guest, engine::RigPlayer& rig) {
  const auto height = [&] {
    // Poses the bones without letting time pass, so that the head is measured in the skin worn at
    // that moment.
    rig.Advance(0);
    return rig.Bone("head").origin.y * rig.Object().LocalScale().y;
  };
  const float before = height();
  rig.SetSkin(skin);
  if (!guest.bubblePin) return;
  const Vec3 pin = guest.bubblePin->LocalPosition();
  // Only the difference is added: a head that goes from 180 to 200 lifts the pin by 20, and
  // whatever distance it had from the head remains.
  guest.bubblePin->SetLocalPosition({pin.x, pin.y + height() - before, pin.z});
}

void GuestAsset::Dress(SceneObject& object, SceneObject& looks) {
  Guest* guest = object.Get<Guest>();
  if (!guest) return;
  if (guest->personWalker) guest->personWalker->SetSpeed(walkingSpeed);
  auto* rig = looks.InChildren<engine::RigPlayer>(engine::Inactive::Include);
  // With fewer than two skins there is nothing to choose. The walking speed above is set all the
  // same.
  if (!rig || !rig->Data() || rig->Data()->skins.size() < 2) return;
  // Nobody meets their double as long as somebody else could come.
  if (std::ranges::all_of(skinsDeck, [&](const auto& name) { return guest->Meets(name); })) {
    // An empty pile gets here too, since all_of holds for it; that is how the first guest finds it
    // filled.
    skinsDeck.clear();
    for (const engine::Rig::Skin& skin : rig->Data()->skins) {
      // Without a list of names everyone but "default" may come; with one, only those on it. An
      // excluded name stays out in both cases.
      const bool named = names.empty() ? skin.name != "default" : std::ranges::count(names, skin.name) > 0;
      if (named && !std::ranges::count(excludeNames, skin.name)) skinsDeck.push_back(skin.name);
    }
    engine::Random::Get().Shuffle(skinsDeck);
    // Those seen last come late, or the same person would leave and come in again.
    const auto last = std::ranges::subrange(worn.begin() + std::ptrdiff_t(worn.size() / 2), worn.end());
    // Of 7 worn, the last 4 go to the back, and both groups keep their shuffled order. "last"
    // looks into "worn", which can be cleared only after this.
    std::ranges::stable_partition(skinsDeck, [&](const auto& name) { return !std::ranges::count(last, name); });
    worn.clear();
  }
  if (skinsDeck.empty()) return engine::Log::Error("{} excludes every look that there is", Path());
  // Names that this rig does not know add nothing.
  const auto likenessTo = [&](const auto& others, const std::string& name) {
    int sum = 0;
    for (const std::string& other : others)
      if (const auto* seen = rig->Data()->FindSkin(other)) sum += Likeness(*rig->Data()->FindSkin(name), *seen);
    return sum;
  };
  const auto likeness = [&](const std::string& name) {
    // Of few, those who look alike come first, or nobody would be left to come between them.
    const int alike = names.empty() ? 0 : likenessTo(skinsDeck, name);
    // The first number decides, the second only between equals. Likeness to the three seen last is
    // at most 3 * 6 = 18, so the 100 puts every double behind everybody else.
    return std::pair((guest->Meets(name) ? 100 : 0) + likenessTo(seenLast, name), -alike);
  };
  // Between equals the one nearer the front wins, so the shuffle still matters.
  const auto next = std::ranges::min_element(skinsDeck, {}, likeness);
  // Nobody is at the party after the goal twice, while there is anyone else at all.
  const HotelConfig* hotel = HotelConfig::Instance();
  auto* anyone = hotel ? dynamic_cast<GuestAsset*>(hotel->additionalGuestParams.guestAsset) : nullptr;
  // If even the best choice is a double, the hotel's additional guests lend one of their looks,
  // and their walking speed with it. This pile keeps its card, as nothing has been taken yet. An
  // asset that is itself the additional one goes on below, or it would call itself without end.
  if (LevelController::IsPayDoubled() && guest->Meets(*next) && anyone && anyone != this)
    return anyone->Dress(object, looks);
  // A copy, because erasing the entry ends what "next" points to.
  const std::string skin = *next;
  skinsDeck.erase(next);
  worn.push_back(skin);
  seenLast.push_back(skin);
  if (seenLast.size() > 3) seenLast.pop_front();
  Wear(skin, *guest, *rig);
  if (const ItemType* special = skinLuggage.Find(skin)) guest->luggage = *special;
}

void GuestDeck::Describe(engine::Type<GuestDeck>& type) {
  type.Field("options", &GuestDeck::options).Field("options2D", &GuestDeck::options2D);
}

// Both piles are filled anew, so when one runs out, the other starts over too, however much of it
// was left.
void GuestDeck::Shuffle() {
  engine::Shuffler().Shuffle(options);
  engine::Shuffler().Shuffle(options2D);
  deck.assign(options.begin(), options.end());
  deck2D.assign(options2D.begin(), options2D.end());
}

// Each entry comes once before the pile is filled again. The second check is for a deck that has
// no options at all for this kind of hotel.
GuestAssetBase* GuestDeck::Determine(bool isometric) {
  std::deque<GuestAssetBase*>& pile = isometric ? deck : deck2D;
  if (pile.empty()) Shuffle();
  if (pile.empty()) return engine::Log::Error("{} has nobody to send into a hotel like this", Path()), nullptr;
  GuestAssetBase* next = pile.front();
  pile.pop_front();
  return next;
}

SceneObject* GuestDeck::SpawnGuest(const Vec3& position, bool isometric) {
  GuestAssetBase* next = Determine(isometric);
  // The flag given to this deck chooses only its own pile; a deck inside it goes by the hotel's
  // config.
  return next ? next->SpawnGuest(position, IsHotelIsometric()) : nullptr;
}

// Nothing is taken out, so the same one may come twice running.
GuestAssetBase* RandomGuest::Determine(bool) {
  if (options.empty()) return engine::Log::Error("{} random guest is empty!", Path()), nullptr;
  return engine::PickAny(options);
}

SceneObject* RandomGuest::SpawnGuest(const Vec3& position, bool isometric) {
  GuestAssetBase* any = Determine(isometric);
  return any ? any->SpawnGuest(position, IsHotelIsometric()) : nullptr;
}

// Uses its own template or none: there is no falling back on the hotel's, and neither luggage nor
// skin is set here.
SceneObject* CustomGuestAsset::SpawnGuest(const Vec3& position, bool) {
  if (!guestTemplate) return nullptr;
  SceneObject& object = PlaceCopy(*guestTemplate, position);
  object.SetName(Name());
  object.SetActive(true);
  return &object;
}

}  // namespace Corvane
