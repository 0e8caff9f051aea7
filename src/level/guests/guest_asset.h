#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ordered_map.h"
#include "engine/describe/assets.h"
#include "level/items/item_type.h"

namespace engine {
class Template;
}

namespace Corvane {

/// Where guests come from: one kind of guest, or a choice among several.
class GuestAssetBase : public engine::Asset {
 public:
  /// Null when there is nobody to come.
  virtual engine::SceneObject* SpawnGuest(const engine::Vec3& position, bool isometric) = 0;
  /// The asset that will really be used; one that chooses nothing returns itself.
  virtual GuestAssetBase* Determine(bool /*isometric*/) { return this; }
  /// Goes on until nothing is left to choose.
  GuestAssetBase* DetermineBase();
  /// "anyone" for the asset "guests/anyone".
  std::string Name() const;
};

/// Guests made from the hotel's template, with a look of their own. No look comes again before all have been seen, and
/// whoever comes looks as little as can be like the last three, who may still stand beside them.
class GuestAsset : public GuestAssetBase {
 public:
  static void Describe(engine::Type<GuestAsset>& type);
  engine::SceneObject* SpawnGuest(const engine::Vec3& position, bool isometric) override;
  const engine::Template* Visual() const { return guestVisual; }

 private:
  void Dress(engine::SceneObject& guest, engine::SceneObject& looks);

  std::vector<std::string> names;             ///< Looks that are dealt; all that the rig has when none is named.
  std::vector<std::string> excludeNames;      ///< Looks that are never dealt.
  engine::Template* guestTemplate = nullptr;  ///< In place of the hotel's.
  engine::Template* guestVisual = nullptr;    ///< A body that the guest gets besides.
  float walkingSpeed = 310;
  ItemType luggage;
  engine::OrderedMap<std::string, ItemType> skinLuggage;  ///< For some looks.

  std::deque<std::string> skinsDeck;
  std::vector<std::string> worn;  ///< Since the deck was shuffled last.
  // Of all guests of the run

  static inline int counter = 1;
  static inline std::deque<std::string> seenLast;
};

/// Deals its options one after the other, shuffled anew each time all have been used.
class GuestDeck : public GuestAssetBase {
 public:
  static void Describe(engine::Type<GuestDeck>& type);
  engine::SceneObject* SpawnGuest(const engine::Vec3& position, bool isometric) override;
  GuestAssetBase* Determine(bool isometric) override;
  const std::vector<GuestAssetBase*>& Options() const { return options; }

 private:
  void Shuffle();

  std::vector<GuestAssetBase*> options, options2D;  ///< For hotels that are drawn isometrically, and for flat ones.
  std::deque<GuestAssetBase*> deck, deck2D;
};

/// Any of its options, each time anew.
class RandomGuest : public GuestAssetBase {
 public:
  static void Describe(engine::Type<RandomGuest>& type) { type.Field("options", &RandomGuest::options); }
  engine::SceneObject* SpawnGuest(const engine::Vec3& position, bool isometric) override;
  GuestAssetBase* Determine(bool isometric) override;

 private:
  std::vector<GuestAssetBase*> options;
};

/// A guest who is ready as it stands in its template.
class CustomGuestAsset : public GuestAssetBase {
 public:
  static void Describe(engine::Type<CustomGuestAsset>& type) {
    type.Field("guestTemplate", &CustomGuestAsset::guestTemplate);
  }
  engine::SceneObject* SpawnGuest(const engine::Vec3& position, bool isometric) override;

 private:
  engine::Template* guestTemplate = nullptr;
};

}  // namespace Corvane
