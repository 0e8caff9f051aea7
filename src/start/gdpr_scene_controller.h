#pragma once

#include "engine/scene/component.h"
#include "services/orvis/orvis_gdpr.h"

namespace Corvane {

class AgreementWindow;

/// The gate of the launch: nothing of the game begins before the player's consent is settled, first with the
/// publisher's dialog, then with the game's own.
class GdprSceneController : public engine::Component, public Orvis::OrvisGDPR::IOrvisGDPRDelegate {
 public:
  static constexpr std::string_view SupportedLanguages = " ru, en, zh, zh-CN, zh-TW, fr, de, it, ja, ko, pt, es, tr";

  static void Describe(engine::Type<GdprSceneController>& type);

  void OnStart() override;
  void OnDestroy() override;

  void onUserHasAcceptedGDPR(bool withAdvertising) override;
  void onGDPRError() override;

 private:
  void CheckGameGdpr();
  void OnDone();

  engine::Ref<AgreementWindow> agreement;
  engine::Ref<engine::SceneObject> entryPoint, soundManager, iapListener;
};

}  // namespace Corvane
