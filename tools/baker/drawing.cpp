/*
 * Turns SVG files into trimmed pixels. ReadDrawings makes one self-contained SVG text for each
 * colour; Draw has it rendered by an outside program unless the cache holds the result, then cuts
 * off the empty border. The cached file is named after the drawing's content, so changed drawings
 * are drawn anew without comparing dates.
 */
#include "drawing.h"

#include <fmt/format.h>
#include <spawn.h>
#include <sys/wait.h>

#include <algorithm>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace baker {

namespace {

// Saves the document as it stands now, so the colour has to be set on the root before the call.
// The text is a copy and is not touched when the next colour is set.
Drawing Describe(const pugi::xml_document& document, const std::string& name) {
  const pugi::xml_node root = document.child("svg");
  std::ostringstream text;
  // Written without added indentation: together with parse_ws_pcdata on reading, this keeps the
  // spaces inside text elements as they were.
  document.save(text, "", pugi::format_raw);
  return {name,
          text.str(),
          root.attribute("width").as_float(),
          root.attribute("height").as_float(),
          root.attribute("data-pivot").as_string("0.5 0.5"),
          root.attribute("data-border").as_string(),
          root.attribute("data-seldom").as_bool()};
}

// Starts a program found through PATH and waits for it. No shell is involved, so spaces in file
// names need no quoting. False means that it ended with an error or by a signal.
bool Run(std::vector<std::string> words) {
  // These pointers lead into words, which must not change until the process has started; the null
  // marks the end of the list.
  std::vector<char*> arguments;
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);
  pid_t process = 0;
  int status = 0;
  if (posix_spawnp(&process, arguments[0], nullptr, nullptr, arguments.data(), environ) != 0)
    throw std::runtime_error(fmt::format("{} cannot be run; it comes with the package librsvg2-bin", words[0]));
  waitpid(process, &status, 0);
  return status == 0;
}

Render Trim(const Picture& whole, const std::string& name) {
  // An empty box to start with; right and bottom lie one past the last visible pixel. For visible
  // columns 5 to 9 of 20 the loop gives left 5 and right 10, and the margin makes that 4 and 11: a
  // picture 7 wide with trimX 4.
  int left = whole.Width(), top = whole.Height(), right = 0, bottom = 0;
  for (int y = 0; y < whole.Height(); ++y)
    for (int x = 0; x < whole.Width(); ++x) {
      if (whole.At(x, y).alpha == 0) continue;
      left = std::min(left, x), right = std::max(right, x + 1);
      top = std::min(top, y), bottom = std::max(bottom, y + 1);
    }
  // A visible pixel makes right at least 1, so 0 means that none was found.
  if (right == 0) throw std::runtime_error(fmt::format("{} is empty", name));
  // One transparent pixel stays, for an edge that is smooth when the sprite is turned.
  left = std::max(left - 1, 0), right = std::min(right + 1, whole.Width());
  top = std::max(top - 1, 0), bottom = std::min(bottom + 1, whole.Height());

  Render result{Picture(right - left, bottom - top), left, top};
  for (int y = top; y < bottom; ++y)
    for (int x = left; x < right; ++x) result.picture.At(x - left, y - top) = whole.At(x, y);
  // After the cut, so that the kept margin gets colours as well.
  result.picture.BleedColours();
  return result;
}

}  // namespace

std::vector<Drawing> ReadDrawings(const std::filesystem::path& file, const std::string& name) {
  pugi::xml_document document;
  const pugi::xml_parse_result parsed = document.load_file(file.c_str(), pugi::parse_default | pugi::parse_ws_pcdata);
  if (!parsed) throw std::runtime_error(fmt::format("{}: {}", file.string(), parsed.description()));
  pugi::xml_node root = document.child("svg");
  if (root.attribute("width").as_float() <= 0 || root.attribute("height").as_float() <= 0)
    throw std::runtime_error(fmt::format("{}: the svg element needs a width and a height", file.string()));

  std::istringstream colours(root.attribute("data-colours").as_string());
  std::vector<Drawing> drawings;
  for (std::string entry; colours >> entry;) {
    const std::size_t colon = entry.find(':');
    if (colon == std::string::npos)
      throw std::runtime_error(fmt::format("{}: data-colours has '{}', expected name:#rrggbb", file.string(), entry));
    // Removed first, since appending would add a second color attribute. For "ui/button" the entry
    // "red:#e8544a" sets color to #e8544a and makes the drawing "ui/button-red".
    root.remove_attribute("color");
    root.append_attribute("color") = entry.substr(colon + 1).c_str();
    drawings.push_back(Describe(document, name + "-" + entry.substr(0, colon)));
  }
  // Without data-colours the file is one drawing under its plain name.
  if (drawings.empty()) drawings.push_back(Describe(document, name));
  return drawings;
}

std::filesystem::path CacheFile(const Drawing& drawing, int scale, const std::filesystem::path& cache) {
  // The name is hashed too, so two drawings with equal content have separate files and parallel
  // calls do not write to the same one.
  return cache / fmt::format("{:016x}-{}x.png", std::hash<std::string>()(drawing.name + drawing.svg), scale);
}

Render Draw(const Drawing& drawing, int scale, const std::filesystem::path& cache) {
  const std::filesystem::path file = CacheFile(drawing, scale, cache);
  if (!std::filesystem::exists(file)) {
    std::filesystem::path source = file, unfinished = file;
    source.replace_extension("svg");
    // The picture gets its final name only when it is complete. A run that is broken off leaves a
    // .part file, which the test for existence does not take for a result.
    unfinished.replace_extension("part");
    std::ofstream(source) << drawing.svg;
    if (!Run({"rsvg-convert", fmt::format("--zoom={}", scale), "--output", unfinished, source}))
      throw std::runtime_error(fmt::format("{} cannot be drawn", drawing.name));
    std::filesystem::remove(source);
    std::filesystem::rename(unfinished, file);
  }
  // The cache holds the whole picture, so a change to the trimming needs no new drawing.
  return Trim(Picture::Read(file), drawing.name);
}

}  // namespace baker
