#pragma once

#include <string>

#include "engine/input/pointer.h"
#include "engine/scene/component.h"
#include "engine/ui/text.h"

namespace engine {
class Template;
}

namespace Corvane {

class TooltipScript;

/// Explains its object in a tooltip when it is tapped.
class TooltipSummoner : public engine::Component, public engine::PointerClickHandler {
 public:
  static void Describe(engine::Type<TooltipSummoner>& type);

  const std::string& Term() const { return localeKey.name; }
  /// What the next tooltip says. The named values come from `parameters`.
  void SetTooltip(const std::string& term, engine::TermParameters* parameters = nullptr);
  /// Also changes one that is open.
  void ForceUpdateText(const std::string& term, engine::TermParameters* parameters = nullptr);
  /// Does nothing while there is one.
  void ShowTooltip();

  void OnPointerClick(engine::PointerEvent& event) override;

 protected:
  void ShowTooltip(const engine::Rect& around);

 private:
  const engine::SceneObject* Parameters() const { return localeParams ? &localeParams->Object() : nullptr; }

  engine::Term localeKey;
  engine::Ref<engine::TermParameters> localeParams;
  engine::Ref<TooltipScript> tooltip;
};

/// Explains a picture in its text.
class InlineSpriteTooltipSummoner : public TooltipSummoner {
 public:
  static void Describe(engine::Type<InlineSpriteTooltipSummoner>& type);

  void OnPointerClick(engine::PointerEvent& event) override;
};

}  // namespace Corvane
