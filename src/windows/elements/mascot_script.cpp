/*
 * Keeps the mascots in one shared Stack whose last entry is the one seen. After A and then B are
 * shown, hiding B takes it off the Stack and brings A back.
 */
#include "windows/elements/mascot_script.h"

#include <algorithm>

namespace Corvane {

void MascotScript::Describe(engine::Type<MascotScript>& type) {
  type.Field("animator", &MascotScript::animator)
      .Call("Show", &MascotScript::Show)
      .Call("Hide", &MascotScript::Hide)
      .Call("Tap", &MascotScript::Tap);
}

MascotScript* MascotScript::Mascot() { return Stack.empty() ? nullptr : Stack.back().Get(); }

void MascotScript::OnActivate() {
  // ShowMascot may activate an object that Show has just pushed; the test prevents a second entry.
  if (std::ranges::count(Stack, engine::Ref(this)) == 0) Stack.push_back(this);
}

void MascotScript::Leave() { std::erase(Stack, engine::Ref(this)); }

void MascotScript::Show() {
  if (MascotScript* current = Mascot(); current && current != this) current->HideMascot();
  Leave();
  Stack.push_back(this);
  ShowMascot();
}

void MascotScript::Hide() {
  // Leaving first makes Mascot() yield the one before, if this one was on top.
  Leave();
  if (MascotScript* current = Mascot()) current->ShowMascot();
  HideMascot();
}

void MascotScript::Tap() {
  if (!Object().Active()) return Show();
  animator->SetTrigger("Tap");
  animator->SetTrigger("Reappear");
}

void MascotScript::ShowMascot() {
  if (Object().Active())
    animator->SetTrigger("Reappear");
  else
    Object().SetActive(true);
}

void MascotScript::HideMascot() { animator->SetTrigger("Disappear"); }

}  // namespace Corvane
