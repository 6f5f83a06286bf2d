// A choice of one among several texts, from a list that opens on top of everything.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/scene_event.h"
#include "engine/ui/ui_pointer.h"
#include "engine/ui/widget.h"

namespace engine {

class Label;
class ScrollView;
class Toggle;

class Dropdown final : public Widget, public ClickHandler, public KeyboardHandler {
 public:
  const std::vector<std::string>& Options() const { return options; }
  // The value is held to the new list without an event.
  void SetOptions(std::vector<std::string> texts);
  // An index into the options, and held to them.
  int Value() const { return value; }
  void SetValue(int wanted);
  // On every real change, by the player or by code.
  SceneEvent<int>& OnChanged() { return onChanged; }

  bool IsOpen() const { return UiPointer::HasKeyboard(*this); }
  void Open();
  void Close();

  static void Describe(TypeOf<Dropdown>& type);

 private:
  void WhenEnabled() override { ShowCaption(); }
  void WhenDisabled() override;
  void WhenInteractableChanged() override { Close(); }
  void WhenClicked(const PointerEvent&) override { IsOpen() ? Close() : Open(); }
  void WhenKeysCame() override;
  void WhenKeyboardLost() override;

  int Held(int index) const;
  void ShowCaption();
  void AddRow(int index);
  void PlaceList();

  std::vector<std::string> options;
  int value = 0;
  SceneEvent<int> onChanged;
  Ref<Label> caption;
  Ref<Object> popup;  // Off while the list is closed.
  Ref<ScrollView> list;
  Ref<Toggle> row;  // Off; copied for each option, which also names the copy.
  float maxListHeight = 300;

  std::vector<Ref<Object>> rows;
};

}  // namespace engine
