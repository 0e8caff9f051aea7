#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/single.h"
#include "engine/draw/draw_list.h"
#include "engine/draw/mask_side.h"
#include "engine/draw/material.h"
#include "engine/draw/plotter.h"
#include "engine/draw/sprite.h"
#include "engine/draw/stretch.h"
#include "engine/draw/texture.h"

namespace engine {

/// The colour and manner in which something is drawn.
struct Ink {
  Color color;
  const Material* material = nullptr;  ///< None: the picture as it is, times the colour.
  bool additive = false;               ///< Adds its light to what is there.
};

/// Draws pictures. Everything is collected, and plotted in as few pieces as order allows.
/// Units are free: the view says how they map to pixels, from the lower left corner, y up.
class Painter : public Single<Painter> {
 public:
  Painter();
  ~Painter();

  /// Begins a frame in the size that the window has now.
  void BeginFrame(const Color& background);
  void EndFrame();
  /// What the last frame showed; asked for before the window shows it.
  Picture FramePicture() const;

  /// From here until `EndTarget` everything goes into the target. The view, clips and masks begin anew.
  void BeginTarget(Target& target, const Color* background);
  void EndTarget();

  /// The size of what is drawn into, in pixels.
  Vec2 Size() const { return {float(surface.ground.width), float(surface.ground.height)}; }
  void SetView(const Affine& toPixels) { surface.view = toPixels; }
  const Affine& View() const { return surface.view; }
  /// Chooses the pictures for that many pixels a layout unit; a frame begins with what the whole layout needs.
  void SetDetail(float pixelsPerUnit) { surface.detail = pixelsPerUnit; }
  /// Draws everything with this material in place of its own, until it is taken back with null.
  void SetReplacement(const Material* material) { surface.replacement = material; }

  /// The sprite in its own size around its pivot.
  void Draw(const Sprite& sprite, const Affine& place, const Ink& ink = {});
  void Draw(const Sprite& sprite, const Rect& area, const Affine& place, const Ink& ink, const Filling& filling = {});
  void DrawRect(const Rect& area, const Affine& place, const Ink& ink);
  /// A part of a texture, between (0, 0), where its first row of pixels begins, and (1, 1).
  void DrawTexture(const Texture& texture, const Rect& part, const Rect& area, const Affine& place, const Ink& ink);

  /// Only what lies in the area shows, until `EndClip`. The area stays upright.
  void BeginClip(const Rect& area, const Affine& place);
  void EndClip();

  /// What is drawn now shapes a mask; nothing of it shows.
  void BeginMask();
  /// The mask is ready: from here on things show inside of it, or on the side asked for.
  void UseMask();
  void SetMaskSide(MaskSide side) { surface.side = side; }
  void EndMask();

  /// Waits until all that was drawn is there, for measurements.
  void Finish() { plotter.Finish(); }
  /// Pieces handed to the graphics card in the last frame.
  int Pieces() const { return pieces; }

 private:
  using PixelRect = DrawList::PixelRect;
  using Stencil = DrawList::Stencil;
  struct Surface {
    Plotter::Ground ground;
    Affine view;
    float detail = 1;
    const Material* replacement = nullptr;
    std::vector<PixelRect> clips;
    int maskLevel = 0;
    bool marking = false;
    MaskSide side = MaskSide::Inside;
  };

  void Begin(const Plotter::Ground& ground, const Color* background);
  void Flush();
  /// Where the sprite is at the present detail, and the texture there; null when it cannot be read.
  std::pair<const Sprite::Placement*, const Texture*> Choose(const Sprite& sprite) const;
  /// Readies the state for what is drawn next.
  void Prepare(const Texture& texture, const Ink& ink);
  void AddPolygon(std::span<const Vec2> corners, const Rect& area, const Rect& visible, const Rect& part);
  void AddRect(const Rect& rect, const Rect& area, const Rect& visible, const Rect& part);
  void AddCrossFade(const Sprite& sprite, const Sprite::Placement& first, const Rect& area, const Sprite& second);
  void AddSlices(const Sprite& sprite, const Sprite::Placement& placement, const Rect& area, const Rect& shown,
                 Filling::Mode mode);
  void AddWheel(const Rect& area, const Rect& visible, const Rect& part, const Filling& filling);
  DrawList::Piece& CurrentPiece() { return list.PieceFor(state, texture, picture); }
  bool Outside(const Rect& pixels) const;

  DrawList::State state;
  unsigned texture = 0;  ///< Of what is being drawn,
  int picture = 0;       ///< and its number in the current piece.
  Surface surface;
  Affine toPixels;     ///< Of what is being drawn: its place, then the view.
  uint32_t color = 0;  ///< The same thing's.
  struct Unfinished {
    Surface surface;
    DrawList list;
  };
  std::vector<Unfinished> outer;  ///< What waits while a target is drawn into.
  DrawList list;
  Plotter plotter;
  Color background;
  std::unique_ptr<Target> headlessFrame;
  std::unique_ptr<Texture> white;
  std::vector<Stretch> columns, rows;
  int pieces = 0, piecesSoFar = 0;
};

}  // namespace engine
