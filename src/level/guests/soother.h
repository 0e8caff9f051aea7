#pragma once

#include "engine/describe/operation.h"
#include "engine/input/pointer.h"
#include "engine/scene/component.h"
#include "engine/time/routine.h"

namespace engine {
class Template;
}

namespace Corvane {

class Guest;

/// Comforts all who wait, such as the hotel's cat. Once somebody is about to give up, it asks to be touched, and
/// whoever does so gives all of them new patience, and has a smile fly to each. Then it needs a rest.
class Soother : public engine::Component, public engine::PointerDownHandler {
 public:
  static void Describe(engine::Type<Soother>& type);

  bool IsAsking() const { return isAsking; }
  /// For so many seconds.
  double AskedFor() const;
  /// Only when it asks for that.
  void Soothe();
  void Comfort();
  void OnPointerDown(engine::PointerEvent&) override { Soothe(); }

  void OnActivate() override;
  void OnDeactivate() override;
  void OnFrame() override;

 private:
  bool IsNeeded() const;
  void Ask(bool value);
  engine::Routine SendSmile(engine::Ref<Guest> guest);

  engine::Template* smile = nullptr;
  float rest = 12;  ///< Seconds.
  engine::Signal<> asks, rests, soothes;

  bool isAsking = false;
  double since = 0, restsUntil = 0;
};

}  // namespace Corvane
