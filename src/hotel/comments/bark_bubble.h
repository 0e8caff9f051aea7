#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/animation/animator.h"
#include "engine/input/pointer.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphic.h"
#include "engine/ui/text.h"
#include "windows/tooltips/tooltip_text_controller.h"

namespace Corvane {

class BarkController;
struct Settings_LanguageChange;

/// What somebody in the hotel says, over their head but never beyond the edge of the screen.
class BarkBubble : public engine::Component, public engine::PointerDownHandler {
 public:
  static void Describe(engine::Type<BarkBubble>& type);

  void Play(engine::SceneObject& at, const std::string& words, bool pauses, float hideAt);
  /// Its animator deactivates it at the end.
  void Hide();
  /// The same, once it could be read at a glance.
  void HideSoon();
  /// What is said, or was said last.
  const std::string& Term() const { return term; }

  /// Not while orders leave no room for it.
  bool IsSeen() const { return speech->alpha > 0.5f; }
  /// Among those who wait for their turn.
  bool GoesBefore(const BarkBubble& other) const;
  /// How long its words take.
  float ReadingTime() const;
  /// At least for a moment since it began.
  bool WasSeen() const { return seenFor > 0; }
  float SeenFor() const { return seenFor; }
  bool IsRead() const { return seenFor >= ReadingTime(); }
  bool IsLeaving() const { return isLeaving; }
  engine::Rect Frame() const { return speechFrame->InterfaceRectangle()->WorldBounds(); }
  bool HideOnTap() const { return hideOnTap; }
  void SetHideOnTap(bool value);
  bool allowOffscreen = false;
  bool givesWay = false;     ///< To anybody else who is about to speak.
  bool comesAtOnce = false;  ///< Before others who wait.
  bool answers = false;      ///< Nothing comes between it and what was said last.

  void OnPointerDown(engine::PointerEvent& event) override;
  void OnCreate() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void OnFrame() override;
  void OnLateFrame() override;

 private:
  /// Its time begins later, and after a while it comes too late.
  void WaitForSilence();
  std::vector<engine::Vec2> Places() const;
  /// Of whoever speaks.
  engine::Vec2 Velocity() const;
  /// Over the head, so that the words stay above it.
  bool HasWishBelow() const;
  bool HidesFace(const engine::Rect& frame, const BarkController& bounds) const;
  int HiddenAt(engine::Vec2 place, const BarkController& bounds) const;
  int MayHide() const;
  /// Of the face; 0 is over the head.
  static int Side(engine::Vec2 place) { return place.y >= 0 ? 0 : place.x > 0 ? 1 : -1; }
  void PointTip();
  engine::Rect PlaceAt(engine::Vec2 beside, const BarkController& bounds) const;
  void OnLanguageChange(const Settings_LanguageChange&) {
    if (point) Play(*point, term, pause, autoHideTime);
  }

  engine::Ref<engine::Text> text;
  engine::Ref<engine::SceneObject> speechFrame;    ///< The part that stays on the screen.
  engine::Ref<engine::SceneObject> tip;            ///< Points from there at who speaks.
  engine::Ref<engine::CanvasGroup> speech;         ///< Frame and tip, which fade together.
  engine::Ref<engine::SceneObject> tapToContinue;  ///< Shown while the game is paused by it.
  engine::Ref<engine::Animator> animator;
  engine::Ref<engine::Graphic> clickRaycastReceiver;
  engine::Vec3 tipLocal;          ///< Where the tip rests,
  engine::Vec3 speechFrameLocal;  ///< and the frame,
  engine::Vec2 aside;             ///< and how far beside that it is now.
  engine::Vec2 best;              ///< How far beside it hid the fewest faces then.
  float waited = 0;               ///< Seconds in which it was not seen yet.
  float seenFor = 0;              ///< Seconds.
  bool isLeaving = false;
  std::optional<TooltipTextController> tooltipTextController;
  bool hideOnTap = false;

  engine::Ref<engine::SceneObject> point;
  std::string term;
  bool pause = false;
  float autoHideTime = -1;
};

}  // namespace Corvane
