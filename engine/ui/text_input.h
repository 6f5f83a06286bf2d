// One line of text that the player can edit.
#pragma once

#include <string>

#include "engine/scene/scene_event.h"
#include "engine/ui/ui_pointer.h"
#include "engine/ui/widget.h"

namespace engine {

class Graphic;
class Label;
struct Keystroke;

// A tap begins the editing. Enter, the back key, a press elsewhere or switching it off ends it.
class TextInput final : public Widget, public ClickHandler, public KeyboardHandler {
 public:
  const std::string& Text() const { return text; }
  void SetText(std::string value);
  // Without raising OnChanged.
  void SetTextSilently(std::string value);
  bool IsEditing() const { return UiPointer::HasKeyboard(*this); }

  // On every real change, by the player or by code.
  SceneEvent<std::string>& OnChanged() { return onChanged; }
  SceneEvent<std::string>& OnEditingEnded() { return onEditingEnded; }
  // When Enter ended it.
  SceneEvent<std::string>& OnSubmitted() { return onSubmitted; }
  // With whether it is being edited from now on. Its end comes before OnEditingEnded.
  SceneEvent<bool>& OnFocusChanged() { return onFocusChanged; }

  static void Describe(TypeOf<TextInput>& type);

 private:
  void WhenEnabled() override { Show(); }
  void WhenDisabled() override;
  void WhenInteractableChanged() override { EndEditing(); }
  void WhenClicked(const PointerEvent& event) override;
  void WhenKeysCame() override;
  void WhenKeyboardLost() override;

  void EndEditing();
  void Apply(const Keystroke& stroke);
  void Change(std::string newText, size_t newCaretIndex);
  void Show();
  void ShowCaret();
  Routine Blink();

  std::string text;
  int characterLimit = 0;  // For typing; 0 is none.
  SceneEvent<std::string> onChanged;
  SceneEvent<std::string> onEditingEnded;
  SceneEvent<std::string> onSubmitted;
  SceneEvent<bool> onFocusChanged;
  Ref<Label> label;  // Slides sideways to keep the caret in view.
  Ref<Object> placeholder;
  Ref<Graphic> caret;  // A child of the label, anchored at its left.

  size_t caretIndex = 0;  // In characters.
  RoutineHandle blinking;
};

}  // namespace engine
