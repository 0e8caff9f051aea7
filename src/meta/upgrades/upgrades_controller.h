#pragma once

#include <pugixml.hpp>

namespace Corvane {

/// The upgrades of one location, which are saved among its attributes. They are kept as they were read.
class UpgradesController {
 public:
  void Load(pugi::xml_node location);
  void Save(pugi::xml_node location) const;
  void Update() {}
  void PlusTime(float /*hours*/) {}

 private:
  pugi::xml_document kept;
};

}  // namespace Corvane
