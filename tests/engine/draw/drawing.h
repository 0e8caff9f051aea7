#pragma once

#include "engine/draw/painter.h"
#include "engine/draw/sprites.h"
#include "engine/draw/window.h"
#include "engine/text/font.h"
#include "support/keep_picture.h"

namespace engine {

/// Everything that drawing needs, without an engine around it.
struct Drawing {
  Window window{Window::Kind::Headless, 1920, 1080};
  Sprites sprites{HOTEL_CONTENT "/sheets"};
  Fonts fonts{HOTEL_CONTENT "/fonts"};
  Painter painter;

  /// A view of the layout: its middle in the middle of the picture.
  Affine Layout() const {
    Vec2 size = painter.Size();
    float scale = std::min(size.x / 1920, size.y / 1080);
    return {{scale, 0}, {0, scale}, size / 2};
  }
  Picture Keep(const std::string& name) const {
    Picture picture = painter.FramePicture();
    KeepPicture(picture, name);
    return picture;
  }
};

}  // namespace engine
