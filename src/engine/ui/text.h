#pragma once

#include <string>

#include "engine/draw/sprite_content.h"
#include "engine/text/localization.h"
#include "engine/text/text_layout.h"
#include "engine/ui/graphic.h"
#include "engine/ui/layout.h"

namespace engine {

/// Pictures that labels show in their lines by number, <sprite=0>.
class TextPictureSheet : public Asset, public TextPictures {
 public:
  static void Describe(Type<TextPictureSheet>& type) { type.Field("sprites", &TextPictures::sprites); }
};

/// A label: a text as it stands, or a term that follows the language. The terms' {NAMES} are filled in from the
/// `TermParameters` on the same object.
class Text : public Graphic, public SizeWisher {
 public:
  static void Describe(Type<Text>& type);
  Text();

  /// What is to be read on it now.
  const std::string& Shown() const;
  void SetText(std::string value);
  /// When no table has the term the text stays as it is.
  void SetTerm(std::string value);
  /// The parameters or the language are other ones now.
  void TranslateAgain();

  const TextStyle& Style() const { return style; }
  void SetStyle(const TextStyle& value);

  /// The room it takes when no line may be longer than `width`.
  Vec2 PreferredSize(float width) const { return Laid().PreferredSize(width); }
  /// Its characters as they lie in the object's space.
  TextLayout& Laid() const;
  /// The id of the link at a point of the screen; null when there is none.
  const std::string* LinkAt(Vec2 screenPoint) const;

  Wish Wanted(Axis axis) const override;

 protected:
  void Paint(Painter& painter, const Affine& place, const Color& tint) override;

 private:
  mutable std::string text;
  Term term;
  TextStyle style;
  TextPictureSheet* pictures = nullptr;
  mutable TextLayout layout;
  mutable int translated = -1;  ///< The version of the localisation that the text is from.
};

/// The named values that are filled into the term of the label on the same object, or of others that copy them.
class TermParameters : public Component {
 public:
  static void Describe(Type<TermParameters>& type);

  void Set(const std::string& name, std::string value);
  void Set(const std::string& name, int value) { Set(name, std::to_string(value)); }
  void TakeOver(const TermParameters& other);
  const Localization::Parameters& All() const { return values; }

 private:
  Localization::Parameters values;
};

}  // namespace engine
