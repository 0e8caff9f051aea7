/*
 * Sets the language on a click, unless a Selectable on the same object is not usable; without one
 * the click counts too.
 */
#include "engine/ui/language_switch.h"

#include "engine/text/localization.h"
#include "engine/ui/selectable.h"

namespace engine {

void LanguageSwitch::Describe(Type<LanguageSwitch>& type) { type.Field("language", &LanguageSwitch::language); }

void LanguageSwitch::OnPointerClick(PointerEvent&) {
  const Selectable* button = Get<Selectable>();
  if (!button || button->Usable()) Localization::Get().SetLanguage(language);
}

}  // namespace engine
