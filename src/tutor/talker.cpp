/*
 * Shows a speaker with a face, a line and a place on the screen. Each showing restarts the object
 * and then sets it up in a fixed order: the text first, because the face takes its clip and its
 * duration from the words shown, and the place last.
 */
#include "tutor/talker.h"

#include "sound/sound_manager.h"
#include "values/locale_utils.h"

namespace Corvane {

using engine::Vec2;

static constexpr float lettersPerSecond = 18;

void Talker::Describe(engine::Type<Talker>& type) {
  type.Field("portrait", &Talker::portrait)
      .Field("portraits", &Talker::portraits)
      .Field("speech", &Talker::speech)
      .Field("tapToContinue", &Talker::tapToContinue)
      .Call("LetHear", &Talker::LetHear);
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
  who = shown;
  // Without a skin for this portrait the face is hidden and only the words appear.
  const std::string* skin = portraits.Find(shown);
  portrait->Object().SetActive(skin);
  LocaleUtils::SetLocale(speech.Get(), term);
  if (skin) Speak(*skin);
  tapToContinue->SetActive(showTapToContinue);
  MoveTo(anchor, position, direction);
}

/// The face goes with the line, and comes to rest when that would have been said.
void Talker::Speak(const std::string& skin) {
  const std::string& line = speech->Shown();
  const char* clip = line.ends_with('?') ? "ask" : line.ends_with('!') ? "cheer" : "talk";
  portrait->SetSkin(skin);
  portrait->Play(0, clip, true);
  // A line of 36 characters keeps the face talking for 0.6 + 36 / 18 = 2.6 seconds.
  portrait->Queue(0, "listen", true, 0.6f + float(line.size()) / lettersPerSecond);
}

void Talker::LetHear() const {
  if (who == Portrait::None) return;
  Sound::Play(who == Portrait::Felix ? AudioEvent::ManGlad : AudioEvent::WomanGlad);
}

void Talker::MoveTo(Anchor anchor, Vec2 position, Direction direction) {
  // Turned over once more, the words read as they should.
  const Vec2 scale{direction == Direction::Left ? -1.0f : 1.0f, 1};
  for (engine::SceneObject* object : {&Object(), &speech->Object(), tapToContinue.Get()}) object->SetLocalScale(scale);
  engine::Rectangle& rectangle = *Object().InterfaceRectangle();
  // The flip is read from the scale, so the scale has to be set before this.
  Anchorize(rectangle, anchor, Object().LocalScale().x < 0);
  rectangle.SetAnchoredPosition(position);
}

Vec2 Talker::PointOf(Anchor anchor) {
  // Anchors count in rows of three from the top left: number 5 is row 1, column 2, which gives (1,
  // 0.5).
  const int row = int(anchor) / 3, column = int(anchor) % 3;
  return {float(column) / 2, 1 - float(row) / 2};
}

void Talker::Anchorize(engine::Rectangle& rectangle, Anchor anchor, bool flip) {
  const Vec2 point = PointOf(anchor);
  rectangle.SetAnchors(point, point);
  // A mirrored object extends to the other side of its pivot. At the right edge the pivot becomes
  // 0 instead of 1, so that it still reaches inwards.
  rectangle.SetPivot({flip ? 1 - point.x : point.x, point.y});
}

}  // namespace Corvane
