#pragma once

#include <string>

#include "engine/scene/component.h"

namespace Corvane {

struct Purchase_Done;
struct Purchase_Started;

/// Buys its product. From the press until that has ended, no button of this kind can be pressed.
class PurchaseBlockerButton : public engine::Component {
 public:
  static void Describe(engine::Type<PurchaseBlockerButton>& type);

  std::string productId;

  void OnCreate() override;
  void OnActivate() override { Free(true); }

 private:
  void Buy();
  void Free(bool free);
  void OnStarted(const Purchase_Started&) { Free(false); }
  void OnDone(const Purchase_Done&) { Free(true); }

  engine::Ref<engine::SceneObject> busy;  ///< Shown while the store works on this purchase.
};

}  // namespace Corvane
