// Bakes folders of SVG drawings into a sheet: baker <output folder> <cache folder> <folder>…
// makes <output>/<first folder's name>-1x-0.png and so on, and the index <output>/<first folder's name>.xml.

#include <fmt/format.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <cstdio>
#include <exception>
#include <functional>
#include <mutex>
#include <numeric>
#include <optional>
#include <set>
#include <thread>
#include <tuple>

#include "drawing.h"
#include "packer.h"

namespace fs = std::filesystem;

namespace baker {

namespace {

// Limits both sides of a page, padding included.
constexpr int largestPage = 2048;
constexpr int padding = 2;  // the sprite's edge, repeated around it

// A drawing at one scale and its place. x and y point to the picture itself, inside its padding.
struct Sprite {
  Render render;
  std::size_t page = 0;
  int x = 0, y = 0;
};

// The width is kept here because the packer tells just its used height.
struct Page {
  Packer packer;
  int width;
};

// Calls work once for each index below count, on as many threads as the machine has. Calls for
// different indices run at the same time, so work may change only what belongs to its own index.
void InParallel(std::size_t count, const std::function<void(std::size_t)>& work) {
  std::atomic<std::size_t> next = 0;
  std::mutex lock;
  std::exception_ptr failure;
  const auto run = [&] {
    // Each thread takes the next free number, so long and short jobs even out without a fixed
    // division.
    for (std::size_t i = next++; i < count; i = next++) try {
        work(i);
      } catch (...) {
        const std::lock_guard guard(lock);
        // If several jobs fail, the one recorded last is reported.
        failure = std::current_exception();
        // Lets the other threads stop after the job they are on.
        next = count;
      }
  };
  std::vector<std::jthread> threads;
  // hardware_concurrency may return 0 when the number is unknown; one thread is then started.
  for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) threads.emplace_back(run);
  // Destroying a jthread joins it. This has to come before failure is read, and before the
  // variables that run refers to go out of scope.
  threads.clear();
  if (failure) std::rethrow_exception(failure);
}

std::vector<Drawing> ReadFolders(const std::vector<fs::path>& folders) {
  std::vector<Drawing> drawings;
  for (const fs::path& folder : folders)
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
      if (entry.path().extension() != ".svg") continue;
      // Names start with the folder's own name: button.svg in art/ui, given as "art/ui", becomes
      // "ui/button". The folder is given without a slash at its end, or that part would be
      // missing.
      const fs::path name = fs::relative(entry.path(), folder.parent_path()).replace_extension();
      for (Drawing& drawing : ReadDrawings(entry.path(), name.generic_string())) drawings.push_back(std::move(drawing));
    }
  // Directories are listed in no fixed order; sorting gives the same sheet for the same files and
  // puts equal names side by side for the next check.
  std::ranges::sort(drawings, {}, &Drawing::name);
  const auto twin = std::ranges::adjacent_find(drawings, {}, &Drawing::name);
  // Names can also meet through colours: a.svg with a colour called red and a file a-red.svg both
  // give "a-red".
  if (twin != drawings.end()) throw std::runtime_error(fmt::format("two drawings are called {}", twin->name));
  return drawings;
}

