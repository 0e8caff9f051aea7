#pragma once

#include <string>

#include "engine/input/pointer.h"
#include "engine/ui/image.h"

namespace Corvane {

struct Coins_CountChange;
struct Cryst_CountChange;
struct Upgrades_DeliveryLaunched;
struct Upgrades_UpgradeDelivered;
struct Upgrades_UpgradeTierChange;
struct Window_Appear;
struct Window_Disappear;

/// Opens the journal from the menu.
class JournalSummoner : public engine::Component, public engine::PointerClickHandler {
 public:
  static void Describe(engine::Type<JournalSummoner>& type) { type.Field("id", &JournalSummoner::id); }
  void OnPointerClick(engine::PointerEvent& event) override;

  std::string id;  ///< The upgrade at which it opens; empty for the recommended one.
};

/// The menu's button for the journal. It tells when something that is recommended can be paid.
class JournalButton : public engine::Component {
 public:
  static void Describe(engine::Type<JournalButton>& type);

  void OnActivate() override;
  void OnStart() override;

 private:
  void UpdateNotice();
  void OnCoins(const Coins_CountChange&) { UpdateNotice(); }
  void OnCrystals(const Cryst_CountChange&) { UpdateNotice(); }
  void OnLaunched(const Upgrades_DeliveryLaunched&) { Rest(); }
  void OnDelivered(const Upgrades_UpgradeDelivered&) { Rest(); }
  void OnTier(const Upgrades_UpgradeTierChange&) { UpdateNotice(); }
  /// While the journal lies open, it is not here.
  void OnAppear(const Window_Appear& event);
  void OnDisappear(const Window_Disappear& event);
  /// Whoever has just bought something is not called back at once.
  void Rest();

  engine::Ref<engine::Image> icon;
  engine::Ref<engine::SceneObject> notice;
  engine::Ref<engine::SceneObject> upgrade;  ///< Where the notice shows it.
  bool rests = false;                        ///< Until the menu comes up again.
};

}  // namespace Corvane
