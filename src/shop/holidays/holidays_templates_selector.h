#pragma once

#include <string>

#include "engine/base/ordered_map.h"
#include "engine/scene/component.h"
#include "engine/scene/template.h"

namespace Corvane {

struct Holiday_Event;

/// Decorates the scene for the holiday that is going, or for ordinary days. What stands there stays until the scene is
/// loaded again; only testers see the change at once.
class HolidaysTemplatesSelector : public engine::Component {
 public:
  static void Describe(engine::Type<HolidaysTemplatesSelector>& type);

  void OnStart() override;

 private:
  void OnHoliday(const Holiday_Event& event);
  void SpawnTemplates();

  engine::OrderedMap<std::string, engine::Template*> templates;  ///< By the holiday's name.
  engine::Ref<engine::SceneObject> spawnedObject;
  std::string eventName;
};

}  // namespace Corvane