// Gives each sprite a page and a position and returns the pages, all of one width. The two lists
// run in parallel, with the same index for a sprite and its drawing.
std::vector<Page> Place(std::vector<Sprite>& sprites, const std::vector<Drawing>& drawings) {
  std::vector<std::size_t> order(sprites.size());
  std::iota(order.begin(), order.end(), 0);
  // Frequent drawings come first, then tall ones, which leaves the short ones to fill what
  // remains. The index settles ties, as this sort is not stable and the result would otherwise
  // vary.
  std::ranges::sort(
      order, {}, [&](std::size_t i) { return std::tuple(drawings[i].seldom, -sprites[i].render.picture.Height(), i); });

  double area = 0;
  int widest = 0;
  for (const Sprite& sprite : sprites) {
    const int width = sprite.render.picture.Width() + 2 * padding,
              height = sprite.render.picture.Height() + 2 * padding;
    area += double(width) * height;
    widest = std::max(widest, width);
  }
  // Aims at a square page with a tenth of the area to spare. A hundred sprites of 46 × 46 take 50
  // × 50 each with padding: 250000 in all, 275000 with the reserve, and so a width of 525.
  const int pageWidth = std::min(largestPage, std::max(widest, int(std::sqrt(area * 1.1)) + 1));

  std::vector<Page> pages;
  for (const std::size_t i : order) {
    Sprite& sprite = sprites[i];
    const int width = sprite.render.picture.Width() + 2 * padding,
              height = sprite.render.picture.Height() + 2 * padding;
    // Has to come before the search: a sprite too big for an empty page would make the loop below
    // add pages for ever.
    if (width > largestPage || height > largestPage)
      throw std::runtime_error(fmt::format("{} takes {} × {} pixels, more than a page of {}: cut it into parts",
                                           drawings[i].name, width, height, largestPage));
    std::optional<Packer::Place> place;
    // Tries the earlier pages first, so small sprites fill their gaps, and opens a new page when
    // none has room.
    for (sprite.page = 0; !place; ++sprite.page) {
      if (sprite.page == pages.size()) pages.push_back({Packer(pageWidth, largestPage), pageWidth});
      place = pages[sprite.page].packer.Add(width, height);
    }
    // The loop counts once more after the place is found: a sprite put on page 0 leaves it with 1.
    --sprite.page;
    sprite.x = place->x + padding;
    sprite.y = place->y + padding;
  }
  return pages;
}

Picture Compose(const std::vector<Sprite>& sprites, std::size_t page, int width, int height) {
  Picture picture(width, height);
  for (const Sprite& sprite : sprites) {
    if (sprite.page != page) continue;
    const Picture& part = sprite.render.picture;
    // Runs over the padding as well and clamps to the nearest edge pixel. In a part 10 wide,
    // columns -2 and -1 repeat column 0, and columns 10 and 11 repeat column 9. Filtering at the
    // edge then meets the sprite's own colours, not its neighbour's.
    for (int y = -padding; y < part.Height() + padding; ++y)
      for (int x = -padding; x < part.Width() + padding; ++x)
        picture.At(sprite.x + x, sprite.y + y) =
            part.At(std::clamp(x, 0, part.Width() - 1), std::clamp(y, 0, part.Height() - 1));
  }
  return picture;
}

// The index of a sheet

pugi::xml_node AddSprite(pugi::xml_node sheet, const Drawing& drawing) {
  // The size is in layout units and holds for both scales; what depends on the scale is added
  // later by AddPlace.
  pugi::xml_node entry = sheet.append_child("sprite");
  entry.append_attribute("name") = drawing.name.c_str();
  entry.append_attribute("width") = drawing.width;
  entry.append_attribute("height") = drawing.height;
  entry.append_attribute("pivot") = drawing.pivot.c_str();
  if (!drawing.border.empty()) entry.append_attribute("border") = drawing.border.c_str();
  return entry;
}

void AddPage(pugi::xml_node entry, int scale, const std::string& file, const Page& page) {
  entry.append_attribute("scale") = scale;
  entry.append_attribute("file") = file.c_str();
  entry.append_attribute("width") = page.width;
  // The page is cut to what is filled, the same height that Bake gives to Compose for the picture.
  entry.append_attribute("height") = page.packer.UsedHeight();
}

void AddPlace(pugi::xml_node entry, int scale, const Sprite& sprite) {
  // One of these for each scale. Positions, sizes and trims are in pixels of that scale, and w and
  // h leave out the padding.
  pugi::xml_node at = entry.append_child("at");
  at.append_attribute("scale") = scale;
  at.append_attribute("page") = sprite.page;
  at.append_attribute("x") = sprite.x;
  at.append_attribute("y") = sprite.y;
  at.append_attribute("w") = sprite.render.picture.Width();
  at.append_attribute("h") = sprite.render.picture.Height();
  at.append_attribute("trimX") = sprite.render.trimX;
  at.append_attribute("trimY") = sprite.render.trimY;
}

