#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "configuration/level_id.h"
#include "engine/base/ordered_map.h"
#include "engine/describe/assets.h"
#include "engine/draw/sprite_content.h"
#include "engine/scene/template.h"
#include "platform/store/product.h"

namespace Corvane {

enum class OfferType { None, Base, Special };
enum class SpecialOfferReason { LevelAchieved, LevelFailed };
enum class OfferSticker { None, BestPrice, Choise, Sale, Hurry, Profit };

/// A product that is on sale for a while. Times are hours.
class Offer {
 public:
  static void Describe(engine::Type<Offer>& type);

  std::string id;  ///< The product's identifier in the store.
  std::shared_ptr<const engine::Sprite> sprite;
  float existingTime = 0;
  float yesCooldown = 0, noCooldown = 0;  ///< Until the next offer, after this one was bought or not.
  bool isBank = false;                    ///< The shop sells it too.
  engine::Template* view = nullptr;       ///< The content of its window.
  engine::Template* widView = nullptr;    ///< Its widget in the menu.
  bool isDefault = false;                 ///< It may be a player's first one.
  int saleValue = 0;
  std::string yesIapId, noIapId;  ///< The next offer, after this one was bought or not.
  OfferType type = OfferType::None;
  SpecialOfferReason reason = SpecialOfferReason::LevelAchieved;
  LevelId specLevel;
  int failCount = 0;
  engine::OrderedMap<OfferSticker, bool> stickers;

  Offer() : Offer("") {}
  explicit Offer(std::string id) : id(std::move(id)) { InitSticks(); }
  /// Gives every sticker an entry.
  void InitSticks();

  /// Null until it is set; only the product of the offer's own identifier is taken.
  const Corvane::Product* Product() const { return product; }
  void SetProduct(const Corvane::Product* value) { product = value && value->id == id ? value : nullptr; }
  /// All but the product.
  Offer Clone() const;

 private:
  std::string LevelText() const { return specLevel.String(); }
  void SetLevelText(const std::string& text) { specLevel.LoadFromString(text); }

  const Corvane::Product* product = nullptr;
};

class OffersConfig : public engine::Asset {
 public:
  static constexpr const char* FileName = "OffersConfigs";
  static void Describe(engine::Type<OffersConfig>& type);

  int EntryLevel = 0;
  std::vector<int> QuietLevels;  ///< Before these the menu has nothing else to show, nor does it after the last one.
  std::vector<Offer> OffersConfigs;

  void OnLoaded() override;
  /// Whether the menu may show an offer by itself before that level.
  bool IsQuiet(int level) const;

  /// Null when the content lacks it.
  static OffersConfig* Load();
  /// The last offer of that identifier; null when there is none.
  static Offer* GetById(const std::string& id);
};

}  // namespace Corvane
