/*
 * Holds the launch until consent is given, moving on by callbacks. The start shows the publisher's
 * dialog; an error there quits the application, and an answer leads to the game's own policy. Once
 * that is accepted, the objects that were waiting are switched on.
 */
#include "start/gdpr_scene_controller.h"

#include "engine/system/application.h"
#include "services/consent/agreement_window.h"
#include "services/consent/gdpr.h"

namespace Corvane {

using Orvis::OrvisGDPR;

/// How the publisher's dialog knows this game.
static constexpr const char* agreementApplicationId = "570";

void GdprSceneController::Describe(engine::Type<GdprSceneController>& type) {
  type.Field("agreement", &GdprSceneController::agreement)
      .Field("entryPoint", &GdprSceneController::entryPoint)
      .Field("soundManager", &GdprSceneController::soundManager)
      .Field("iapListener", &GdprSceneController::iapListener);
}

/// "de" for "de-AT", and English where the dialog speaks neither.
static std::string DialogLanguage(const std::string& system) {
  // Each code in the list has a space before it, and the added comma closes the last one, so "
  // zh," cannot match inside " zh-CN,".
  const std::string supported = fmt::format("{},", GdprSceneController::SupportedLanguages);
  // The full code is tried first, so "zh-TW" stays whole. Without a dash, find gives npos and
  // substr returns the whole text again.
  for (const std::string& language : {system, system.substr(0, system.find('-'))})
    if (supported.find(fmt::format(" {},", language)) != std::string::npos) return language;
  return "en";
}

void GdprSceneController::OnStart() {
  OrvisGDPR& gdpr = OrvisGDPR::getInstance();
  // Set before the dialog is shown, so that its answer arrives here; OnDestroy takes it back
  // because the singleton would keep a pointer to a destroyed object.
  gdpr.SetDelegate(this);
  gdpr.setLocalizationLanguage(DialogLanguage(engine::Application::Get().Language()));
  gdpr.showDefaultAgreement(agreementApplicationId);
}

void GdprSceneController::OnDestroy() { OrvisGDPR::getInstance().SetDelegate(nullptr); }

void GdprSceneController::onUserHasAcceptedGDPR(bool) { CheckGameGdpr(); }
void GdprSceneController::onGDPRError() { engine::Application::Get().Quit(); }

void GdprSceneController::CheckGameGdpr() {
  PolicyStateType state = GDPR::PolicyState();
  if (!GDPR::BackendUpToDate() && state != PolicyStateType::None && state != PolicyStateType::Outdated)
    GDPR::UploadToServer();
  if (state == PolicyStateType::Accepted) {
    GDPR::CheckNewPolicy();
    OnDone();
  } else {
    // The window may answer after this component is gone, so the callback holds a Ref and tests
    // it.
    agreement->Show([self = engine::Ref(this)] {
      if (self) self->OnDone();
    });
  }
}

void GdprSceneController::OnDone() {
  agreement->Hide();
  for (const auto& object : {entryPoint, soundManager, iapListener})
    if (object) object->SetActive(true);
}

}  // namespace Corvane
