/*
 * Brings a page into graphics memory. Request reads and premultiplies its file on another thread;
 * Use waits for the result and makes the texture on the calling thread. Pages made from a picture
 * or a target need no file.
 */
#include "engine/draw/sprite_page.h"

#include <algorithm>

#include "engine/base/log.h"

namespace engine {

void SpritePage::Request() {
  if (texture || broken || file.empty() || reading.valid()) return;
  // The thread gets its own copy of the path and touches nothing of the page.
  reading = std::async(std::launch::async, [file = file] {
    auto picture = Picture::Load(file);
    if (picture) picture->Premultiply();
    return picture;
  });
}

bool SpritePage::Loading() const {
  return reading.valid() && reading.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
}

const Texture* SpritePage::Use() {
  lastUse = frame;
  if (target) return &target->Texture();
  if (texture) return texture.get();
  if (broken) return nullptr;
  if (own) {
    Picture picture = *own;
    picture.Premultiply();
    texture = std::make_unique<Texture>(picture);
    return texture.get();
  }
  Request();
  // Taking the result empties `reading`, so the file can be requested again after Release.
  if (auto picture = reading.get()) {
    texture = std::make_unique<Texture>(*picture);
  } else {
    // A file that failed is not tried again.
    broken = true;
    Log::Error("The picture {} cannot be read.", file);
  }
  return texture.get();
}

std::optional<Picture> SpritePage::Read() const {
  if (own) return own;
  if (!target) return Picture::Load(file);
  Picture picture = target->Read();
  // Turns the rows over: of five, 0 and 4 change places, then 1 and 3, and 2 stays.
  for (int low = 0, high = picture.height - 1; low < high; ++low, --high)
    std::swap_ranges(picture.At(0, low), picture.At(0, low) + picture.width * 4, picture.At(0, high));
  return picture;
}

}  // namespace engine
