#pragma once

#include "engine/scene/rectangle.h"
#include "engine/scene/template.h"
#include "engine/ui/interface.h"
#include "support/engine_test.h"

namespace engine {

/// Objects on a canvas of 1920 × 1080, with the game's fonts and sprites but without any drawing.
class InterfaceTest : public EngineTest {
 protected:
  /// Makes the objects that the text describes on a canvas, and returns the first one.
  SceneObject& Show(const std::string& objects, const std::string& canvas = "") {
    std::string path = "shown" + std::to_string(++shown);
    File(path + ".xml", "<object name=\"Canvas\"><Canvas " + canvas + "/>" + objects + "</object>");
    return engine->assets.Load<Template>(path)->Copy().Child(0);
  }
  static Rect Place(const SceneObject& object) { return object.InterfaceRectangle()->WorldBounds(); }
  /// What a tap at the point would land on, front-most first.
  std::string Hits(Vec2 point) {
    std::vector<RaycastHit> hits;
    engine->interface.Raycast(point, hits);
    std::string names;
    for (const RaycastHit& hit : hits) names += (names.empty() ? "" : " ") + hit.object->Name();
    return names;
  }

  int shown = 0;
};

}  // namespace engine
