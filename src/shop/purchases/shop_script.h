#pragma once

#include <string>

#include "engine/scene/scene_singleton.h"
#include "engine/time/routine.h"
#include "platform/store/store.h"

namespace Corvane {

struct StartMenuLoaded;
struct System_Reload;

/// Carries what the store answers into the game: nothing can be tapped while it works. What was bought is only
/// confirmed once it is in the save file, and comes again when the next start menu is there.
class ShopScript : public engine::LastingSceneSingleton<ShopScript>, public StoreListener {
 public:
  static void Describe(engine::Type<ShopScript>& type);

  void OnPurchaseStarted(const std::string& productId) override;
  void OnPurchasesComplete(const Product& product) override;
  void OnPurchasesFailed(const std::string& productId, PurchaseFailure reason) override;

  void OnActivate() override;

 private:
  void OnStartMenuLoaded(const StartMenuLoaded&);
  void OnReload(const System_Reload&) { isStartMenuWasLoaded = false; }
  engine::Routine WaitForStore();
  void EndWait();
  void TellOfFailure(const std::string& what);
  /// Shows what is the player's already. Unless it is awaited, it waits for a quiet moment.
  engine::Routine HandOver(Product product, bool isAwaited);

  engine::RoutineHandle timeOut;
  bool isStartMenuWasLoaded = false;
};

}  // namespace Corvane
