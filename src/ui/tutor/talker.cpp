/*
 * Shows a character who speaks a localized text, at one of nine places of the screen and facing
 * either way. Show restarts the object and then sets it up; Hide only starts the leaving
 * animation, and the tutorial screen counts the talker as gone once its object is inactive.
 */
#include "ui/tutor/talker.h"

#include "core/text/locale_utils.h"

namespace Corvane {

using engine::Vec2;

void Talker::Describe(engine::Type<Talker>& type) {
  type.Field("portrait", &Talker::portrait)
      .Field("portraits", &Talker::portraits)
      .Field("speech", &Talker::speech)
      .Field("tapToContinue", &Talker::tapToContinue);
}

void Talker::Show(const std::string& term, Portrait shown, Anchor anchor, Vec2 position, Direction direction,
                  bool showTapToContinue) {
  // One who is still leaving, or speaking, begins anew.
  Object().SetActive(false);
  Object().SetActive(true);
  Setup(term, shown, anchor, position, direction, showTapToContinue);
}

void Talker::Hide() { Get<engine::Animator>()->SetTrigger("Hide"); }

void Talker::Setup(const std::string& term, Portrait shown, Anchor anchor, Vec2 position, Direction direction,
                   bool showTapToContinue) {
  // A portrait without a skin in the table is hidden, and the words appear alone.
  const std::string* skin = portraits.Find(shown);
  portrait->Object().SetActive(skin);
  if (skin) portrait->SetSkin(*skin);

  const bool flip = direction == Direction::Left;
  engine::Rectangle& rectangle = *Object().InterfaceRectangle();
  Anchorize(rectangle, anchor, flip);
  rectangle.SetAnchoredPosition(position);
  LocaleUtils::SetLocale(speech.Get(), term);

  // Turned over once more, the words read as they should.
  const Vec2 scale{flip ? -1.0f : 1.0f, 1};
  for (engine::SceneObject* object : {&Object(), &speech->Object(), tapToContinue.Get()}) object->SetLocalScale(scale);
  tapToContinue->SetActive(showTapToContinue);
}

void Talker::Anchorize(engine::Rectangle& rectangle, Anchor anchor, bool flip) {
  // Anchors count row by row from the top left: 0 gives (0, 1), 5 gives (1, 0.5) and 7 gives (0.5,
  // 0).
  const Vec2 point{float(int(anchor) % 3) / 2, 1 - float(int(anchor) / 3) / 2};
  rectangle.SetAnchors(point, point);
  // The negative scale mirrors around the pivot, so the pivot changes sides too; otherwise a
  // flipped talker at the left edge would stand outside it.
  rectangle.SetPivot({flip ? 1 - point.x : point.x, point.y});
}

}  // namespace Corvane
