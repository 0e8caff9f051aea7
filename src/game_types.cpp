/*
 * Gathers the type registration of all the subsystems included here into one call, passing the
 * same engine::Types through each in turn. It keeps nothing itself.
 */
#include "game_types.h"

#include "account/register_types.h"
#include "boosters/register_types.h"
#include "bot/register_types.h"
#include "configuration/register_types.h"
#include "debug/register_types.h"
#include "hotel/register_types.h"
#include "level/register_types.h"
#include "menu/register_types.h"
#include "platform/register_types.h"
#include "player/register_types.h"
#include "rewards/register_types.h"
#include "services/register_types.h"
#include "shop/register_types.h"
#include "sound/register_types.h"
#include "start/register_types.h"
#include "streak/register_types.h"
#include "tutor/register_types.h"
#include "upgrades/register_types.h"
#include "windows/register_types.h"

namespace Corvane {

// A new subsystem needs both its include above and a call here. The calls do not follow the
// alphabetical order of the includes; before moving one, check that no later registration relies
// on it. Debug and bot types are registered without any condition.
void RegisterGameTypes(engine::Types& types) {
  RegisterPlatformTypes(types);
  RegisterConfigurationTypes(types);
  RegisterSoundTypes(types);
  RegisterWindowsTypes(types);
  RegisterPlayerTypes(types);
  RegisterHotelTypes(types);
  RegisterBoostersTypes(types);
  RegisterUpgradesTypes(types);
  RegisterLevelTypes(types);
  RegisterRewardsTypes(types);
  RegisterShopTypes(types);
  RegisterAccountTypes(types);
  RegisterStreakTypes(types);
  RegisterTutorTypes(types);
  RegisterMenuTypes(types);
  RegisterServicesTypes(types);
  RegisterStartTypes(types);
  RegisterDebugTypes(types);
  RegisterBotTypes(types);
}

}  // namespace Corvane
