/*
 * Keeps the running controllers and the save file in step. A rebuild makes one controller per
 * entry, starts them phase by phase and hands each its element of the document's root, found by
 * key. From then on a change merely raises a flag: the frame's update lets the controllers work
 * first, then begins a write, and a later call picks up its result. Uploads follow the writes
 * through counters, so that a new state goes to the cloud only after it has reached the disk.
 */
#include "save/game_state.h"

#include <algorithm>

#include "configuration/general_configs.h"
#include "engine/base/log.h"
#include "engine/base/services.h"
#include "engine/system/application.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/meta_events.h"
#include "events/system_events.h"
#include "save/state_migrator.h"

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

// What is new since the last frame was saved when the game was told to quit. Now the scenes are gone, and no controller
// can be asked any more.
GameState::~GameState() {
  writer.Finish();
  EventManager::Drop(this);
  instance = nullptr;
}

void GameState::TryCreate() {
  if (instance) return;
  // The container must already hold the registry when the controllers that it makes ask for it.
  GameState& made = engine::Services::Get().Find<GameState>();
  try {
    made.Reload();
  } catch (const std::exception& exception) {
    throw engine::CannotGoOn{fmt::format("the game cannot start. {}", exception.what())};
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
  for (size_t i = 0; i < controllers.size(); ++i) {
    // The copy keeps the controller alive while it runs, and an index stays usable where an
    // iterator would not.
    const Held held = controllers[i];  // The step itself may replace them all.
    try {
      step(*held.controller);
    } catch (const std::exception& exception) {
      std::string where = held.entry->key + " in " + what;
      if (failures.insert(where + typeid(exception).name()).second) Log::Exception(exception, where);
    }
  }
}

void GameState::Reload() {
  Log::Info("GameState.Reload()");
  // Stays false if anything below throws, which keeps SaveStateIfTime and SaveInstant from writing
  // half-made controllers over the player's state.
  loaded = false;
  ForEach("Reset", [](SController& controller) {
    controller.Reset();
    controller.Stop();
  });
  for (Held& held : std::exchange(controllers, {})) {
    if (held.entry->ofContainer) continue;
    // The cast gives the address of the whole object, which can differ from that of its
    // SController part.
    EventManager::Drop(dynamic_cast<const void*>(held.controller.get()));
    replaced.push_back(std::move(held.controller));
  }
  failures.clear();
  // The pointers into entries stay valid because that vector is const. A make that calls Find sees
  // only the controllers of earlier entries.
  for (const Entry& entry : entries) controllers.push_back({&entry, entry.make(*this)});
  EventManager::Subscribe(this, &GameState::OnStateChanged);
  ForEach("Init", [](SController& controller) { controller.Init(); });
  ForEach("PostInit", [](SController& controller) { controller.PostInit(); });
  Load();
  // Each phase ends for all before the next begins, so PostLoad can look at other controllers that
  // have already been loaded.
  ForEach("PostLoad", [](SController& controller) { controller.PostLoad(); });
  loaded = true;
}

bool GameState::TakeState(const XmlDocument& state) {
  // A write still under way could otherwise land on top of the new state.
  FinishWriting();
  // The backup remains that of the state which is given up.
  if (!XmlUtils::SaveXmlDocument(state, GetStateName(), false, false)) return false;
  save = false;
  Reload();
  return true;
}

void GameState::Load() {
  FinishWriting();
  lastState = nullptr;
  const std::string path = XmlUtils::XmlDocumentPathFromName(GetStateName()).string();
  XmlDocument document = StateMigrator::Migrate(XmlUtils::LoadXmlDocumentFromSave(GetStateName(), true));
  const pugi::xml_node root = document ? document->child("root") : pugi::xml_node();
  if (!root) {
    Log::Info("GameState.Load() Path: '{}'", path);
    saveLost = XmlUtils::HasSave(GetStateName());
    return;
  }
  // If the file can be put aside, a controller that failed later saves its fresh state. If not,
  // keepsElement makes GenerateStateXmlDoc copy back the element as it was read.
  std::vector<Held*> failed;
  for (Held& held : controllers)
    if (!LoadElement(held, root.child(held.entry->key.c_str()))) failed.push_back(&held);
  // Once what is not understood lies aside, all may save what they have.
  if ((!failed.empty() || !AllTaken(root)) && !XmlUtils::KeepSave(GetStateName()))
    for (Held* held : failed) held->keepsElement = true;
  lastState = std::move(document);
  Log::Info("GameState.Load(full) Path: '{}'", path);
}

bool GameState::LoadElement(const Held& held, pugi::xml_node element) {
  try {
    // A missing element is no failure: the controller keeps the state it has from its start.
    if (element) held.controller->Load(element);
    return true;
  } catch (const std::exception& exception) {
    Log::Info("GameState.Load() Error: {}", exception.what());
    Log::Exception(exception, held.entry->key);
    return false;
  }
}

bool GameState::AllTaken(pugi::xml_node root) const {
  // The lookup by name finds the first element, so the second of two with equal names differs from
  // it and fails the test.
  return std::ranges::all_of(root.children(), [&](pugi::xml_node element) {
    return Find(element.name()) && element == root.child(element.name());
  });
}

void GameState::Update() {
  replaced.clear();
  ForEach("Update", [](SController& controller) { controller.Update(); });
  SaveStateIfTime();
  SaveUploadIfTime();
  // Now there is somebody who can tell the player.
  if (std::exchange(saveLost, false)) EventManager::Fire(State_SaveLost{});
}

void GameState::TakeWritten(bool success) {
  if (success) {
    written = begun;
    toldFailure = false;
    return;
  }
  // Still to be written, but not with every frame.
  save = true;
  nextWrite = engine::Clock::Get().RealTime() + 1;
  if (std::exchange(toldFailure, true)) return;
  Log::Error("The game cannot be saved.");
  EventManager::Fire(State_SaveFailed{});
}

void GameState::FinishWriting() {
  if (writer.IsWriting()) TakeWritten(writer.Finish());
}

void GameState::WriteState() {
  // Lowered before the controllers are asked, so a change during the save or the write raises it
  // again and leads to another.
  save = false;
  ++begun;
  writer.Write(GenerateStateXmlDoc(), GetStateName(), GeneralConfigs::EnableEncryptState, true);
}

void GameState::SaveStateIfTime() {
  if (std::optional<bool> result = writer.TakeResult()) TakeWritten(*result);
  if (!save || !loaded || writer.IsWriting() || engine::Clock::Get().RealTime() < nextWrite) return;
  WriteState();
}

bool GameState::SaveInstant() {
  FinishWriting();
  // A failed earlier write has raised save again and is repeated here at once, without regard to
  // nextWrite.
  if (save && loaded) {
    WriteState();
    FinishWriting();
  }
  return !save;
}

void GameState::Delete() {
  FinishWriting();
  loaded = false;
  // The default hooks refuse uploads, so nothing more is sent to the cloud either.
  cloud = {};
  XmlUtils::DeleteSave(GetStateName());
}

XmlDocument GameState::GenerateStateXmlDoc() {
  auto document = std::make_unique<pugi::xml_document>();
  pugi::xml_node root = document->append_child("root");
  root.append_attribute("version") = GeneralConfigs::StateVersion;
  for (const Held& held : controllers) {
    const char* key = held.entry->key.c_str();
    try {
      pugi::xml_node element = root.append_child(key);
      if (!held.keepsElement) {
        held.controller->Save(element);
        continue;
      }
    } catch (const std::exception& exception) {
      Log::Error("GameState.GenerateStateXmlDoc() Error: {}", exception.what());
    }
    // Whatever a failing Save left half done goes, and the last known element takes its place; if
    // there is none, the key is left out.
    root.remove_child(key);
    if (lastState) root.append_copy(lastState->child("root").child(key));
  }
  lastState = std::make_unique<pugi::xml_document>();
  // A deep copy, as the document itself goes to the caller. Elements that were copied back are in
  // it too, and so last from save to save.
  lastState->reset(*document);
  return document;
}

bool GameState::SaveUploadTimeOutExpired() const {
  const auto passed = engine::LocalNow() - saveUploadTime;
  return passed > saveUploadTimeOut.Span() || passed < passed.zero();  // Somebody may have set the clock back.
}

void GameState::SaveUploadIfTime() {
  // With begun at 5 and a change pending, urgent becomes 6: write 5 may finish, but nothing goes
  // up before number 6 or a later one, and then without the time-out, because urgent exceeds
  // uploaded.
  if (std::exchange(uploadSoon, false)) urgent = save ? begun + 1 : begun;
  if (written == uploaded || written < urgent || !cloud.mayUpload()) return;
  if (urgent <= uploaded && !SaveUploadTimeOutExpired()) return;
  // A refused upload is tried again when the time-out has passed.
  if (cloud.saveUpload())
    uploaded = written;
  else
    urgent = 0;
  saveUploadTime = engine::LocalNow();
}

void GameState::PlusTime(float hours) {
  if (!GeneralConfigs::IsCheater()) return;
  constexpr float century = 100 * 365 * 24;  // Dates beyond a few thousand years cannot be reckoned with.
  hours = std::clamp(hours, -century, century);
  ForEach("PlusTime", [&](SController& controller) { controller.PlusTime(hours); });
  Save();
}

void GameState::OnAppFocus(bool hasFocus) {
  uploadSoon = true;
  ForEach("OnAppFocus", [&](SController& controller) { controller.OnAppFocus(hasFocus); });
  EventManager::Fire(State_AppFocus{hasFocus});
}

void GameState::OnAppPause(bool isPaused) {
  ForEach("OnAppPause", [&](SController& controller) { controller.OnAppPause(isPaused); });
  if (!isPaused) return;
  // No frame follows until the player is back.
  SaveInstant();
  SaveUploadIfTime();
}

void GameState::OnQuit() {
  SaveInstant();
  // mayUpload refuses while an upload runs, so the earlier one must end before the last state can
  // be sent.
  cloud.finishUpload();
  uploadSoon = true;
  SaveUploadIfTime();
  cloud.finishUpload();
}

}  // namespace Corvane
