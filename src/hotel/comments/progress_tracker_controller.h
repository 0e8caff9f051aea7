#pragma once

#include <memory>
#include <string>
#include <typeinfo>

#include "engine/base/ordered_map.h"
#include "hotel/comments/progress_tracker.h"
#include "save/state_controller.h"

namespace Corvane {

/// Saves the trackers that others register, and tells of their changes until they are complete. Whoever uses a tracker
/// also enables it.
class ProgressTrackerController : public StateController<ProgressTrackerController>, public engine::Referable {
 public:
  using StateController::StateController;

  /// In place of the one of that id.
  void Register(std::shared_ptr<IProgressTracker> tracker, const std::string& id);
  void Unregister(const std::string& id) { trackers.Remove(id); }
  /// Null when there is none of that id.
  std::shared_ptr<IProgressTracker> TryGetTracker(const std::string& id) const;
  /// An id that no owner of another class has.
  template <class Owner>
  static std::string CreateId(const Owner& owner, const std::string& id) {
    return "Corvane." + engine::ClassName(typeid(owner)) + "." + id;
  }

  void Load(pugi::xml_node node) override;
  void Save(pugi::xml_node element) override;

 private:
  void HandleTrackerChanged(IProgressTracker& tracker);

  engine::OrderedMap<std::string, std::shared_ptr<IProgressTracker>> trackers;
};

}  // namespace Corvane
