/*
 * Draws the shapes of the active holes into a mask and then the dark rectangle everywhere outside
 * of it.
 */
#include "tutor/tutor_shade.h"

#include "engine/draw/painter.h"
#include "engine/draw/sprite_content.h"
#include "tutor/tutor_screen.h"

namespace Corvane {

void TutorShade::Describe(engine::Type<TutorShade>& type) { type.Base<Graphic>().Field("hole", &TutorShade::hole); }

void TutorShade::Paint(engine::Painter& painter, const engine::Affine& place, const engine::Color& tint) {
  if (tint.a <= 0) return;
  painter.BeginMask();
  if (TutorScreen* screen = InParents<TutorScreen>())
    screen->Object().Each<TutorScreen::ClickProxy>(engine::Inactive::Skip, [&](const TutorScreen::ClickProxy& proxy) {
      // Each hole is drawn at its own place in the world, not at that of the shade.
      painter.Draw(*hole, proxy.Object().InterfaceRectangle()->Local(), proxy.Object().World(), {},
                   {.mode = engine::Filling::Mode::Sliced});
    });
  painter.UseMask();
  // Without this the dark would fill the holes instead.
  painter.SetMaskSide(engine::MaskSide::Outside);
  painter.DrawRect(Object().InterfaceRectangle()->Local(), place, {tint, UsedMaterial()});
  painter.EndMask();
}

}  // namespace Corvane
