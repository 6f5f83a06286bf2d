/*
 * Turns clicks and keystrokes into edits of one string and keeps label, placeholder and caret in
 * step with it. SetText and Apply both end in Change, which stores text and caret, redraws through
 * Show and only then raises onChanged. Whether the field is being edited is not stored here but
 * asked of UiPointer, so editing ends by giving the keyboard away. The text is UTF-8 while the
 * caret counts code points, so edits decode the text first.
 */
#include "engine/ui/text_input.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/scene/object.h"
#include "engine/text/unicode.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"

namespace engine {
namespace {

constexpr double kBlinkSeconds = 0.5;

std::u32string Decoded(std::string_view text) {
  std::u32string characters;
  for (size_t position = 0; position < text.size();) characters += NextCodePoint(text, position);
  return characters;
}

std::string Encoded(std::u32string_view characters) {
  std::string text;
  for (const char32_t character : characters) AppendUtf8(text, character);
  return text;
}

}  // namespace

void TextInput::SetText(std::string value) {
  if (text == value) return;
  // A handler that tidies what was just typed must not move the caret: it keeps its distance from the end.
  const size_t oldLength = Decoded(text).size();
  // With the caret in "12|34", two characters follow it; when a handler makes that "1,234", the
  // caret goes to 5 - 2 = 3, "1,2|34". When nobody is editing, it goes to the end.
  const size_t afterCaret = IsEditing() ? oldLength - std::min(caretIndex, oldLength) : 0;
  const size_t length = Decoded(value).size();
  Change(std::move(value), length - std::min(afterCaret, length));
}

void TextInput::SetTextSilently(std::string value) {
  text = std::move(value);
  caretIndex = Decoded(text).size();
  Show();
}

// Compares before it stores, so a mere caret move redraws without an event. The event carries the
// parameter, not the field, because a handler may set the text again.
void TextInput::Change(std::string newText, size_t newCaretIndex) {
  const bool differs = text != newText;
  text = newText;
  caretIndex = newCaretIndex;
  Show();
  if (differs) onChanged.Raise(newText);
}

void TextInput::WhenClicked(const PointerEvent& event) {
  if (!IsInteractable()) return;
  const Vec2 point = Canvas::PixelToLocal(label->Owner(), event.position).value_or(Vec2{});
  const auto isBefore = [point](const Rect& cell) { return cell.Center().x < point.x; };
  // The caret goes to the nearer side of the character hit. With cells 10 wide from 0, a press at
  // 17 is past the centres 5 and 15, so the caret is 2.
  caretIndex = std::ranges::count_if(label->Characters().cells, isBefore);
  // Must be read before the keyboard is taken. A click during editing only moves the caret.
  const bool isNew = !IsEditing();
  UiPointer::GiveKeyboardTo(this);
  Show();
  if (isNew) onFocusChanged.Raise(true);
}

void TextInput::WhenKeysCame() {
  // A copy, because the handlers that Apply calls can run any code while the loop goes on.
  const std::vector<Keystroke> strokes(Input::Keystrokes().begin(), Input::Keystrokes().end());
  for (const Keystroke& stroke : strokes) {
    // Enter, Escape or a handler may have ended the editing; the remaining strokes are then left
    // unused.
    if (!IsEditing()) return;
    Input::UseUpKey(stroke.key);
    Apply(stroke);
  }
}

void TextInput::Apply(const Keystroke& stroke) {
  std::u32string characters = Decoded(text);
  size_t at = std::min(caretIndex, characters.size());
  switch (stroke.key) {
    case Key::Enter:
      EndEditing();
      return onSubmitted.Raise(std::string(text));
    case Key::Escape:
      return EndEditing();
    case Key::Backspace:
      if (at > 0) characters.erase(--at, 1);
      break;
    case Key::Delete:
      // At the end of the text this erases nothing, which the string allows.
      characters.erase(at, 1);
      break;
    case Key::Left:
      if (at > 0) --at;
      break;
    case Key::Right:
      if (at < characters.size()) ++at;
      break;
    case Key::Home:
      at = 0;
      break;
    case Key::End:
      at = characters.size();
      break;
    default:
      for (const char32_t typed : Decoded(stroke.text)) {
        // Checked for each character, so with a limit of 5 and four characters present, "xy" adds
        // only the x. Text set by code is not limited.
        const bool isFull = characterLimit > 0 && std::ssize(characters) >= characterLimit;
        if (typed >= ' ' && !isFull) characters.insert(at++, 1, typed);
      }
  }
  Change(Encoded(characters), at);
}

void TextInput::EndEditing() {
  // Without the check, this would take the keyboard from another field that has it.
  if (IsEditing()) UiPointer::GiveKeyboardTo(nullptr);
}

void TextInput::WhenDisabled() {
  Widget::WhenDisabled();
  EndEditing();
}

void TextInput::WhenKeyboardLost() {
  Show();
  onFocusChanged.Raise(false);
  onEditingEnded.Raise(std::string(text));
}

void TextInput::Show() {
  if (placeholder) placeholder->SetActive(text.empty());
  if (!label) return;
  label->SetText(text);
  // Stopped before ShowCaret starts another, else two routines would toggle one caret. Every
  // redraw thus begins with the caret lit.
  blinking.Stop();
  if (caret) caret->SetEnabled(IsEditing());
  if (IsEditing()) return ShowCaret();
  label->GetRect().SetAnchoredPosition({});
}

void TextInput::ShowCaret() {
  const TextLayout& line = label->Characters();
  UiRect& rect = label->GetRect();
  const float left = rect.LocalRect().x;
  const auto gapBefore = [&](size_t index) {
    return (index == 0 || index > line.cells.size() ? line.bounds.x : line.cells[index - 1].XMax()) - left;
  };
  const float x = gapBefore(caretIndex);
  const float overhang = Max(gapBefore(line.cells.size()) - rect.Size().x, 0);
  // The caret is in view while the scroll lies between x - width and x. At width 100, x = 130 and
  // no scroll yet, it becomes 30. The next clamp keeps the text from sliding further than it
  // overhangs, as after a deletion.
  const float scrolled = Clamp(-rect.AnchoredPosition().x, x - rect.Size().x, x);
  rect.SetAnchoredPosition({-Clamp(scrolled, 0.0f, overhang), 0});

  if (!caret) return;
  caret->GetRect().SetAnchoredPosition({x, 0});
  blinking = StartRoutine(Blink());
}

Routine TextInput::Blink() {
  while (caret) {
    co_await RealSeconds{kBlinkSeconds};
    // Asked again, since the caret may have gone during the wait.
    if (caret) caret->SetEnabled(!caret->IsEnabled());
  }
}

void TextInput::Describe(TypeOf<TextInput>& type) {
  type.Base<Widget>()
      .Field("text", &TextInput::text)
      .Field("characterLimit", &TextInput::characterLimit)
      .Field("onChanged", &TextInput::onChanged)
      .Field("onEditingEnded", &TextInput::onEditingEnded)
      .Field("onSubmitted", &TextInput::onSubmitted)
      .Field("onFocusChanged", &TextInput::onFocusChanged)
      .Field("label", &TextInput::label)
      .Field("placeholder", &TextInput::placeholder)
      .Field("caret", &TextInput::caret)
      .Operation("SetText", &TextInput::SetText);
}
static const Registered<TextInput> registered;

}  // namespace engine
