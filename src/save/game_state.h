#pragma once

#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/time/date_time.h"
#include "save/save_writer.h"
#include "save/state_controller.h"
#include "values/time_delta.h"

namespace Corvane {

struct Level_End;
struct Purchase_Complete;
struct Social_LoginEnded;
struct StateChanged;

/// The registry of all state controllers. It makes them in a fixed order, brings them through their start, ticks them
/// every frame, and keeps their state in the save file and, when it is due, in the cloud.
class GameState {
 public:
  /// How each controller is made, by its key in the save file, in the order of everything that the registry does.
  struct Entry {
    std::string key;
    std::function<std::shared_ptr<SController>(GameState& owner)> make;
    /// Bound in the container: every rebuild gets the same object back.
    bool ofContainer = false;
  };
  /// The cloud side of saving, as the registry sees it.
  struct Cloud {
    std::function<bool()> mayUpload = [] { return false; };   ///< Synchronised once, and no upload is running.
    std::function<bool()> saveUpload = [] { return false; };  ///< False when it refuses.
    std::function<void()> finishUpload = [] {};               ///< Waits until what is being sent has arrived.
  };

  explicit GameState(std::vector<Entry> entries);
  ~GameState();

  static GameState* Instance() { return instance; }
  /// Makes the registry out of the container unless there is one.
  static void TryCreate();

  /// Replaces all controllers and loads them from the save file. Throws when one of them cannot be made, or the file
  /// not be read; nothing is written from then on.
  void Reload();
  /// Puts another state, such as that of the cloud, in this one's place. False when it cannot be written, and nothing
  /// has changed then.
  bool TakeState(const XmlDocument& state);
  void Update();

  /// The save file is to be written at the end of this frame's step.
  void Save() { save = true; }
  /// Waits until everything is on the disk; false when it cannot be written.
  bool SaveInstant();
  /// Deletes what was saved, and from then on writes nothing: the next run has a new player.
  void Delete();
  XmlDocument GenerateStateXmlDoc();
  /// Begins to write what changed, unless a write is still under way or has just failed.
  void SaveStateIfTime();
  /// When it is due, and there is anything new to send.
  void SaveUploadIfTime();

  /// For testers: so many hours have passed for all that goes on while the game is closed.
  void PlusTime(float hours);
  void OnAppFocus(bool hasFocus);
  void OnAppPause(bool isPaused);
  /// The last step of the run: all that is new is on the disk after it, and in the cloud if that answers.
  void OnQuit();

  SController* Find(const std::string& key) const;
  static std::string GetStateName() { return "save.xml"; }

  Cloud cloud;

 private:
  struct Held {
    const Entry* entry;
    std::shared_ptr<SController> controller;
    bool keepsElement = false;  ///< Its element is written back as it was read.
  };

  void Load();
  template <class Step>
  void ForEach(const char* what, const Step& step);
  /// False when the controller cannot read its element.
  bool LoadElement(const Held& held, pugi::xml_node element);
  /// Whether each element belongs to a controller, and none stands twice.
  bool AllTaken(pugi::xml_node root) const;
  void WriteState();
  void TakeWritten(bool success);
  /// Waits for the write that is under way.
  void FinishWriting();
  bool SaveUploadTimeOutExpired() const;

  void OnStateChanged(const StateChanged&) { save = true; }
  // Others have yet to hear of these, and to change something: the whole is uploaded at the end of this frame's step.
  void OnLevelEnd(const Level_End&) { uploadSoon = true; }
  void OnPurchaseComplete(const Purchase_Complete&) { uploadSoon = true; }
  void OnSocialLoginEnded(const Social_LoginEnded&) { uploadSoon = true; }

  static inline GameState* instance = nullptr;

  const std::vector<Entry> entries;
  std::vector<Held> controllers;
  XmlDocument lastState;  ///< As it was last loaded or saved. It speaks for a controller that cannot do so itself.
  std::vector<std::shared_ptr<SController>> replaced;  ///< Until the next frame: one of them may have asked for it.
  std::set<std::string> failures;  ///< Already logged; one of every frame is told once, whatever it says.

  SaveWriter writer;
  bool loaded = false;  ///< Until then the controllers hold nothing that may be saved.
  bool save = false;
  bool uploadSoon = false;  ///< The next upload does not wait for the time between two.
  bool toldFailure = false;
  bool saveLost = false;  ///< There was something, but nothing that can be read.
  double nextWrite = 0;   ///< After a failed write, the real time from which on the next one may be tried.

  // Writes are counted from the first one on.
  int begun = 0, written = 0, uploaded = 0;
  int urgent = 0;  ///< Until this one is written nothing is uploaded, and then at once.
  engine::LocalTime saveUploadTime = engine::EarliestDate<engine::LocalTime>;
  TimeDelta saveUploadTimeOut = TimeDelta::FromSec(30);
};

}  // namespace Corvane
