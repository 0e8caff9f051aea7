#pragma once

#include <string>

#include "engine/base/log.h"
#include "hotel/comments/progress_tracker.h"
#include "values/xml_utils.h"

namespace Corvane {

/// A tracker's element "state" while it is read or written. Each kind names its attributes in the order in which they
/// are written; what is missing stays as it is, unless another default is given.
class ProgressTrackerState {
 public:
  /// Into a new child of the element.
  explicit ProgressTrackerState(pugi::xml_node element) : state(element.append_child("state")), writes(true) {}
  /// Only what the flags ask for.
  ProgressTrackerState(pugi::xml_node node, int flags) : state(node.child("state")), flags(flags) {}

  template <class T>
  void Config(const char* name, T& value) {
    Exchange(LoadConfigs, name, value, value);
  }
  template <class T>
  void Config(const char* name, T& value, const T& def) {
    Exchange(LoadConfigs, name, value, def);
  }
  template <class T>
  void Progress(const char* name, T& value) {
    Exchange(LoadProgress, name, value, value);
  }

 private:
  template <class T>
  void Exchange(LoadFlags kind, const char* name, T& value, const T& def) {
    if (writes) return XmlUtils::AddAttrValue(state, name, value);
    if (!(flags & kind)) return;
    if (state) value = XmlUtils::GetAttrValue(state, name, T(def));
    if (!state && !std::exchange(missed, true)) engine::Log::Error("State node doesn't found!");
  }

  pugi::xml_node state;
  int flags = 0;
  bool writes = false;
  bool missed = false;  ///< Already reported.
};

}  // namespace Corvane
