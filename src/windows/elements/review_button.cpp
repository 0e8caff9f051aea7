/*
 * Ties the click of the button on the same object to opening the store; without a button nothing
 * is tied.
 */
#include "windows/elements/review_button.h"

#include "configuration/build_configs_settings.h"
#include "engine/ui/button.h"

namespace Corvane {

void ReviewButton::OnCreate() {
  if (auto* button = Get<engine::Button>()) button->click.Add(this, &ReviewButton::OnClick);
}

void ReviewButton::OnClick() { BuildConfigsSettings::OpenStore(); }

}  // namespace Corvane
