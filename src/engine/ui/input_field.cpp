/*
 * Edits a text with keys and pointer between `BeginWriting` and `EndWriting`. `caret` and `anchor`
 * count whole characters, not bytes, so edits convert with `Characters` and `Joined`; the two
 * enclose the selection and are equal when there is none. Typed and pasted text goes through
 * `Write`, which filters it and hands the result to `SetValue`; caret moves go through `MoveTo`.
 * Both lead to `Show`, which updates the label and keeps the caret in view.
 */
#include "engine/ui/input_field.h"

#include <algorithm>
#include <cmath>

#include "engine/base/unicode.h"
#include "engine/draw/painter.h"
#include "engine/input/event_system.h"
#include "engine/input/input.h"
#include "engine/system/application.h"
#include "engine/time/clock.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"

namespace engine {

template <>
struct EnumNames<InputField::ContentType> {
  using Type = InputField::ContentType;
  static constexpr std::pair<const char*, Type> names[] = {
      {"standard", Type::Standard}, {"integer", Type::Integer}, {"decimal", Type::Decimal}};
};

void InputField::Describe(Type<InputField>& type) {
  type.Base<Selectable>()
      .Field("text", &InputField::text)
      .Field("label", &InputField::label)
      .Field("placeholder", &InputField::placeholder)
      .Field("contentType", &InputField::contentType)
      .Field("characterLimit", &InputField::characterLimit)
      .Field("changed", &InputField::changed)
      .Field("ended", &InputField::ended);
}

static std::u32string Characters(std::string_view text) {
  std::u32string characters;
  while (!text.empty()) characters += TakeCharacter(text);
  return characters;
}

static std::string Joined(std::u32string_view characters) {
  std::string text;
  for (char32_t character : characters) AppendCharacter(text, character);
  return text;
}

void InputField::SetValue(std::string value, Notify notify) {
  if (value == text) return;
  text = std::move(value);
  // Drops the selection and keeps the caret inside the new text: at 8 it goes to 5 when only five
  // characters are left.
  caret = anchor = std::min(caret, Characters(text).size());
  Show();
  if (notify == Notify::Yes) changed.Invoke(Object(), text);
}

void InputField::Show() {
  if (placeholder) placeholder->SetActive(text.empty() && !writing);
  if (!label) return;
  // The text has to be set before `PlaceOf` below measures the label's layout.
  label->SetText(text);
  // A long text moves along so that the caret stays in sight.
  Rectangle& line = Line();
  // A caret at 340 with the line's right edge at 300 shifts the label to -40. When not writing,
  // the shift returns to 0.
  float beyond = writing ? PlaceOf(caret) - line.Local().Max().x : 0;
  line.SetAnchoredPosition({-std::max(0.0f, beyond), line.AnchoredPosition().y});
}

Rectangle& InputField::Line() const { return label->Object().GetOrAdd<Rectangle>(); }

float InputField::PlaceOf(size_t character) const {
  std::span<TextCharacter> characters = label->Laid().Characters();
  if (characters.empty()) return Line().Local().x;
  // A place after the last character is that character's right edge.
  return character < characters.size() ? characters[character].box.x : characters.back().box.Max().x;
}

void InputField::BeginWriting() {
  if (!Usable() || writing) return;
  // Set before `MoveTo`, whose call to `Show` then hides the placeholder.
  writing = true;
  MoveTo(Characters(text).size(), false);
}

void InputField::EndWriting() {
  if (!writing) return;
  // Cleared first, so that `Show` resets the shift and a handler of `ended` that calls this again
  // returns at once.
  writing = false;
  Show();
  ended.Invoke(Object(), text);
}

void InputField::OnDeactivate() {
  Selectable::OnDeactivate();
  EndWriting();
}

void InputField::OnPointerClick(PointerEvent& event) {
  if (!TakesClick(event)) return;
  BeginWriting();
  if (!label) return;
  float x = Canvas::PointOn(label->Object(), event.position).x;
  std::span<TextCharacter> characters = label->Laid().Characters();
  // The caret goes before the first character whose middle lies right of the pointer, or to the
  // end if none does.
  auto after = std::ranges::find_if(characters, [&](const TextCharacter& one) { return x < one.box.Center().x; });
  MoveTo(size_t(after - characters.begin()), false);
}

void InputField::OnFrame() {
  if (writing) TakeKeys();
  const Input& input = Input::Get();
  // `writing` is tested again because `TakeKeys` may just have ended it.
  if (writing && input.Pressed(PointerButton::Left)) {
    SceneObject* hit = EventSystem::Get().Raycast(input.MousePosition()).object.Get();
    if (!hit || !hit->IsWithin(Object())) EndWriting();
  }
}

InputField::Selection InputField::Selected() const { return {std::min(caret, anchor), std::max(caret, anchor)}; }

void InputField::MoveTo(size_t place, bool select) {
  caret = place;
  if (!select) anchor = place;
  moved = Clock::Get().RealTime();
  Show();
}

void InputField::TakeKeys() {
  const Input& input = Input::Get();
  const bool select = input.Held(Key::Shift), control = input.Held(Key::Control);
  // Text is ignored while Control is held, so that shortcuts do not type their letters.
  if (!control && !input.Text().empty()) Write(Characters(input.Text()));
  for (Key key : input.Typed()) {
    // Counted anew for each key, since the one before may have changed the text.
    const size_t length = Characters(text).size();
    if (key == Key::Enter || key == Key::Escape) {
      Input::Get().Take(key);
      // Keys typed later in the same frame are not handled here any more.
      return EndWriting();
    }
    if (key == Key::Left) MoveTo(caret > 0 ? caret - 1 : 0, select);
    if (key == Key::Right) MoveTo(std::min(caret + 1, length), select);
    if (key == Key::Home) MoveTo(0, select);
    if (key == Key::End) MoveTo(length, select);
    if (key == Key::Backspace || key == Key::Delete) {
      // Without a selection, the neighbouring character is selected first, so one `Write` of
      // nothing erases either case. At the text's edge the selection stays empty and nothing goes.
      if (caret == anchor) MoveTo(key == Key::Delete ? std::min(caret + 1, length) : caret > 0 ? caret - 1 : 0, true);
      Write({});
    }
    if (control && key == Key::A) {
      // The anchor is moved by hand because `MoveTo` leaves it in place when selecting.
      anchor = 0;
      MoveTo(length, true);
    }
    if (control && (key == Key::C || key == Key::X) && caret != anchor) {
      auto [first, end] = Selected();
      Application::Get().SetClipboard(Joined(Characters(text).substr(first, end - first)));
      if (key == Key::X) Write({});
    }
    if (control && key == Key::V) Write(Characters(Application::Get().Clipboard()));
  }
}

bool InputField::Accepts(char32_t character, std::u32string_view before, size_t place) const {
  // Drops control characters such as tabs and line breaks, also from pasted text.
  if (character < ' ') return false;
  if (contentType == ContentType::Standard) return true;
  if (character >= '0' && character <= '9') return true;
  // A minus is taken only at the very start, and only if none stands there yet.
  if (character == '-') return place == 0 && !before.starts_with(U'-');
  return character == '.' && contentType == ContentType::Decimal && before.find(U'.') == before.npos;
}

void InputField::Write(std::u32string_view written) {
  std::u32string characters = Characters(text);
  auto [first, end] = Selected();
  // The selection goes before anything is checked, which makes room under the limit. With a limit
  // of 5, pasting 789 over the 34 in 12345 leaves 125, then gives 12785, and the 9 is refused.
  characters.erase(first, end - first);
  caret = first;
  for (char32_t character : written)
    if (Accepts(character, characters, caret) && (characterLimit <= 0 || characters.size() < size_t(characterLimit)))
      characters.insert(caret++, 1, character);
  anchor = caret;
  moved = Clock::Get().RealTime();
  // Kept because a `changed` handler may set another text or end the writing; the caret is
  // therefore put back only while still writing, and within the text's present length.
  size_t place = caret;
  SetValue(Joined(characters));
  if (writing) MoveTo(std::min(place, Characters(text).size()), false);
}

void InputField::Draw(Painter& painter, const Appearance& appearance) {
  if (!writing || !label) return;
  constexpr double BlinkTime = 0.5;
  Rect line = Line().Local();
  float size = label->Style().size, low = line.Center().y - size * 0.6f;
  Affine place = appearance.Place(label->Object().World());
  Color ink = label->color.WithAlpha(label->color.a * appearance.alpha);
  auto [first, end] = Selected();
  // Clips to the field itself, as a long label reaches beyond it.
  painter.BeginClip(Object().GetOrAdd<Rectangle>().Local(), appearance.Place(Object().World()));
  if (first != end) {
    float left = PlaceOf(first);
    painter.DrawRect({left, low, PlaceOf(end) - left, size * 1.2f}, place, {ink.WithAlpha(ink.a * 0.25f)});
  }
  // Counts from the last move, so the caret shows at once after each: visible at 0.2 seconds,
  // hidden at 0.7, visible again at 1.2.
  if (std::fmod(Clock::Get().RealTime() - moved, 2 * BlinkTime) < BlinkTime)
    painter.DrawRect({PlaceOf(caret) - 1.5f, low, 3, size * 1.2f}, place, {ink});
  painter.EndClip();
}

}  // namespace engine
