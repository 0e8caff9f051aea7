/*
 * Sends the game's events to Firebase, the engine's analytics, Facebook and DeltaDNA, with a
 * different set of these for each kind of event. Firebase events wait in a queue until its
 * initializer reports, and then go out in their old order. When the engine refuses an event, that
 * refusal is itself reported to Firebase. The user's id is passed on at the start, whenever it
 * changes and once Firebase is ready.
 */
#include "services/analytics/analytics_controller.h"

#include "configuration/general_configs.h"
#include "engine/system/application.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"
#include "save/game_state.h"
#include "services/analytics/analytics_utils.h"
#include "services/consent/gdpr.h"
#include "services/crash_reports/crashlytics_logger.h"
#include "values/xml_utils.h"

namespace Corvane {

using Parameter = AnalyticsUtils::Parameter;
using enum AnalyticsSink;

// Without a controller the event is dropped, so callers need not check for one.
void AnalyticsEvent::operator()(Analytics::Parameters parameters) const {
  if (auto* controller = AnalyticsController::Instance()) controller->SendCustomEvent(name, std::move(parameters));
}

void AnalyticsLevelEvent::operator()(Analytics::Parameters parameters) const {
  if (auto* controller = AnalyticsController::Instance()) controller->SendLevelEvent(*this, std::move(parameters));
}

AnalyticsController::AnalyticsController(GameState& owner, std::shared_ptr<FirebaseInitializer> initializer)
    : StateController(owner), firebaseInitializer(std::move(initializer)) {
  // The initializer must not be null, as it is used at once. Both subscriptions are undone in the
  // destructor, because their sources can outlive this controller.
  firebaseInitializer->OnInitialized.Add(this, &AnalyticsController::OnFirebaseInitialized);
  GDPR::UserIdChangedCallback.Add(this, &AnalyticsController::Identify);
}

AnalyticsController::~AnalyticsController() {
  firebaseInitializer->OnInitialized.Remove(this, &AnalyticsController::OnFirebaseInitialized);
  GDPR::UserIdChangedCallback.Remove(this, &AnalyticsController::Identify);
}

// Needs a living ProgressController. Region and level are those at the moment of sending, and they
// replace values the caller gave under the same names.
void AnalyticsController::AddBaseParameters(Parameters& parameters) {
  const LevelId level = ProgressController::Instance()->LevelId();
  parameters[Parameter::Region] = level.region;
  parameters[Parameter::Level] = level.String();
}

void AnalyticsController::SendCustomEvent(const std::string& name, Parameters parameters) {
  AddBaseParameters(parameters);
  FirebaseSendEvent(name, parameters);
  EngineSendEvent(name, name, parameters);
  // These two get the event only if they are ready; unlike Firebase they have no queue here, so it
  // is otherwise not sent to them.
  for (AnalyticsSink sink : {Facebook, DeltaDNA})
    if (Analytics::Get().IsReady(sink)) Analytics::Get().Send(sink, name, parameters);
}

// Adds what the player owns at this moment. The engine gets the event under engineName, the others
// under name.
void AnalyticsController::SendLevelEvent(const AnalyticsLevelEvent& event, Parameters parameters) {
  AddBaseParameters(parameters);
  parameters[Parameter::GoldCurrent] = BalanceController::Instance()->Coins();
  parameters[Parameter::CrystalsCurrent] = BalanceController::Instance()->Cryst();
  FirebaseSendEvent(event.name, parameters);
  EngineSendEvent(event.engineName, event.name, parameters);
  Analytics::Get().Send(Facebook, event.name, parameters);
}

void AnalyticsController::PurchaseEvent(float inAppPrice, const std::string& inAppISOCode, Parameters parameters) {
  AnalyticsController* self = Instance();
  if (!self) return;
  AddBaseParameters(parameters);
  parameters[Parameter::IsCheater] = GeneralConfigs::IsCheater();
  parameters[Parameter::PurchaseCurrencyCode] = inAppISOCode;
  parameters[Parameter::PurchaseLocalizedPrice] = inAppPrice;
  Analytics::Get().Send(Facebook, "purchase", parameters);
  self->FirebaseSendEvent(Event::Purchase, parameters);
  self->EngineSendEvent(Event::Purchase, Event::Purchase, parameters);
}

void AnalyticsController::NotificationEvent(const std::string& name, const std::string& id, Parameters parameters,
                                            bool withRegionAndLevel) {
  AnalyticsController* self = Instance();
  if (!self) return;
  // Leaving out region and level also removes the need for a ProgressController, so such an event
  // can be sent without one.
  if (withRegionAndLevel) AddBaseParameters(parameters);
  // An empty id is left out rather than sent as an empty parameter.
  if (!id.empty()) parameters[Parameter::Id] = id;
  self->FirebaseSendEvent(name, parameters);
  self->EngineSendEvent(name, name, parameters);
  if (Analytics::Get().IsReady(Facebook)) Analytics::Get().Send(Facebook, name, parameters);
}

void AnalyticsController::PolicySignedEvent() {
  AnalyticsController* self = Instance();
  // The exchange sets the flag and returns its old value, so the first call goes on and later ones
  // stop here. Without a controller the flag is not touched.
  if (!self || std::exchange(self->consentSent, true)) return;
  self->SendCustomEvent(Event::PolicySigned, {});
  // Saved right away, because the flag in the save file is what prevents a second event in a later
  // run.
  self->Owner.Save();
}

void AnalyticsController::FirebaseSendEvent(const std::string& name, const Parameters& parameters) {
  if (firebaseInitializer->FirebaseReadyToUse())
    Analytics::Get().Send(Firebase, name, parameters);
  else
    waitingForFirebase.emplace_back(name, parameters);
}

void AnalyticsController::EngineSendEvent(const std::string& engineName, const std::string& name,
                                          const Parameters& parameters) {
  const std::string status = Analytics::Get().Send(Engine, engineName, parameters);
  // Goes straight to Firebase and not through EngineSendEvent, so a failing engine cannot set off
  // report after report. The report carries the event's common name, not the engine's.
  if (status != Analytics::Ok)
    FirebaseSendEvent(Event::EngineFail, {{Parameter::EventName, name}, {Parameter::Status, status}});
}

void AnalyticsController::Identify() {
  if (!GDPR::IsUserIdValid()) return;
  const std::string id = std::to_string(GDPR::UserId());
  auto& crashReports = engine::Services::Get().Find<ICrashlyticsLogger>();
  crashReports.SetCustomKey("custom_user_id", id);
  crashReports.SetCustomKey("custom_device_id", engine::Application::Get().DeviceId());
  // If Firebase is not ready yet, OnFirebaseInitialized sets the id later.
  if (firebaseInitializer->FirebaseReadyToUse()) Analytics::Get().SetUserId(Firebase, id);
  Analytics::Get().SetUserId(Engine, id);
}

void AnalyticsController::OnFirebaseInitialized() {
  // The id comes before the waiting events, so that they are sent with the user already known.
  if (GDPR::IsUserIdValid()) Analytics::Get().SetUserId(Firebase, std::to_string(GDPR::UserId()));
  // The exchange empties the queue as it hands the events over, so none is sent twice.
  for (const auto& [name, parameters] : std::exchange(waitingForFirebase, {}))
    Analytics::Get().Send(Firebase, name, parameters);
}

void AnalyticsController::Init() {
  // First, so that a valid id is already set when the game's start is reported.
  Identify();
  Analytics::Get().Send(Engine, "game_start", {});
}

void AnalyticsController::Load(pugi::xml_node node) {
  // Without the attribute the flag keeps its present value.
  consentSent = XmlUtils::GetAttrValue(node, "consent_sent", consentSent);
}
void AnalyticsController::Save(pugi::xml_node element) { XmlUtils::AddAttrValue(element, "consent_sent", consentSent); }

}  // namespace Corvane
