#pragma once

namespace engine {
class SceneObject;
}

namespace Corvane {

/// How a tutorial is followed by taps.
class TutorTaps {
 public:
  /// Where the finger of the present step points; null when it only talks, or when there is no step.
  static const engine::SceneObject* Pointed();
  /// Does what the present step asks for. Without a finger that is a tap anywhere.
  static void Follow();
};

}  // namespace Corvane
