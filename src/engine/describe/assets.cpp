/*
 * Finds, reads and keeps content by path. Load looks among the kept assets first, then runs the
 * kind's loader, or reads a described file through ReadOnce, ReadRoot and OnLoaded, and keeps the
 * outcome. A file that names a template comes back to Load through ReadAsset, so loads can nest,
 * and the loading list holds the paths under way.
 */
#include "engine/describe/assets.h"

#include <algorithm>
#include <filesystem>

#include "engine/base/log.h"
#include "engine/base/unicode.h"
#include "engine/system/atomic_file.h"

namespace engine {

void Types::Add(const TypeInfo& type, const std::string& name) {
  auto& named = types[name];
  // The newest goes to the front; a class already listed under the name keeps its place.
  if (!std::ranges::count(named, &type)) named.insert(named.begin(), &type);
}

const std::vector<const TypeInfo*>* Types::Find(std::string_view name) const {
  auto found = types.find(name);
  return found == types.end() ? nullptr : &found->second;
}

/// One thing has one path, however content divides it.
static std::string Plain(std::string_view path) {
  std::string plain(path);
  std::ranges::replace(plain, '\\', '/');
  return plain;
}

Assets::Assets(std::string folder) : folder(std::move(folder)) {
  AddLoader<TextAsset>([this](const std::string& path) -> std::unique_ptr<Asset> {
    const std::string file = FileOf(path, {".xml", ".json", ".txt"});
    if (file.empty()) return nullptr;
    auto asset = std::make_unique<TextAsset>();
    asset->text = TextOfFile(ReadFile(file));
    return asset;
  });
}

Assets::~Assets() = default;

std::string Assets::FileOf(std::string_view path, std::initializer_list<const char*> endings) const {
  std::string plain = Plain(path);
  if (plain.empty() || plain.front() == '/') return {};
  // Whole parts are compared: "windows/../x" is refused, while "a..b" passes.
  for (const auto& part : std::filesystem::path(plain))
    if (part == "..") return {};
  // The order of the endings decides: with a.xml and a.json both there, the one listed first wins.
  for (const char* ending : endings) {
    std::string file = folder + "/" + plain + ending;
    if (std::filesystem::is_regular_file(file)) return file;
  }
  return {};
}

Asset* Assets::Load(const std::type_info& kind, std::string_view path) {
  auto loader = loaders.find(kind);
  // Kinds without a loader share one key, so a described file asked for as two classes is read
  // once and gives the same object.
  Key key{loader == loaders.end() ? typeid(Asset) : std::type_index(kind), Plain(path)};
  if (auto found = assets.find(key); found != assets.end()) return found->second.get();
  // Reached when, say, the template of a is b and the template of b is a: the second request for a
  // ends here instead of recursing without end.
  if (std::ranges::count(loading, key.path)) {
    Log::Error("{} needs itself to be loaded", path);
    return nullptr;
  }
  loading.push_back(key.path);
  std::unique_ptr<Asset> made;
  Guarded([&] { made = loader == loaders.end() ? LoadDescribed(key.path) : loader->second(key.path); },
          [&] { return "while loading " + key.path; });
  loading.pop_back();
  // Not found is remembered too: the run's content does not change.
  Asset* asset = made.get();
  Keep(key.kind, key.path, std::move(made));
  return asset;
}

void Assets::Keep(std::type_index kind, std::string path, std::unique_ptr<Asset> asset) {
  // Copied, since the next line moves the path into the key.
  if (asset) asset->path = path;
  assets[{kind, std::move(path)}] = std::move(asset);
}

void Assets::ReadRoot(Asset& asset, const ContentPlace& place) {
  const char* start = place.node.attribute("template").value();
  if (const Asset* from =
          *start && !dynamic_cast<ReadsItself*>(&asset) ? ReadAsset(typeid(Asset), start, place) : nullptr) {
    if (&from->Description() == &asset.Description())
      CopyFieldsOf(asset.Description(), dynamic_cast<void*>(&asset), dynamic_cast<const void*>(from), {});
    else
      place.Error("\"{}\" is an asset of another kind", start);
  }
  // Read after the copy, so that what this file states replaces the template's values.
  ReadDescribed(asset, place, "template");
}

std::unique_ptr<Asset> Assets::LoadDescribed(const std::string& path) {
  std::unique_ptr<Asset> asset = ReadOnce<Asset>(path);
  if (asset) asset->OnLoaded();
  return asset;
}

Asset* ReadAsset(const std::type_info& kind, std::string_view path, const ContentPlace& place) {
  Asset* found = Assets::Get().Load(kind, path);
  if (!found) place.Error("there is no {} \"{}\"", ClassName(kind), path);
  return found;
}

}  // namespace engine