/// Of the files whose names begin so, only those that are used stay.
void ClearUp(const fs::path& folder, const std::string& beginning, const std::set<fs::path>& used) {
  // Paths are compared as written, so used must hold them as this folder joined with a file name.
  for (const fs::directory_entry& entry : fs::directory_iterator(folder))
    if (entry.path().filename().string().starts_with(beginning) && !used.contains(entry.path()))
      fs::remove(entry.path());
}

void Bake(const fs::path& output, const fs::path& cache, const std::vector<fs::path>& folders) {
  const std::string sheetName = folders.front().filename();
  const std::vector<Drawing> drawings = ReadFolders(folders);
  fs::create_directories(output);
  fs::create_directories(cache);

  pugi::xml_document index;
  pugi::xml_node sheet = index.append_child("sheet");
  sheet.append_attribute("name") = sheetName.c_str();
  std::vector<pugi::xml_node> entries;
  // The entries keep the order of the drawings, so one index serves drawings, entries and sprites.
  for (const Drawing& drawing : drawings) entries.push_back(AddSprite(sheet, drawing));

  // Grows over both scales and holds pages as well as cached pictures.
  std::set<fs::path> used;
  for (const int scale : {1, 2}) {
    // Picture has no default constructor, so each place starts with an empty one.
    std::vector<Sprite> sprites(drawings.size(), Sprite{Render{Picture(0, 0)}});
    // Each job writes to its own element and the vector does not grow, so no lock is needed.
    InParallel(drawings.size(), [&](std::size_t i) { sprites[i].render = Draw(drawings[i], scale, cache); });
    const std::vector<Page> pages = Place(sprites, drawings);
    const std::string beginning = fmt::format("{}-{}x-", sheetName, scale);
    const auto pageFile = [&](std::size_t page) { return fmt::format("{}{}.png", beginning, page); };
    InParallel(pages.size(), [&](std::size_t page) {
      Compose(sprites, page, pages[page].width, pages[page].packer.UsedHeight()).Write(output / pageFile(page));
    });
    for (std::size_t page = 0; page < pages.size(); ++page) {
      // Pages are put before the first sprite, in order of scale and number. Without drawings
      // there are no pages either, so front is not called on an empty list.
      AddPage(sheet.insert_child_before("page", entries.front()), scale, pageFile(page), pages[page]);
      used.insert(output / pageFile(page));
    }
    for (std::size_t i = 0; i < sprites.size(); ++i) {
      AddPlace(entries[i], scale, sprites[i]);
      used.insert(CacheFile(drawings[i], scale, cache));
    }
    // If an earlier run made three pages and this one two, the third is removed. The beginning,
    // such as "ui-1x-", leaves the files of other sheets alone.
    ClearUp(output, beginning, used);
  }
  // Waits until both scales are in used. The empty beginning matches each file in the folder,
  // leftovers of broken runs included, so a cache folder must serve one sheet alone.
  ClearUp(cache, "", used);
  if (!index.save_file((output / (sheetName + ".xml")).c_str(), "  "))
    throw std::runtime_error(fmt::format("{}/{}.xml cannot be written", output.string(), sheetName));
}

}  // namespace

}  // namespace baker

int main(int count, char** arguments) try {
  if (count < 4) throw std::runtime_error("expected: baker <output folder> <cache folder> <folder of drawings>…");
  // All words from the fourth on are folders; the first of them names the sheet.
  baker::Bake(arguments[1], arguments[2], {arguments + 3, arguments + count});
} catch (const std::exception& error) {
  fmt::print(stderr, "baker: {}\n", error.what());
  return 1;
}
