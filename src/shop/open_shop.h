#pragma once

#include "engine/input/pointer.h"
#include "engine/scene/component.h"

namespace Corvane {

struct Network_ConnectionStatusChanged;
struct Window_Appear;
struct Window_Hide;

/// Where there is no network, the player is told so instead.
void OpenShop();

/// Opens the shop when it is tapped. A plus shows that this is possible.
class ShopSummoner : public engine::Component, public engine::PointerClickHandler {
 public:
  static void Describe(engine::Type<ShopSummoner>& type);

  void OnActivate() override;
  void OnPointerClick(engine::PointerEvent& event) override;

 private:
  void ShowPlus();
  void OnConnection(const Network_ConnectionStatusChanged&) { ShowPlus(); }
  void OnWindowAppear(const Window_Appear& event);
  void OnWindowHide(const Window_Hide& event);

  engine::Ref<engine::SceneObject> plus;
  bool shopIsOpen = false;
};

}  // namespace Corvane
