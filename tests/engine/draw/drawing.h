#pragma once

#include <filesystem>

#include "engine/draw/painter.h"
#include "engine/draw/sprites.h"
#include "engine/draw/window.h"
#include "engine/text/font.h"

namespace engine {

/// Everything that drawing needs, and the pictures that tests leave in build/…/pictures to be looked at.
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
    std::filesystem::create_directories("pictures");
    picture.Save("pictures/" + name + ".png");
    return picture;
  }
};

}  // namespace engine
