/*
 * Ties a key to a scene object and tells the listeners of the HintController once it is there, be
 * it on activation or through AddTo.
 */
#include "level/work/hint.h"

#include "level/at_work.h"
#include "level/work/hint_controller.h"
#include "scene/characters/character.h"

namespace Corvane {

void Hint::Describe(engine::Type<Hint>& type) { type.Field("hint", &Hint::hint).Call("Show", &Hint::Show); }

Hint& Hint::AddTo(engine::SceneObject& target, const std::string& key) {
  Hint& added = target.Add<Hint>();
  added.hint = key;
  // OnActivate may have run inside Add, while the key was still empty, and then announced nothing.
  if (added.ActiveAndEnabled()) added.Announce();
  return added;
}

void Hint::Show(engine::Ref<Character> character) { HintController::Show(hint, character.Get()); }

void Hint::OnActivate() {
  AtWork<Hint>::Add(*this);
  if (!hint.empty()) Announce();
}

void Hint::OnDeactivate() { AtWork<Hint>::Remove(*this); }

void Hint::Announce() const {
  if (HintController* controller = HintController::Instance()) controller->OnHintAdded.Tell(hint);
}

}  // namespace Corvane
