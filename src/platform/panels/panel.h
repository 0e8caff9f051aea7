#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/describe/assets.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/sound/audio.h"
#include "engine/time/routine.h"

namespace Corvane {

/// Something that another program shows above the game, such as a bank's sheet. Until the player has decided, the game
/// and its music stand still. Its moves "Come" and "Go" are clips of its object.
///
///     engine::Ref<Panel> panel = Panel::Open<Panel>("outside/guest-book");
///     const std::string choice = co_await Panel::Answer(panel);
///     co_await Panel::Close(panel);
class Panel : public engine::Component {
 public:
  static void Describe(engine::Type<Panel>& type) { type.Call("Choose", &Panel::Choose).Call("Leave", &Panel::Leave); }

  /// The one that has the player's attention; null while that is the game.
  static Panel* Front() { return open.empty() ? nullptr : open.back(); }

  /// Empty when the content lacks it.
  template <class T>
  static engine::Ref<T> Open(const std::string& look) {
    const auto* found = engine::Assets::Get().Load<engine::Template>(look);
    if (!found) return {};
    engine::SceneObject& object = found->Copy();
    engine::Scenes::Get().Outlive(object);
    return object.Get<T>();
  }
  /// What the player chooses; an empty text when they turn away from the panel.
  static auto Answer(engine::Ref<Panel> panel) { return engine::WaitWith(AnswerWait(panel)); }
  static engine::Routine Close(engine::Ref<Panel> panel);

  /// Only the first choice counts.
  void Choose(std::string what);
  void Leave() { Choose(""); }

  void OnActivate() override;
  void OnDeactivate() override;

 private:
  class AnswerWait final : public engine::Wait {
   public:
    explicit AnswerWait(engine::Ref<Panel> panel) : panel(panel) {}
    bool Ready() override { return !panel || panel->choice; }
    std::string Result() const { return panel ? panel->choice.value_or("") : ""; }

   private:
    engine::Ref<Panel> panel;
  };

  static inline std::vector<Panel*> open;

  std::optional<std::string> choice;
  std::vector<engine::Audio::Voice> pausedSounds;
};

}  // namespace Corvane
