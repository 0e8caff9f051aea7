#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/base/single.h"
#include "engine/base/text.h"
#include "engine/describe/type.h"

namespace engine {

/// Content that is loaded once, compared by identity and lives for the whole run; copies of templates share it. In a
/// file, the root element names its class, and `template` another asset of that class to start from. What rules write
/// into an asset is undescribed state.
class Asset : public Described {
 public:
  const std::string& Path() const { return path; }
  /// "hotels/Seaside" for "hotels/Seaside/config".
  std::string Folder() const { return path.substr(0, path.rfind('/')); }
  /// All its fields have been read.
  virtual void OnLoaded() {}

 private:
  friend class Assets;
  std::string path;
};

/// The plain text of a file that ends in .xml, .json or .txt.
class TextAsset : public Asset {
 public:
  std::string text;
};

/// All classes that content may name. Of two that would do, the one added later is taken: the game's own stand in for
/// the engine's.
class Types : public Single<Types> {
 public:
  template <class T>
  void Add() {
    Add(TypeOf<T>(), TypeOf<T>().name);
  }
  /// For a class whose element has a name of its own.
  template <class T>
  void AddAs(const std::string& name) {
    Add(TypeOf<T>(), name);
  }
  /// All classes of that name; a component and a tree's task may share one.
  const std::vector<const TypeInfo*>* Find(std::string_view name) const;
  const auto& All() const { return types; }

 private:
  void Add(const TypeInfo& type, const std::string& name);

  std::unordered_map<std::string, std::vector<const TypeInfo*>, TextHash, std::equal_to<>> types;
};

/// Finds content by its path below the content folder, without the file's ending: "windows/PlayWindow".
class Assets : public Single<Assets> {
 public:
  explicit Assets(std::string folder);
  ~Assets();

  const std::string& Folder() const { return folder; }

  /// Null when there is nothing at that path, or something of another kind.
  template <class T>
  T* Load(std::string_view path) {
    return dynamic_cast<T*>(Load(typeid(T), path));
  }
  Asset* Load(const std::type_info& kind, std::string_view path);
  /// Reads a described file without keeping it.
  template <class T>
  std::unique_ptr<T> ReadOnce(const std::string& path) const {
    const std::string name = FileOf(path, {".xml"});
    if (name.empty()) return nullptr;
    ContentFile file(name);
    if (!file.Root()) return nullptr;
    std::unique_ptr<T> read = ChooseNamed<T>({file, file.Root()});
    if (read) ReadRoot(*read, {file, file.Root()});
    file.Finish();
    return read;
  }

  /// Kinds that are not described files, such as pictures and sounds, have a loader; it returns null for "none there".
  using Loader = std::function<std::unique_ptr<Asset>(const std::string& path)>;
  template <class T>
  void AddLoader(Loader loader) {
    loaders[typeid(T)] = std::move(loader);
  }
  /// Registers an asset that was made by code.
  template <class T>
  T& Keep(std::string path, std::unique_ptr<T> asset) {
    T& kept = *asset;
    Keep(loaders.contains(typeid(T)) ? typeid(T) : typeid(Asset), std::move(path), std::move(asset));
    return kept;
  }

  /// The file of a path with one of the endings, or an empty text. Paths that lead out of the folder find nothing.
  std::string FileOf(std::string_view path, std::initializer_list<const char*> endings) const;

  std::string firstComplaint;  ///< The first thing found wrong with a file of content, and where it stands.

 private:
  struct Key {
    std::type_index kind;
    std::string path;
    bool operator==(const Key&) const = default;
  };
  struct KeyHash {
    size_t operator()(const Key& key) const { return key.kind.hash_code() ^ std::hash<std::string>{}(key.path); }
  };
  static void ReadRoot(Asset& asset, const ContentPlace& place);
  void Keep(std::type_index kind, std::string path, std::unique_ptr<Asset> asset);
  std::unique_ptr<Asset> LoadDescribed(const std::string& path);

  std::string folder;
  std::unordered_map<std::type_index, Loader> loaders;
  std::unordered_map<Key, std::unique_ptr<Asset>, KeyHash> assets;
  std::vector<std::string> loading;
};

}  // namespace engine
