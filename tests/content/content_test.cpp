/*
 * Walks through the content folder, parses the JSON and XML files and loads the XML that is not
 * plain data as assets. Complaints from parsing and from the engine's log gather in one string, so
 * a single run names all the files that failed this way.
 */
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>
#include <pugixml.hpp>

#include "engine/engine.h"
#include "game_types.h"
#include "support/temporary_folder.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

/// Files of plain data, which whoever reads them checks.
bool IsPlain(const std::string& path) { return path.starts_with("sheets/") || path.starts_with("Configs/"); }

TEST(Content, EveryFileIsSound) {
  const TemporaryFolder data;
  Engine engine({.content = HOTEL_CONTENT, .data = data.Path()});
  // Comes before the first load, since the assets may be made of the game's types.
  Corvane::RegisterGameTypes(engine.types);
  engine.log.quiet = true;
  std::string complaints;
  engine.log.AddReceiver([&](const LogMessage& message) { complaints += "\n" + message.text; });

  int files = 0;
  for (const auto& entry : fs::recursive_directory_iterator(HOTEL_CONTENT)) {
    const fs::path path = entry.path().lexically_relative(HOTEL_CONTENT);
    pugi::xml_document document;
    if (path.extension() == ".json" && !nlohmann::json::accept(std::ifstream(entry.path())))
      complaints += "\n" + path.string() + " is no JSON";
    if (path.extension() != ".xml") continue;
    ++files;
    const auto result = document.load_file(entry.path().c_str());
    if (!result) complaints += fmt::format("\n{}: {}", path.string(), result.description());
    // Assets are asked for by their path without the extension.
    if (result && !IsPlain(path.string())) engine.assets.Load<Asset>((path.parent_path() / path.stem()).string());
  }
  // Keeps a wrong or nearly empty folder from passing without complaint.
  EXPECT_GT(files, 20);
  EXPECT_EQ(complaints, "");
}

}  // namespace
}  // namespace engine
