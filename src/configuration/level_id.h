#pragma once

#include <compare>
#include <cstddef>
#include <functional>
#include <pugixml.hpp>
#include <string>
#include <string_view>

namespace Corvane {

/// Names one level: a region, a location in it, and a level there, all counted from 0. The level may run past the
/// location's list; the last chapter then begins anew.
class LevelId {
 public:
  int region = 0;
  int location = 0;
  int level = 0;

  static const LevelId Unknown;
  bool IsUnknown() const { return *this == Unknown; }

  /// By region, then location, then level.
  auto operator<=>(const LevelId&) const = default;

  /// The attributes "region", "location" and "level", each 0 when missing.
  void Save(pugi::xml_node element) const;
  LevelId Load(pugi::xml_node node);
  static LevelId LoadStatic(pugi::xml_node node) { return LevelId().Load(node); }

  /// What players see: "0-1-012". A level past the list shows as the one of the last chapter that it repeats.
  std::string String() const;
  /// The chapter that holds the level, and the level's place in it. Levels past the list go round the last chapter.
  int Chapter() const;
  int ChapterLevel() const;
  /// For an id whose location counts through all regions: its index in its own region.
  int RegionLocation() const;
  std::string ToString() const;

  /// Reads "0-1-012". A part that is no number is reported and keeps its value.
  void LoadFromString(std::string_view text);
};

inline constexpr LevelId LevelId::Unknown{-1, 0, 0};

}  // namespace Corvane

template <>
struct std::hash<Corvane::LevelId> {
  size_t operator()(const Corvane::LevelId& id) const {
    return unsigned(id.region) << 16 ^ unsigned(id.location) << 24 ^ unsigned(id.level);
  }
};
