#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/single.h"
#include "engine/base/text.h"
#include "engine/draw/sprite.h"

namespace engine {

/// All sprites of the game, out of the sheets that are baked while building. Knows their measures from the start and
/// keeps their pixels within a budget.
class Sprites : public Single<Sprites> {
 public:
  /// The descriptions of the folder's sheets are read when a sprite is first asked for; what is wrong is logged.
  explicit Sprites(std::string folder) : folder(std::move(folder)) {}

  /// Null when there is none of that name.
  const Sprite* Find(std::string_view name);
  std::vector<std::string> Names();

  /// Begins to read a sheet on other threads, so that drawing it will not have to wait. `enlarged` is how much larger
  /// than by themselves its pictures will be shown.
  void Request(std::string_view sheet, float enlarged = 1);
  /// True while requested sheets are being read.
  bool Loading() const;

  /// Called after each drawn frame: what has not been drawn lately makes room when textures take too much.
  void EndFrame();

 private:
  void ReadAll();
  void Read(const std::string& file);

  std::string folder;
  bool read = false;
  std::unordered_map<std::string, std::unique_ptr<Sprite>, TextHash, std::equal_to<>> sprites;
  std::map<std::string, std::vector<std::shared_ptr<SpritePage>>, std::less<>> sheets;
};

}  // namespace engine
