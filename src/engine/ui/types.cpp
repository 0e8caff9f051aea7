/*
 * Enters the interface's components, its picture sheet and its text tables in the given registry
 * of types. A new component that content should name needs its header above and a line in the
 * function below.
 */
#include "engine/ui/types.h"

#include "engine/text/localization.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/content_size_fitter.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/grid_layout.h"
#include "engine/ui/hit_area.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/language_switch.h"
#include "engine/ui/layout_element.h"
#include "engine/ui/linear_layout.h"
#include "engine/ui/mask.h"
#include "engine/ui/safe_area.h"
#include "engine/ui/scroll_bar.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"

namespace engine {

void RegisterInterfaceTypes(Types& types) {
  // These two are entered under names written out here; the others are added without one.
  types.AddAs<LanguageList>("languages");
  types.AddAs<TermTable>("terms");
  types.Add<TextPictureSheet>();

  types.Add<Canvas>();
  types.Add<CanvasGroup>();
  types.Add<Mask>();
  types.Add<RectMask>();
  types.Add<SafeArea>();

  types.Add<HitArea>();
  types.Add<Image>();
  types.Add<Text>();
  types.Add<TermParameters>();

  // Selectable itself is not entered: Toggle, for one, takes over its fields through
  // Base<Selectable>() in its own description.
  types.Add<Button>();
  types.Add<Dropdown>();
  types.Add<DropdownItem>();
  types.Add<InputField>();
  types.Add<LanguageSwitch>();
  types.Add<Toggle>();
  types.Add<ScrollBar>();
  types.Add<ScrollView>();

  types.Add<ContentSizeFitter>();
  types.Add<GridLayout>();
  types.Add<HorizontalLayout>();
  types.Add<LayoutElement>();
  types.Add<VerticalLayout>();
}

}  // namespace engine
