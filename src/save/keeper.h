#pragma once

#include "save/state_controller.h"

namespace Corvane {

/// Holds a save element as it was read and writes it back.
class KeptElement {
 public:
  void Load(pugi::xml_node node);
  void Save(pugi::xml_node element) const;

 private:
  pugi::xml_document document;
};

/// Stands in the registry for a part of the game that is not there yet, so that a save stays whole.
template <class Base>
class Keeping : public Base {
 public:
  using Base::Base;
  void Load(pugi::xml_node node) override { kept.Load(node); }
  void Save(pugi::xml_node element) override { kept.Save(element); }

 private:
  KeptElement kept;
};

}  // namespace Corvane
