/*
 * Keeps each active hint registered, so that the controller can find it by its key, and tells the
 * controller's listeners when one with a key appears.
 */
#include "level/staff/hint.h"

#include "engine/scene/at_work.h"
#include "hotel/people/character.h"
#include "level/staff/hint_controller.h"

namespace Corvane {

void Hint::Describe(engine::Type<Hint>& type) { type.Field("hint", &Hint::hint).Call("Show", &Hint::Show); }

Hint& Hint::AddTo(engine::SceneObject& target, const std::string& key) {
  Hint& added = target.Add<Hint>();
  added.hint = key;
  // `OnActivate` says nothing while the key is empty, so a key set afterwards is announced here.
  if (added.ActiveAndEnabled()) added.Announce();
  return added;
}

void Hint::Show(engine::Ref<Character> character) { HintController::Show(hint, character.Get()); }

void Hint::OnActivate() {
  engine::AtWork<Hint>::Add(*this);
  if (!hint.empty()) Announce();
}

void Hint::OnDeactivate() { engine::AtWork<Hint>::Remove(*this); }

void Hint::Announce() const {
  if (HintController* controller = HintController::Instance()) controller->OnHintAdded.Tell(hint);
}

}  // namespace Corvane
