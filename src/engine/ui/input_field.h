#pragma once

#include <string>

#include "engine/describe/operation.h"
#include "engine/ui/selectable.h"

namespace engine {

class Text;

/// A line of text that the player writes. It takes the keys from a tap on it until Enter, Escape or a tap elsewhere.
class InputField : public Selectable, public PointerClickHandler {
 public:
  static void Describe(Type<InputField>& type);

  enum class ContentType { Standard, Integer, Decimal };
  ContentType contentType = ContentType::Standard;
  int characterLimit = 0;  ///< 0: none.

  const std::string& Value() const { return text; }
  void SetValue(std::string value, Notify notify = Notify::Yes);

  Signal<std::string> changed;  ///< With every character.
  Signal<std::string> ended;    ///< When the writing is over.

  bool Writing() const { return writing; }
  void BeginWriting();
  void EndWriting();

  void OnActivate() override { Show(); }
  void OnDeactivate() override;
  void OnFrame() override;
  void OnPointerClick(PointerEvent& event) override;
  void Draw(Painter& painter, const Appearance& appearance) override;

 private:
  struct Selection {
    size_t first, end;
  };
  Selection Selected() const;
  void TakeKeys();
  void MoveTo(size_t place, bool select);
  /// Puts characters in place of the selected ones.
  void Write(std::u32string_view written);
  bool Accepts(char32_t character, std::u32string_view before, size_t place) const;
  void Show();
  /// The label's rectangle, along which it moves.
  Rectangle& Line() const;
  /// The left side of a character, in the space of the label.
  float PlaceOf(size_t character) const;

  std::string text;
  Ref<Text> label;
  Ref<SceneObject> placeholder;  ///< Active while nothing is written.
  bool writing = false;
  size_t caret = 0, anchor = 0;  ///< In characters; what is between them is selected.
  double moved = 0;              ///< When the caret did, from which on it blinks.
};

}  // namespace engine
