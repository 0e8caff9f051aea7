/*
 * Reads all sheets of sprites once, when one is first asked for, and manages the graphics memory
 * of their pages. Request starts reading a sheet's pages ahead of time, and EndFrame then turns
 * finished ones into textures, one in each call, before it releases those unused for longest while
 * the budget is exceeded. Pages that were drawn without a request are loaded by the sprite itself
 * and are released here in the same way.
 */
#include "engine/draw/sprites.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <pugixml.hpp>
#include <set>

#include "engine/base/log.h"
#include "engine/draw/window.h"

namespace engine {

namespace {

/// Graphics memory that textures may take on a screen of 1920 × 1080. A hotel with its menu needs 120 MB, and what is
/// requested ahead of time has to find room beside that.
constexpr size_t Budget = 224 << 20;

/// What was requested gets into the graphics memory before it has to be drawn, and only one page in a frame.
void TakeRequested(const auto& sheets) {
  // Ready means the file has been read, so Use does not wait. It also marks the page as used in
  // this frame, which keeps EndFrame from releasing it at once. A file that failed is no longer
  // ready afterwards and does not hold up the others.
  for (const auto& [name, pages] : sheets)
    for (const auto& page : pages)
      if (!page->Loaded() && page->Ready()) return void(page->Use());
}

}  // namespace

void Sprites::ReadAll() {
  if (read) return;
  read = true;
  // With an error code, a folder that cannot be opened gives no entries instead of an exception.
  std::error_code none;
  // The set puts the names in order, so which of two sprites of one name wins does not depend on
  // the file system.
  std::set<std::string> files;
  for (const auto& entry : std::filesystem::directory_iterator(folder, none))
    if (entry.path().extension() == ".xml") files.insert(entry.path().filename());
  for (const std::string& file : files) Read(file);
}

void Sprites::Read(const std::string& file) {
  pugi::xml_document document;
  pugi::xml_parse_result result = document.load_file((folder + "/" + file).c_str());
  pugi::xml_node sheet = document.child("sheet");
  if (!result || !sheet) {
    Log::Error("{}/{}: expected a sheet of sprites ({}).", folder, file, result.description());
    return;
  }
  struct Page {
    std::shared_ptr<SpritePage> page;
    Vec2 size;
  };
  std::map<float, std::vector<Page>> pages;  // By their scale, which each counts its own from 0.
  auto& all = sheets[sheet.attribute("name").value()];
  for (pugi::xml_node node : sheet.children("page")) {
    float scale = node.attribute("scale").as_float(1);
    all.push_back(std::make_shared<SpritePage>(folder + "/" + node.attribute("file").value(), scale));
    pages[scale].push_back({all.back(), {node.attribute("width").as_float(), node.attribute("height").as_float()}});
  }
  for (pugi::xml_node node : sheet.children("sprite")) {
    Vec2 size{node.attribute("width").as_float(), node.attribute("height").as_float()};
    auto sprite = std::make_unique<Sprite>(node.attribute("name").value(), size);
    // Without a pivot nothing is read, and the middle stays as the default. The border likewise
    // stays 0.
    std::sscanf(node.attribute("pivot").value(), "%f %f", &sprite->pivot.x, &sprite->pivot.y);
    Sprite::Border& border = sprite->border;
    std::sscanf(node.attribute("border").value(), "%f %f %f %f", &border.left, &border.bottom, &border.right,
                &border.top);
    for (pugi::xml_node at : node.children("at")) {
      float scale = at.attribute("scale").as_float(1);
      // Counts among the pages of its scale: if the pages have the scales 1, 1 and 2, number 0 at
      // scale 2 is the third. A scale without pages has an empty list, so its placements are
      // skipped.
      size_t number = at.attribute("page").as_uint();
      if (number >= pages[scale].size()) continue;
      const auto& [page, whole] = pages[scale][number];
      Rect cut{at.attribute("x").as_float(), at.attribute("y").as_float(), at.attribute("w").as_float(),
               at.attribute("h").as_float()};
      // Trims are in pixels of the page from the top left, while `visible` is in layout units from
      // the lower left. For a sprite 100 high at scale 2, with trimY 20 and a cut 120 high, it
      // begins at 100 - 140 / 2 = 30 and is 60 high, which leaves 10 free above.
      float left = at.attribute("trimX").as_float(), top = at.attribute("trimY").as_float();
      sprite->placements.push_back(
          {page,
           {left / scale, size.y - (top + cut.height) / scale, cut.width / scale, cut.height / scale},
           {cut.x / whole.x, (cut.y + cut.height) / whole.y, cut.width / whole.x, -cut.height / whole.y}});
    }
    if (sprite->placements.empty()) {
      Log::Error("{}/{}: the sprite {} is on none of the sheet's pages.", folder, file, sprite->Name());
      continue;
    }
    // Sprite::At takes the first placement that is fine enough, so they must go from coarse to
    // fine.
    std::ranges::sort(sprite->placements, {}, [](const auto& placement) { return placement.page->Scale(); });
    // Copied because the sprite is moved away before the message may need its name. Of two with
    // one name the first stays.
    std::string name = sprite->Name();
    if (!sprites.emplace(name, std::move(sprite)).second)
      Log::Error("{}/{}: there already is a sprite {}.", folder, file, name);
  }
}

// The sprite stays owned here; Lasting hands out pointers that do not keep it alive.
const Sprite* Sprites::Find(std::string_view name) {
  ReadAll();
  auto found = sprites.find(name);
  return found == sprites.end() ? nullptr : found->second.get();
}

std::vector<std::string> Sprites::Names() {
  ReadAll();
  std::vector<std::string> names;
  for (const auto& [name, sprite] : sprites) names.push_back(name);
  std::ranges::sort(names);
  return names;
}

void Sprites::Request(std::string_view sheet, float enlarged) {
  ReadAll();
  auto found = sheets.find(sheet);
  if (found == sheets.end()) return;
  float finest = 0;
  for (const auto& page : found->second) finest = std::max(finest, page->Scale());
  // On a screen of detail 1, enlarging by 1.2 still asks for scale 1, but 1.5 asks for the finest.
  // Comparing scales exactly works because `finest` is taken from the pages themselves.
  float wanted = Window::Get().Detail() * enlarged <= Sprite::Stretch ? 1 : finest;
  for (const auto& page : found->second)
    if (page->Scale() == wanted) page->Request();
}

bool Sprites::Loading() const {
  return std::ranges::any_of(sheets, [](const auto& sheet) {
    return std::ranges::any_of(sheet.second, [](const auto& page) { return page->Loading(); });
  });
}

void Sprites::EndFrame() {
  TakeRequested(sheets);
  size_t budget = Window::Get().Detail() <= Sprite::Stretch ? Budget : Budget * 3;
  // Each round releases the page whose last use is longest ago and measures again. Pages used in
  // this frame are spared, as they would have to be read again for the next.
  while (Texture::TotalBytes() > budget) {
    SpritePage* oldest = nullptr;
    for (const auto& [name, pages] : sheets)
      for (const auto& page : pages)
        if (page->Loaded() && page->LastUse() < SpritePage::frame && (!oldest || page->LastUse() < oldest->LastUse()))
          oldest = page.get();
    // Nothing is left to release, so the loop has to end even above the budget.
    if (!oldest) return;
    oldest->Release();
  }
}

}  // namespace engine
