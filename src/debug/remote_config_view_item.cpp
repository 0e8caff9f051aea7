/*
 * Shows one remote value as a row and turns what a tester enters back into a value of the same
 * kind. Show must come first: it stores the value, whose held type decides which controls appear
 * and how text is read, and it leaves them locked. LetOverride unlocks them and supplies the
 * callback. Typed text and picks from the list both end in OnWritten, which calls back only for a
 * changed value.
 */
#include "debug/remote_config_view_item.h"

#include "engine/base/read_text.h"

namespace Corvane {

using engine::Notify;

void RemoteConfigViewItem::Describe(engine::Type<RemoteConfigViewItem>& type) {
  type.Field("keyLabel", &RemoteConfigViewItem::keyLabel)
      .Field("originValueLabel", &RemoteConfigViewItem::originValueLabel)
      .Field("overrideInputField", &RemoteConfigViewItem::overrideInputField)
      .Field("originToggle", &RemoteConfigViewItem::originToggle)
      .Field("overrideToggle", &RemoteConfigViewItem::overrideToggle)
      .Field("availableValuesDropdown", &RemoteConfigViewItem::availableValuesDropdown);
}

static std::string TextOf(const RemoteValue& value) {
  return std::visit([](const auto& held) { return fmt::format("{}", held); }, value);
}

/// What is no number of that kind leaves the value as it is.
static RemoteValue Read(const std::string& text, RemoteValue value) {
  // The value already held fixes the kind: with a whole number 5 held, "12" gives 12 and "abc"
  // leaves 5. A bool passes through untouched, as it is switched by the toggle.
  std::visit(
      [&]<class T>(T& held) {
        if constexpr (std::is_same_v<T, std::string>)
          held = text;
        else if constexpr (!std::is_same_v<T, bool>)
          engine::ReadNumber(text, held);
      },
      value);
  return value;
}

void RemoteConfigViewItem::Show(const std::string& key, const RemoteValue& shown) {
  value = shown;
  keyLabel->SetText(key);
  // Null unless a bool is held, so this pointer also chooses between the toggles and the text
  // controls.
  const bool* on = std::get_if<bool>(&value);
  for (const auto& toggle : {originToggle, overrideToggle}) {
    toggle->Object().SetActive(on);
    toggle->SetOn(on && *on, Notify::No);
    toggle->interactable = false;
  }
  originValueLabel->Object().SetActive(!on);
  originValueLabel->SetText(TextOf(value));
  using enum engine::InputField::ContentType;
  const bool isText = std::holds_alternative<std::string>(value);
  overrideInputField->Object().SetActive(!on);
  overrideInputField->contentType = isText ? Standard : std::holds_alternative<float>(value) ? Decimal : Integer;
  overrideInputField->SetValue(TextOf(value), Notify::No);
  overrideInputField->interactable = false;
  availableValuesDropdown->Object().SetActive(false);
}

void RemoteConfigViewItem::LetOverride(const std::vector<std::string>& paths, Override change) {
  override = std::move(change);
  overrideToggle->interactable = overrideInputField->interactable = true;
  overrideToggle->changed.Add(this, &RemoteConfigViewItem::OnSwitch);
  overrideInputField->ended.Add(this, &RemoteConfigViewItem::OnWritten);
  availableValuesDropdown->Object().SetActive(!paths.empty());
  availableValuesDropdown->SetOptions({""});
  availableValuesDropdown->AddOptions(paths);
  availableValuesDropdown->changed.Add(this, &RemoteConfigViewItem::OnPick);
}

void RemoteConfigViewItem::OnWritten(std::string text) {
  const RemoteValue written = Read(text, value);
  // Written back from the value that was read, so text that was refused gives way to the value
  // still held.
  overrideInputField->SetValue(TextOf(written), Notify::No);
  if (written == value) return;
  value = written;
  override(value);
}

void RemoteConfigViewItem::OnPick(int option) {
  // Option 0 is the empty entry that LetOverride puts first, so the paths start at 1.
  if (option <= 0) return;
  OnWritten(availableValuesDropdown->Options()[size_t(option)]);
  // Back to the empty entry, so that the list does not go on showing a path that later typing has
  // replaced.
  availableValuesDropdown->SetValue(0, Notify::No);
}

}  // namespace Corvane
