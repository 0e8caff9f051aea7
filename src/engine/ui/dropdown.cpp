/*
 * Keeps the chosen index and its caption in step, and builds the open list from copies of a sample
 * item. Opening puts a full-size shield with a button one order below the list, so a tap elsewhere
 * reaches `Close`. The shield also marks the open state: `IsOpen` only looks at it. A choice goes
 * from the item's click through `Choose` to `Close` and then `SetValue`.
 */
#include "engine/ui/dropdown.h"

#include <algorithm>

#include "engine/ui/canvas.h"
#include "engine/ui/hit_area.h"
#include "engine/ui/text.h"

namespace engine {

/// Above everything else, and the shield right below.
static constexpr int ListOrder = 30000;

void Dropdown::Describe(Type<Dropdown>& type) {
  type.Base<Selectable>()
      .Field("options", &Dropdown::options)
      .Field("value", &Dropdown::value)
      .Field("caption", &Dropdown::caption)
      .Field("list", &Dropdown::list)
      .Field("changed", &Dropdown::changed);
}

void DropdownItem::Describe(Type<DropdownItem>& type) {
  type.Base<Button>().Field("label", &DropdownItem::label).Field("mark", &DropdownItem::mark);
}

void Dropdown::SetValue(int next, Notify notify) {
  // With no options both bounds are -1, so the clamp stays valid and yields `Nothing`.
  next = std::clamp(next, Nothing, int(options.size()) - 1);
  if (next == value) return;
  value = next;
  Show();
  if (notify == Notify::Yes) changed.Invoke(Object(), value);
}

void Dropdown::SetOptions(std::vector<std::string> next) {
  Close();
  options = std::move(next);
  // An index past the new end falls to the last option: 4 becomes 2 when three remain. `changed`
  // is not raised for this.
  value = std::min(value, int(options.size()) - 1);
  Show();
}

void Dropdown::AddOptions(const std::vector<std::string>& more) {
  std::vector<std::string> all = options;
  all.insert(all.end(), more.begin(), more.end());
  SetOptions(std::move(all));
}

void Dropdown::Show() {
  // `Nothing` turns into a huge `size_t`, fails the comparison and so gives an empty caption.
  if (caption) caption->SetText(size_t(value) < options.size() ? options[size_t(value)] : "");
}

void Dropdown::OnPointerClick(PointerEvent& event) {
  if (!TakesClick(event)) return;
  IsOpen() ? Close() : Open();
}

void Dropdown::Open() {
  DropdownItem* sample = list && !IsOpen() ? list->InChildren<DropdownItem>(Inactive::Include) : nullptr;
  const Canvas* canvas = InParents<Canvas>();
  if (!sample || !canvas) return;

  SceneObject& cover = SceneObject::Make("DropdownShield", &canvas->Root().Object());
  Rectangle& whole = cover.Add<Rectangle>();
  whole.SetAnchors({0, 0}, {1, 1});
  whole.SetSizeDelta({});
  Canvas& below = cover.Add<Canvas>();
  below.overrideSorting = true;
  below.sortingOrder = ListOrder - 1;
  cover.Add<HitArea>();
  cover.Add<Button>().click.Add(this, &Dropdown::Close);
  shield = cover;

  Canvas& above = list->GetOrAdd<Canvas>();
  above.overrideSorting = true;
  above.sortingOrder = ListOrder;
  sample->Object().SetActive(false);
  for (size_t i = 0; i < options.size(); ++i) {
    // The copy stays inactive until its owner, index and label are set, so it does not wake half
    // filled.
    SceneObject& copy = sample->Object().CopyInactive(sample->Object().Parent());
    DropdownItem& item = *copy.Get<DropdownItem>();
    item.owner = this;
    item.index = int(i);
    if (item.label) item.label->SetText(options[i]);
    if (item.mark) item.mark->SetActive(item.index == value);
    item.click.Add(&item, &DropdownItem::Choose);
    copy.SetActive(true);
  }
  list->SetActive(true);
  PlaceList();
}

void Dropdown::PlaceList() {
  Rectangle* shown = list->InterfaceRectangle();
  const Rectangle* own = Object().InterfaceRectangle();
  if (!shown || !own) return;
  // Stored before any lift, so that `Close` can put the list back.
  listPlace = shown->AnchoredPosition();
  Rect below = shown->WorldBounds(), field = own->WorldBounds(), screen = shield->InterfaceRectangle()->WorldBounds();
  // Mirrors the list across the field's middle. A field from 30 to 60 and a list from -70 to 30
  // give 90 + 40 = 130, so the list then spans 60 to 160. It stays below if it fits there, or if
  // the lift would pass the screen's top.
  float lift = field.Max().y + field.y - below.Max().y - below.y;
  if (below.y >= screen.y || below.Max().y + lift > screen.Max().y) return;
  list->SetPosition(list->Position() + Vec3{0, lift});
}

void Dropdown::Close() {
  if (!IsOpen()) return;
  shield->Destroy();
  shield = nullptr;
  if (!list) return;
  // The sample has no owner, which is what spares it here for the next opening.
  for (DropdownItem* item : list->AllInChildren<DropdownItem>(Inactive::Include))
    if (item->owner) item->Object().Destroy();
  list->SetActive(false);
  if (Rectangle* shown = list->InterfaceRectangle()) shown->SetAnchoredPosition(listPlace);
}

void Dropdown::OnDeactivate() {
  Selectable::OnDeactivate();
  Close();
}

void DropdownItem::Choose() {
  if (!owner) return;
  owner->Close();
  owner->SetValue(index);
}

}  // namespace engine
