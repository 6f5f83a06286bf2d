/*
 * Turns SDL's events into the engine's input. What is meant for the game goes to InputFeed and
 * only while the game has the focus; the left button, or the first finger, and the back key can
 * also answer the overlay in front of it. A press remembers the overlay button under it until the
 * release, and the fingers keep their numbers from touch to lift. Losing the keyboard or being
 * minimised tells the overlay system that the player is away.
 */
#include "app/window/window_input.h"

#include <SDL_events.h>

#include <algorithm>
#include <utility>

#include "app/overlay_view.h"
#include "engine/input/input_feed.h"
#include "engine/input/screen.h"
#include "engine/loop/focus.h"

namespace app {
namespace {

using engine::Focus;
using engine::InputFeed;
using engine::Key;
using engine::SystemOverlay;
using engine::Vec2;

struct KeyMeaning {
  SDL_Keycode code;
  Key key;
  // Whether holding the key down counts again and again, as when erasing or moving through text.
  bool repeats = false;
};
constexpr KeyMeaning kKeys[] = {
    {SDLK_ESCAPE, Key::Escape},
    {SDLK_AC_BACK, Key::Escape},
    {SDLK_SPACE, Key::Space},
    {SDLK_RETURN, Key::Enter},
    {SDLK_KP_ENTER, Key::Enter},
    {SDLK_HOME, Key::Home},
    {SDLK_END, Key::End},
    {SDLK_BACKSPACE, Key::Backspace, true},
    {SDLK_DELETE, Key::Delete, true},
    {SDLK_LEFT, Key::Left, true},
    {SDLK_RIGHT, Key::Right, true},
    {SDLK_KP_MULTIPLY, Key::KeypadMultiply},
    {SDLK_KP_MINUS, Key::KeypadMinus},
};

std::optional<KeyMeaning> MeaningOf(SDL_Keycode code) {
  // Relies on the letters of Key following one another as SDL's do: c is two after a, so it
  // becomes Key::A + 2.
  if (code >= SDLK_a && code <= SDLK_z) return KeyMeaning{code, Key{static_cast<int>(Key::A) + code - SDLK_a}};
  const auto* meaning = std::ranges::find(kKeys, code, &KeyMeaning::code);
  return meaning == std::end(kKeys) ? std::nullopt : std::optional(*meaning);
}

// The back key leaves a page or an advert, and turns a question down, which the game asks in the player's language.
// What must be answered has no such button.
void BackOutOfOverlay() {
  const engine::Overlay* overlay = SystemOverlay::Current();
  if (!overlay) return;
  // Tried in this order, and only the first one found is pressed. The whole text of the button has
  // to match; if none does, the key does nothing.
  for (const std::string_view wayOut : {"Back", "Close", "Cancel", "Abbrechen", "Not now"}) {
    if (std::ranges::count(overlay->buttons, wayOut, &engine::Overlay::Button::text) > 0) {
      return SystemOverlay::Press(wayOut);
    }
  }
}

void TakeKey(const SDL_KeyboardEvent& event) {
  const std::optional<KeyMeaning> meaning = MeaningOf(event.keysym.sym);
  if (!meaning || (event.repeat != 0 && !meaning->repeats)) return;
  // With the focus the game gets Escape like any other key. Without it the other keys are dropped,
  // and Escape alone goes on to the overlay.
  if (Focus::Has()) return InputFeed::PressKey(meaning->key);
  if (meaning->key == Key::Escape) BackOutOfOverlay();
}

// From shares of the window, counted from its top left.
Vec2 PixelAt(Vec2 shares) { return Scaled(engine::Screen::Size(), {shares.x, 1 - shares.y}); }

std::optional<int> OverlayButtonAt(Vec2 pixel) {
  const engine::Overlay* overlay = SystemOverlay::Current();
  return overlay ? OverlayView::ButtonAt(*overlay, pixel) : std::nullopt;
}

void Move(Vec2 pixel, int finger) {
  if (Focus::Has()) InputFeed::Move(pixel, finger);
}

}  // namespace

void WindowInput::Take(const SDL_Event& event, Vec2 windowPoints) {
  // Half a point is added to aim at the middle of the point: in a window 400 wide, 0 becomes
  // 0.00125 and 399 becomes 0.99875, so neither lies on the edge.
  const auto mouseAt = [&](int x, int y) {
    return PixelAt({(static_cast<float>(x) + 0.5F) / windowPoints.x, (static_cast<float>(y) + 0.5F) / windowPoints.y});
  };
  switch (event.type) {
    case SDL_WINDOWEVENT:
      return TakeWindowChange(event.window.event);
    case SDL_MOUSEBUTTONDOWN:
      // The left button acts as finger 0, the number that the first touch gets too.
      if (event.button.button == SDL_BUTTON_LEFT) Press(mouseAt(event.button.x, event.button.y), 0);
      if (event.button.button == SDL_BUTTON_RIGHT && Focus::Has()) InputFeed::PressRightButton();
      return;
    case SDL_MOUSEBUTTONUP:
      if (event.button.button == SDL_BUTTON_LEFT) Release(mouseAt(event.button.x, event.button.y), 0);
      if (event.button.button == SDL_BUTTON_RIGHT && Focus::Has()) InputFeed::ReleaseRightButton();
      return;
    case SDL_MOUSEMOTION:
      return Move(mouseAt(event.motion.x, event.motion.y), 0);
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
      return TakeTouch(event);
    case SDL_MOUSEWHEEL:
      if (Focus::Has()) InputFeed::TurnWheel(event.wheel.preciseY);
      return;
    case SDL_KEYDOWN:
      return TakeKey(event.key);
    case SDL_TEXTINPUT:
      if (Focus::Has()) InputFeed::Type(event.text.text);
      return;
    default:
      return;
  }
}

void WindowInput::TakeWindowChange(int change) {
  switch (change) {
    case SDL_WINDOWEVENT_FOCUS_GAINED:
    case SDL_WINDOWEVENT_FOCUS_LOST:
      hasKeyboard = change == SDL_WINDOWEVENT_FOCUS_GAINED;
      break;
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_MAXIMIZED:
    case SDL_WINDOWEVENT_RESTORED:
      isMinimised = change == SDL_WINDOWEVENT_MINIMIZED;
      break;
    default:
      return;
  }
  // The release may go to another window, so a button held at this moment must not be pressed by a
  // later one.
  heldButton.reset();
  // Either is enough to be away. A window that is restored but has no keyboard still counts as
  // left.
  SystemOverlay::SetPlayerAway(isMinimised || !hasKeyboard);
}

void WindowInput::TakeTouch(const SDL_Event& event) {
  // Held as an optional to be compared with the slots directly; an empty slot never equals an id.
  const std::optional<std::int64_t> id = event.tfinger.fingerId;
  auto slot = std::ranges::find(fingers, id);
  if (slot == fingers.end()) {
    // A finger whose touch was not seen has no number, so its moves and its lift are ignored.
    if (event.type != SDL_FINGERDOWN) return;
    // The lowest free slot is used again: if finger 0 lifts while 1 stays down, the next touch is
    // 0 and the other remains 1.
    slot = std::ranges::find_if(fingers, [](const auto& touch) { return !touch; });
    if (slot == fingers.end()) slot = fingers.emplace(slot);
  }
  *slot = event.type == SDL_FINGERUP ? std::nullopt : id;

  // The slot may just have been emptied, but it stays in its place, so a lift still gets the
  // number of its touch.
  const auto finger = static_cast<int>(slot - fingers.begin());
  const Vec2 pixel = PixelAt({event.tfinger.x, event.tfinger.y});
  if (event.type == SDL_FINGERDOWN) return Press(pixel, finger);
  if (event.type == SDL_FINGERUP) return Release(pixel, finger);
  Move(pixel, finger);
}

void WindowInput::Press(Vec2 pixel, int finger) {
  if (finger == 0) heldButton = OverlayButtonAt(pixel);
  // An overlay in front keeps the press from the game, even while the game has the focus.
  if (Focus::Has() && !SystemOverlay::Current()) InputFeed::Press(pixel, finger);
}

void WindowInput::Release(Vec2 pixel, int finger) {
  // Unlike a press, the release gets through with an overlay up, so that a touch begun before it
  // came doesn't stay down. The move comes first, so the touch ends where it was let go.
  if (Focus::Has()) {
    InputFeed::Move(pixel, finger);
    InputFeed::Release(finger);
  }
  if (finger != 0) return;
  // Forgotten before it is pressed, and also when the finger has slid off. Only a release over the
  // same button as the press counts, so a player can still change their mind.
  const std::optional<int> button = std::exchange(heldButton, {});
  if (button && button == OverlayButtonAt(pixel)) SystemOverlay::Press(*button);
}

}  // namespace app
