// Turns the primary pointer into events for the UI, and hands the keys to the one component that has the focus.
#pragma once

#include "engine/ui/pointer_handlers.h"

namespace engine {

class KeyboardHandler {
 public:
  virtual ~KeyboardHandler() = default;
  // In a frame with keystrokes, before the game's own steps see them.
  virtual void WhenKeysCame() = 0;
  virtual void WhenKeyboardLost() = 0;
};

class Component;

class UiPointer {
 public:
  // Two taps on one spot within that time are a double tap.
  static constexpr double kSecondsOfDoubleTap = 0.5;

  static bool IsOverUi();
  // The pointer as the UI last saw it.
  static const PointerEvent& LastEvent();
  // Whether the press under way was meant for what a tap just before it hit, and that is gone.
  static bool IsStray();
  // In screen pixels.
  static float FingerWidth();

  // To a component that is a KeyboardHandler, or to none. A press outside its object takes the keyboard away, and so
  // does a group above it that is not interactable.
  static void GiveKeyboardTo(Component* component);
  static bool HasKeyboard(const Component& component);
};

}  // namespace engine
