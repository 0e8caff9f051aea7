/*
 * Declares the one call that registers the shop's types.
 */
#pragma once

namespace engine {
class Types;
}

namespace Corvane {

void RegisterShopTypes(engine::Types& types);

}  // namespace Corvane
