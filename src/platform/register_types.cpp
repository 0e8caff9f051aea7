/*
 * Adds the platform's panels and its product catalogue to the engine's types, one call for each
 * type.
 */
#include "platform/register_types.h"

#include "engine/describe/assets.h"
#include "platform/advertisements/television.h"
#include "platform/store/bank_sheet.h"

namespace Corvane {

void RegisterPlatformTypes(engine::Types& types) {
  types.Add<BankSheet>();
  types.Add<Panel>();
  types.Add<ProductCatalogue>();
  types.Add<Television>();
}

}  // namespace Corvane
