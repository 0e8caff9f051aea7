#pragma once

#include <deque>
#include <string>

#include "engine/scene/scene_singleton.h"
#include "engine/time/routine.h"
#include "platform/store.h"

namespace Corvane {

struct StartMenuLoaded;
struct System_Reload;

/// Carries what the store answers into the game: nothing can be tapped while it works, and what was bought before the
/// start menu is there waits for it.
class ShopScript : public engine::LastingSceneSingleton<ShopScript>, public StoreListener {
 public:
  static void Describe(engine::Type<ShopScript>& type);

  void OnPurchaseStarted(const std::string& productId) override;
  void OnPurchasesComplete(const std::string& productId) override;
  void OnPurchasesFailed(const std::string& productId, const std::string& reason) override;

  void OnActivate() override;

 private:
  void OnStartMenuLoaded(const StartMenuLoaded&);
  void OnReload(const System_Reload&) { isStartMenuWasLoaded = false; }
  void DoPurchasesComplete(const std::string& productId);
  engine::Routine WaitForStore();
  void EndWait();

  engine::RoutineHandle timeOut;
  bool isStartMenuWasLoaded = false;
  std::deque<std::string> productsToApply;  ///< Bought, in this order, and not handed over yet.
};

}  // namespace Corvane
