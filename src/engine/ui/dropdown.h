#pragma once

#include <string>
#include <vector>

#include "engine/ui/button.h"

namespace engine {

class Text;

/// Chooses one of several options from a list that opens below it. The list's object holds one `DropdownItem`, which
/// is copied for each option; it closes with a choice or a tap elsewhere.
class Dropdown : public Selectable, public PointerClickHandler {
 public:
  static void Describe(Type<Dropdown>& type);

  static constexpr int Nothing = -1;

  int Value() const { return value; }
  void SetValue(int value, Notify notify = Notify::Yes);
  const std::vector<std::string>& Options() const { return options; }
  void SetOptions(std::vector<std::string> value);
  void AddOptions(const std::vector<std::string>& more);

  Signal<int> changed;

  void Open();
  void Close();
  bool IsOpen() const { return bool(shield); }

  void OnActivate() override { Show(); }
  void OnDeactivate() override;
  void OnPointerClick(PointerEvent& event) override;

 private:
  friend class DropdownItem;
  void Show();
  /// Above the field if there is no room below it.
  void PlaceList();

  std::vector<std::string> options;
  int value = 0;
  Ref<Text> caption;
  Ref<SceneObject> list;
  Vec2 listPlace;           ///< Where the list lies when it opens below.
  Ref<SceneObject> shield;  ///< Lies below the open list and takes the taps elsewhere.
};

/// One option of an open list.
class DropdownItem : public Button {
 public:
  static void Describe(Type<DropdownItem>& type);

  Ref<Text> label;
  Ref<SceneObject> mark;  ///< Active on the chosen one.

 private:
  friend class Dropdown;
  void Choose();

  Ref<Dropdown> owner;
  int index = 0;
};

}  // namespace engine
