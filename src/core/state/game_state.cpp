/*
 * Owns the list of controllers that make up the player's state and takes them through reset, init,
 * load, update and save. TryCreate makes the object and calls Reload, which builds the controllers
 * from the entries and reads the save into them. Update then drives them and hands a changed state
 * to the writer, whose result is picked up in a later frame. The flag save means that something is
 * still to be written, uploadSave that a written file still has to go to the cloud.
 */
#include "core/state/game_state.h"

#include "core/configuration/general_configs.h"
#include "core/save/state_migrator.h"
#include "engine/base/log.h"
#include "engine/base/services.h"
#include "engine/system/application.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/meta_events.h"
#include "events/system_events.h"

namespace Corvane {

using engine::Log;

SController::~SController() { EventManager::Drop(this); }
void SController::ChangeState() { EventManager::Fire(StateChanged{}); }

GameState::GameState(std::vector<Entry> entries) : entries(std::move(entries)) {
  if (instance) throw std::logic_error("GameState. Instance already created!");
  instance = this;
  EventManager::Subscribe(this, &GameState::OnLevelEnd);
  EventManager::Subscribe(this, &GameState::OnPurchaseComplete);
  EventManager::Subscribe(this, &GameState::OnSocialLoginEnded);
}

GameState::~GameState() {
  // Done while the controllers still exist, since the document is made from them.
  if (save || writer.IsWriting()) SaveInstant();
  EventManager::Drop(this);
  instance = nullptr;
}

void GameState::TryCreate() {
  if (instance) return;
  // The container must already hold the registry when the controllers that it makes ask for it.
  GameState& made = engine::Services::Get().Find<GameState>();
  try {
    // ForEach catches what the controllers throw, but an exception from entry.make passes through
    // Reload and ends here.
    made.Reload();
  } catch (const std::exception& exception) {
    Log::Error("The game cannot start. {}", exception.what());
    engine::Application::Get().Quit();
  }
}

SController* GameState::Find(const std::string& key) const {
  for (const Held& held : controllers)
    if (held.entry->key == key) return held.controller.get();
  return nullptr;
}

/// A controller that fails costs only itself.
template <class Step>
void GameState::ForEach(const char* what, const Step& step) {
  // An index, because a step may lead to Reload, which replaces the content of the vector and
  // would leave an iterator dangling.
  for (size_t i = 0; i < controllers.size(); ++i) {
    Held& held = controllers[i];
    try {
      step(held);
    } catch (const std::exception& exception) {
      std::string where = held.entry->key + " in " + what;
      // The same kind of exception from the same controller and step is logged once until the next
      // Reload, so a failing Update does not fill the log with every frame.
      if (failures.insert(where + typeid(exception).name()).second) Log::Exception(exception, where);
    }
  }
}

void GameState::Reload() {
  Log::Info("GameState.Reload()");
  // Runs while the old list is still complete, so that controllers can reach each other through
  // Find.
  ForEach("Reset", [](Held& held) {
    held.controller->Reset();
    held.controller->Stop();
  });
  for (Held& held : std::exchange(controllers, {})) {
    if (held.entry->ofContainer) continue;
    // The cast gives the address of the whole object, which may differ from that of its
    // SController part when a class has several bases.
    EventManager::Drop(dynamic_cast<const void*>(held.controller.get()));
    // Kept alive until the next Update, since the call that led here may come from one of these
    // controllers.
    replaced.push_back(std::move(held.controller));
  }
  failures.clear();
  for (const Entry& entry : entries) controllers.push_back({&entry, entry.make(*this)});
  EventManager::Subscribe(this, &GameState::OnStateChanged);
  // Each step goes through all controllers before the next begins, so PostInit finds every Init
  // already tried, and PostLoad comes after the save was read.
  ForEach("Init", [](Held& held) { held.controller->Init(); });
  ForEach("PostInit", [](Held& held) { held.controller->PostInit(); });
  Load();
  ForEach("PostLoad", [](Held& held) { held.controller->PostLoad(); });
}

void GameState::Load() {
  // The file must not be read while the worker is still writing it.
  writer.Finish();
  lastState = nullptr;
  const std::string path = XmlUtils::XmlDocumentPathFromName(GetStateName()).string();
  XmlDocument document;
  try {
    document = StateMigrator::Migrate(XmlUtils::LoadXmlDocumentFromSave(GetStateName(), true));
  } catch (const std::exception& exception) {
    Log::Info("GameState.Load() Error: {}", exception.what());
    Log::Exception(exception, path);
    // Sets the unreadable save aside before a later write replaces it.
    XmlUtils::KeepSave(GetStateName());
  }
  pugi::xml_node root = document ? document->child("root") : pugi::xml_node();
  if (!root) {
    Log::Info("GameState.Load() Path: '{}'", path);
    return;
  }
  bool allUnderstood = true;
  for (Held& held : controllers) {
    pugi::xml_node element = root.child(held.entry->key.c_str());
    if (!element) continue;
    try {
      held.controller->Load(element);
    } catch (const std::exception& exception) {
      Log::Info("GameState.Load() Error: {}", exception.what());
      Log::Exception(exception, held.entry->key);
      // From now on GenerateStateXmlDoc writes this controller's old element back instead of
      // asking it to save, so the data that it could not read is not lost.
      held.understoodSave = allUnderstood = false;
    }
  }
  if (!allUnderstood) XmlUtils::KeepSave(GetStateName());
  lastState = std::move(document);
  Log::Info("GameState.Load(full) Path: '{}'", path);
}

void GameState::Update() {
  replaced.clear();
  ForEach("Update", [](Held& held) { held.controller->Update(); });
  SaveStateIfTime();
  SaveUploadIfTime(false);
}

void GameState::TakeWritten(bool success) {
  // Stays set after an earlier success, even if this write failed, because that earlier file still
  // waits for its upload.
  uploadSave = uploadSave || success;
  if (success) return;
  // Still to be written, but not with every frame.
  save = true;
  nextWrite = engine::Clock::Get().RealTime() + 1;
}

void GameState::WriteState() {
  // Cleared before the document is made, so that a change during the write sets it again and leads
  // to another write.
  save = false;
  writer.Write(GenerateStateXmlDoc(), GetStateName(), GeneralConfigs::EnableEncryptState, true);
}

void GameState::SaveStateIfTime() {
  // The old result is taken first, as IsWriting stays true until then and would hold back the next
  // write.
  if (std::optional<bool> written = writer.TakeResult()) TakeWritten(*written);
  if (!save || writer.IsWriting() || engine::Clock::Get().RealTime() < nextWrite) return;
  WriteState();
}

bool GameState::SaveInstant() {
  // A write already under way may hold an older state, so it is waited for, and a newer one
  // follows if save is set.
  if (writer.IsWriting()) TakeWritten(writer.Finish());
  if (!save) return true;
  WriteState();
  TakeWritten(writer.Finish());
  // TakeWritten has set save again if the write failed.
  return !save;
}

XmlDocument GameState::GenerateStateXmlDoc() {
  auto document = std::make_unique<pugi::xml_document>();
  pugi::xml_node root = document->append_child("root");
  root.append_attribute("version") = GeneralConfigs::StateVersion;
  for (const Held& held : controllers) {
    const char* key = held.entry->key.c_str();
    try {
      pugi::xml_node element = root.append_child(key);
      if (held.understoodSave) {
        held.controller->Save(element);
        continue;
      }
    } catch (const std::exception& exception) {
      Log::Error("GameState.GenerateStateXmlDoc() Error: {}", exception.what());
    }
    // Reached when Save threw or the element was never understood: the half-filled element goes,
    // and the one from the last state, if there is any, takes its place.
    root.remove_child(key);
    if (lastState) root.append_copy(lastState->child("root").child(key));
  }
  // A copy, since the document itself moves to the writer. Elements that were carried over are
  // therefore carried over the next time too.
  lastState = std::make_unique<pugi::xml_document>();
  lastState->reset(*document);
  return document;
}

bool GameState::SaveUploadTimeOutExpired() const {
  return engine::LocalNow() - saveUploadTime > saveUploadTimeOut.Span();
}

void GameState::SaveUploadIfTime(bool force) {
  if (force) {
    SaveStateIfTime();
    // Remembered in a field, because the write may still be running: the upload then follows from
    // Update as soon as the file is written, without waiting for the time-out.
    uploadNow = save || uploadSave || writer.IsWriting();
  }
  if (!uploadSave || !cloud.mayUpload() || !(uploadNow || SaveUploadTimeOutExpired())) return;
  // A refused upload is tried again when the time-out has passed.
  uploadSave = !cloud.saveUpload();
  uploadNow = false;
  saveUploadTime = engine::LocalNow();
}

void GameState::OnAppFocus(bool hasFocus) {
  SaveUploadIfTime(true);
  ForEach("OnAppFocus", [&](Held& held) { held.controller->OnAppFocus(hasFocus); });
  EventManager::Fire(State_AppFocus{hasFocus});
}

void GameState::OnAppPause(bool isPaused) {
  ForEach("OnAppPause", [&](Held& held) { held.controller->OnAppPause(isPaused); });
}

}  // namespace Corvane
