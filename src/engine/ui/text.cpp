/*
 * Shows a string that was either set directly or translated from a term, and lays it out only when
 * it is needed. Painting, measuring and finding links go through Laid, which asks Shown first, so
 * a new localisation version is picked up at the next use. `text`, `translated` and `layout` are
 * mutable because these const methods refresh them. TermParameters on the same object marks the
 * translation as outdated whenever a value is set.
 */
#include "engine/ui/text.h"

#include <cmath>

#include "engine/ui/canvas.h"

namespace engine {

template <>
struct EnumNames<FontWeight> {
  static constexpr std::pair<const char*, FontWeight> names[] = {{"medium", FontWeight::Medium},
                                                                 {"bold", FontWeight::Bold}};
};
template <>
struct EnumNames<TextStyle::Across> {
  using Across = TextStyle::Across;
  static constexpr std::pair<const char*, Across> names[] = {
      {"left", Across::Left}, {"center", Across::Center}, {"right", Across::Right}};
};
template <>
struct EnumNames<TextStyle::Upright> {
  using Upright = TextStyle::Upright;
  static constexpr std::pair<const char*, Upright> names[] = {
      {"top", Upright::Top}, {"middle", Upright::Middle}, {"bottom", Upright::Bottom}};
};

void TextStyle::Describe(Type<TextStyle>& type) {
  // The colour is left out: Laid replaces it with the graphic's own.
  type.Field("size", &TextStyle::size)
      .Field("smallestSize", &TextStyle::smallestSize)
      .Field("weight", &TextStyle::weight)
      .Field("across", &TextStyle::across)
      .Field("upright", &TextStyle::upright)
      .Field("wrap", &TextStyle::wrap)
      .Field("tags", &TextStyle::tags)
      .Field("lineSpacing", &TextStyle::lineSpacing)
      .Field("letterSpacing", &TextStyle::letterSpacing)
      .Field("outline", &TextStyle::outline)
      .Field("outlineColor", &TextStyle::outlineColor)
      .Field("shadow", &TextStyle::shadow)
      .Field("shadowColor", &TextStyle::shadowColor);
}

void Text::Describe(Type<Text>& type) {
  type.Base<Graphic>()
      .Field("text", &Text::text)
      .Field("term", &Text::term)
      .Part(&Text::style)
      .Field("pictures", &Text::pictures)
      .Call("SetTerm", &Text::SetTerm);
}

Text::Text() {
  color = style.color;
  takesTouches = false;
}

const std::string& Text::Shown() const {
  const Localization& localization = Localization::Get();
  if (term.name.empty() || translated == localization.Version()) return text;
  // Noted before the lookup, so a term that is not found is not looked up again at each call. The
  // text then stays as it was.
  translated = localization.Version();
  const TermParameters* parameters = Get<TermParameters>();
  auto found = localization.Translate(term.name, parameters ? parameters->All() : Localization::Parameters());
  if (found) text = std::move(*found);
  return text;
}

void Text::SetText(std::string value) {
  // Comes before the comparison: even an equal text must cut the tie to the term, or the next
  // change of language would overwrite it.
  term.name.clear();
  if (text == value) return;
  text = std::move(value);
  SizeChanged();
}

void Text::SetTerm(std::string value) {
  term.name = std::move(value);
  TranslateAgain();
}

void Text::TranslateAgain() {
  // Makes Shown translate at its next call instead of returning the text it has kept. The
  // translation itself is not done here, so several calls in a row cost one lookup.
  translated = -1;
  SizeChanged();
}

void Text::SetStyle(const TextStyle& value) {
  style = value;
  SizeChanged();
}

TextLayout& Text::Laid() const {
  const Rectangle* rectangle = Object().InterfaceRectangle();
  // Fading is left to the tint, so that the letters need not be laid out anew for it.
  TextStyle now = style;
  now.color = color.WithAlpha(1);
  // Without a sheet of its own, the label keeps the pictures that its style brings.
  if (pictures) now.pictures = pictures;
  // Shown may rewrite `text` here. The layout is a shared member, so a later call with another
  // style or size changes what an earlier reference shows.
  layout.Set(Shown(), now, rectangle ? rectangle->Local() : Rect{});
  return layout;
}

const std::string* Text::LinkAt(Vec2 screenPoint) const {
  // The letters lie in the object's space, so the point is brought there first.
  return Laid().LinkAt(Canvas::PointOn(Object(), screenPoint));
}

Wish Text::Wanted(Axis axis) const {
  // The width is that of unbroken lines, rounded up so that a fraction does not push the last word
  // over: 120.3 asks for 121.
  if (axis == Axis::X) return {0, std::ceil(Laid().PreferredSize().x), 0};
  const Rectangle* rectangle = Object().InterfaceRectangle();
  // With wrapping the height depends on the present width, so the width has to be settled before
  // this axis is asked.
  float height = style.wrap && rectangle ? PreferredSize(rectangle->Size().x).y : Laid().PreferredSize().y;
  return {0, std::ceil(height), 0};
}

void Text::Paint(Painter& painter, const Affine& place, const Color& tint) {
  // The letters already carry their colour from Laid; tinting them with more than the alpha would
  // apply it twice.
  Laid().Draw(painter, place, {1, 1, 1, tint.a}, UsedMaterial());
}

void TermParameters::Describe(Type<TermParameters>& type) { type.Field("values", &TermParameters::values); }

void TermParameters::Set(const std::string& name, std::string value) {
  values[name] = std::move(value);
  // Without a label the values are just kept, for others to take over.
  if (Text* label = Get<Text>()) label->TranslateAgain();
}

void TermParameters::TakeOver(const TermParameters& other) {
  // Names that `other` does not have keep their values here.
  for (const auto& [name, value] : other.values) Set(name, value);
}

}  // namespace engine
