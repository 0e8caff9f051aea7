#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/single.h"

namespace engine {

/// Small values that a device remembers between runs, each under a key of its own. They are written when `Save` is
/// called and at the end of the run.
class Preferences : public Single<Preferences> {
 public:
  explicit Preferences(std::filesystem::path file);
  ~Preferences();

  /// The value, or `otherwise` when there is none of that kind.
  int Int(std::string_view key, int otherwise = 0) const { return Find(key, otherwise); }
  float Float(std::string_view key, float otherwise = 0) const { return Find(key, otherwise); }
  std::string Text(std::string_view key, std::string otherwise = {}) const { return Find(key, std::move(otherwise)); }
  bool Has(std::string_view key) const { return values.find(key) != values.end(); }

  void SetInt(std::string_view key, int value) { Set(key, value); }
  void SetFloat(std::string_view key, float value) { Set(key, value); }
  void SetText(std::string_view key, std::string value) { Set(key, std::move(value)); }
  void Delete(std::string_view key);
  /// Forgets all whose key does not begin so.
  void DeleteAllBut(std::string_view prefix);

  /// False, and the log says why, when the file could not be written; the next call tries again.
  bool Save();

 private:
  using Value = std::variant<int, float, std::string>;

  template <class T>
  T Find(std::string_view key, T otherwise) const {
    auto found = values.find(key);
    const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : std::move(otherwise);
  }
  void Set(std::string_view key, Value value);
  void Load();

  std::filesystem::path file;
  std::map<std::string, Value, std::less<>> values;
  bool changed = false;
};

}  // namespace engine
