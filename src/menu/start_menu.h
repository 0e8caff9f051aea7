#pragma once

#include "engine/scene/component.h"
#include "engine/time/routine.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace Corvane {

struct Social_LoginEnded;
struct Social_LoginStart;

/// The first screen: its button leads into the hotel.
class StartMenu : public engine::Component {
 public:
  static void Describe(engine::Type<StartMenu>& type);

  const engine::Button* PlayButton() const { return play.Get(); }
  /// The way into the hotel has begun.
  bool IsLeft() const { return onceClick; }

  void OnActivate() override;
  void OnStart() override;
  void OnDeactivate() override;

 private:
  void OnPlayClick();
  /// Up to the hotel's door, and in.
  engine::Routine Enter();
  engine::Routine ShowCloudSaves();
  void OnLoginStart(const Social_LoginStart&) { play->interactable = false; }
  void OnLoginEnded(const Social_LoginEnded&) { play->interactable = true; }

  engine::Ref<engine::Button> play;
  engine::Ref<engine::Text> versionLabel;
  bool onceClick = false;
};

}  // namespace Corvane
