#include "game_types.h"

#include "bot/register_types.h"
#include "core/register_types.h"
#include "level/register_types.h"
#include "menus/register_types.h"
#include "meta/register_types.h"
#include "scene/register_types.h"
#include "services/register_types.h"
#include "ui/register_types.h"

namespace Corvane {

void RegisterGameTypes(engine::Types& types) {
  RegisterCoreTypes(types);
  RegisterMetaTypes(types);
  RegisterSceneTypes(types);
  RegisterLevelTypes(types);
  RegisterUiTypes(types);
  RegisterMenuTypes(types);
  RegisterServiceTypes(types);
  RegisterBotTypes(types);
}

}  // namespace Corvane
