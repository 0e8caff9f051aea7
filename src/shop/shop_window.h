#pragma once

#include <vector>

#include "engine/scene/template.h"
#include "engine/time/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "shop/shop_arrangement.h"
#include "windows/command_creator.h"

namespace Corvane {

struct Offer_Offed;

/// Sells crystals and bundles. It begins with a few of them; a button shows all.
class ShopWindow : public engine::Component, public ICommandCreatorHolder, ICommandCreator {
 public:
  static void Describe(engine::Type<ShopWindow>& type);

  ICommandCreator* CommandCreator() override { return this; }

  void OnActivate() override;
  void OnDeactivate() override;

 private:
  BackCommand CreateCommand() override;
  engine::Routine WaitForStore();
  void TakeStock();
  void SetUp(bool big);
  /// Two small things share a place, a bundle has one to itself.
  engine::SceneObject& AddTile(const engine::Template& look, int size);
  void AddLot(const Offer& offer, bool isExpensive);
  /// As wide as what is in it, and never narrower than its window.
  void FitContent();
  void Reveal(bool big);
  /// Lets everything on the shelves shrink away.
  engine::Tween Clear();

  void OnXClick();
  void OnMoreClick();
  void OnOfferOffed(const Offer_Offed&);

  engine::Template* slot = nullptr;
  engine::Template *lotSampleBig = nullptr, *lotSampleLil = nullptr, *lotSampleOffer = nullptr;
  engine::Template* moreButton = nullptr;
  engine::Ref<engine::ScrollView> scroll;
  engine::Ref<engine::Button> xBtn;
  engine::Ref<engine::SceneObject> people;  ///< They stand where there is room beside a few things.

  ShopStock stock;
  std::vector<engine::Ref<engine::SceneObject>> tiles;
  engine::Ref<engine::SceneObject> currentSlot;
  int units = 0;  ///< Of two each slot has room for.
  engine::RoutineHandle opening;
  engine::Tween moves;
};

}  // namespace Corvane
