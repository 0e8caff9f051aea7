#include "game_types.h"

#include "core/register_types.h"
#include "services/register_types.h"

namespace Corvane {

void RegisterGameTypes(engine::Types& types) {
  RegisterCoreTypes(types);
  RegisterServiceTypes(types);
}

}  // namespace Corvane
