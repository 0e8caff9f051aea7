#pragma once

#include <string>

#include "engine/base/ordered_map.h"
#include "save/save_file.h"

namespace Corvane {

/// Brings the save files of older versions up to date, step by step, and compensates the player for what the steps
/// change. The files are not touched.
class StateMigrator {
 public:
  /// What the player is owed, by name: coins, crystals, boosters, and minutes of immortality as "immortal".
  using Compensation = engine::OrderedMap<std::string, int>;

  /// Null when the document could not be brought up to date, which is logged.
  static XmlDocument Migrate(XmlDocument document);
  /// The largest number when there is no state at all, 0 when it names no version, today's when that is damaged.
  static int GetStateVersion(const XmlDocument& document);

  /// Gives again what purchases contained that were not yet compensated.
  static void RestorePurchases(pugi::xml_document& document, Compensation& compensation);
  /// Adds it to what the document still owes.
  static void GetCompensation(pugi::xml_document& document, const Compensation& compensation);
};

}  // namespace Corvane
