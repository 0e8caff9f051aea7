/*
 * Declares a timed station that a flag can close and that signals its start and its successful
 * end.
 */
#pragma once

#include "level/interactables/timed_interactable.h"

namespace Corvane {

class Hint;

/// A station whose effect content decides.
class CustomInteractable : public TimedInteractable {
 public:
  static void Describe(engine::Type<CustomInteractable>& type);

  // CanStart asks this and not the field, so a subclass that overrides it decides by itself
  // whether the station is closed.
  virtual bool IsUnavailable() const { return isUnavailable; }
  virtual void SetUnavailable(bool value) { isUnavailable = value; }

  CanStartResult CanStart(Servant* servant, HintList* hints) override;
  /// Nothing there rises until it is done.
  bool HasWish() const override { return true; }
  void OnStart(Servant& servant) override;
  void OnEnd(Servant* servant, engine::TaskStatus status) override;

  using TimedInteractable::OnStart;

 private:
  engine::Signal<> onStart, onDone;
  bool isUnavailable = false;
  engine::Ref<Hint> unavailableHint;
};

}  // namespace Corvane
