/*
 * Gives both prompts one shared course: either button leads through AnswerOnce to Answer, which
 * each prompt fills in for itself.
 */
#pragma once

#include "windows/window_controller.h"

namespace Corvane {

/// Asks the player for a favour. The hide button says no.
class PromptWindow : public WindowController {
 public:
  static void Describe(engine::Type<PromptWindow>& type);

 protected:
  void Init() override;
  void OnHideClick() override { AnswerOnce(false); }
  // Called at most once per window object, after hiding has been requested.
  virtual void Answer(bool yes) = 0;

 private:
  void OnYesClick() { AnswerOnce(true); }
  void AnswerOnce(bool yes);

  engine::Ref<engine::Button> yesButton;
  // Not reset here, so a window object that has been answered ignores further clicks for good.
  bool answered = false;
};

class RateUsWindow : public PromptWindow {
 public:
  static void Describe(engine::Type<RateUsWindow>& type) { type.Base<PromptWindow>(); }

 protected:
  void HandleWindowShown() override;
  void Answer(bool yes) override;
};

class VoteUsWindow : public PromptWindow {
 public:
  static void Describe(engine::Type<VoteUsWindow>& type) { type.Base<PromptWindow>(); }

 protected:
  void HandleWindowShown() override;
  void Answer(bool yes) override;
};

}  // namespace Corvane
