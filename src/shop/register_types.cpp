#include "shop/register_types.h"

#include "engine/describe/assets.h"
#include "shop/additional_window.h"
#include "shop/offers/offers_config.h"
#include "shop/purchases/shop_script.h"

namespace Corvane {

void RegisterShopTypes(engine::Types& types) {
  types.Add<AdditionalWindow>();
  types.Add<OffersConfig>();
  types.Add<ShopScript>();
}

}  // namespace Corvane
