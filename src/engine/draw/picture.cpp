/*
 * Reads picture files into rows of RGBA bytes, writes them as PNG, and multiplies colours by
 * alpha. Load tries libpng first and leaves whatever that refuses to SDL_image, whose surfaces
 * Take converts and copies.
 */
#include "engine/draw/picture.h"

#include <SDL.h>
#include <SDL_image.h>
#include <png.h>

#include <cstring>
#include <stdexcept>

namespace engine {

namespace {

// Takes over the surface and frees it, whether or not the conversion works.
std::optional<Picture> Take(SDL_Surface* read) {
  if (!read) return {};
  SDL_Surface* surface = SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_RGBA32, 0);
  SDL_FreeSurface(read);
  if (!surface) return {};
  Picture picture(surface->w, surface->h);
  // Copied row by row, because a surface may pad its rows: its pitch can exceed four times the
  // width.
  for (int y = 0; y < picture.height; ++y)
    std::memcpy(picture.At(0, y), static_cast<uint8_t*>(surface->pixels) + y * surface->pitch,
                size_t(picture.width) * 4);
  SDL_FreeSurface(surface);
  return picture;
}

/// Straight into the picture's own memory, which takes a quarter of the time.
std::optional<Picture> LoadPng(const std::string& path) {
  png_image file{};
  file.version = PNG_IMAGE_VERSION;
  if (!png_image_begin_read_from_file(&file, path.c_str())) return {};
  file.format = PNG_FORMAT_RGBA;
  Picture picture(int(file.width), int(file.height));
  if (!png_image_finish_read(&file, nullptr, picture.pixels.data(), 0, nullptr)) return {};
  return picture;
}

}  // namespace

std::optional<Picture> Picture::Load(const std::string& path) {
  if (auto picture = LoadPng(path)) return picture;
  return Take(IMG_Load(path.c_str()));
}

std::optional<Picture> Picture::Decode(std::span<const uint8_t> bytes) {
  if (bytes.empty()) return {};
  // The 1 has SDL_image close the stream, also when reading fails.
  return Take(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1));
}

void Picture::Save(const std::string& path) const {
  // The surface only borrows the pixels, so they must outlive it; freeing it leaves them alone.
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(pixels.data()), width, height, 32,
                                                            width * 4, SDL_PIXELFORMAT_RGBA32);
  bool saved = surface && IMG_SavePNG(surface, path.c_str()) == 0;
  SDL_FreeSurface(surface);
  if (!saved) throw std::runtime_error("cannot write the picture " + path + ": " + SDL_GetError());
}

void Picture::Premultiply() {
  for (size_t i = 0; i < pixels.size(); i += 4) {
    unsigned alpha = pixels[i + 3];
    if (alpha == 255) continue;
    // Adding 127 rounds to the nearest: 200 at alpha 128 becomes 25727 / 255, which is 100.
    // Calling this twice would darken the picture twice.
    for (size_t k = i; k < i + 3; ++k) pixels[k] = uint8_t((pixels[k] * alpha + 127) / 255);
  }
}

}  // namespace engine
